/*
 * Renders one standing of a race as a list item, and the avatar that this row shares with the
 * panel's box for the player's own position. Points and prize become text through the formatters
 * in raceTexts. The row also carries data-row, the attribute by which the leaderboard finds its
 * rows and remembers where they were.
 */
import { useTexts } from '../../../i18n';
import { Avatar } from '../../../ui/Avatar';
import styles from './CasinoRacePanel.module.css';
import type { CasinoRaceEntry } from './fetchCasinoRace';
import { formatRacePoints, formatRacePrize, maskRaceUsername } from './raceTexts';

export function CasinoRaceEntryRow({ entry }: { entry: CasinoRaceEntry }) {
  const t = useTexts('OperatorPages');
  const { rank, userId, username, amount, isCurrentUser, prize } = entry;
  return (
    <li className={styles.row} data-row={userId || username || undefined} data-own={isCurrentUser || undefined}>
      <span className={styles.rank}>#{rank}</span>
      <RaceAvatar entry={entry} size={30} />
      <div className={styles.person}>
        <strong>{isCurrentUser ? t('OperatorPages:race.you') : <MaskedName username={username} />}</strong>
        <span>{t('OperatorPages:race.points', { points: formatRacePoints(amount) })}</span>
      </div>
      <span className={styles.prize}>{formatRacePrize(prize)}</span>
    </li>
  );
}

export function RaceAvatar({ entry, size }: { entry: CasinoRaceEntry; size: number }) {
  const t = useTexts('OperatorPages');
  const { username, avatarUrl } = entry;
  const label = username ? t('OperatorPages:race.avatar', { name: username }) : t('OperatorPages:race.unnamedAvatar');
  return <Avatar name={username ?? ''} label={label} src={avatarUrl} size={size} className={styles.avatar} />;
}

/**
 * Puts the rest of the name in a styled span of its own that assistive technology skips. A name of
 * three letters or fewer has no rest, so the span is left out.
 */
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
