/*
 * Draws the bottom bar: one button for each lobby and, for a signed-in player, the account menu.
 * The buttons read the current section from the app state and ask the interaction handler to
 * change it, so the highlight follows the state and not the tap.
 */
import type { ReactNode } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { playSound } from '../../sound';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { AofIcon, HomeIcon, PokerIcon, TourneysIcon } from './icons';
import { MobileAccountMenu } from './MobileAccountMenu';
import styles from './MobileBottomNav.module.css';

/**
 * The order here is the order on the screen. The section also serves as React's key, so it must
 * not occur twice.
 */
const lobbies = [
  { section: AppSection.LOBBY_AOF_FIAT, textKey: 'MobileBottomNav:nav.aof', Icon: AofIcon },
  { section: AppSection.LOBBY_TEXAS_CASH, textKey: 'MobileBottomNav:nav.poker', Icon: PokerIcon },
  { section: AppSection.LOBBY_HOME, textKey: 'MobileBottomNav:nav.home', Icon: HomeIcon },
  { section: AppSection.LOBBY_TOURNAMENT, textKey: 'MobileBottomNav:nav.tourneys', Icon: TourneysIcon },
] as const;

/** The way between the lobbies, under the thumb. At a table only its dialogs stay. */
export function MobileBottomNav({ hidden }: { hidden: boolean }) {
  const t = useTexts('MobileBottomNav');
  const isAuthenticated = useAppState(({ user }) => user.authenticated);
  // `hidden` keeps the bar mounted, and with it the state of the account menu. The menu gets the
  // flag as well, since it has to close itself when its button disappears.
  return (
    <nav className={styles.bar} aria-label={t('MobileBottomNav:lobbies')} hidden={hidden}>
      {lobbies.map(({ section, textKey, Icon }) => (
        <LobbyButton key={section} section={section}>
          <span className={styles.icon}>
            <Icon />
          </span>
          {t(textKey)}
        </LobbyButton>
      ))}
      {isAuthenticated && <MobileAccountMenu hidden={hidden} />}
    </nav>
  );
}

function LobbyButton({ section, children }: { section: string; children: ReactNode }) {
  const { setSection } = useInteractionHandler();
  // Drives `aria-current`, which is left off entirely for the other lobbies.
  const isShown = useAppState(({ user }) => user.section === section);
  const open = (): void => {
    playSound('tap.mp3');
    setSection(section);
  };
  return (
    <button type="button" className={styles.entry} aria-current={isShown ? 'page' : undefined} onClick={open}>
      {children}
    </button>
  );
}
