/*
 * Turns a start time and a length into a shrinking bar, a beep and a report of urgency. An
 * interval measures the time that is left and stores it together with the turn it belongs to; the
 * render reads it from there, and the effects follow from the render. Without a clock the time
 * comes from the server's clock, with one from the recording, which also ticks faster and never
 * reports urgency.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { serverClock } from '../../core/ServerClock';
import { playSound, stopSoundChannel } from '../../sound';
import { useWindowContext } from '../../ui/WindowContext';
import type { SeatTurn } from './SeatPicture';
import styles from './TurnTimer.module.css';
import { hueForProgress, measureTurn, type TurnProgress, type TurnTimerClock } from './turnProgress';

const LIVE_TICK_MS = 1000;
const REPLAY_TICK_MS = 100;
const URGENT_SECONDS = 5;
const BEEP = 'beep.mp3';

interface TurnTimerProps {
  userId: string;
  turn: SeatTurn;
  /** The time runs for the viewer: its end is heard. */
  isViewer: boolean;
  audioChannel: string;
  /** Absent: the hand is played now. */
  clock?: TurnTimerClock;
  /** It is heard only where the window has the focus. */
  isDiscreet?: boolean;
  onUrgencyChange: (isUrgent: boolean) => void;
}

/** The time that a player has left, as a bar under the plate. */
export function TurnTimer(props: TurnTimerProps) {
  const { userId, turn, isViewer, audioChannel, clock, isDiscreet, onUrgencyChange } = props;
  const { document } = useWindowContext();
  const { progress, remainingSeconds } = useTurnProgress(turn, clock);
  const isEnding = remainingSeconds <= URGENT_SECONDS;
  // A recorded turn can still beep near its end, but it doesn't alarm the parent.
  const isUrgent = isEnding && !clock;
  const isHeard = isViewer && (clock?.derivedAudioEnabled ?? true);

  // The remaining seconds are not a dependency, so the beep sounds when the last 5 seconds begin
  // and not at each tick. Focus is read at that moment only.
  useEffect(() => {
    if (!isEnding || !isHeard || (isDiscreet && !document.hasFocus())) return;
    playSound(BEEP, { channel: audioChannel });
  }, [isEnding, isHeard, isDiscreet, document, audioChannel]);
  // The start time is listed so that a new turn silences the beep of the one before, just as
  // unmounting does.
  useEffect(() => () => stopSoundChannel(audioChannel), [audioChannel, turn.startTime]);

  // An effect event calls the latest callback without being a dependency. Otherwise a parent that
  // passes a new function at each render would get false and true in turn.
  const reportUrgency = useEffectEvent(onUrgencyChange);
  useEffect(() => {
    if (!isUrgent) return undefined;
    reportUrgency(true);
    return () => reportUrgency(false);
  }, [isUrgent]);

  return (
    <div
      className={styles.track}
      data-replay={clock ? true : undefined}
      data-turn-timer="true"
      data-turn-timer-player-id={userId}
      data-turn-timer-progress={progress.toFixed(2)}
      aria-hidden="true"
    >
      <div
        className={styles.fill}
        data-whole={progress === 100 || undefined}
        style={{ '--turn-left': progress / 100, '--turn-hue': hueForProgress(progress) }}
        data-turn-timer-fill="true"
      />
    </div>
  );
}

/** A live turn counts as whole for its first second. */
function useTurnProgress({ startTime, seconds }: SeatTurn, clock: TurnTimerClock | undefined): TurnProgress {
  const [last, setLast] = useState<(TurnProgress & { startTime: string }) | null>(null);

  // A live turn whose start can't be parsed gets no interval and stays whole. A recording that
  // stands still gets none either.
  useEffect(() => {
    const isRunning = clock ? clock.running : !Number.isNaN(Date.parse(startTime));
    if (!isRunning) return undefined;
    const tick = (): void => {
      const now = measureTurn(seconds, startTime, clock ? clock.nowMs() : serverClock.now());
      setLast({ ...now, startTime });
      if (now.remainingSeconds === 0) clearInterval(timer);
    };
    const timer = setInterval(tick, clock ? REPLAY_TICK_MS : LIVE_TICK_MS);
    return () => clearInterval(timer);
  }, [seconds, startTime, clock]);

  // A measurement of an earlier turn is passed over during the render itself, so a new turn
  // doesn't show the old bar until its first tick. A live turn of 20 seconds starts at 100
  // percent, and a tick one second after its start makes that 95.
  if (last?.startTime === startTime) return last;
  return clock ? measureTurn(seconds, startTime, clock.nowMs()) : { progress: 100, remainingSeconds: seconds };
}
