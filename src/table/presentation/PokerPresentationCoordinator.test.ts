import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameplayEvent, WinnerDeclaredEvent } from '../../protocol/gameplay';
import { AudioPresetManager } from '../sound/AudioPresetManager';
import { hiddenEquity, type EquityDisplayState } from './EquityPresentation';
import { PokerPresentationCoordinator } from './PokerPresentationCoordinator';
import { PresentationStateApplier, type SeatPresentationState } from './PresentationStateApplier';
import { createHandEvents, equityOn, streetDealt, testHand } from './testing/testHand';
import { COMPLETED_HAND_FADE_MS } from './timings';

const BOARD = ['AS', 'KD', '7C', '2H', '9S'];

/** A table view without a page: it keeps what it is told to show. */
function createTable(recordCards: string[] = []) {
  const table = {
    record: { ...testHand, communityCards: recordCards },
    epoch: 0,
    board: recordCards,
    equity: hiddenEquity as EquityDisplayState,
    seats: {
      actionBadges: new Map(),
      winnerIndicators: new Map(),
      returnIndicators: new Map(),
      showdownHandRanks: new Map(),
      selectedAutoAction: { type: 'fold' },
    } as SeatPresentationState,
  };
  const applier = new PresentationStateApplier({
    updateState: (change) => void (table.seats = { ...table.seats, ...change(table.seats) }),
    triggerBalanceChangeAnimation: () => {},
    queueAnimation: () => {},
  });
  const coordinator = new PokerPresentationCoordinator({
    initialCommunityCards: recordCards,
    getRecordCommunityCards: () => table.record.communityCards,
    getRoomIdentity: () => table.record,
    getPresentationEpoch: () => table.epoch,
    getRoomType: () => 'texas',
    getCurrentUserId: () => 'u1',
    isCallNeeded: () => true,
    audioPresetManager: new AudioPresetManager(() => undefined),
    isPlaybackAllowed: () => false,
    isAllInEquitySupported: () => true,
    applyActionBadge: applier.applyActionBadgePresentation,
    clearActionBadge: applier.clearActionBadge,
    clearActionBadges: applier.clearActionBadges,
    clearNonTerminalActionBadges: applier.clearNonTerminalActionBadges,
    retainShowdownActionBadges: applier.retainShowdownActionBadges,
    applyWinnerIndicators: applier.applyWinnerIndicatorsPresentation,
    clearWinnerIndicators: applier.clearWinnerIndicators,
    setVisibleCommunityCards: (cards) => void (table.board = cards),
    setAnimatedCommunityCardDelaysMs: () => {},
    setShowdownCardsRevealKey: () => {},
    setPlayerCardsVisible: () => {},
    setShowdownEquityDisplayState: (state) => void (table.equity = state),
    clearCompletedHandPresentation: (board) => {
      setTimeout(() => {
        table.board = board;
        applier.clearWinnerIndicators();
        coordinator.releaseCompletedHandPresentation();
      }, COMPLETED_HAND_FADE_MS);
    },
  });
  const deal = (...events: GameplayEvent[]): boolean[] =>
    events.map((event) => coordinator.handleAcceptedGameplayEvent(event));
  return { table, coordinator, deal };
}

describe('PokerPresentationCoordinator', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('shows an all-in that arrives in one burst at its pace, to the frame', () => {
    const { table, deal } = createTable();
    const event = createHandEvents();
    table.record.communityCards = BOARD;
    const startedAt = Date.now();
    deal(
      event({ kind: 'showdownStarted' }),
      event({ kind: 'showdownCardsRevealed', players: [{ userId: 'u1', cards: ['AH', 'AD'] }] }),
      event(equityOn('preFlop')),
      event(streetDealt('flop', 'AS', 'KD', '7C')),
      event(equityOn('flop')),
      event(streetDealt('turn', '2H')),
      event(equityOn('turn')),
      event(streetDealt('river', '9S')),
      event(equityOn('river')),
      event({ kind: 'winnerDeclared', winners: [{ userId: 'u1', winAmount: 402, balanceAfterSettlement: 402 }] }),
      event({ kind: 'handEnded' }),
    );

    const changes: [number, string][] = [];
    let shown = '';
    while (Date.now() - startedAt < 10_000) {
      const winner = table.seats.winnerIndicators.get('u1');
      const now = `${table.board.length} cards, ${table.equity.mode}${winner ? `, +${winner.amount}` : ''}`;
      if (now !== shown) changes.push([Date.now() - startedAt, now]);
      shown = now;
      vi.advanceTimersByTime(10);
    }
    expect(changes).toEqual([
      [0, '0 cards, hidden'],
      [400, '0 cards, visible'],
      [850, '1 cards, updating'],
      [1250, '2 cards, updating'],
      [1650, '3 cards, updating'],
      [2250, '3 cards, visible'],
      [2700, '4 cards, updating'],
      [3300, '4 cards, visible'],
      [3750, '5 cards, updating'],
      [4350, '5 cards, visible'],
      [4800, '5 cards, visible, +402'],
      [8480, '0 cards, hidden'],
    ]);
  });

  describe('when the event of a street was lost', () => {
    const flop = BOARD.slice(0, 3);

    it('takes the missing card from the record that the server sent on request', () => {
      const { table, coordinator, deal } = createTable(flop);
      table.record.communityCards = BOARD.slice(0, 4);
      expect(coordinator.syncVisibleCommunityCardsToSnapshot(table.record.communityCards)).toBeNull();
      coordinator.repairVisibleCommunityCards();
      expect(table.board).toEqual(BOARD.slice(0, 4));

      deal(createHandEvents()(streetDealt('river', '9S')));
      vi.advanceTimersByTime(0);
      expect(table.board).toEqual(BOARD);
    });

    it('fills the gap when the next street comes first', () => {
      const { table, deal } = createTable(flop);
      table.record.communityCards = BOARD;
      deal(createHandEvents()(streetDealt('river', '9S')));
      vi.advanceTimersByTime(0);
      expect(table.board).toEqual(BOARD);
    });

    it('waits with the repair until the cards that are being dealt lie on the table', () => {
      const { table, coordinator, deal } = createTable();
      table.record.communityCards = BOARD.slice(0, 4);
      deal(createHandEvents()(streetDealt('flop', 'AS', 'KD', '7C')));
      coordinator.repairVisibleCommunityCards();
      vi.advanceTimersByTime(400);
      expect(table.board).toHaveLength(2);
      vi.advanceTimersByTime(800);
      expect(table.board).toEqual(BOARD.slice(0, 4));
    });

    it('puts nothing back on the table after the hand was cleared away', () => {
      const { table, coordinator, deal } = createTable(BOARD);
      const event = createHandEvents();
      deal(event({ kind: 'winnerDeclared', winners: [{ userId: 'u1' }] }), event({ kind: 'handEnded' }));
      vi.advanceTimersByTime(5000);
      coordinator.repairVisibleCommunityCards();
      expect(table.board).toEqual([]);
    });
  });

  it('shows an event once, and only while its hand is on the table', () => {
    const { table, deal } = createTable();
    const early = createHandEvents({ ...testHand, handId: 'h2' })({ kind: 'handStarted' });
    const event = createHandEvents();
    const started = event({ kind: 'handStarted' });
    expect(deal(early, started, started, event({ kind: 'handStarted' }))).toEqual([false, true, false, false]);
    table.record.handId = 'h2';
    expect(deal(early, started)).toEqual([true, false]);
  });

  it('keeps the badges that matter at a showdown', () => {
    const { table, deal } = createTable(BOARD.slice(0, 3));
    const event = createHandEvents();
    deal(
      event({ kind: 'playerAction', actorUserId: 'u1', action: 'call', amount: 20 }),
      event({ kind: 'playerAction', actorUserId: 'u2', action: 'all-in', amount: 20 }),
      event({ kind: 'playerAction', actorUserId: 'u3', action: 'check' }),
    );
    expect(table.seats.selectedAutoAction).toBeNull();
    expect(table.seats.actionBadges.get('u3')?.amount).toBe(0);

    deal(event({ kind: 'showdownStarted' }), event(streetDealt('turn', '2H')));
    vi.advanceTimersByTime(0);
    expect([...table.seats.actionBadges.keys()]).toEqual(['u1', 'u2']);

    deal(event({ kind: 'winnerDeclared', winners: [{ userId: 'u2' }], foldWin: true }));
    vi.advanceTimersByTime(400);
    expect([...table.seats.actionBadges.keys()]).toEqual(['u2']);
  });

  it.each([
    { ageMs: 3400, isShown: true },
    { ageMs: 3600, isShown: false },
  ])('shows a winner declared $ageMs ms before the table opened: $isShown', ({ ageMs, isShown }) => {
    const { table, coordinator } = createTable(BOARD);
    const winner = createHandEvents()({ kind: 'winnerDeclared', winners: [{ userId: 'u1', winAmount: 5 }] });
    coordinator.applyRetainedWinnerDeclaredEvent(winner as WinnerDeclaredEvent, performance.now() - ageMs);
    vi.advanceTimersByTime(0);
    expect(table.seats.winnerIndicators.has('u1')).toBe(isShown);
  });

  it('shows the chances of a snapshot once the board is there', () => {
    const { table, coordinator, deal } = createTable(BOARD.slice(0, 4));
    const event = createHandEvents();
    deal(event(streetDealt('river', '9S')));
    const onRiver = event(equityOn('river')) as GameplayEvent & { kind: 'allInEquityUpdated' };
    expect(coordinator.syncShowdownEquitySnapshot(onRiver, 'resync')).toBe(false);
    expect(table.equity.mode).toBe('hidden');
    vi.advanceTimersByTime(400);
    expect(table.equity.mode).toBe('visible');
  });

  it('forgets a running hand when the table starts anew', () => {
    const { table, coordinator, deal } = createTable();
    const event = createHandEvents();
    deal(event(streetDealt('flop', 'AS', 'KD', '7C')));
    deal(event({ kind: 'winnerDeclared', winners: [{ userId: 'u1' }] }));
    vi.advanceTimersByTime(500);
    table.record = { ...table.record, handId: 'h2' };
    table.epoch = 1;
    expect(coordinator.establishSnapshotEpoch(1, [], true)).toEqual([]);
    vi.advanceTimersByTime(10_000);
    expect(table.board).toEqual([]);
    expect(table.seats.winnerIndicators.size).toBe(0);
  });
});
