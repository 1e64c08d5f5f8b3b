/*
 * Lists the signed-in player's details under their avatar, read from the app's state, so the
 * caller passes nothing but onClose. The dialog is open while it is mounted.
 */
import { useTexts } from '../../../i18n';
import { Avatar } from '../../../ui/Avatar';
import { Dialog } from '../../../ui/Dialog';
import { useAppState } from '../../AppShellContext';
import styles from './Profile.module.css';

export default function Profile({ onClose }: { onClose: () => void }) {
  useTexts();
  const { username, firstname, lastname, balance, avatarUrl } = useAppState(({ user }) => user);
  // Each label is also its row's key and must stay unique. A balance of 12.5 is shown as $12.50.
  const lines = [
    ['Username:', username],
    ['First Name:', firstname],
    ['Last Name:', lastname],
    ['Balance:', `$${balance.toFixed(2)}`],
  ];
  return (
    <Dialog open onClose={onClose} title="User Profile">
      <Avatar name={username} src={avatarUrl} size={104} className={styles.avatar} />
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
