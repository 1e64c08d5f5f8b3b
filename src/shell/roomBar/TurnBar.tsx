/*
 * Draws a glow and a running bar while it is the player's turn at the table, and nothing
 * otherwise.
 */
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { serverClock } from '../../core/ServerClock';
import { RunningBar } from '../../ui/RunningBar';
import { useAppState } from '../AppShellContext';
import styles from './TurnBar.module.css';

/** How much of the player's time to act is left. */
export function TurnBar({ room }: { room: IJoinedRoomState }) {
  const userId = useAppState(({ user }) => user.id);
  const { activePlayerId, currentTurnStartTime, turnTime } = room;
  const startTime = Date.parse(currentTurnStartTime ?? '');
  // Written as a negation so that a `turnTime` that is undefined or NaN is caught too; `turnTime
  // <= 0` would let both pass.
  if (activePlayerId !== userId || !(turnTime > 0) || Number.isNaN(startTime)) return null;
  // Five seconds into the turn the bar starts with 5000 ms elapsed. A new start time is a new key,
  // and thus a fresh bar.
  return (
    <>
      <span className={styles.glow} />
      <RunningBar key={startTime} seconds={turnTime} elapsedMs={serverClock.now() - startTime} className={styles.bar} />
    </>
  );
}
