/*
 * Draws the desktop header: the brand, the switch between poker and casino, and the account
 * controls for an authenticated player. The switch reads the section from the app state and
 * changes it through the interaction handler, so the marked button follows the state and not the
 * click. A player who isn't allowed the casino in the client gets the site's page instead, and the
 * section stays as it is.
 */
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { LanguageSelector } from '../language/LanguageSelector';
import { isInAppCasinoAllowed } from './accountAccess';
import { AccountMenu } from './AccountMenu';
import { BalancePill } from './BalancePill';
import { CasinoNavIcon, PokerNavIcon } from './icons';
import { openSitePage } from './openSitePage';
import { TicketsButton } from './TicketsButton';
import { VolumeButton } from './VolumeButton';
import styles from './DesktopHeader.module.css';

/**
 * Both count as the casino, so its button stays marked while a game is open.
 */
const casinoSections: readonly string[] = [AppSection.CASINO, AppSection.CASINO_GAME_VIEW];

export function DesktopHeader() {
  const t = useTexts();
  const isAuthenticated = useAppState(({ user }) => user.authenticated);
  return (
    <header className={styles.header}>
      <div className={styles.brand}>
        <img src="images/app-icon.svg" alt={t('pictures.icon')} height={44} draggable={false} />
        <img src="images/logo.svg" alt={t('pictures.logo')} height={15} draggable={false} />
      </div>
      <SectionSwitch />
      <div className={styles.account}>{isAuthenticated && <AccountControls />}</div>
    </header>
  );
}

function SectionSwitch() {
  const t = useTexts('DesktopHeader');
  const { setSection } = useInteractionHandler();
  const section = useAppState(({ user }) => user.section);
  const username = useAppState(({ user }) => user.username);
  // Whatever isn't in casinoSections counts as poker, so exactly one of the two buttons carries
  // aria-current.
  const isCasino = casinoSections.includes(section);

  const handleSectionChange = (next: string): void => {
    // Skips only the very section that is set already. From CASINO_GAME_VIEW, a click on the
    // casino button still sets CASINO and so leads out of the game.
    if (next !== section) setSection(next);
  };
  const handleCasinoClick = (): void => {
    if (isInAppCasinoAllowed(username)) handleSectionChange(AppSection.CASINO);
    else openSitePage('/casino/');
  };

  return (
    <nav className={styles.sections}>
      <button
        type="button"
        aria-current={isCasino ? undefined : 'page'}
        onClick={() => handleSectionChange(AppSection.LOBBY_AOF_FIAT)}
      >
        <PokerNavIcon />
        <span>{t('DesktopHeader:nav.poker')}</span>
      </button>
      <button type="button" aria-current={isCasino ? 'page' : undefined} onClick={handleCasinoClick}>
        <CasinoNavIcon />
        <span>{t('DesktopHeader:nav.casino')}</span>
      </button>
    </nav>
  );
}

/**
 * Mounted only while the player is authenticated, so state kept in these controls, such as the
 * menu's chosen dialog, starts anew after the next login.
 */
function AccountControls() {
  const { userSettingsManager } = useInteractionHandler();
  return (
    <>
      <TicketsButton />
      <VolumeButton />
      <BalancePill />
      <LanguageSelector userSettingsManager={userSettingsManager} />
      <AccountMenu />
    </>
  );
}
