/*
 * Generates the messages of seeded poker hands for tests: state updates, gameplay events and
 * questions to the viewer. A hand is a chain of generators that runs from the deal through four
 * rounds of betting to the showdown. State frames come from `change`, which merges fields and
 * wraps a fresh snapshot, while `tell` numbers and reports an event. The same balances, bets and
 * pot feed each snapshot, so they are altered before the frame that shows them. A hand has to be
 * taken to its end before the next begins, since a new one empties the bets and the pot.
 */
import type { JsonRecord } from '../../../protocol/values';
import { createRandom } from './randomNumbers';
import { VIEWER_ID } from './TestClient';

export interface TableFrame {
  event: string;
  data: JsonRecord;
}

const userIds = [VIEWER_ID, 'u2', 'u3'];
const streets = [
  { street: 'flop', dealt: 3 },
  { street: 'turn', dealt: 1 },
  { street: 'river', dealt: 1 },
];

/**
 * A server's table that plays itself: it says what a real one says, in the same order, and its chips add up. At any
 * moment it can be asked how it stands.
 */
export class RecordedTable {
  /** The question that waits for the player's answer; a server repeats it with every fresh snapshot. */
  openTurn: TableFrame | null = null;
  private readonly random: () => number;
  /**
   * Three players with 1000 each: while hands are played out, balances, bets and visible pot
   * together make 3000 at each frame.
   */
  private readonly balances = new Map(userIds.map((userId) => [userId, 1000]));
  private bets = new Map<string, number>();
  private state: JsonRecord = { stateName: 'waitingForPlayers', communityCards: [], visiblePot: 0 };
  private hand = 0;
  private turn = 0;
  /**
   * Rises with each change, while `snapshots` rises with each look at the table: asking twice
   * between changes gives one version under two `seq` numbers.
   */
  private stateVersion = 0;
  private snapshots = 0;
  private events = 0;

  constructor(
    seed: number,
    readonly roomId: string = 'r1',
  ) {
    this.random = createRandom(seed);
  }

  /** How the table stands now. */
  snapshot(): JsonRecord {
    this.snapshots += 1;
    return {
      ...this.identity,
      stateVersion: this.stateVersion,
      seq: this.snapshots,
      lastAppliedGameplaySequence: this.events,
      serverTime: String(this.stateVersion),
      state: {
        type: 'texas',
        smallBlind: 1,
        bigBlind: 2,
        pot: (this.state.visiblePot as number) + sum(this.bets),
        currentBet: Math.max(0, ...this.bets.values()),
        ...this.state,
        players: this.listPlayers(),
      },
    };
  }

  /** One hand, frame by frame. The table moves on only as far as the frames have been taken. */
  *playHand(): Generator<TableFrame> {
    this.hand += 1;
    this.bets.clear();
    // The first hand is number 1, so `u2` deals it, then `u3`, then the viewer.
    const dealerId = userIds[this.hand % userIds.length];
    const round = { stateName: 'preFlop', roundName: 'preFlop' };
    // `change` merges, so the last hand's board and winners have to be emptied by name.
    yield this.change({ ...round, dealerId, communityCards: [], winners: [], visiblePot: 0 });
    yield this.tell('handStarted');
    yield* this.playRound();
    for (const { street, dealt } of streets) {
      const board = this.state.communityCards as string[];
      // Ranks go on from the board: 2C, 3C, 4C on the flop, then 5C, then 6C.
      const cards = Array.from({ length: dealt }, (_, index) => `${2 + board.length + index}C`);
      // Before the snapshot, so that the new street shows bets of 0. Three bets of 3 move 9 into
      // `visiblePot`, and the total pot stays the same.
      this.collectBets();
      yield this.change({ stateName: street, roundName: street, communityCards: [...board, ...cards] });
      const communityCardsCount = board.length + dealt;
      yield this.tell('streetDealt', { street, cards, cardsCount: dealt, communityCardsCount });
      yield* this.playRound();
    }
    yield* this.finishHand();
  }

  private *playRound(): Generator<TableFrame> {
    // One amount for the whole round, from 1 to 4: a draw of 0.5 gives 1 + 2 = 3.
    const bet = 1 + Math.floor(this.random() * 4);
    for (const userId of userIds) {
      this.turn += 1;
      yield this.change({ activePlayerId: userId, currentTurnStartTime: `turn ${this.turn}` });
      yield this.tell('turnStarted', { actorUserId: userId });
      // The assignment runs before the frame is handed out, so `openTurn` is set while the
      // generator waits here, and cleared once the next frame is asked for.
      if (userId === VIEWER_ID) yield (this.openTurn = this.askViewer(bet));
      this.openTurn = null;
      this.balances.set(userId, this.balances.get(userId)! - bet);
      this.bets.set(userId, bet);
      yield this.tell('playerAction', { actorUserId: userId, action: 'call', amount: bet });
    }
    // Sent as nulls, since fields left out would keep the last player's turn.
    yield this.change({ activePlayerId: null, currentTurnStartTime: null });
  }

  private *finishHand(): Generator<TableFrame> {
    this.collectBets();
    const winnerId = userIds[Math.floor(this.random() * userIds.length)]!;
    // Read before the pot is set to 0 below. With bets of 3 in all four rounds it is 4 × 9 = 36.
    const winAmount = this.state.visiblePot as number;
    yield this.tell('showdownStarted');
    this.balances.set(winnerId, this.balances.get(winnerId)! + winAmount);
    const winners = [{ userId: winnerId, winAmount }];
    yield this.change({ stateName: 'showdown', roundName: 'showdown', visiblePot: 0, winners });
    yield this.tell('winnerDeclared', { winners });
    yield this.tell('handEnded');
  }

  private get identity(): JsonRecord {
    return { roomId: this.roomId, gameId: 'g1', handId: `h${this.hand}` };
  }

  private change(state: JsonRecord): TableFrame {
    this.state = { ...this.state, ...state };
    this.stateVersion += 1;
    return { event: 'stateUpdate', data: this.snapshot() };
  }

  private tell(kind: string, fields: JsonRecord = {}): TableFrame {
    this.events += 1;
    const event = { eventId: `e${this.events}`, sequence: this.events, kind, serverTime: String(this.events) };
    return { event: 'gameplayEvent', data: { ...this.identity, ...event, ...fields } };
  }

  private askViewer(amount: number): TableFrame {
    const availableActions = [{ type: 'call', minAmount: amount, maxAmount: amount }];
    const turn = { turnId: `t${this.turn}`, actionRequestId: `a${this.turn}`, playerId: VIEWER_ID };
    const { stateVersion } = this;
    return { event: 'playerTurn', data: { ...this.identity, ...turn, stateVersion, availableActions } };
  }

  private collectBets(): void {
    // Changes the current state in place; snapshots already sent hold their own copy of this
    // number.
    this.state.visiblePot = (this.state.visiblePot as number) + sum(this.bets);
    this.bets.clear();
  }

  private listPlayers(): JsonRecord[] {
    // Only the viewer's cards are shown, and the first depends on the hand: 3H in hand 1, 2H in
    // hand 8.
    return userIds.map((userId, seatIndex) => ({
      userId,
      username: userId,
      seatIndex,
      balance: this.balances.get(userId),
      currentBet: this.bets.get(userId) ?? 0,
      cards: userId === VIEWER_ID ? [`${2 + (this.hand % 8)}H`, 'AS'] : null,
    }));
  }
}

function sum(bets: Map<string, number>): number {
  return [...bets.values()].reduce((total, bet) => total + bet, 0);
}
