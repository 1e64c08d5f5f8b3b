/*
 * Lists the entries of the account menu, for a caller to put into a menu of its own. Avatar,
 * history, settings and about only report their name through onOpen, while the account page,
 * reloading and logging out are dealt with here. The namespace chooses the texts, so one list can
 * serve both places that have them.
 */
import CircleUser from 'lucide-react/icons/circle-user';
import History from 'lucide-react/icons/history';
import ImageUp from 'lucide-react/icons/image-up';
import Info from 'lucide-react/icons/info';
import LogOut from 'lucide-react/icons/log-out';
import RotateCw from 'lucide-react/icons/rotate-cw';
import Settings from 'lucide-react/icons/settings';
import type { ReactNode } from 'react';
import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';
import { useTexts } from '../../i18n';
import { MenuItem, MenuLink, MenuSeparator } from '../../ui/Menu';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { isInAppAccountAllowed } from './accountAccess';
import type { AccountDialog } from './AccountDialogs';

interface AccountMenuItemsProps {
  /** Where the texts of the menu stand. */
  namespace: 'DesktopHeader' | 'MobileBottomNav';
  /**
   * Gets only the dialog's name. Nothing is opened here, so the caller has to keep the choice and
   * render the dialog.
   */
  onOpen: (dialog: AccountDialog) => void;
  /** What only this menu offers, between the history and the settings. */
  children?: ReactNode;
}

export function AccountMenuItems({ namespace, onOpen, children }: AccountMenuItemsProps) {
  const t = useTexts(namespace, 'Avatars');
  // Taken off the handler and passed to onSelect bare, which relies on the handler's operations
  // being bound functions.
  const { logout } = useInteractionHandler();
  const { openPage } = useFramedPages();
  // The name decides the form of the account entry: a player whom isInAppAccountAllowed accepts
  // gets the framed page 'account', the others a link to /account/profile on the site. Both carry
  // the same text.
  const username = useAppState(({ user }) => user.username);
  // The key is put together at run time: 'MobileBottomNav' gives 'MobileBottomNav:menu.myAccount'.
  // Both namespaces therefore need the same menu keys.
  const accountText = t(`${namespace}:menu.myAccount`);
  return (
    <>
      <MenuItem icon={<ImageUp aria-hidden />} onSelect={() => onOpen('avatar')}>
        {t('Avatars:change')}
      </MenuItem>
      {isInAppAccountAllowed(username) ? (
        <MenuItem icon={<CircleUser aria-hidden />} onSelect={() => openPage('account')}>
          {accountText}
        </MenuItem>
      ) : (
        <MenuLink icon={<CircleUser aria-hidden />} href={siteUrlWithSessionToken('/account/profile')}>
          {accountText}
        </MenuLink>
      )}
      <MenuItem icon={<History aria-hidden />} onSelect={() => onOpen('history')}>
        {t(`${namespace}:menu.history`)}
      </MenuItem>
      {children}
      <MenuItem icon={<Settings aria-hidden />} onSelect={() => onOpen('settings')}>
        {t(`${namespace}:menu.settings`)}
      </MenuItem>
      <MenuItem icon={<Info aria-hidden />} onSelect={() => onOpen('about')}>
        {t(`${namespace}:menu.about`)}
      </MenuItem>
      <MenuSeparator />
      <MenuItem icon={<RotateCw aria-hidden />} onSelect={() => location.reload()}>
        {t(`${namespace}:menu.reloadApp`)}
      </MenuItem>
      <MenuItem icon={<LogOut aria-hidden />} onSelect={logout}>
        {t(`${namespace}:menu.logout`)}
      </MenuItem>
    </>
  );
}
