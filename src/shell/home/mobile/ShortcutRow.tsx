/*
 * Four fixed shortcuts lead to sections of the app. Each press plays a sound and then changes the
 * section, except that the casino may open on the operator's site instead, depending on the
 * username. The list carries all that differs between the buttons, so a new shortcut needs only an
 * entry and an icon.
 */
import type { ComponentType } from 'react';
import { AppSection } from '../../../core/model/AppSection';
import { useTexts } from '../../../i18n';
import { playSound } from '../../../sound';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { isInAppCasinoAllowed } from '../../header/accountAccess';
import { openSitePage } from '../../header/openSitePage';
import { AofShortcutIcon, CasinoShortcutIcon, HoldemShortcutIcon, TourneysShortcutIcon } from './homeIcons';
import styles from './ShortcutRow.module.css';

interface Shortcut {
  textKey: string;
  Icon: ComponentType;
  /**
   * Both colours reach the style sheet as custom properties, --shortcut-color and
   * --shortcut-background. The icons are filled with currentColor, so they follow the text colour
   * set there.
   */
  color: string;
  background: string;
  /**
   * Also the React key, so two shortcuts can't lead to the same section.
   */
  section: string;
}

const shortcuts: readonly Shortcut[] = [
  {
    textKey: 'gameTypes.aof',
    Icon: AofShortcutIcon,
    color: '#F52740',
    background: '#4D1320',
    section: AppSection.LOBBY_AOF_FIAT,
  },
  {
    textKey: 'gameTypes.holdem',
    Icon: HoldemShortcutIcon,
    color: '#42C079',
    background: '#1B363A',
    section: AppSection.LOBBY_TEXAS_CASH,
  },
  {
    textKey: 'DesktopHeader:nav.casino',
    Icon: CasinoShortcutIcon,
    color: '#D76DFD',
    background: '#3A2150',
    section: AppSection.CASINO,
  },
  {
    textKey: 'MobileBottomNav:nav.tourneys',
    Icon: TourneysShortcutIcon,
    color: '#5182FF',
    background: '#233157',
    section: AppSection.LOBBY_TOURNAMENT,
  },
];

/** To the tables of each game, under the thumb. */
export function ShortcutRow() {
  // These are the namespaces that the prefixed keys of the list refer to.
  const t = useTexts('DesktopHeader', 'MobileBottomNav');
  const { setSection } = useInteractionHandler();
  const username = useAppState(({ user }) => user.username);
  const open = (section: string): void => {
    playSound('tap.mp3');
    // Only the casino has a second way. A player for whom isInAppCasinoAllowed returns false gets
    // the site's casino and stays in the present section; the other shortcuts don't ask.
    if (section === AppSection.CASINO && !isInAppCasinoAllowed(username)) openSitePage('/casino/');
    else setSection(section);
  };
  return (
    <div className={styles.row}>
      {shortcuts.map(({ textKey, Icon, color, background, section }) => (
        <button
          key={section}
          type="button"
          className={styles.shortcut}
          style={{ '--shortcut-color': color, '--shortcut-background': background }}
          onClick={() => open(section)}
        >
          <Icon />
          <span className={styles.label}>{t(textKey)}</span>
        </button>
      ))}
    </div>
  );
}
