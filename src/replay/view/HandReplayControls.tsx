import { handReplayPlaybackRates } from '../document/handReplayLimits';
import type { ReplayNarration } from '../narration/useReplayNarrationMode';
import { handReplayNarrationModes, type HandReplayNarrationMode } from '../page/viewerPreferences';
import type { HandReplayPlaybackController } from '../playback/HandReplayPlaybackController';
import styles from './HandReplayControls.module.css';
import { ReplayButton } from './ReplayButton';
import { ReplayPosition } from './ReplayPosition';
import type { ReplayCommentator } from './useReplayCommentator';
import type { ReplayFullscreen } from './useReplayFullscreen';

interface HandReplayControlsProps {
  controller: HandReplayPlaybackController;
  narration: ReplayNarration;
  commentator: ReplayCommentator;
  fullscreen: ReplayFullscreen;
}

const narrationLabels = {
  authored: 'Custom',
  automatic: 'Auto',
  'automatic-v2': 'Auto v2',
  off: 'Off',
} satisfies Record<HandReplayNarrationMode, string>;

/** The bar with which a hand is played, wound and commented on. */
export function HandReplayControls({ controller, narration, commentator, fullscreen }: HandReplayControlsProps) {
  const { isPlaying, playbackRate, loop, muted, autoplayEnabled } = controller;
  return (
    <nav
      className={styles.bar}
      aria-label="Hand replay controls"
      data-hand-replay-controls
      data-playing={isPlaying}
      data-playback-rate={playbackRate}
      data-loop={loop}
      data-muted={muted}
      data-autoplay={autoplayEnabled}
      data-narration={narration.mode}
      data-has-authored-comments={narration.hasAuthoredComments}
      data-commentator-enabled={commentator.enabled}
      data-fullscreen={fullscreen.isFullscreen}
    >
      <TransportButtons {...controller} />
      <ReplayPosition {...controller} />
      <RateList {...controller} />
      <PlaybackSwitches {...controller} />
      <FullscreenButton {...fullscreen} />
      <CommentatorButton {...commentator} />
      <NarrationList {...narration} />
    </nav>
  );
}

function TransportButtons(controller: HandReplayPlaybackController) {
  const { isPlaying, canGoBack, canGoForward } = controller;
  return (
    <>
      <ReplayButton label="Restart hand" tip="Restart" icon="restart" disabled={!canGoBack} onClick={controller.restart} />
      <ReplayButton
        className={styles.play}
        label={isPlaying ? 'Pause hand replay' : 'Play hand replay'}
        tip={isPlaying ? 'Pause' : 'Play'}
        icon={isPlaying ? 'pause' : 'play'}
        onClick={controller.togglePlayback}
      />
      <div
        className={styles.steps}
        role="group"
        aria-label="Step through replay events"
        data-hand-replay-step-controls
      >
        <ReplayButton
          label="Previous replay event"
          tip="Previous event"
          icon="previous"
          disabled={!canGoBack}
          onClick={controller.stepBack}
        />
        <ReplayButton
          label="Next replay event"
          tip="Next event"
          icon="next"
          disabled={!canGoForward}
          onClick={controller.stepForward}
        />
      </div>
    </>
  );
}

function RateList({ playbackRate, setPlaybackRate }: HandReplayPlaybackController) {
  return (
    <select
      className={styles.list}
      aria-label="Playback speed"
      title="Playback speed"
      value={playbackRate}
      onChange={(event) => setPlaybackRate(handReplayPlaybackRates[event.target.selectedIndex]!)}
    >
      {handReplayPlaybackRates.map((rate) => (
        <option key={rate} value={rate}>
          {rate}×
        </option>
      ))}
    </select>
  );
}

function PlaybackSwitches(controller: HandReplayPlaybackController) {
  const { loop, autoplayEnabled, muted } = controller;
  return (
    <>
      <ReplayButton
        className={styles.secondRow}
        label={loop ? 'Disable replay loop' : 'Enable replay loop'}
        tip={loop ? 'Loop on' : 'Loop off'}
        icon="loop"
        pressed={loop}
        onClick={controller.toggleLoop}
      />
      <ReplayButton
        className={styles.secondRow}
        label={autoplayEnabled ? 'Disable autoplay' : 'Enable autoplay'}
        tip={autoplayEnabled ? 'Autoplay on' : 'Autoplay off'}
        icon="autoplay"
        pressed={autoplayEnabled}
        onClick={controller.toggleAutoplay}
      />
      <ReplayButton
        className={styles.secondRow}
        label={muted ? 'Unmute replay audio' : 'Mute replay audio'}
        tip={muted ? 'Audio muted' : 'Audio on'}
        icon={muted ? 'volumeOff' : 'volumeOn'}
        pressed={muted}
        onClick={controller.toggleMuted}
        data-hand-replay-audio-toggle
        data-audio-state={muted ? 'muted' : 'on'}
      />
    </>
  );
}

function FullscreenButton({ supported, isFullscreen, toggleFullscreen }: ReplayFullscreen) {
  return (
    <ReplayButton
      className={styles.fullscreen}
      label="Replay fullscreen"
      tip={isFullscreen ? 'Exit fullscreen' : 'Fullscreen'}
      icon={isFullscreen ? 'fullscreenExit' : 'fullscreen'}
      pressed={isFullscreen}
      disabled={!supported}
      onClick={toggleFullscreen}
      data-hand-replay-fullscreen-toggle
      data-fullscreen-state={isFullscreen ? 'active' : 'inactive'}
    />
  );
}

function CommentatorButton({ enabled, toggleEnabled }: ReplayCommentator) {
  return (
    <ReplayButton
      className={styles.secondRow}
      label={enabled ? 'Hide parrot commentator' : 'Show parrot commentator'}
      tip={enabled ? 'Parrot on' : 'Parrot off'}
      pressed={enabled}
      onClick={toggleEnabled}
      data-hand-replay-commentator-toggle
    >
      <span className={styles.parrot} />
    </ReplayButton>
  );
}

function NarrationList({ mode, hasAuthoredComments, setMode }: ReplayNarration) {
  return (
    <select
      className={`${styles.list} ${styles.secondRow}`}
      aria-label="Replay narration"
      title={`Narration: ${mode}`}
      value={mode}
      onChange={(event) => setMode(handReplayNarrationModes[event.target.selectedIndex]!)}
      data-hand-replay-narration-mode
    >
      {handReplayNarrationModes.map((each) => (
        <option key={each} value={each} disabled={each === 'authored' && !hasAuthoredComments}>
          {narrationLabels[each]}
        </option>
      ))}
    </select>
  );
}
