/*
 * Shows a user's avatar, names and balance, with nothing to edit. Pairs of label and value are
 * gathered in one list first and then drawn in that order.
 */
import type { UserState } from '../../core/model/AppState';
import { formatDollarsAndCents } from '../../figures/money';
import { useTexts } from '../../i18n';
import { Avatar } from '../../ui/Avatar';
import { Dialog } from '../../ui/Dialog';
import styles from './Profile.module.css';

interface ProfileProps {
  /**
   * Names just the fields that are shown, so a caller needn't have a whole UserState.
   */
  user: Pick<UserState, 'username' | 'firstname' | 'lastname' | 'balance' | 'avatarUrl'>;
  onClose: () => void;
}

export default function Profile({ user, onClose }: ProfileProps) {
  const t = useTexts('DesktopHeader');
  const { username, firstname, lastname, balance, avatarUrl } = user;
  // The label is also the React key of its line, so no two labels may be the same in any language.
  // The balance is turned into text here, the names are shown as they come.
  const lines = [
    [t('DesktopHeader:profile.username'), username],
    [t('DesktopHeader:profile.firstName'), firstname],
    [t('DesktopHeader:profile.lastName'), lastname],
    [t('DesktopHeader:profile.balance'), formatDollarsAndCents(balance)],
  ];
  return (
    <Dialog open onClose={onClose} title={t('DesktopHeader:profile.title')} className={styles.dialog}>
      <Avatar
        name={username}
        label={t('DesktopHeader:userAvatar')}
        src={avatarUrl}
        size={104}
        className={styles.avatar}
      />
      <dl className={styles.lines}>
        {lines.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </Dialog>
  );
}
