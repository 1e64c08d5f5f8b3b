import type { ComponentType } from 'react';
import { AppSection } from '../../../core/model/AppSection';
import { playSound } from '../../../sound';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { isInAppCasinoAllowed } from '../../header/accountAccess';
import { openSitePage } from '../../header/openSitePage';
import { AofShortcutIcon, CasinoShortcutIcon, HoldemShortcutIcon, TourneysShortcutIcon } from './homeIcons';
import styles from './ShortcutRow.module.css';

interface Shortcut {
  label: string;
  Icon: ComponentType;
  color: string;
  background: string;
  section: string;
}

const shortcuts: readonly Shortcut[] = [
  {
    label: 'AoF',
    Icon: AofShortcutIcon,
    color: '#F52740',
    background: '#4D1320',
    section: AppSection.LOBBY_AOF_FIAT,
  },
  {
    label: "Hold'em",
    Icon: HoldemShortcutIcon,
    color: '#42C079',
    background: '#1B363A',
    section: AppSection.LOBBY_TEXAS_CASH,
  },
  {
    label: 'Casino',
    Icon: CasinoShortcutIcon,
    color: '#D76DFD',
    background: '#3A2150',
    section: AppSection.CASINO,
  },
  {
    label: 'Tourneys',
    Icon: TourneysShortcutIcon,
    color: '#5182FF',
    background: '#233157',
    section: AppSection.LOBBY_TOURNAMENT,
  },
];

/** To the tables of each game, under the thumb. */
export function ShortcutRow() {
  const { setSection } = useInteractionHandler();
  const username = useAppState(({ user }) => user.username);
  const open = (section: string): void => {
    playSound('tap.mp3');
    if (section === AppSection.CASINO && !isInAppCasinoAllowed(username)) openSitePage('/casino/');
    else setSection(section);
  };
  return (
    <div className={styles.row}>
      {shortcuts.map(({ label, Icon, color, background, section }) => (
        <button
          key={section}
          type="button"
          className={styles.shortcut}
          style={{ '--shortcut-color': color, '--shortcut-background': background }}
          onClick={() => open(section)}
        >
          <Icon />
          <span className={styles.label}>{label}</span>
        </button>
      ))}
    </div>
  );
}
