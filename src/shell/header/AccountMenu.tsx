/*
 * Shows the player's avatar as the button of the account menu and remembers which dialog the menu
 * has chosen. An item sets the choice through onOpen, AccountDialogs draws it, and closing sets it
 * back to null. The dialogs stand beside the menu, not inside it, so they don't depend on its
 * content staying mounted.
 */
import { useState } from 'react';
import { useTexts } from '../../i18n';
import { Avatar } from '../../ui/Avatar';
import { Menu } from '../../ui/Menu';
import { useAppState } from '../AppShellContext';
import { AccountDialogs, type AccountDialog } from './AccountDialogs';
import styles from './AccountMenu.module.css';
import { AccountMenuItems } from './AccountMenuItems';

export function AccountMenu() {
  const t = useTexts('DesktopHeader');
  const username = useAppState(({ user }) => user.username);
  const avatarUrl = useAppState(({ user }) => user.avatarUrl);
  const [dialog, setDialog] = useState<AccountDialog | null>(null);
  return (
    <>
      <Menu
        trigger={
          <button type="button" className={styles.avatar} aria-label={t('DesktopHeader:userAvatar')}>
            <Avatar name={username} src={avatarUrl} size={32} decorative />
          </button>
        }
      >
        <AccountMenuItems namespace="DesktopHeader" onOpen={setDialog} />
      </Menu>
      <AccountDialogs dialog={dialog} onClose={() => setDialog(null)} />
    </>
  );
}
