/*
 * The head of an opened entry: the way back to the list, two lines of text and whatever the caller
 * puts at the right.
 */
import ArrowLeft from 'lucide-react/icons/arrow-left';
import type { ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import styles from './HistoryDetailsHeader.module.css';

/**
 * HistoryDetails derives its own props from these, so a required one added here is required there
 * too.
 */
interface HistoryDetailsHeaderProps {
  title: string;
  subtitle: string;
  onBack: () => void;
  rightContent?: ReactNode;
}

export function HistoryDetailsHeader({ onBack, rightContent, subtitle, title }: HistoryDetailsHeaderProps) {
  const t = useTexts('History');
  // The back button takes the focus when the header appears, because the row that was pressed may
  // be gone with the list.
  return (
    <div className={styles.header}>
      <IconButton label={t('History:backToList')} variant="filled" autoFocus data-way-back onClick={onBack}>
        <ArrowLeft />
      </IconButton>
      <div className={styles.texts}>
        <h3>{title}</h3>
        <p>{subtitle}</p>
      </div>
      {rightContent}
    </div>
  );
}
