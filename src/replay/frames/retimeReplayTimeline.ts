/*
 * Stretches a recorded timeline so that the table has time to show each event. The minimum depends
 * on the event's kind, and a gap is the longer of that minimum and the recorded one. Decisions get
 * a second lower limit, measured from the start of the turn that findReplayTurnWindows reports.
 * Times are worked out from first to last, since each builds on the new times before it.
 */
import { boardIndicesForStreet } from '../../table/presentation/GameplayPresentationTimeline';
import {
  COMMUNITY_CARD_ANIMATION_SLACK_MS,
  COMMUNITY_CARD_MOTION,
  COMMUNITY_CARD_MOVE_FLIP_MS,
  COMPLETED_HAND_FADE_MS,
  EQUITY_PRESENTATION_HOLD_MS,
  WINNER_PRESENTATION_DWELL_MS,
} from '../../table/presentation/timings';
import type { ReplayFrame } from '../document/HandReplayDocument';
import { findReplayTurnWindows } from './findReplayTurnWindows';

const REPLAY_MIN_EVENT_DISPLAY_MS = 2000;
const REPLAY_FORCED_BET_DISPLAY_MS = 500;

type Timeline = readonly ReplayFrame[];

/** How long the table needs to show an entry. */
function minimumEventDisplayMs({ event }: ReplayFrame, next?: ReplayFrame): number {
  switch (event.kind) {
    case 'handStarted':
    case 'turnStarted':
    case 'playerAction':
    case 'timerWarning':
    case 'showdownStarted':
      return REPLAY_MIN_EVENT_DISPLAY_MS;
    case 'forcedBetPosted':
      return REPLAY_FORCED_BET_DISPLAY_MS;
    case 'holeCardsDealt':
      return 0;
    case 'streetDealt': {
      // The cards of a street overlap: each further one starts a cadence later, and only the last
      // adds its full movement. The flop therefore takes two cadences and one card's time, the
      // river just the latter.
      const furtherCards = Math.max(0, boardIndicesForStreet(event.street).length - 1);
      const oneCardMs = COMMUNITY_CARD_MOVE_FLIP_MS + COMMUNITY_CARD_ANIMATION_SLACK_MS;
      return furtherCards * COMMUNITY_CARD_MOTION.revealCadenceMs + oneCardMs;
    }
    case 'showdownCardsRevealed':
      return COMMUNITY_CARD_MOTION.revealCadenceMs;
    case 'allInEquityUpdated':
      return EQUITY_PRESENTATION_HOLD_MS;
    case 'winnerDeclared':
      // The end of the hand fades by itself.
      return WINNER_PRESENTATION_DWELL_MS + (next?.event.kind === 'handEnded' ? 0 : COMPLETED_HAND_FADE_MS);
    case 'handEnded':
      return COMPLETED_HAND_FADE_MS;
    default:
      throw new Error(`Unsupported hand-replay event: ${JSON.stringify(event satisfies never)}`);
  }
}

/** Gives each entry the time that it needs on the screen. No gap becomes shorter than it was at the table. */
export function retimeReplayTimeline(
  timeline: Timeline,
  durationMs: number,
): { timeline: Timeline; durationMs: number } {
  const last = timeline.at(-1);
  if (!last) return { timeline, durationMs };

  const startOfAction = new Map(
    findReplayTurnWindows(timeline).map(({ startFrameIndex, actionFrameIndex }) => [actionFrameIndex, startFrameIndex]),
  );
  const times: number[] = [];
  for (const [index, entry] of timeline.entries()) {
    const previous = timeline[index - 1];
    // What the previous entry needs decides the gap, as it is on show until this one comes. The
    // first entry keeps its recorded time.
    const gapMs = previous ? Math.max(entry.atMs - previous.atMs, minimumEventDisplayMs(previous, entry)) : entry.atMs;
    const atMs = (times[index - 1] ?? 0) + gapMs;
    const start = startOfAction.get(index);
    // Covers turns whose first frame needs less than a decision does. If a forced bet at 0 opens
    // the turn and the action follows at 600, the gap alone gives 600, but the action moves to
    // 2000.
    times.push(start === undefined ? atMs : Math.max(atMs, times[start]! + getDecisionMs(timeline[start]!, entry)));
  }
  // Entries whose time stays the same are passed on as they are and the others are copied, so the
  // given timeline isn't changed.
  return {
    timeline: timeline.map((entry, index) => (entry.atMs === times[index] ? entry : { ...entry, atMs: times[index]! })),
    durationMs: times.at(-1)! + Math.max(durationMs - last.atMs, minimumEventDisplayMs(last)),
  };
}

function getDecisionMs(start: ReplayFrame, action: ReplayFrame): number {
  return Math.max(REPLAY_MIN_EVENT_DISPLAY_MS, action.atMs - start.atMs);
}
