/*
 * Shows how far the replay has come, as a slider and as a clock. The slider moves in frames and
 * hands a chosen frame to seekToFrame, while its spoken value is the time, since a bare frame
 * number would say little to a listener.
 */
import { useTexts } from '../../i18n';
import type { HandReplayPlaybackController } from '../playback/HandReplayPlaybackController';
import { formatReplayClock } from './formatReplayClock';
import styles from './ReplayPosition.module.css';

/** The way through the hand, one step for each event, and the time at which the last one happened. */
export function ReplayPosition(controller: HandReplayPlaybackController) {
  const t = useTexts('HandReplay');
  const { cursor, totalFrames, positionMs, durationMs, seekToFrame } = controller;
  const position = formatReplayClock(positionMs);
  const duration = formatReplayClock(durationMs);
  const spokenTime = t('HandReplay:controls.time', { position, duration });
  // With no frames the division below would be 0 / 0, which is NaN, so the range is at least one
  // step long. At frame 5 of 20 the style gets 0.25.
  const lastPlace = Math.max(1, totalFrames);
  return (
    <>
      <input
        className={styles.slider}
        type="range"
        aria-label={t('HandReplay:controls.position')}
        aria-valuetext={spokenTime}
        min={0}
        max={lastPlace}
        step={1}
        value={cursor}
        style={{ '--part': cursor / lastPlace }}
        onChange={(event) => seekToFrame(event.target.valueAsNumber)}
      />
      <span className={styles.time} role="timer" aria-label={spokenTime}>
        {position} / {duration}
      </span>
    </>
  );
}
