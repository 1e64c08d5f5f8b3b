/*
 * Checks how a recorded hand becomes frames: the new times of its events, the turn windows behind
 * them, and what the table shows at key moments. The timing tests write short timelines as text,
 * which `tell` turns into just enough of a frame for the code under test. The table tests use one
 * recorded hand, built once and shared, and make changed copies of the document where they need
 * another case.
 */
import { describe, expect, test } from 'vitest';
import type { HandReplayDocument, ReplayEvent, ReplayFrame } from '../document/HandReplayDocument';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { buildHandReplayFrames } from './buildHandReplayFrames';
import { buildReplayAppearanceStore } from './buildReplayAppearanceStore';
import { resolveReplayAvatarUrl } from './buildReplaySeatPlayer';
import { findReplayTurnWindows } from './findReplayTurnWindows';
import { retimeReplayTimeline } from './retimeReplayTimeline';

const replay = kingsOnTheRiver as unknown as HandReplayDocument;
const { frames, initialRoomState } = buildHandReplayFrames(replay, './');
/**
 * Finds the first event of a kind in the document and takes the frame at the same index, so it
 * relies on one frame for each timeline entry, in the same order.
 */
const frameOf = (kind: ReplayEvent['kind']) => frames[replay.timeline.findIndex(({ event }) => event.kind === kind)]!;

/** "turn ann 500": at this time, and afterwards it is still her turn. "*" alone: only her turn is told. */
function tell(steps: string): ReplayFrame[] {
  return steps.split(', ').map((step, index) => {
    // A "-" fills the player's place where an event has none, so that the time stays third.
    const [kind, playerId, atMs] = step.split(' ');
    const events: Record<string, object> = {
      turn: { kind: 'turnStarted', playerId },
      act: { kind: 'playerAction', playerId, action: 'check' },
      '*': { kind: 'forcedBetPosted' },
      win: { kind: 'winnerDeclared' },
      end: { kind: 'handEnded' },
      flop: { kind: 'streetDealt', street: 'flop' },
      river: { kind: 'streetDealt', street: 'river' },
    };
    // Only "turn" and "*" leave an active player in the state. After other steps it is null, which
    // ends a run of frames that belong to one turn.
    const activePlayerId = kind === 'turn' || kind === '*' ? playerId : null;
    return {
      sequence: index + 1,
      atMs: Number(atMs),
      event: events[kind!],
      state: { activePlayerId },
    } as unknown as ReplayFrame;
  });
}

describe('the time of each event', () => {
  // In the third row the forced bet waits 2000 ms for the turn's display, and the action keeps its
  // recorded gap of 8900 after it, which makes 10,900. In the fourth the flop takes 1500 ms and
  // the river 700.
  test.each([
    ['a quick decision takes two seconds', 'turn ann 0, act ann 500', [0, 2000], 4000],
    ['a slow one as long as it took', 'turn ann 0, act ann 9000', [0, 9000], 11_000],
    ['no gap becomes shorter than it was', 'turn ann 0, * ann 100, act ann 9000', [0, 2000, 10_900], 12_900],
    ['the flop comes card by card, the river at once', 'flop - 0, river - 10, win - 20', [0, 1500, 2200], 5880],
    ['the winner stays until the hand ends', 'win - 0, end - 10', [0, 3500], 3680],
  ])('%s', (_, steps, times, durationMs) => {
    // The recorded duration is 0, so what follows the last event is purely its own display time:
    // 2000 ms after an action, as in 9000 + 2000 = 11,000.
    const retimed = retimeReplayTimeline(tell(steps), 0);
    expect(retimed.timeline.map(({ atMs }) => atMs)).toEqual(times);
    expect(retimed.durationMs).toBe(durationMs);
  });

  test('is told by the states where no event begins a turn', () => {
    const find = (steps: string) =>
      findReplayTurnWindows(tell(steps)).map(({ startFrameIndex, actionFrameIndex }) => [
        startFrameIndex,
        actionFrameIndex,
      ]);
    // Ann's turn reaches back over two frames to index 1 and stops at the flop, where nobody is
    // active. Bob's can't reach back past her action at index 3.
    expect(find('flop - 0, * ann 0, * ann 0, act ann 0, * bob 0, act bob 0')).toEqual([
      [1, 3],
      [4, 5],
    ]);
    // The second action has no window, because the state before it names no active player.
    expect(find('* ann 0, act ann 0, act ann 0')).toEqual([[0, 1]]);
    // A turn that began for another player doesn't count as the start of this one's decision.
    expect(find('turn bob 0, act ann 0')).toEqual([]);
  });
});

describe('the table', () => {
  test('pays only when the winner is declared', () => {
    const { roomState, gameplayEvent } = frameOf('winnerDeclared');
    // Winners appear at index 16 and stay in each frame up to the last.
    expect(frames.filter(({ roomState }) => roomState.winners.length > 0)).toEqual(frames.slice(16));
    expect(roomState.winners).toMatchObject([
      { userId: 'p-cat', winAmount: 120, mainPotAmount: 120, handName: 'Two Pair' },
    ]);
    // The 40 that went back to Ann is told apart from the winnings, and the winner's balance
    // already includes his 120.
    expect(gameplayEvent).toMatchObject({
      winners: [{ userId: 'p-cat', balanceAfterSettlement: 120 }],
      returns: [{ userId: 'p-ann', amount: 40 }],
    });
  });

  test('forgets the chances with the next card', () => {
    const equities = frames.map(({ roomState }) => roomState.showdownEquity?.pots.length ?? 0);
    // The equities of both pots are there in a single frame; the frames before and after it have
    // none.
    expect(equities).toEqual(frames.map((frame) => (frame === frameOf('allInEquityUpdated') ? 2 : 0)));
  });

  test('lets a player think on the replay’s own clock', () => {
    const { turnTime, currentTurnStartTime } = frameOf('turnStarted').roomState;
    // The start is a point on the replay's clock, not the time at which the test runs. Once the
    // player has acted, the timer is back at 0.
    expect([turnTime, currentTurnStartTime]).toEqual([15, '2026-02-03T12:00:03.300Z']);
    expect(frameOf('playerAction').roomState.turnTime).toBe(0);
  });

  test('announces blinds and antes, and no other forced bet', () => {
    const announce = (betKind: string, amount = '1') => {
      // Swaps only the event of the second entry and keeps its time and state, so a change in the
      // label can come from nothing but the bet.
      const [first, second, ...rest] = replay.timeline;
      const event = { kind: 'forcedBetPosted', playerId: 'p-bob', betKind, amount } as ReplayEvent;
      const frameSet = buildHandReplayFrames({ ...replay, timeline: [first!, { ...second!, event }, ...rest] });
      return frameSet.frames[1]!.forcedBetPlacement?.label;
    };
    expect(['ante', 'smallBlind', 'bigBlind', 'straddle', 'bringIn'].map((kind) => announce(kind))).toEqual([
      'ANTE',
      'SB',
      'BB',
      undefined,
      undefined,
    ]);
    // A blind of zero puts no chips down, so it gets no label either.
    expect(announce('bigBlind', '0')).toBeUndefined();
  });

  test('has an id that fits into an address', () => {
    const { roomId } = buildHandReplayFrames({ ...replay, replayId: `a b/c:${'d'.repeat(200)}` });
    // The space, the slash and the colon each become a hyphen. The cut comes after that, at 96
    // characters: 6 for "a-b-c-" and 90 of the d's. The prefix isn't counted.
    expect(roomId).toBe(`hand-replay:a-b-c-${'d'.repeat(90)}`);
    expect(initialRoomState.players.map(({ avatarUrl }) => avatarUrl)).toEqual(
      [3, 2, 3].map((n) => `./images/avatar/default-avatar-${n}.jpg`),
    );
    // There are 12 pictures, so preset 13 gives way to the roster index, 4 + 1 = 5. The base also
    // gets the slash that it lacks.
    expect(resolveReplayAvatarUrl({ avatarPreset: 'default-13' }, 4, '/x')).toBe(
      '/x/images/avatar/default-avatar-5.jpg',
    );
  });

  test('refuses what it can’t show', () => {
    const withoutWinner = replay.timeline.filter(({ event }) => event.kind !== 'winnerDeclared');
    expect(() => buildHandReplayFrames({ ...replay, timeline: withoutWinner })).toThrow(
      'does not contain winnerDeclared',
    );
    // The states still seat the player who was taken off the roster.
    expect(() => buildHandReplayFrames({ ...replay, players: replay.players.slice(1) })).toThrow(
      "unknown player 'p-ann'",
    );
    expect(() => buildReplayAppearanceStore({ overrides: { cardDeck: 'moon' } })).toThrow("selection 'cardDeck:moon'");
    expect(() => buildReplayAppearanceStore({ profile: 'moon' })).toThrow("selection 'profile:moon'");
  });
});
