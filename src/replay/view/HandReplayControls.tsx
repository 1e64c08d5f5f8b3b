/*
 * Lays out the control bar of a replay and passes what the user does to the objects it was given.
 * It keeps no state of its own: each button and list shows a value from its props and calls the
 * matching operation, and the new value comes back with the next render. The root element repeats
 * the main values as data attributes. The parts below get their object spread into props, so each
 * takes just the fields it needs.
 */
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { handReplayPlaybackRates } from '../document/handReplayLimits';
import type { ReplayNarration } from '../narration/useReplayNarrationMode';
import { handReplayNarrationModes, type HandReplayNarrationMode } from '../page/viewerPreferences';
import type { HandReplayPlaybackController } from '../playback/HandReplayPlaybackController';
import styles from './HandReplayControls.module.css';
import { ReplayButton } from './ReplayButton';
import { ReplayPosition } from './ReplayPosition';
import type { ReplayCommentator } from './useReplayCommentator';
import type { ReplayFullscreen } from './useReplayFullscreen';

/**
 * Four independent sources: playback, comments, parrot and fullscreen each bring their own state
 * together with the functions that change it.
 */
interface HandReplayControlsProps {
  controller: HandReplayPlaybackController;
  narration: ReplayNarration;
  commentator: ReplayCommentator;
  fullscreen: ReplayFullscreen;
}

/**
 * The Record type demands a label and a tip for every narration mode, so a new mode without texts
 * fails to compile.
 */
const narrationTexts = {
  authored: { label: 'HandReplay:narration.authored', tip: 'HandReplay:narration.tips.authored' },
  automatic: { label: 'HandReplay:narration.automatic', tip: 'HandReplay:narration.tips.automatic' },
  'automatic-v2': { label: 'HandReplay:narration.automaticV2', tip: 'HandReplay:narration.tips.automaticV2' },
  off: { label: 'HandReplay:narration.off', tip: 'HandReplay:narration.tips.off' },
} satisfies Record<HandReplayNarrationMode, { label: string; tip: string }>;

/** The bar with which a hand is played, wound and commented on. */
export function HandReplayControls({ controller, narration, commentator, fullscreen }: HandReplayControlsProps) {
  const t = useTexts('HandReplay');
  const { isPlaying, playbackRate, loop, muted, autoplayEnabled } = controller;
  return (
    <nav
      className={styles.bar}
      aria-label={t('HandReplay:controls.label')}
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

/**
 * Winding the hand. Restart, previous and next all leave the replay paused, and the first two are
 * disabled at cursor 0, where there is nothing to go back to. The play button is never disabled:
 * at the end of a run, play starts a new one. The operations can be handed over without their
 * object because the player defines them as arrow functions.
 */
function TransportButtons(controller: HandReplayPlaybackController) {
  const t = useTexts('HandReplay');
  const { isPlaying, canGoBack, canGoForward } = controller;
  return (
    <>
      <ReplayButton
        label={t('HandReplay:controls.restartHand')}
        tip={t('HandReplay:controls.restart')}
        icon="restart"
        disabled={!canGoBack}
        onClick={controller.restart}
      />
      <ReplayButton
        className={styles.play}
        label={t(isPlaying ? 'HandReplay:controls.pauseReplay' : 'HandReplay:controls.playReplay')}
        tip={t(isPlaying ? 'HandReplay:controls.pause' : 'HandReplay:controls.play')}
        icon={isPlaying ? 'pause' : 'play'}
        onClick={controller.togglePlayback}
      />
      <div
        className={styles.steps}
        role="group"
        aria-label={t('HandReplay:controls.steps')}
        data-hand-replay-step-controls
      >
        <ReplayButton
          label={t('HandReplay:controls.previousReplayEvent')}
          tip={t('HandReplay:controls.previous')}
          icon="previous"
          disabled={!canGoBack}
          onClick={controller.stepBack}
        />
        <ReplayButton
          label={t('HandReplay:controls.nextReplayEvent')}
          tip={t('HandReplay:controls.next')}
          icon="next"
          disabled={!canGoForward}
          onClick={controller.stepForward}
        />
      </div>
    </>
  );
}

/**
 * A select gives its value back as a string, so the rate is taken from the array by the position
 * of the option: the third option is handReplayPlaybackRates[2]. This holds as long as the options
 * are drawn from the same array in the same order. A change in mid-gap keeps the replay time that
 * is left: 600 ms wait 600 real ms at rate 1, and 300 at rate 2.
 */
function RateList({ playbackRate, setPlaybackRate }: HandReplayPlaybackController) {
  const t = useTexts('HandReplay');
  return (
    <select
      className={styles.list}
      aria-label={t('HandReplay:controls.speed')}
      title={t('HandReplay:controls.speed')}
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

/**
 * In each switch the label names what a click will do, while the tip tells how things stand now.
 * Autoplay does more than flip its flag: turning it on also starts playback, and turning it off
 * pauses. Loop is looked at when a run ends or a late page catches up, so switching it leaves the
 * current frame alone. For the sound, pressed means muted.
 */
function PlaybackSwitches(controller: HandReplayPlaybackController) {
  const t = useTexts('HandReplay');
  const { loop, autoplayEnabled, muted } = controller;
  return (
    <>
      <ReplayButton
        className={styles.secondRow}
        label={t(loop ? 'HandReplay:controls.disableLoop' : 'HandReplay:controls.enableLoop')}
        tip={t(loop ? 'HandReplay:controls.loopOn' : 'HandReplay:controls.loopOff')}
        icon="loop"
        pressed={loop}
        onClick={controller.toggleLoop}
      />
      <ReplayButton
        className={styles.secondRow}
        label={t(autoplayEnabled ? 'HandReplay:controls.disableAutoplay' : 'HandReplay:controls.enableAutoplay')}
        tip={t(autoplayEnabled ? 'HandReplay:controls.autoplayOn' : 'HandReplay:controls.autoplayOff')}
        icon="autoplay"
        pressed={autoplayEnabled}
        onClick={controller.toggleAutoplay}
      />
      <ReplayButton
        className={styles.secondRow}
        label={t(muted ? 'HandReplay:controls.unmute' : 'HandReplay:controls.mute')}
        tip={t(muted ? 'HandReplay:controls.soundOff' : 'HandReplay:controls.soundOn')}
        icon={muted ? 'volumeOff' : 'volumeOn'}
        pressed={muted}
        onClick={controller.toggleMuted}
        data-hand-replay-audio-toggle
        data-audio-state={muted ? 'muted' : 'on'}
      />
    </>
  );
}

/**
 * Unlike the other switches, its label stays the same in both states; the tip, the icon and
 * pressed tell them apart. Where fullscreen isn't supported the button stays in the bar, but
 * disabled.
 */
function FullscreenButton({ supported, isFullscreen, toggleFullscreen }: ReplayFullscreen) {
  const t = useTexts('HandReplay');
  return (
    <ReplayButton
      className={styles.fullscreen}
      label={t('HandReplay:controls.replayFullscreen')}
      tip={t(isFullscreen ? 'HandReplay:controls.exitFullscreen' : 'HandReplay:controls.fullscreen')}
      icon={isFullscreen ? 'fullscreenExit' : 'fullscreen'}
      pressed={isFullscreen}
      disabled={!supported}
      onClick={toggleFullscreen}
      data-hand-replay-fullscreen-toggle
      data-fullscreen-state={isFullscreen ? 'active' : 'inactive'}
    />
  );
}

/**
 * Has no icon name; the parrot is a styled span passed as a child. As the span has no text, the
 * label has to say what the button does.
 */
function CommentatorButton({ enabled, toggleEnabled }: ReplayCommentator) {
  const t = useTexts('HandReplay');
  return (
    <ReplayButton
      className={styles.secondRow}
      label={t(enabled ? 'HandReplay:controls.hideParrot' : 'HandReplay:controls.showParrot')}
      tip={t(enabled ? 'HandReplay:controls.parrotOn' : 'HandReplay:controls.parrotOff')}
      pressed={enabled}
      onClick={toggleEnabled}
      data-hand-replay-commentator-toggle
    >
      <span className={styles.parrot} />
    </ReplayButton>
  );
}

/**
 * Picks the mode by position, as the list of rates does. The authored mode is therefore disabled,
 * not left out, when the replay has no such comments: leaving it out would shift the options
 * behind it against the array, and a click would set the wrong mode. The title explains the mode
 * now chosen.
 */
function NarrationList({ mode, hasAuthoredComments, setMode }: ReplayNarration) {
  const t = useTexts('HandReplay');
  return (
    <select
      className={classNames(styles.list, styles.narration, styles.secondRow)}
      aria-label={t('HandReplay:narration.label')}
      title={t(narrationTexts[mode].tip)}
      value={mode}
      onChange={(event) => setMode(handReplayNarrationModes[event.target.selectedIndex]!)}
      data-hand-replay-narration-mode
    >
      {handReplayNarrationModes.map((each) => (
        <option key={each} value={each} disabled={each === 'authored' && !hasAuthoredComments}>
          {t(narrationTexts[each].label)}
        </option>
      ))}
    </select>
  );
}
