/*
 * Shows one button for each lobby section, marks the current one as pressed and reports a click;
 * the chosen section itself is held by the parent.
 */
import { IconButton } from '../../ui/IconButton';
import { useTexts } from '../../i18n';
import styles from './LobbyTabBar.module.css';
import { FlameIcon, PersonIcon, TrophyIcon } from './tabIcons';

export type LobbySection = 'information' | 'structure' | 'players';

/**
 * The order here is the order on the bar. The constant assertion keeps the section names as
 * literals, so that onChange accepts them as a LobbySection and a misspelt one fails to compile.
 */
const tabs = [
  { section: 'information', label: 'Tournament:info.info', Icon: TrophyIcon },
  { section: 'structure', label: 'Tournament:info.structure.title', Icon: PersonIcon },
  { section: 'players', label: 'Tournament:info.players', Icon: FlameIcon },
] as const;

interface LobbyTabBarProps {
  section: LobbySection;
  onChange: (section: LobbySection) => void;
}

/** On a telephone, which has room for one section at a time. */
export function LobbyTabBar({ section, onChange }: LobbyTabBarProps) {
  const t = useTexts('Tournament');
  return (
    <nav className={styles.bar}>
      {tabs.map(({ section: name, label, Icon }) => (
        <IconButton
          key={name}
          label={t(label)}
          pressed={section === name}
          className={styles.tab}
          onClick={() => onChange(name)}
        >
          <Icon />
        </IconButton>
      ))}
    </nav>
  );
}
