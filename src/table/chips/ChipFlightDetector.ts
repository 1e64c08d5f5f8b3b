import type { RoomPlayer } from '../../protocol/room';
import type { AwardRoute, WinnerIndicator } from '../presentation/winnerPresentation';
import type { ChipFlightRequest, Point } from './chipFlight';

const PAYOUT_STAGGER_MS = 160;
const REMEMBERED_HANDS = 4;
/** Pots that differ by less are the same pot. */
const POT_TOLERANCE = 1e-9;
const MAIN_POT = 'pot';

/** What the table shows of its money. */
export interface TableMoney {
  players: readonly Pick<RoomPlayer, 'userId' | 'seatIndex' | 'currentBet'>[];
  pot: number;
  potHandKey: string;
  winnerIndicators: ReadonlyMap<string, WinnerIndicator>;
  /** The table shows all its pots as one. */
  collapsePotLayers: boolean;
}

/** Where the chips lie on the screen; by user id, and pots by name: "pot", "side-pot-1". */
export interface ChipPositions {
  bets: ReadonlyMap<string, Point>;
  players: ReadonlyMap<string, Point>;
  pots: ReadonlyMap<string, Point>;
}

/**
 * Sees from one picture of the table to the next what money has moved: bets that vanished while the pot grew, and
 * winners who were not there before. It remembers where things stood, because they are gone when their chips fly.
 */
export class ChipFlightDetector {
  private bets: ReadonlyMap<string, number> = new Map();
  private pot = 0;
  private seenWinners: ReadonlySet<string> = new Set();
  private betPositions: ChipPositions['bets'] = new Map();
  private playerPositions: ChipPositions['players'] = new Map();
  private readonly potPositionsByHand = new Map<string, ReadonlyMap<string, Point>>();
  private lastPicture = '';
  private lastWinners: TableMoney['winnerIndicators'] | null = null;

  /** Tables are drawn far more often than money moves, and measuring them is dear. */
  isNewPicture({ players, pot, potHandKey, winnerIndicators, collapsePotLayers }: TableMoney): boolean {
    const bets = players.map(({ userId, seatIndex, currentBet }) => `${userId} ${seatIndex} ${currentBet}`);
    const picture = [potHandKey, pot, collapsePotLayers, ...bets].join('\n');
    if (picture === this.lastPicture && winnerIndicators === this.lastWinners) return false;
    this.lastPicture = picture;
    this.lastWinners = winnerIndicators;
    return true;
  }

  /** To be called with each new picture, before `remember`. `measurePot` finds a pot that is on the table now. */
  detect(money: TableMoney, measurePot: (name: string) => Point | null): ChipFlightRequest[] {
    const locatePot = (handKey: string, name: string): Point | null => {
      const onTheTable = handKey === money.potHandKey ? measurePot(name) : null;
      return onTheTable ?? this.potPositionsByHand.get(handKey)?.get(name) ?? null;
    };
    const bets = new Map<string, number>();
    for (const { userId, currentBet = 0 } of money.players) if (currentBet > 0) bets.set(userId, currentBet);

    const requests = [
      ...this.detectSweptBets(money, bets, locatePot(money.potHandKey, MAIN_POT)),
      ...this.detectPayouts(money, locatePot),
    ];
    this.bets = bets;
    this.pot = money.pot;
    this.seenWinners = new Set([...money.winnerIndicators].map(([userId, winner]) => nameWinner(userId, winner)));
    return requests;
  }

  /** Takes over where everything stands in the new picture. */
  remember(handKey: string, { bets, players, pots }: ChipPositions): void {
    this.betPositions = bets;
    this.playerPositions = players;
    const potPositions = new Map([...(this.potPositionsByHand.get(handKey) ?? []), ...pots]);
    if (potPositions.size === 0) return;
    this.potPositionsByHand.delete(handKey);
    this.potPositionsByHand.set(handKey, potPositions);
    const [oldestHand] = this.potPositionsByHand.keys();
    if (oldestHand !== undefined && this.potPositionsByHand.size > REMEMBERED_HANDS) {
      this.potPositionsByHand.delete(oldestHand);
    }
  }

  private detectSweptBets(
    money: TableMoney,
    bets: ReadonlyMap<string, number>,
    to: Point | null,
  ): ChipFlightRequest[] {
    if (!to || money.pot <= this.pot + POT_TOLERANCE) return [];
    return [...this.bets].flatMap(([userId, amount]) => {
      const from = this.betPositions.get(userId);
      return from && !bets.has(userId) ? [{ kind: 'bet', from, to, amount, startDelayMs: 0 }] : [];
    });
  }

  private detectPayouts(
    money: TableMoney,
    locatePot: (handKey: string, name: string) => Point | null,
  ): ChipFlightRequest[] {
    const newWinners = [...money.winnerIndicators].filter(
      ([userId, winner]) => !this.seenWinners.has(nameWinner(userId, winner)),
    );
    const requests: ChipFlightRequest[] = [];
    for (const [userId, winner] of newWinners) {
      const to = this.playerPositions.get(userId);
      if (!to) continue;
      for (const route of listRoutes(winner)) {
        const isFromSide = route.source === 'side' && !money.collapsePotLayers;
        const sidePot = isFromSide ? locatePot(winner.handKey, `side-pot-${route.potIndex}`) : null;
        const from = sidePot ?? locatePot(winner.handKey, MAIN_POT);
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

function nameWinner(userId: string, { handKey }: WinnerIndicator): string {
  return `${handKey}:${userId}`;
}
