import { Avatar } from '../../../ui/Avatar';
import styles from './CasinoRacePanel.module.css';
import type { CasinoRaceEntry } from './fetchCasinoRace';
import { formatRacePoints, formatRacePrize, maskRaceUsername } from './raceTexts';

export function CasinoRaceEntryRow({ entry }: { entry: CasinoRaceEntry }) {
  const { rank, userId, username, amount, isCurrentUser, prize } = entry;
  return (
    <li className={styles.row} data-row={userId || username || undefined} data-own={isCurrentUser || undefined}>
      <span className={styles.rank}>#{rank}</span>
      <RaceAvatar entry={entry} size={30} />
      <div className={styles.person}>
        <strong>{isCurrentUser ? 'You' : <MaskedName username={username} />}</strong>
        <span>{formatRacePoints(amount)} pts</span>
      </div>
      <span className={styles.prize}>{formatRacePrize(prize)}</span>
    </li>
  );
}

export function RaceAvatar({ entry, size }: { entry: CasinoRaceEntry; size: number }) {
  const { username, avatarUrl } = entry;
  const label = username ? `${username} avatar` : 'User avatar';
  return <Avatar name={username ?? ''} label={label} src={avatarUrl} size={size} className={styles.avatar} />;
}

function MaskedName({ username }: { username: CasinoRaceEntry['username'] }) {
  const { clear, hidden } = maskRaceUsername(username);
  return (
    <>
      {clear}
      {hidden && (
        <span className={styles.hidden} aria-hidden>
          {hidden}
        </span>
      )}
    </>
  );
}
