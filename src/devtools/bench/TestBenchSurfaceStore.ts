import { Store } from '../../store/Store';
import { COMPLETED_HAND_FADE_MS, WINNER_PRESENTATION_DWELL_MS } from '../../table/presentation/timings';
import type { PresentationClock } from '../../table/presentation/PresentationTimers';
import {
  BOARD_CARD_COUNT,
  FEWEST_SEATS_FOR_TURN,
  FLOP_CARD_COUNT,
  maximumSeats,
  type TestBenchConfiguration,
  type TestBenchVariant,
} from './TestBenchConfiguration';
import { NO_GRID, type TestBenchGridOption } from './testBenchGridOptions';
import type { TestBenchWindowCountResult } from './windows/TestBenchWindowManager';

/** What a surface may do with the bench's own windows. */
export interface TestBenchWindows {
  /** Opens the first window, or raises it; false when the browser has blocked it. */
  openGameRoomTestBenchWindow(): boolean;
  openGameRoomTestBenchWindowBatch(count: number): TestBenchWindowCountResult;
  tileGrid(): void;
}

/** Each variant remembers how many seats are taken. */
export interface TestBenchSurfaceState extends Omit<TestBenchConfiguration, 'occupiedSeatCount'> {
  readonly occupiedSeats: Readonly<Record<TestBenchVariant, number>>;
  readonly grid: TestBenchGridOption;
  /** A new number deals the board anew. */
  readonly streetRevision: number;
  /** A new number places blinds or antes anew. */
  readonly forcedBetRevision: number;
  readonly controlsOpen: boolean;
  readonly popupMessage: string | null;
}

const initialState: TestBenchSurfaceState = {
  variant: 'texas',
  mode: 'river',
  playerCards: 'revealed',
  heroTurnActive: true,
  tableCardsVisible: true,
  playerStatusIndicatorsVisible: false,
  winnerPresentationVisible: false,
  occupiedSeats: maximumSeats,
  communityCardCount: BOARD_CARD_COUNT,
  grid: NO_GRID,
  streetRevision: 0,
  forcedBetRevision: 0,
  controlsOpen: true,
  popupMessage: null,
};

const SETTLEMENT_SLACK_MS = 100;
const SETTLEMENT_MS = WINNER_PRESENTATION_DWELL_MS + COMPLETED_HAND_FADE_MS + SETTLEMENT_SLACK_MS;

const FEWEST_SEATS_FOR_BETS = 3;

/** What one bench table shows, and what the toolbar over it does. */
export class TestBenchSurfaceStore extends Store<TestBenchSurfaceState> {
  private settlementTimer: unknown = null;

  constructor(
    private readonly clock: PresentationClock,
    private readonly windows: TestBenchWindows,
  ) {
    super(initialState);
  }

  readonly dispose = (): void => {
    this.clock.clearTimeout(this.settlementTimer);
  };

  // The table

  readonly changeVariant = (variant: TestBenchVariant): void => {
    const hasTurn = this.state.heroTurnActive && this.state.occupiedSeats[variant] >= FEWEST_SEATS_FOR_TURN;
    this.change({ variant, heroTurnActive: hasTurn });
  };

  readonly changeMode = (mode: TestBenchConfiguration['mode']): void => {
    this.change(mode === 'showdown' ? { mode, communityCardCount: BOARD_CARD_COUNT, heroTurnActive: false } : { mode });
  };

  readonly changeHeroTurn = (heroTurnActive: boolean): void => {
    if (!heroTurnActive) return this.change({ heroTurnActive });
    this.change({ heroTurnActive, mode: 'river', occupiedSeats: this.takeSeats(FEWEST_SEATS_FOR_TURN) });
  };

  readonly changeSeats = (count: number): void => {
    const { variant, occupiedSeats, heroTurnActive } = this.state;
    this.change({
      occupiedSeats: { ...occupiedSeats, [variant]: count },
      heroTurnActive: heroTurnActive && count >= FEWEST_SEATS_FOR_TURN,
    });
  };

  readonly changePlayerCards = (isRevealed: boolean): void => {
    this.change({ playerCards: isRevealed ? 'revealed' : 'private' });
  };

  readonly changeTableCards = (tableCardsVisible: boolean): void => this.change({ tableCardsVisible });

  readonly changeStatusIndicators = (playerStatusIndicatorsVisible: boolean): void => {
    this.change({ playerStatusIndicatorsVisible });
  };

  // Simulations

  readonly dealStreet = (communityCardCount: number): void => {
    const isDealt = communityCardCount >= FLOP_CARD_COUNT;
    const streetRevision = this.state.streetRevision + (isDealt ? 1 : 0);
    this.change({ mode: 'river', communityCardCount, streetRevision });
  };

  readonly placeForcedBets = (): void => {
    this.change({
      mode: 'river',
      communityCardCount: 0,
      heroTurnActive: false,
      winnerPresentationVisible: false,
      occupiedSeats: this.takeSeats(FEWEST_SEATS_FOR_BETS),
      forcedBetRevision: this.state.forcedBetRevision + 1,
    });
  };

  /** Shows how a hand is settled, then the table as it was. Until then nothing can be changed. */
  readonly settleHand = (): void => {
    const before = this.state;
    this.clock.clearTimeout(this.settlementTimer);
    this.settlementTimer = this.clock.setTimeout(() => this.change(before), SETTLEMENT_MS);
    this.change({
      mode: 'showdown',
      communityCardCount: BOARD_CARD_COUNT,
      heroTurnActive: false,
      occupiedSeats: this.takeSeats(maximumSeats[before.variant]),
      playerCards: 'revealed',
      playerStatusIndicatorsVisible: false,
      tableCardsVisible: true,
      winnerPresentationVisible: true,
      controlsOpen: false,
    });
  };

  // The surface and its windows

  readonly changeGrid = (grid: TestBenchGridOption): void => this.change({ grid });

  readonly changeControlsOpen = (controlsOpen: boolean): void => this.change({ controlsOpen });

  readonly openWindow = (): void => {
    const isOpen = this.windows.openGameRoomTestBenchWindow();
    this.change({ popupMessage: isOpen ? null : 'Popup blocked — allow popups and try again.' });
  };

  readonly spawnWindows = (count: number): void => {
    const result = this.windows.openGameRoomTestBenchWindowBatch(count);
    const openCount = result.openedCount + result.alreadyOpenCount;
    const message = `Opened ${openCount} of ${count}. Allow multiple popups and try again.`;
    this.change({ popupMessage: result.blockedCount > 0 ? message : null });
  };

  readonly tileWindows = (): void => this.windows.tileGrid();

  /** At least so many at the shown variant's table. */
  private takeSeats(count: number): TestBenchSurfaceState['occupiedSeats'] {
    const { variant, occupiedSeats } = this.state;
    return { ...occupiedSeats, [variant]: Math.max(count, occupiedSeats[variant]) };
  }

  private change(changes: Partial<TestBenchSurfaceState>): void {
    this.replace({ ...this.state, ...changes });
  }
}
