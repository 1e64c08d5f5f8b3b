import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestBenchSurfaceStore, type TestBenchWindows } from './TestBenchSurfaceStore';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const clock = {
  setTimeout: (callback: () => void, delayMs: number): unknown => setTimeout(callback, delayMs),
  clearTimeout: (timer: unknown): void => clearTimeout(timer as number),
};
const opened = { requestedCount: 4, openedCount: 4, alreadyOpenCount: 0, blockedCount: 0, totalOpenCount: 4 };

const willingBrowser: TestBenchWindows = {
  openGameRoomTestBenchWindow: () => true,
  openGameRoomTestBenchWindowBatch: () => opened,
  tileGrid: () => {},
};

function createStore(windows = willingBrowser) {
  const store = new TestBenchSurfaceStore(clock, windows);
  return {
    store,
    get state() {
      return store.getState();
    },
  };
}

test('a street after the showdown deals the board anew, preflop only clears it', () => {
  const bench = createStore();
  bench.store.changeMode('showdown');
  expect(bench.state).toMatchObject({ communityCardCount: 5, heroTurnActive: false });
  bench.store.dealStreet(3);
  expect(bench.state).toMatchObject({ mode: 'river', communityCardCount: 3, streetRevision: 1 });
  bench.store.dealStreet(0);
  expect(bench.state).toMatchObject({ communityCardCount: 0, streetRevision: 1 });
});

test('the turn needs two players: it ends without the second, and brings him back', () => {
  const bench = createStore();
  bench.store.changeSeats(1);
  expect(bench.state.heroTurnActive).toBe(false);
  bench.store.changeMode('showdown');
  bench.store.changeHeroTurn(true);
  expect(bench.state).toMatchObject({ mode: 'river', heroTurnActive: true, occupiedSeats: { texas: 2, aof: 3 } });
});

test('each variant keeps its own seats, and the turn ends where too few are taken', () => {
  const bench = createStore();
  bench.store.changeVariant('aof');
  bench.store.changeSeats(1);
  bench.store.changeVariant('texas');
  expect(bench.state.occupiedSeats).toEqual({ texas: 6, aof: 1 });
  bench.store.changeHeroTurn(true);
  bench.store.changeVariant('aof');
  expect(bench.state.heroTurnActive).toBe(false);
});

test('forced bets seat at least three players', () => {
  const bench = createStore();
  bench.store.changeSeats(2);
  bench.store.placeForcedBets();
  expect(bench.state).toMatchObject({
    communityCardCount: 0,
    heroTurnActive: false,
    occupiedSeats: { texas: 3 },
    forcedBetRevision: 1,
  });
});

test('a settlement gives back the table as it was', () => {
  const bench = createStore();
  bench.store.changePlayerCards(false);
  bench.store.changeTableCards(false);
  bench.store.changeStatusIndicators(true);
  bench.store.changeSeats(4);
  bench.store.dealStreet(3);
  const before = bench.state;
  bench.store.settleHand();
  expect(bench.state).toMatchObject({
    mode: 'showdown',
    playerCards: 'revealed',
    tableCardsVisible: true,
    playerStatusIndicatorsVisible: false,
    winnerPresentationVisible: true,
    occupiedSeats: { texas: 6 },
    communityCardCount: 5,
    controlsOpen: false,
  });
  vi.advanceTimersByTime(3779);
  expect(bench.state.winnerPresentationVisible).toBe(true);
  vi.advanceTimersByTime(1);
  expect(bench.state).toEqual(before);
});

test('says which windows the browser has blocked, until they open', () => {
  const blocked = { ...opened, openedCount: 1, alreadyOpenCount: 2, blockedCount: 1 };
  const openBatch = vi.fn(() => blocked);
  const bench = createStore({
    ...willingBrowser,
    openGameRoomTestBenchWindow: () => false,
    openGameRoomTestBenchWindowBatch: openBatch,
  });
  bench.store.openWindow();
  expect(bench.state.popupMessage).toBe('Popup blocked — allow popups and try again.');
  bench.store.spawnWindows(4);
  expect(bench.state.popupMessage).toBe('Opened 3 of 4. Allow multiple popups and try again.');
  openBatch.mockReturnValue(opened);
  bench.store.spawnWindows(4);
  expect(bench.state.popupMessage).toBeNull();
});
