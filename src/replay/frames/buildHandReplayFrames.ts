/*
 * Turns each timeline entry into one frame for the table, with its room state, a gameplay event
 * where there is one, and a cue for an announced forced bet. Entries must be mapped in order,
 * because the winner reason and the showdown equity carry over from one frame to the next. Offsets
 * and turn clocks both come from the retimed timeline, so they agree. A failure throws, so no
 * partly built set is returned.
 */
import { parseAllInEquityUpdate } from '../../core/rooms/allInEquity';
import type { AllInEquityUpdate, GameplayEvent } from '../../protocol/gameplay';
import {
  BLIND_POST_LABELS,
  normalizeBlindPostCue,
  type ForcedBetKind,
  type ForcedBetPlacementCue,
} from '../../table/seat/forcedBets';
import type { HandReplayDocument, ReplayEvent, ReplayFrame, ReplayState } from '../document/HandReplayDocument';
import { buildReplayGameplayEvent } from './buildReplayGameplayEvent';
import { buildReplayRoomState, type ReplayRoomMoment, type ReplayTurnClock } from './buildReplayRoomState';
import { findReplayTurnWindows } from './findReplayTurnWindows';
import type { HandReplayFrame, HandReplayFrameSet } from './HandReplayFrameSet';
import { replayAmountToNumber } from './replayAmountToNumber';
import { getReplayIdentity, type ReplayIdentity } from './replayIdentity';
import { retimeReplayTimeline } from './retimeReplayTimeline';

/** Turns a recorded hand into what the table understands. Throws when the document is valid but can't be shown. */
export function buildHandReplayFrames(replay: HandReplayDocument, assetBase = '/'): HandReplayFrameSet {
  const identity = getReplayIdentity(replay);
  // Found ahead of the mapping because every entry's event is built with it, including those
  // before the declaration.
  const winnerState = findWinnerState(replay);
  const { timeline, durationMs } = retimeReplayTimeline(replay.timeline, replay.timing.durationMs);
  const turnClocks = getTurnClocks(timeline);
  // The initial state has version 1 and a frame has its sequence plus one, so sequence 1 gives
  // version 2 and the two don't collide.
  const beforeTheHand = { identity, assetBase, stateVersion: 1, winnerReason: null, turnClock: null };

  let winnerReason: ReplayRoomMoment['winnerReason'] = null;
  let showdownEquity: AllInEquityUpdate | null = null;
  const frames = timeline.map((entry, index): HandReplayFrame => {
    const { sequence, atMs, event, state } = entry;
    // Set before the room state is built, so the declaring frame already shows the reason; later
    // frames keep it.
    if (event.kind === 'winnerDeclared') winnerReason = event.reason;
    const gameplayEvent = buildReplayGameplayEvent(replay, entry, identity, winnerState);
    showdownEquity = followEquity(showdownEquity, event, gameplayEvent);
    const moment = { state, identity, assetBase, stateVersion: sequence + 1, winnerReason };
    const roomState = buildReplayRoomState(replay, { ...moment, turnClock: turnClocks.get(index) ?? null });
    return {
      sequence,
      atMs,
      gameplayEvent,
      roomState: { ...roomState, showdownEquity },
      forcedBetPlacement: announceForcedBet(replay, entry, identity),
    };
  });
  return {
    ...identity,
    clockOriginMs: Date.parse(replay.createdAt),
    initialRoomState: buildReplayRoomState(replay, { ...beforeTheHand, state: replay.initialState }),
    frames,
    durationMs,
  };
}

function findWinnerState({ timeline }: HandReplayDocument): ReplayState {
  const entry = timeline.find(({ event }) => event.kind === 'winnerDeclared');
  if (!entry) throw new Error('Replay timeline does not contain winnerDeclared.');
  return entry.state;
}

/** By frame, for as long as a player thinks. */
function getTurnClocks(timeline: readonly ReplayFrame[]): ReadonlyMap<number, ReplayTurnClock> {
  const clocks = new Map<number, ReplayTurnClock>();
  for (const { playerId, startFrameIndex, actionFrameIndex } of findReplayTurnWindows(timeline)) {
    const clock = { playerId, startAtMs: timeline[startFrameIndex]!.atMs };
    // The action's own frame is left out: a window from frame 3 to an action in frame 6 puts the
    // same clock on 3, 4 and 5.
    for (let index = startFrameIndex; index < actionFrameIndex; index += 1) clocks.set(index, clock);
  }
  return clocks;
}

/** Chances hold until the next cards change them. */
function followEquity(
  equity: AllInEquityUpdate | null,
  { kind }: ReplayEvent,
  gameplayEvent: GameplayEvent | null,
): AllInEquityUpdate | null {
  if (kind === 'handStarted' || kind === 'streetDealt' || kind === 'handEnded') return null;
  // Goes by the event that was built, not the recorded one; without a new update the earlier
  // equity stays.
  if (gameplayEvent?.kind !== 'allInEquityUpdated') return equity;
  const update = parseAllInEquityUpdate(gameplayEvent);
  if (update) return update;
  throw new Error(`Replay equity event at sequence ${gameplayEvent.sequence} cannot be presented safely.`);
}

function announceForcedBet(
  replay: HandReplayDocument,
  { event, sequence }: ReplayFrame,
  { gameId, handId }: ReplayIdentity,
): ForcedBetPlacementCue | null {
  if (event.kind !== 'forcedBetPosted' || !isAnnounced(event.betKind)) return null;
  const { playerId, betKind: kind } = event;
  // The sequence keeps keys apart when the same player posts the same kind twice in a hand.
  const key = [handId, sequence, playerId, kind].join(':');
  return normalizeBlindPostCue({
    key,
    gameId,
    handId,
    playerId,
    kind,
    amount: replayAmountToNumber(replay, event.amount),
  });
}

function isAnnounced(kind: string): kind is ForcedBetKind {
  // Looks at own keys, so an inherited name such as "toString" doesn't pass for a bet kind.
  return Object.hasOwn(BLIND_POST_LABELS, kind);
}
