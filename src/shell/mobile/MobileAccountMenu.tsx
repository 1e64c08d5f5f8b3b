/*
 * Puts the account's button in the bottom bar, with the menu that opens upwards from it and the
 * dialogs its entries lead to. The menu's open state and the chosen dialog are separate states
 * held here, so a dialog can stay open after the menu has closed. Hiding the bar closes the menu
 * during rendering but leaves the dialog alone. Entries either choose a dialog, open the cashier
 * or switch the section.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import CreditCard from 'lucide-react/icons/credit-card';
import Dices from 'lucide-react/icons/dices';
import FlaskConical from 'lucide-react/icons/flask-conical';
import { useState } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { playSound } from '../../sound';
import { Avatar } from '../../ui/Avatar';
import { Menu, MenuItem, MenuOpener } from '../../ui/Menu';
import { Spinner } from '../../ui/Spinner';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { isInAppCasinoAllowed } from '../header/accountAccess';
import { AccountDialogs, type AccountDialog } from '../header/AccountDialogs';
import { AccountMenuItems } from '../header/AccountMenuItems';
import { isDeveloperAccount } from '../isDeveloperAccount';
import { LanguageSelector } from '../language/LanguageSelector';
import styles from './MobileBottomNav.module.css';

/**
 * Counted in characters, the dots of a shortened name included.
 */
const LONGEST_NAME = 10;

/** `hidden`: the bar with the menu's button isn't shown. */
export function MobileAccountMenu({ hidden }: { hidden: boolean }) {
  // Two sets of texts, because some entries share their wording with the desktop header.
  const t = useTexts('MobileBottomNav', 'DesktopHeader');
  const { setSection, userSettingsManager } = useInteractionHandler();
  const username = useAppState(({ user }) => user.username);
  const avatarUrl = useAppState(({ user }) => user.avatarUrl);
  const [isOpen, setOpen] = useState(false);
  // Null while no dialog is open; `AccountMenuItems` sets it through `onOpen`.
  const [dialog, setDialog] = useState<AccountDialog | null>(null);
  // While the cashier loads, its entry shows a spinner and is disabled, so it can't be opened
  // twice.
  const { cashier } = useFramedPages();
  // A table may have taken the lobby's place by itself, because it is the player's turn there.
  if (hidden && isOpen) setOpen(false);

  // Called by the menu for opening and closing alike. Closing because the bar was hidden sets the
  // state directly and doesn't pass through here.
  const handleOpenChange = (open: boolean): void => {
    // Only opening makes a sound; an entry that switches the section plays its own.
    if (open) playSound('tap.mp3');
    setOpen(open);
  };
  // Shared by the entries that lead to another section and not to a dialog.
  const showSection = (section: string): void => {
    playSound('tap.mp3');
    setSection(section);
  };
  // The dialogs stand beside the menu and not within it, so they don't vanish with its content.
  // The casino and test bench entries appear only for usernames their checks admit. The language
  // selector draws its opener through a function that receives the flag and the name.
  return (
    <>
      <Menu
        open={isOpen}
        onOpenChange={handleOpenChange}
        side="top"
        className={styles.menu}
        trigger={
          <button type="button" className={styles.entry}>
            <span className={styles.avatar}>
              <Avatar name={username} label={t('DesktopHeader:userAvatar')} src={avatarUrl} size={22} />
            </span>
            <span className={styles.name}>{shortenName(username)}</span>
          </button>
        }
      >
        <AccountMenuItems namespace="MobileBottomNav" onOpen={setDialog}>
          <MenuItem
            icon={cashier.loading ? <Spinner size={18} /> : <CreditCard aria-hidden />}
            disabled={cashier.loading}
            onSelect={cashier.open}
          >
            {t('DesktopHeader:depositFlow.title')}
          </MenuItem>
          {isInAppCasinoAllowed(username) && (
            <MenuItem icon={<Dices aria-hidden />} onSelect={() => showSection(AppSection.CASINO)}>
              {t('MobileBottomNav:menu.casinoLobby')}
            </MenuItem>
          )}
          {isDeveloperAccount(username) && (
            <MenuItem icon={<FlaskConical aria-hidden />} onSelect={() => showSection(AppSection.GAME_ROOM_TEST_BENCH)}>
              GameRoom Test Bench
            </MenuItem>
          )}
          <LanguageSelector userSettingsManager={userSettingsManager}>
            {(flag, name) => (
              <MenuOpener>
                {flag}
                <span className={styles.language}>{name}</span>
                <ChevronDown aria-hidden />
              </MenuOpener>
            )}
          </LanguageSelector>
        </AccountMenuItems>
      </Menu>
      <AccountDialogs dialog={dialog} onClose={() => setDialog(null)} />
    </>
  );
}

function shortenName(name: string): string {
  // A name of 10 characters stays whole. One of 11, such as `elevenchars`, becomes `elevenc...`,
  // which is 10 again.
  return name.length > LONGEST_NAME ? `${name.slice(0, 7)}...` : name;
}
