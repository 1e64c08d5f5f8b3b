import { useState } from 'react';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { serverClock } from '../../core/ServerClock';
import { useAppState } from '../AppShellContext';
import styles from './TurnBar.module.css';

/** How much of the player's time to act is left. */
export function TurnBar({ room }: { room: IJoinedRoomState }) {
  const userId = useAppState(({ user }) => user.id);
  const { activePlayerId, currentTurnStartTime, turnTime } = room;
  const startTime = Date.parse(currentTurnStartTime ?? '');
  if (activePlayerId !== userId || !(turnTime > 0) || Number.isNaN(startTime)) return null;
  return <RunningBar key={startTime} startTime={startTime} turnTime={turnTime} />;
}

/** Runs down by itself: nothing has to be drawn again for it. */
function RunningBar({ startTime, turnTime }: { startTime: number; turnTime: number }) {
  const [elapsedMs] = useState(() => serverClock.now() - startTime);
  return (
    <>
      <span className={styles.glow} />
      <span className={styles.bar} style={{ animationDuration: `${turnTime}s`, animationDelay: `${-elapsedMs}ms` }} />
    </>
  );
}
