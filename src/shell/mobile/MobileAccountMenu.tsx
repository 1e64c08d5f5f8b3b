import ChevronDown from 'lucide-react/icons/chevron-down';
import CircleUser from 'lucide-react/icons/circle-user';
import CreditCard from 'lucide-react/icons/credit-card';
import Dices from 'lucide-react/icons/dices';
import FlaskConical from 'lucide-react/icons/flask-conical';
import History from 'lucide-react/icons/history';
import ImageUp from 'lucide-react/icons/image-up';
import Info from 'lucide-react/icons/info';
import LogOut from 'lucide-react/icons/log-out';
import RotateCw from 'lucide-react/icons/rotate-cw';
import Settings from 'lucide-react/icons/settings';
import { useState } from 'react';
import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { playSound } from '../../sound';
import { Avatar } from '../../ui/Avatar';
import { Menu, MenuItem, MenuLink, MenuOpener } from '../../ui/Menu';
import { Spinner } from '../../ui/Spinner';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { isInAppAccountAllowed, isInAppCasinoAllowed } from '../header/accountAccess';
import { AccountDialogs, type AccountDialog } from '../header/AccountDialogs';
import { DepositCashier } from '../header/DepositCashier';
import { useDepositSession } from '../header/useDepositSession';
import { isDeveloperAccount } from '../isDeveloperAccount';
import { LanguageSelector } from '../language/LanguageSelector';
import styles from './MobileBottomNav.module.css';

const LONGEST_NAME = 10;

export function MobileAccountMenu() {
  const t = useTexts('MobileBottomNav');
  const { logout, setSection, userSettingsManager } = useInteractionHandler();
  const username = useAppState(({ user }) => user.username);
  const avatarUrl = useAppState(({ user }) => user.avatarUrl);
  const [isOpen, setOpen] = useState(false);
  const [dialog, setDialog] = useState<AccountDialog | null>(null);
  const deposit = useDepositSession();

  const handleOpenChange = (open: boolean): void => {
    if (open) playSound('tap.mp3');
    setOpen(open);
  };
  const showSection = (section: string): void => {
    playSound('tap.mp3');
    setSection(section);
  };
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
              <Avatar name="User avatar" src={avatarUrl} size={22} />
            </span>
            <span className={styles.name}>{shortenName(username)}</span>
          </button>
        }
      >
        <MenuItem icon={<ImageUp aria-hidden />} onSelect={() => setDialog('avatar')}>
          Change avatar
        </MenuItem>
        {isInAppAccountAllowed(username) ? (
          <MenuItem icon={<CircleUser aria-hidden />} onSelect={() => setDialog('account')}>
            {t('MobileBottomNav:menu.myAccount')}
          </MenuItem>
        ) : (
          <MenuLink icon={<CircleUser aria-hidden />} href={siteUrlWithSessionToken('/account/profile')}>
            {t('MobileBottomNav:menu.myAccount')}
          </MenuLink>
        )}
        <MenuItem icon={<History aria-hidden />} onSelect={() => setDialog('history')}>
          {t('MobileBottomNav:menu.history')}
        </MenuItem>
        <MenuItem
          icon={deposit.loading ? <Spinner size={18} /> : <CreditCard aria-hidden />}
          disabled={deposit.loading}
          onSelect={deposit.open}
        >
          Deposit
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
        <MenuItem icon={<Settings aria-hidden />} onSelect={() => setDialog('settings')}>
          {t('MobileBottomNav:menu.settings')}
        </MenuItem>
        <MenuItem icon={<Info aria-hidden />} onSelect={() => setDialog('about')}>
          {t('MobileBottomNav:menu.about')}
        </MenuItem>
        <MenuItem icon={<RotateCw aria-hidden />} onSelect={() => location.reload()}>
          {t('MobileBottomNav:menu.reloadApp')}
        </MenuItem>
        <MenuItem icon={<LogOut aria-hidden />} onSelect={logout}>
          {t('MobileBottomNav:menu.logout')}
        </MenuItem>
      </Menu>
      <AccountDialogs dialog={dialog} onClose={() => setDialog(null)} />
      <DepositCashier deposit={deposit} />
    </>
  );
}

function shortenName(name: string): string {
  return name.length > LONGEST_NAME ? `${name.slice(0, 7)}...` : name;
}
