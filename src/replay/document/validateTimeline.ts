/*
 * Checks a replay's timeline frame by frame, then what needs the whole of it: a single winner
 * declaration, a duration that reaches the last offset, and a settlement that fits the result. One
 * mutable walk passes through the frames in order and holds what later frames are judged by, such
 * as the previous state and the last offset. A frame's event and state are compared with the
 * previous state only when both were accepted. Problems go to the collector, so the walk continues
 * past a bad frame until the collector is full.
 */
import { validateReplayInteger, validateReplayObject, validateReplayPlainText } from './fieldChecks';
import type { HandReading } from './HandReading';
import { handReplayLimits } from './handReplayLimits';
import { areSameMembers } from './listChecks';
import { replayDeepEqual } from './replayDeepEqual';
import { validateHoleCardVisibility, type KnownHoleCards, type Transition } from './validateHoleCardVisibility';
import { validateReplayEvent, type AcceptedEvent } from './validateReplayEvent';
import type { AcceptedResult } from './validateReplayResult';
import { validateReplayState, type AcceptedState } from './validateReplayState';
import { validateSettlement, type SettlementFrame } from './validateSettlement';
import { toTexts, validateTransition } from './validateTransition';

const { maxDurationMs, maxFrames, maxTimelineCommentLength } = handReplayLimits;
const FEWEST_FRAMES = 2;

/** What else the document says of the hand. Undefined is what wasn't accepted. */
export interface TimelineSetting {
  initialState: AcceptedState | undefined;
  result: AcceptedResult | undefined;
  durationMs: number | undefined;
}

/** How far the hand has gone. */
interface TimelineWalk extends TimelineSetting {
  previousState: AcceptedState | undefined;
  lastOffsetMs: number;
  settlement: SettlementFrame | undefined;
  winnerDeclarations: number;
  hasEnded: boolean;
  hasShowdownStarted: boolean;
  knownHoleCards: KnownHoleCards;
}

export function validateTimeline(timeline: unknown, setting: TimelineSetting, reading: HandReading): void {
  const { errors } = reading;
  if (!Array.isArray(timeline)) {
    errors.add('$.timeline', 'invalid-type', 'Expected an array of replay frames');
    return;
  }
  // A wrong length is reported without stopping, so the frames that are there still get checked.
  if (timeline.length < FEWEST_FRAMES || timeline.length > maxFrames) {
    const message = `Timeline must contain between ${FEWEST_FRAMES} and ${maxFrames} frames`;
    errors.add('$.timeline', 'limit-exceeded', message);
  }

  // The walk starts from the initial state, so the first frame has something to be compared with.
  // The offset starts at -1, below every accepted offset, so that a first frame at 0 passes.
  const walk: TimelineWalk = {
    ...setting,
    previousState: setting.initialState,
    lastOffsetMs: -1,
    settlement: undefined,
    winnerDeclarations: 0,
    hasEnded: false,
    hasShowdownStarted: false,
    knownHoleCards: readInitialHoleCards(setting.initialState, reading),
  };
  for (const [position, frame] of timeline.entries()) {
    // A million frames would keep the page busy for seconds, with nothing more to say.
    if (errors.isFull) return;
    validateReplayFrame(frame, position, walk, reading);
  }

  // Zero declarations and several both fail here; a second one is also reported at its own frame.
  if (walk.winnerDeclarations !== 1) {
    errors.addViolation('$.timeline', 'A replay must contain exactly one winnerDeclared frame');
  }
  if (walk.durationMs !== undefined && walk.lastOffsetMs > walk.durationMs) {
    errors.addViolation('$.timing.durationMs', 'Duration must contain every frame');
  }
  if (walk.settlement && walk.result) validateSettlement(walk.settlement, walk.result, errors);
}

function readInitialHoleCards(initialState: AcceptedState | undefined, { errors }: HandReading): KnownHoleCards {
  const knownHoleCards: KnownHoleCards = new Map();
  for (const { path, playerId, cardsVisibility, cards } of initialState?.players.values() ?? []) {
    // A player whose cards are hidden gets no entry, so a missing key means that the cards aren't
    // known from the initial state.
    if (cardsVisibility !== 'hidden') knownHoleCards.set(playerId, cards);
    if (cardsVisibility === 'revealed') {
      errors.addViolation(`${path}.cardsVisibility`, 'Initial hole cards cannot already be publicly revealed');
    }
  }
  return knownHoleCards;
}

function validateReplayFrame(value: unknown, position: number, walk: TimelineWalk, reading: HandReading): void {
  const { errors } = reading;
  const path = `$.timeline[${position}]`;
  const frame = validateReplayObject(value, path, errors, ['sequence', 'atMs', 'event', 'state'], ['comment']);
  if (!frame) return;

  const sequence = validateReplayInteger(frame.sequence, `${path}.sequence`, errors, 1, maxFrames);
  // The first frame, at position 0, must have sequence 1. A sequence that was rejected is
  // undefined and therefore fails this comparison too.
  if (sequence !== position + 1) {
    errors.addViolation(`${path}.sequence`, 'Sequence must start at one and be contiguous');
  }
  const atMs = validateReplayInteger(frame.atMs, `${path}.atMs`, errors, 0, maxDurationMs);
  if (atMs !== undefined) validateOffset(atMs, path, walk, reading);
  if (Object.hasOwn(frame, 'comment')) {
    validateReplayPlainText(frame.comment, `${path}.comment`, errors, maxTimelineCommentLength);
  }

  const event = validateReplayEvent(frame.event, `${path}.event`, reading);
  const state = validateReplayState(frame.state, `${path}.state`, reading);
  if (event && state) {
    if (position === 0) validateFirstFrame(event, state, atMs, walk, reading);
    else if (event.kind === 'handStarted') {
      errors.addViolation(`${path}.event.kind`, 'A replay contains only one handStarted');
    }
    validateStep(path, event, state, walk, reading);
  }
  // Must come after validateStep, which still reads the older state as "before". The state is kept
  // even when the event was rejected, so the next frame is compared with the nearest accepted
  // state.
  if (state) walk.previousState = state;
}

function validateOffset(atMs: number, path: string, walk: TimelineWalk, { errors }: HandReading): void {
  if (atMs < walk.lastOffsetMs) errors.addViolation(`${path}.atMs`, 'Timeline offsets must be nondecreasing');
  if (walk.durationMs !== undefined && atMs > walk.durationMs) {
    errors.addViolation(`${path}.atMs`, 'Frame occurs after timing.durationMs');
  }
  // Moves on even after a step backwards, so each offset is measured against the accepted one just
  // before it: for 0, 500, 300, 400 only 300 is reported.
  walk.lastOffsetMs = atMs;
}

function validateFirstFrame(
  event: AcceptedEvent,
  state: AcceptedState,
  atMs: number | undefined,
  { initialState }: TimelineWalk,
  { errors }: HandReading,
): void {
  if (event.kind !== 'handStarted') {
    errors.addViolation('$.timeline[0].event.kind', 'First frame must be handStarted');
  }
  // An offset that wasn't accepted is undefined and fails here as well.
  if (atMs !== 0) errors.addViolation('$.timeline[0].atMs', 'handStarted must occur at 0ms');
  if (initialState && !replayDeepEqual(state.record, initialState.record)) {
    errors.addViolation('$.timeline[0].state', 'handStarted state must equal initialState');
  }
}

function validateStep(
  path: string,
  event: AcceptedEvent,
  after: AcceptedState,
  walk: TimelineWalk,
  reading: HandReading,
): void {
  const { errors } = reading;
  // Tested before the flag is set below, so the first handEnded passes and whatever comes after it
  // is reported, a second handEnded included.
  if (walk.hasEnded) errors.addViolation(path, 'No frame may follow handEnded');
  if (event.kind === 'handEnded') {
    walk.hasEnded = true;
    // The count covers earlier frames, since a declaration is counted further down, in the frame
    // that makes it.
    if (walk.winnerDeclarations === 0) {
      errors.addViolation(`${path}.event.kind`, 'handEnded cannot precede winnerDeclared');
    }
    if (after.street !== 'complete') {
      errors.addViolation(`${path}.state.street`, 'handEnded state must be complete');
    }
  }

  const before = walk.previousState;
  // There is no earlier state while neither the initial state nor a frame's state has been
  // accepted; the comparisons then wait for the first one.
  if (before) {
    const transition = { path, event, before, after };
    validateHoleCardVisibility(transition, walk.hasShowdownStarted, walk.knownHoleCards, errors);
    validateTransition(transition, reading);
    if (event.kind === 'winnerDeclared') validateWinnerDeclaration(transition, walk, reading);
  }
  // Counts from the next frame on.
  if (event.kind === 'showdownStarted') walk.hasShowdownStarted = true;
}

function validateWinnerDeclaration(transition: Transition, walk: TimelineWalk, { errors }: HandReading): void {
  const { path, event, after } = transition;
  // Counted before the checks, so a declaration with faults isn't also reported as missing at the
  // end.
  walk.winnerDeclarations += 1;
  const winnerIds = walk.result?.winners.map(({ playerId }) => playerId) ?? [];
  if (!areSameMembers(toTexts(event.record.winnerIds), winnerIds)) {
    errors.addViolation(`${path}.event.winnerIds`, 'Declared winners must match result.winners');
  }
  if (after.street !== 'complete') {
    errors.addViolation(`${path}.state.street`, 'winnerDeclared state must be complete');
  }
  // By now the chips must have left the table: no pot layer remains, and one player with a bet
  // other than zero is enough to fail.
  if (after.potLayers.size > 0 || [...after.players.values()].some(({ bet }) => bet !== 0n)) {
    errors.addViolation(`${path}.state`, 'Settlement state must clear pots and player bets');
  }
  // The first declaration is kept for the settlement check after the walk; a later one is reported
  // and doesn't replace it.
  if (walk.settlement) errors.addViolation(`${path}.event.kind`, 'A replay must declare winners exactly once');
  else walk.settlement = transition;
}
