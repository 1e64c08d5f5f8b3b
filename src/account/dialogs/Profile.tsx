import type { UserState } from '../../core/model/AppState';
import { Avatar } from '../../ui/Avatar';
import { Dialog } from '../../ui/Dialog';
import styles from './Profile.module.css';

interface ProfileProps {
  user: Pick<UserState, 'username' | 'firstname' | 'lastname' | 'balance' | 'avatarUrl'>;
  onClose: () => void;
}

export default function Profile({ user, onClose }: ProfileProps) {
  const { username, firstname, lastname, balance, avatarUrl } = user;
  const lines = [
    ['Username:', username],
    ['First Name:', firstname],
    ['Last Name:', lastname],
    ['Balance:', `$${balance.toFixed(2)}`],
  ];
  return (
    <Dialog open onClose={onClose} title="User Profile" className={styles.dialog}>
      <Avatar name={username} label="Avatar" src={avatarUrl} size={104} className={styles.avatar} />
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
