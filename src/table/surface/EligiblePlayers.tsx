import type { RoomPlayer } from '../../protocol/room';
import styles from './EligiblePlayers.module.css';

export type EligiblePlayer = Pick<RoomPlayer, 'userId' | 'username' | 'avatarUrl'>;

interface EligiblePlayersProps {
  players: readonly EligiblePlayer[];
  userIds: readonly string[];
}

/** Who plays for a pot, shown while the pointer is over it. */
export function EligiblePlayers({ players, userIds }: EligiblePlayersProps) {
  const eligible = players.filter(({ userId }) => userIds.includes(userId));
  if (eligible.length === 0) return null;
  return (
    <div className={`${styles.players} eligible-info`}>
      {eligible.map(({ userId, username, avatarUrl }) => (
        <img
          key={userId}
          src={avatarUrl || './images/table/avatar.svg'}
          alt={username}
          title={username}
          width={16}
          height={16}
        />
      ))}
    </div>
  );
}
