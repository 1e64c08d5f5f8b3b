import { useEffect, useMemo, useRef } from 'react';
import { useTexts } from '../i18n';
import { ensureAudioUnlock, setSoundVolume } from '../sound';
import { TableScreen } from '../table/view/TableScreen';
import { classNames } from '../ui/classNames';
import type { HandReplayDocument } from './document/HandReplayDocument';
import { buildHandReplayFrames } from './frames/buildHandReplayFrames';
import { buildReplayAppearanceStore } from './frames/buildReplayAppearanceStore';
import { buildReplayViewerUserState } from './frames/buildReplayViewerUserState';
import { useReplayNarrationMode } from './narration/useReplayNarrationMode';
import styles from './HandReplayGameRoomAdapter.module.css';
import { noopReplayRoomActions } from './noopReplayRoomActions';
import type { HandReplayViewerPreferences } from './page/viewerPreferences';
import type { HandReplayPlaybackController } from './playback/HandReplayPlaybackController';
import { useHandReplayPlayback } from './playback/useHandReplayPlayback';
import { buildReplayMetadataPresentation } from './view/buildReplayMetadataPresentation';
import { HandReplayClickSurface } from './view/HandReplayClickSurface';
import { HandReplayControls } from './view/HandReplayControls';
import { HandReplayMetadataHeader } from './view/HandReplayMetadataHeader';
import { HandReplayNarration } from './view/HandReplayNarration';
import { useReplayCommentator } from './view/useReplayCommentator';
import { useReplayFullscreen } from './view/useReplayFullscreen';

const ASSET_BASE = './';
const SOUND_VOLUME = 0.5;

export interface HandReplayGameRoomAdapterProps {
  replay: HandReplayDocument;
  viewerPreferences?: HandReplayViewerPreferences;
  onCompleted?: () => void;
}

/** Plays one recorded hand at the client's own table, and tells what happens. */
export function HandReplayGameRoomAdapter(props: HandReplayGameRoomAdapterProps) {
  const { replay, viewerPreferences, onCompleted } = props;
  const t = useTexts('HandReplay');
  const root = useRef<HTMLElement>(null);
  const frameSet = useMemo(() => buildHandReplayFrames(replay, ASSET_BASE), [replay]);
  const appearance = useMemo(() => buildReplayAppearanceStore(replay.appearance), [replay]);
  const viewer = useMemo(() => buildReplayViewerUserState(replay, frameSet.roomId), [replay, frameSet]);
  const presentation = useMemo(() => buildReplayMetadataPresentation(replay, t), [replay, t]);
  const controller = useHandReplayPlayback(frameSet, replay.options);
  const narration = useReplayNarrationMode(replay, viewerPreferences?.narrationMode);
  const commentator = useReplayCommentator(replay, viewerPreferences?.commentatorEnabled);
  const fullscreen = useReplayFullscreen(root);
  useCompletionReport(controller, onCompleted);
  useEffect(() => {
    ensureAudioUnlock();
    setSoundVolume(SOUND_VOLUME);
  }, []);

  const { cursor, epoch, runRevision } = controller;
  const earlierEvents = frameSet.frames.slice(0, cursor).flatMap(({ gameplayEvent }) => gameplayEvent ?? []);
  const isHandOnTable = cursor > 0;
  const isCommentatorVisible = commentator.enabled && narration.mode !== 'off';
  return (
    <main
      ref={root}
      className={classNames(styles.replay, replay.options.controls && styles.controlled)}
      data-hand-replay-id={replay.replayId}
      data-hand-replay-variant={replay.source.variant}
      data-hand-replay-mode={replay.source.mode}
      data-hand-replay-frame={cursor}
      data-hand-replay-run-revision={runRevision}
      data-hand-replay-narration={narration.mode}
      data-hand-replay-commentator-enabled={commentator.enabled}
      data-hand-replay-commentator-visible={isCommentatorVisible}
      data-hand-replay-table-cards-visible={isHandOnTable}
    >
      <HandReplayClickSurface
        clickUrl={replay.clickUrl}
        ariaLabel={t('HandReplay:openPage', { title: presentation.headline })}
      >
        <TableScreen
          key={`${frameSet.roomId}:epoch:${epoch}`}
          {...noopReplayRoomActions}
          viewMode="replay"
          isSingleRoomView
          isDetached
          roomState={controller.roomState}
          userState={viewer}
          gameplayEventSource={controller.eventChannel}
          earlierEvents={earlierEvents}
          appearancePreferenceStore={appearance}
          gameplayAudioEnabled={!controller.muted}
          turnTimerClock={controller.turnTimerClock}
          forcedBetPlacementCue={frameSet.frames[cursor - 1]?.forcedBetPlacement}
          tableCardsVisible={isHandOnTable}
        />
        <HandReplayMetadataHeader presentation={presentation} reserveNarrationSpace={narration.mode !== 'off'} />
        <HandReplayNarration
          replay={replay}
          controller={controller}
          mode={narration.mode}
          metadataLayout={presentation.layout}
          commentatorVisible={isCommentatorVisible}
        />
      </HandReplayClickSurface>
      {replay.options.controls && (
        <HandReplayControls
          controller={controller}
          narration={narration}
          commentator={commentator}
          fullscreen={fullscreen}
        />
      )}
    </main>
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
