import type { RoomPlayer } from '../../protocol/room';
import type { AwardRoute, WinnerIndicator } from '../presentation/winnerPresentation';
import type { ChipFlightRequest, Point } from './chipFlight';

const PAYOUT_STAGGER_MS = 160;
/** Pots that differ by less are the same pot. */
const POT_TOLERANCE = 1e-9;
const MAIN_POT = 'pot';

/** What the table shows of its money. */
export interface TableMoney {
  players: readonly Pick<RoomPlayer, 'userId' | 'currentBet'>[];
  pot: number;
  winnerIndicators: ReadonlyMap<string, WinnerIndicator>;
  /** The table shows all its pots as one. */
  collapsePotLayers: boolean;
}

/** Finds chips and seats on the screen, in the pixels of the table's overlay. Chips can still be found as they fade. */
export interface ChipLocator {
  findBet(userId: string): Point | null;
  findPlayer(userId: string): Point | null;
  /** By name: "pot", "side-pot-1". */
  findPots(): ReadonlyMap<string, Point>;
}

interface SeenMoney {
  bets: ReadonlyMap<string, number>;
  pot: number;
  winnerIds: ReadonlySet<string>;
}

/**
 * Sees from one picture of a hand to the next what money has moved: bets that vanished while the pot grew, and
 * winners who were not there before. Measuring a table is dear, so it is done only where chips take off.
 */
export class ChipFlightDetector {
  private seen: SeenMoney | null = null;
  private potPositions: ReadonlyMap<string, Point> = new Map();

  detect(money: TableMoney, locator: ChipLocator): ChipFlightRequest[] {
    const { seen } = this;
    const bets = new Map<string, number>();
    for (const { userId, currentBet = 0 } of money.players) if (currentBet > 0) bets.set(userId, currentBet);
    this.seen = { bets, pot: money.pot, winnerIds: new Set(money.winnerIndicators.keys()) };

    if (!seen) return [];
    return [...this.detectSweptBets(money, seen, bets, locator), ...this.detectPayouts(money, seen, locator)];
  }

  /** To be called for every new pot, too: it may be gone when its winner is shown. */
  notePots(locator: ChipLocator): void {
    this.potPositions = new Map([...this.potPositions, ...locator.findPots()]);
  }

  private detectSweptBets(
    money: TableMoney,
    seen: SeenMoney,
    bets: ReadonlyMap<string, number>,
    locator: ChipLocator,
  ): ChipFlightRequest[] {
    const swept = [...seen.bets].filter(([userId]) => !bets.has(userId));
    if (swept.length === 0 || money.pot <= seen.pot + POT_TOLERANCE) return [];
    this.notePots(locator);
    const to = this.potPositions.get(MAIN_POT);
    return swept.flatMap(([userId, amount]) => {
      const from = locator.findBet(userId);
      return from && to ? [{ kind: 'bet', from, to, amount, startDelayMs: 0 }] : [];
    });
  }

  private detectPayouts(money: TableMoney, seen: SeenMoney, locator: ChipLocator): ChipFlightRequest[] {
    const winners = [...money.winnerIndicators].filter(([userId]) => !seen.winnerIds.has(userId));
    if (winners.length === 0) return [];
    this.notePots(locator);
    const requests: ChipFlightRequest[] = [];
    for (const [userId, winner] of winners) {
      const to = locator.findPlayer(userId);
      if (!to) continue;
      for (const route of listRoutes(winner)) {
        const isFromSide = route.source === 'side' && !money.collapsePotLayers;
        const sidePot = isFromSide ? this.potPositions.get(`side-pot-${route.potIndex}`) : undefined;
        const from = sidePot ?? this.potPositions.get(MAIN_POT);
        const startDelayMs = requests.length * PAYOUT_STAGGER_MS;
        if (from) requests.push({ kind: 'win', from, to, amount: route.amount, startDelayMs });
      }
    }
    return requests;
  }
}

type PotAward = Omit<AwardRoute, 'id'>;

function listRoutes({ awardRoutes, amount }: WinnerIndicator): readonly PotAward[] {
  return awardRoutes?.length ? awardRoutes : [{ amount, source: 'main' }];
}
