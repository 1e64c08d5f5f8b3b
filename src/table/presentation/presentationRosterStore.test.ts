/*
 * Runs the roster store through the life of a hand: folds before capture, capture, showdown,
 * winners, later snapshots, drawing and release. Each step feeds the store that the last one
 * returned, since no call changes its argument. Where nothing is new, the tests use toBe, because
 * the very same object has to come back.
 */
import { describe, expect, it } from 'vitest';
import type { RoomPlayer } from '../../protocol/room';
import {
  applyGameplayEventToRoster,
  captureHandRoster,
  createEmptyRosterStore,
  enrichRosterFoldsFromSnapshot,
  mergeVisualPlayers,
  releaseHandRoster,
  selectPresentationRoster,
  stageRosterWinningCards,
  type HandCapture,
  type PresentationRosterStore,
} from './presentationRosterStore';
import { createHandEvents, testHand } from './testing/testHand';

const ROOM = testHand.roomId;

/**
 * By default everybody holds the same two cards and plays in the hand, so a missing card in a
 * result comes from the store and not from the input.
 */
function player(userId: string, seatIndex: number, fields: Partial<RoomPlayer> = {}): RoomPlayer {
  const player = { userId, username: userId.toUpperCase(), seatIndex, balance: 100, cards: ['2C', '7D'] };
  return { ...player, isPlayingCurrentGame: true, ...fields };
}

/**
 * Out of seat order on purpose: the roster has to sort them to u1, u2, u3.
 */
const players = [player('u3', 4), player('u1', 0), player('u2', 2)];

function capture(store: PresentationRosterStore, details: Partial<HandCapture> = {}): PresentationRosterStore {
  return captureHandRoster(store, {
    ...testHand,
    stateName: 'river',
    dealerId: 'u1',
    smallBlindId: null,
    bigBlindId: null,
    players,
    viewerUserId: 'u1',
    ...details,
  });
}

/**
 * Reduces each seat to its user, the cards that may be seen and the fold; cards that are null read
 * as 'hidden'.
 */
function listSeats(store: PresentationRosterStore): (string | boolean)[][] {
  const roster = selectPresentationRoster(store, ROOM)?.roster;
  return (roster?.players ?? []).map(({ userId, player: { cards, isFolded } }) => [
    userId,
    cards?.join(' ') ?? 'hidden',
    Boolean(isFolded),
  ]);
}

describe('presentation roster store', () => {
  it('keeps the seats of a hand, and of the cards only what the viewer may see', () => {
    const event = createHandEvents();
    const fold = event({ kind: 'playerAction', actorUserId: 'u3', action: 'fold' });
    const afterFold = applyGameplayEventToRoster(createEmptyRosterStore(), fold);
    // The record no longer counts u3 as playing, so only the fold staged before the capture keeps
    // this seat in the roster.
    const folder = player('u3', 4, { isPlayingCurrentGame: false });
    // Shares seat 2 with u2, who is listed first, so u4 must be dropped.
    const onTakenSeat = player('u4', 2);
    let store = capture(afterFold, { players: [folder, player('u1', 0), player('u2', 2), onTakenSeat] });
    expect(listSeats(store)).toEqual([
      ['u1', '2C 7D', false],
      ['u2', 'hidden', false],
      ['u3', 'hidden', true],
    ]);
    // The staged fold has moved into the roster and must not stay behind as well.
    expect(store.stagedFoldActorIdsByKey.size).toBe(0);

    const reveal = event({ kind: 'showdownCardsRevealed', players: [{ userId: 'u2', cards: ['AS', 'AD'] }] });
    store = applyGameplayEventToRoster(store, reveal);
    expect(listSeats(store)[1]).toEqual(['u2', 'AS AD', false]);
    expect(selectPresentationRoster(store, ROOM)).toMatchObject({
      roster: { stateName: 'showdown' },
      showdownCards: [{ userId: 'u2', username: 'U2', cards: ['AS', 'AD'], show: true }],
    });
  });

  it('gives back the same store when there is nothing new', () => {
    const event = createHandEvents();
    const winner = { userId: 'u1', handCategory: 'One Pair', winningCards: ['AS', 'AD'] };
    const declared = event({ kind: 'winnerDeclared', winners: [winner], nonWinners: [{ userId: 'u2' }] });
    const store = applyGameplayEventToRoster(capture(createEmptyRosterStore()), declared);
    expect(selectPresentationRoster(store, ROOM)?.roster.players[0]).toMatchObject({
      isWinner: true,
      showdownRank: { label: 'One Pair' },
      winningCards: ['AS', 'AD'],
    });

    // A second capture, the same event again, an event of no interest here, known winning cards, a
    // snapshot with the same winner and the release of a room without a hand must all leave the
    // store alone.
    expect(capture(store)).toBe(store);
    expect(applyGameplayEventToRoster(store, declared)).toBe(store);
    expect(applyGameplayEventToRoster(store, event({ kind: 'handEnded' }))).toBe(store);
    expect(stageRosterWinningCards(store, { ...testHand, winners: [winner] })).toBe(store);
    expect(enrichRosterFoldsFromSnapshot(store, { ...testHand, players, winners: [winner] })).toBe(store);
    expect(releaseHandRoster(store, 'another room')).toBe(store);
  });

  // u3 is missing from the later snapshot, which must not be read as a fold.
  it.each(['isFolded', 'hasFoldedInCurrentGame'])('learns from a later snapshot who folded, marked %s', (mark) => {
    const later = [player('u1', 0), player('u2', 2, { [mark]: true })];
    const store = enrichRosterFoldsFromSnapshot(capture(createEmptyRosterStore()), { ...testHand, players: later });
    expect(listSeats(store).map(([userId, , isFolded]) => [userId, isFolded])).toEqual([
      ['u1', false],
      ['u2', true],
      ['u3', false],
    ]);
  });

  it('draws the finished hand over the live table', () => {
    const declared = createHandEvents()({ kind: 'winnerDeclared', winners: [{ userId: 'u1' }], foldWin: true });
    const store = applyGameplayEventToRoster(capture(createEmptyRosterStore()), declared);
    // Sits on the seat that u2 had in the hand, so u2, who didn't win, is not drawn any more.
    const newcomer = player('u5', 2, { currentBet: 10 });
    const live = [newcomer, player('u3', 4, { balance: 0 })];
    const drawn = mergeVisualPlayers(live, selectPresentationRoster(store, ROOM));
    // u1 is gone from the live table but won, so the seat comes back; u5 appears without cards or
    // bet; u3 keeps the 100 of the hand instead of the live 0.
    expect(drawn.map(({ userId, balance, cards, currentBet }) => [userId, balance, cards, currentBet])).toEqual([
      ['u1', 100, ['2C', '7D'], undefined],
      ['u5', 100, null, 0],
      ['u3', 100, null, undefined],
    ]);
    expect(mergeVisualPlayers(live, null)).toBe(live);
  });

  it('shows one hand at a time, the older one first', () => {
    let store = capture(createEmptyRosterStore());
    for (const handId of ['h2', 'h3']) store = capture(store, { handId });
    const shownHand = (): string | undefined => selectPresentationRoster(store, ROOM)?.roster.handId;
    expect(shownHand()).toBe('h1');
    store = releaseHandRoster(store, ROOM);
    // h2 was passed over: releasing h1 goes straight to the latest capture and drops h2 as well.
    expect(shownHand()).toBe('h3');
    expect(selectPresentationRoster(store, ROOM, 'h2')).toBeNull();
    store = releaseHandRoster(store, ROOM);
    expect(shownHand()).toBeUndefined();
  });
});
