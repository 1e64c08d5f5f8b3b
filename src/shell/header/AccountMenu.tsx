import CircleUser from 'lucide-react/icons/circle-user';
import History from 'lucide-react/icons/history';
import ImageUp from 'lucide-react/icons/image-up';
import Info from 'lucide-react/icons/info';
import LogOut from 'lucide-react/icons/log-out';
import RotateCw from 'lucide-react/icons/rotate-cw';
import Settings from 'lucide-react/icons/settings';
import { useState } from 'react';
import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';
import { useTexts } from '../../i18n';
import { Avatar } from '../../ui/Avatar';
import { Menu, MenuItem, MenuLink, MenuSeparator } from '../../ui/Menu';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { isInAppAccountAllowed } from './accountAccess';
import { AccountDialogs, type AccountDialog } from './AccountDialogs';
import styles from './AccountMenu.module.css';

export function AccountMenu() {
  const t = useTexts('DesktopHeader');
  const { logout } = useInteractionHandler();
  const username = useAppState(({ user }) => user.username);
  const avatarUrl = useAppState(({ user }) => user.avatarUrl);
  const [dialog, setDialog] = useState<AccountDialog | null>(null);
  return (
    <>
      <Menu
        trigger={
          <button type="button" className={styles.avatar} aria-label="User avatar">
            <Avatar name={username} src={avatarUrl} size={32} decorative />
          </button>
        }
      >
        <MenuItem icon={<ImageUp aria-hidden />} onSelect={() => setDialog('avatar')}>
          Change avatar
        </MenuItem>
        {isInAppAccountAllowed(username) ? (
          <MenuItem icon={<CircleUser aria-hidden />} onSelect={() => setDialog('account')}>
            {t('DesktopHeader:menu.myAccount')}
          </MenuItem>
        ) : (
          <MenuLink icon={<CircleUser aria-hidden />} href={siteUrlWithSessionToken('/account/profile')}>
            {t('DesktopHeader:menu.myAccount')}
          </MenuLink>
        )}
        <MenuItem icon={<History aria-hidden />} onSelect={() => setDialog('history')}>
          {t('DesktopHeader:menu.history')}
        </MenuItem>
        <MenuItem icon={<Settings aria-hidden />} onSelect={() => setDialog('settings')}>
          {t('DesktopHeader:menu.settings')}
        </MenuItem>
        <MenuItem icon={<Info aria-hidden />} onSelect={() => setDialog('about')}>
          {t('DesktopHeader:menu.about')}
        </MenuItem>
        <MenuSeparator />
        <MenuItem icon={<RotateCw aria-hidden />} onSelect={() => location.reload()}>
          {t('DesktopHeader:menu.reloadApp')}
        </MenuItem>
        <MenuItem icon={<LogOut aria-hidden />} onSelect={logout}>
          {t('DesktopHeader:menu.logout')}
        </MenuItem>
      </Menu>
      <AccountDialogs dialog={dialog} onClose={() => setDialog(null)} />
    </>
  );
}
