import { useEffect, useMemo, useRef } from 'react';
import { setSoundVolume } from '../sound';
import { TableScreen } from '../table/view/TableScreen';
import type { HandReplayDocument } from './document/HandReplayDocument';
import { buildHandReplayFrames } from './frames/buildHandReplayFrames';
import { buildReplayAppearanceStore } from './frames/buildReplayAppearanceStore';
import { buildReplayViewer } from './frames/buildReplayViewer';
import styles from './HandReplayGameRoomAdapter.module.css';
import { noopReplayRoomActions } from './noopReplayRoomActions';
import type { HandReplayViewerPreferences } from './page/viewerPreferences';
import type { HandReplayPlaybackController } from './playback/HandReplayPlaybackController';
import { useHandReplayPlayback } from './playback/useHandReplayPlayback';

const ASSET_BASE = './';
const SOUND_VOLUME = 0.5;

export interface HandReplayGameRoomAdapterProps {
  replay: HandReplayDocument;
  viewerPreferences?: HandReplayViewerPreferences;
  onCompleted?: () => void;
}

/** Plays one recorded hand at the client's own table. */
export function HandReplayGameRoomAdapter({ replay, onCompleted }: HandReplayGameRoomAdapterProps) {
  const root = useRef<HTMLDivElement>(null);
  const frameSet = useMemo(() => buildHandReplayFrames(replay, ASSET_BASE), [replay]);
  const appearance = useMemo(() => buildReplayAppearanceStore(replay.appearance), [replay]);
  const viewer = useMemo(() => buildReplayViewer(replay, frameSet.roomId), [replay, frameSet]);
  const controller = useHandReplayPlayback(frameSet, replay.options);
  useCompletionReport(controller, onCompleted);
  useEffect(() => setSoundVolume(SOUND_VOLUME), []);

  const { cursor, epoch, runRevision } = controller;
  const isHandOnTable = cursor > 0;
  return (
    <div
      ref={root}
      className={styles.replay}
      data-hand-replay-id={replay.replayId}
      data-hand-replay-variant={replay.source.variant}
      data-hand-replay-mode={replay.source.mode}
      data-hand-replay-frame={cursor}
      data-hand-replay-run-revision={runRevision}
      data-hand-replay-table-cards-visible={isHandOnTable}
    >
      <div className={styles.table}>
        <TableScreen
          key={`${frameSet.roomId}:epoch:${epoch}`}
          {...noopReplayRoomActions}
          viewMode="replay"
          isSingleRoomView
          isDetached
          roomState={controller.roomState}
          userState={viewer}
          gameplayEventSource={controller.eventChannel}
          appearancePreferenceStore={appearance}
          gameplayAudioEnabled={!controller.muted}
          turnTimerClock={controller.turnTimerClock}
          forcedBetPlacementCue={frameSet.frames[cursor - 1]?.forcedBetPlacement}
          tableCardsVisible={isHandOnTable}
        />
      </div>
    </div>
  );
}

export default HandReplayGameRoomAdapter;

/** Once for each run that has come to its end. */
function useCompletionReport(
  { isCompleted, loop, runRevision }: HandReplayPlaybackController,
  onCompleted: (() => void) | undefined,
): void {
  const reportedRun = useRef<number | null>(null);
  useEffect(() => {
    if (!onCompleted || !isCompleted || loop || reportedRun.current === runRevision) return;
    reportedRun.current = runRevision;
    onCompleted();
  }, [isCompleted, loop, runRevision, onCompleted]);
}
