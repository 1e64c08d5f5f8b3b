/*
 * Draws a small search field for player names that keeps no text of its own: the parent passes the
 * value in and hears of each edit through onChange, with one text as both hidden label and
 * placeholder.
 */
import Search from 'lucide-react/icons/search';
import { useTexts } from '../../../i18n';
import { TextField } from '../../../ui/TextField';
import styles from './PlayerSearch.module.css';

interface PlayerSearchProps {
  value: string;
  onChange: (value: string) => void;
}

export function PlayerSearch({ value, onChange }: PlayerSearchProps) {
  const t = useTexts('Tournament');
  const label = t('Tournament:tableStructure.searchPlayer');
  return (
    <TextField
      type="search"
      label={label}
      hideLabel
      placeholder={label}
      size="small"
      start={<Search aria-hidden />}
      value={value}
      onChange={(event) => onChange(event.target.value)}
      className={styles.search}
    />
  );
}
