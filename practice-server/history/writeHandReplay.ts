/*
 * Turns a stored hand into a replay document by playing it again. The constructor builds the
 * players from the record, `write` feeds the recorded turns to a fresh `Hand`, and the events that
 * come back move chips and add frames to the timeline. The ending is not taken from that `Hand`:
 * `settle` shows the cards, deals what is left of the board and pays what the record says was won.
 * All steps change the same players, board, pots and clock, so their order is the order of the
 * replay, and one writer serves for one document.
 */
import type {
  HandReplayDocument,
  ReplayActionName,
  ReplayEvent,
  ReplayForcedBetKind,
  ReplayFrame,
  ReplayPlayer,
  ReplayResult,
  ReplayState,
  ReplayStreet,
} from '../../src/replay/document/HandReplayDocument';
import { toIsoTime } from '../ground/clock';
import { findMoney, toAmount, type Money } from '../ground/money';
import type { Action, ActionType } from '../poker/bettingRound';
import type { Card, HoleCards } from '../poker/cards';
import { allInEquity } from '../poker/equity';
import { Hand, type HandEvent, type PostKind } from '../poker/hand';
import { rankHand } from '../poker/handRank';
import { stillIn } from '../poker/handSeats';
import { splitPots, uncalledStake, type Pot } from '../poker/pots';
import { portraits } from '../tables/portraits';
import type { HandGuest } from '../tables/SettledHand';
import { splitCards, type HandRecord, type HandStory } from './HandRecord';
import { setUp } from './retellHand';

/**
 * A player as he stands at the current moment of the replay. The fields that aren't readonly
 * change as it goes on; a frame gets copies of them.
 */
interface Player {
  readonly seat: number;
  readonly id: string;
  readonly name: string;
  /** His face and his flag, as far as they are known. */
  readonly looks: Pick<ReplayPlayer, 'avatarUrl' | 'countryCode'>;
  readonly isOwner: boolean;
  /** As far as the replay's viewer has seen them by the end. */
  readonly cards: readonly Card[];
  stack: number;
  /**
   * Chips in front of him on this street. Collecting the bets sets it back to zero.
   */
  bet: number;
  /**
   * All he has put in during the hand. It isn't reset, which is why the pots can be split anew
   * from it at any time.
   */
  committed: number;
  hasFolded: boolean;
  hasCards: boolean;
  /**
   * Set at the showdown. Until then the frames hide his cards, though `cards` may hold them from
   * the start.
   */
  hasShown: boolean;
}

/**
 * The user id is left out because the document names its players by seat.
 */
export type ReplayOwner = Omit<HandGuest, 'userId'>;

const FULL_BOARD = 5;
/**
 * The usual gap between two frames. `playBets` also takes it off a recorded time, because `note`
 * will add it again.
 */
const STEP_MS = 300;
const STREET_MS = 1_500;
const RESULT_MS = 4_000;
const seatsOfGame = { texas: 6, aof: 3 } as const;
/**
 * Keyed by the number of cards on the board after the street has been dealt.
 */
const streetOfBoard = new Map<number, 'flop' | 'turn' | 'river'>([
  [3, 'flop'],
  [4, 'turn'],
  [5, 'river'],
]);
/**
 * Holds only the name that differs; other actions keep theirs.
 */
const actionNames: Partial<Record<ActionType, ReplayActionName>> = { 'all-in': 'allIn' };
/** Who pays to be dealt in brings in chips outside the blinds' order. */
const betKinds: Record<PostKind, ReplayForcedBetKind> = {
  ante: 'ante',
  smallBlind: 'smallBlind',
  bigBlind: 'bigBlind',
  entry: 'bringIn',
};

/** One of a player's own hands for the client's replay page, as seen from his seat. Faces need the server's address. */
export function writeHandReplay(record: HandRecord, owner: ReplayOwner, serverAddress?: string): HandReplayDocument {
  return new HandReplayWriter(record, owner, serverAddress).write();
}

/**
 * What isn't known is left out as a key instead of being set to undefined. A portrait's address
 * may be relative, so without the server's address there is no face at all.
 */
function describeLooks(avatarUrl?: string, countryCode?: string, serverAddress?: string): Player['looks'] {
  return {
    ...(avatarUrl && serverAddress && { avatarUrl: new URL(avatarUrl, serverAddress).href }),
    ...(countryCode && { countryCode }),
  };
}

/** Plays the bets again and writes down the table after each step. Amounts are in cents until then. */
class HandReplayWriter {
  private readonly money: Money;
  private readonly story: HandStory;
  private readonly players: readonly Player[];
  private readonly fullBoard: readonly Card[];
  private readonly timeline: ReplayFrame[] = [];
  private street: ReplayStreet = 'preFlop';
  private board: readonly Card[] = [];
  private pots: readonly Pot[] = [];
  private turn: number | null = null;
  /**
   * The replay's clock, in milliseconds from its start. It only moves forward.
   */
  private atMs = 0;

  constructor(
    private readonly record: HandRecord,
    owner: ReplayOwner,
    serverAddress?: string,
  ) {
    this.money = findMoney(record.currency);
    this.story = JSON.parse(record.story) as HandStory;
    this.fullBoard = splitCards(record.board) as Card[];
    // The tuple is read by position, and `findShownCards` relies on the same places: the shown
    // cards are at index 5.
    this.players = this.story.players.map(([seat, , username, before, , shownCards, , portraitId, countryCode]) => {
      const isOwner = seat === record.seat;
      const avatarUrl = portraits.find(({ id }) => id === portraitId)?.address;
      // The owner's name and looks come from the caller, the others' from the story.
      const guest = isOwner ? owner : { username, avatarUrl, countryCode };
      return {
        seat,
        id: `seat-${seat}`,
        name: guest.username,
        looks: describeLooks(guest.avatarUrl, guest.countryCode, serverAddress),
        isOwner,
        cards: splitCards(isOwner ? record.cards : shownCards) as Card[],
        stack: before,
        bet: 0,
        committed: 0,
        hasFolded: false,
        hasCards: false,
        hasShown: false,
      };
    });
  }

  /**
   * The steps before the returned object must keep their order: the table and the starting stacks
   * are read before any chip moves, and the bets are played before they can be settled.
   */
  write(): HandReplayDocument {
    const initialState = this.describeTable();
    const startingStacks = new Map(this.players.map(({ id, stack }) => [id, this.writeAmount(stack)]));
    this.note({ kind: 'handStarted' }, 0);
    this.playBets();
    const result = this.settle();
    const { game, id, roomName, smallBlind, bigBlind, ante, startedAt, seat } = this.record;
    const { currency, currencyPrecision, currencyType } = this.money;
    return {
      format: 'velmora.hand-replay',
      schemaVersion: 1,
      replayId: `hand-${id}`,
      createdAt: toIsoTime(startedAt),
      playedAt: toIsoTime(startedAt),
      source: {
        variant: game,
        mode: 'cash',
        rulesVersion: 'practice-1',
        provenance: { system: 'velmora', kind: 'native', siteName: 'Velmora' },
        bettingStructure: 'no-limit',
      },
      currency: { code: currency, type: currencyType, fractionDigits: currencyPrecision },
      stakes: {
        smallBlind: this.writeAmount(smallBlind),
        bigBlind: this.writeAmount(bigBlind),
        ante: this.writeAmount(ante),
      },
      table: { name: roomName, maxSeats: seatsOfGame[game] },
      visibility: { audience: 'private', holeCards: 'perspective', identities: 'display-names' },
      viewer: { playerId: `seat-${seat}` },
      players: this.players.map((player) => ({
        id: player.id,
        seat: player.seat,
        displayName: player.name,
        startingStack: startingStacks.get(player.id)!,
        ...player.looks,
      })),
      initialState,
      timeline: this.timeline,
      result,
      appearance: {},
      options: { autoplay: false, muted: false, controls: true, playbackRate: 1, loop: false },
      timing: { profile: 'poker-v1', durationMs: this.atMs + STREET_MS },
    };
  }

  /**
   * Worked out at each call, so a fold counts as soon as `hasFolded` is set.
   */
  private get contenders(): readonly Player[] {
    return stillIn(this.players);
  }

  private playBets(): void {
    const hand = new Hand(setUp(this.record, this.story));
    // As at the tables. The others' backs are shown from the start.
    for (const player of this.players) player.hasCards = true;
    // Comes before `hand.start()`, so the cards are dealt in the replay before the blinds and
    // antes are posted.
    this.note({ kind: 'holeCardsDealt', playerIds: this.players.map(({ id }) => id) });
    for (const event of hand.start()) this.tell(event);
    for (const [type, total, afterMs] of this.story.turns) {
      // Read before `act`, which passes the turn on.
      this.turn = hand.turn;
      this.note({ kind: 'turnStarted', playerId: this.findPlayer(hand.turn!).id });
      // Waits until one step before the recorded time, so that the action's own frame lands on it.
      // With the clock at 2_100 and `afterMs` at 5_000 it goes to 4_700 and the action is noted at
      // 5_000. An action recorded too early for that, say at 2_000, simply follows at 2_400.
      this.atMs = Math.max(this.atMs, afterMs - STEP_MS);
      // Only a bet or a raise has an amount to choose, and it is the total, not what is added.
      const action: Action = type === 'bet' || type === 'raise' ? { type, amount: total } : { type };
      for (const event of hand.act(action)) this.tell(event);
    }
  }

  /**
   * Event types not named here leave no frame; the end of the hand is told by `settle`.
   */
  private tell(event: HandEvent): void {
    if (event.type === 'posted') {
      const player = this.findPlayer(event.seat);
      moveChips(player, event.amount);
      const { id: playerId } = player;
      this.note({
        kind: 'forcedBetPosted',
        playerId,
        betKind: betKinds[event.kind],
        amount: this.writeAmount(event.amount),
      });
    } else if (event.type === 'acted') this.noteAction(event);
    else if (event.type === 'streetDealt') this.dealStreet();
  }

  private noteAction({ action, added, seat }: Extract<HandEvent, { type: 'acted' }>): void {
    const player = this.findPlayer(seat);
    moveChips(player, added);
    // Must be set before the contenders are counted below, or the fold that ends the hand would go
    // unnoticed.
    player.hasFolded = action === 'fold';
    this.turn = null;
    // The last one left wins at once, so all bets are in the pot by then.
    if (this.contenders.length === 1) this.collectBets();
    this.note({
      kind: 'playerAction',
      playerId: player.id,
      action: actionNames[action] ?? (action as ReplayActionName),
      amount: this.writeAmount(added),
      totalBetAfter: this.writeAmount(player.bet),
      isAuto: false,
      isTimeout: false,
    });
  }

  private dealStreet(): void {
    // The bets of the finished street go into the pots first, so the frame with the new cards
    // shows them there.
    this.collectBets();
    const dealt = this.board.length;
    // From an empty board to 3 cards, then to 4 and to 5.
    this.board = this.fullBoard.slice(0, Math.max(3, dealt + 1));
    const street = streetOfBoard.get(this.board.length)!;
    this.street = street;
    this.note({ kind: 'streetDealt', street, cards: this.board.slice(dealt) });
    // Added after the frame, so the pause falls between the new cards and whatever comes next.
    this.atMs += STREET_MS;
  }

  private settle(): ReplayResult {
    // Brings in the bets of the last street. After a fold that ended the hand they are in already,
    // and doing it twice changes nothing.
    this.collectBets();
    const isFoldWin = this.contenders.length === 1;
    if (!isFoldWin) this.showDown();
    const { pots } = this;
    const result = this.payPots(pots);
    this.street = 'complete';
    // The winners' stacks have grown in `payPots`, so the pots are emptied before the next frame;
    // otherwise it would show the same chips twice.
    this.pots = [];
    const winnerIds = result.winners.map(({ playerId }) => playerId);
    this.note({ kind: 'winnerDeclared', winnerIds, reason: isFoldWin ? 'fold' : 'showdown' });
    this.note({ kind: 'handEnded' }, RESULT_MS);
    return result;
  }

  private showDown(): void {
    this.street = 'showdown';
    this.note({ kind: 'showdownStarted' });
    // Asks the story and not `player.cards`, because the owner's cards are known there even if he
    // never showed them.
    const shown = this.contenders.filter(({ seat }) => this.findShownCards(seat).length === 2);
    for (const player of shown) player.hasShown = true;
    if (shown.length > 0) {
      const players = shown.map(({ id, cards }, revealOrder) => ({ playerId: id, cards, revealOrder }));
      this.note({ kind: 'showdownCardsRevealed', players });
    }
    // Runs only when the betting ended before the river. The chances are noted for the board as it
    // stands, then the next street falls: from an empty board that makes three rounds, at 0, 3 and
    // 4 cards.
    while (this.board.length < FULL_BOARD) {
      this.noteEquity();
      this.dealStreet();
    }
  }

  private noteEquity(): void {
    // The cast takes it for granted that the two cards of everyone still in are known by now.
    const holeCards = new Map(this.contenders.map(({ seat, cards }) => [seat, cards as HoleCards]));
    const equity = allInEquity(holeCards, this.board, this.pots);
    const pots = equity.pots.map(({ id, equities }) => ({
      potId: id,
      playerEquities: equities.map(({ seat, ...percentages }) => ({ playerId: `seat-${seat}`, ...percentages })),
    }));
    this.note({ kind: 'allInEquityUpdated', street: equity.street, pots });
  }

  /** The record says who won how much; that comes from the highest pots first, which the fewest could win. */
  private payPots(pots: readonly Pot[]): ReplayResult {
    const potTotal = pots.reduce((sum, { amount }) => sum + amount, 0);
    const won = new Map(this.record.winners.map(([seat, , , amount]) => [seat, amount]));
    const totalWon = [...won.values()].reduce((sum, amount) => sum + amount, 0);
    // Who has won nothing but the own bet is still the winner.
    const returned = totalWon > 0 ? uncalledStake(this.players) : null;
    // With nothing recorded as won, the whole pot goes to the first winner and no stake is
    // returned. If the pot is just his own 100 cents, he gets those 100 back as his award.
    if (totalWon === 0) won.set(this.record.winners[0]![0], potTotal);

    // A copy to draw down, as `won` is still needed whole for the stacks and the totals.
    const left = new Map(won);
    // Say a main pot of 300 is open to seats 1, 2 and 3 and a side pot of 250 to seats 1 and 2,
    // with 50 of it uncalled. Seat 3 won 300 and seat 1 won 200. The side pot comes first, less
    // the 50, and gives seat 1 its 200; the main pot then has 300 for seat 3. Starting from the
    // main pot, seat 1 would use up 200 of it, and seat 3 has no claim on the side pot to make up
    // for that.
    const awards = [...pots].reverse().flatMap((pot, index) => {
      let amount = pot.amount - (index === 0 ? (returned?.amount ?? 0) : 0);
      return pot.seats.flatMap((seat) => {
        const part = Math.min(amount, left.get(seat) ?? 0);
        amount -= part;
        left.set(seat, (left.get(seat) ?? 0) - part);
        return part > 0 ? [{ seat, potId: pot.id, amount: this.writeAmount(part) }] : [];
      });
    });
    for (const [seat, amount] of won) this.findPlayer(seat).stack += amount;
    // Returned chips are no winnings, so they go back apart from the awards.
    if (returned) this.findPlayer(returned.seat).stack += returned.amount;
    return {
      potTotal: this.writeAmount(potTotal),
      totalAwarded: this.writeAmount(potTotal - (returned?.amount ?? 0)),
      winners: [...won].map(([seat, amount]) => ({
        playerId: `seat-${seat}`,
        totalAward: this.writeAmount(amount),
        awards: awards
          .filter((award) => award.seat === seat)
          .map(({ potId, amount: part }) => ({ potId, amount: part })),
        ...this.describeWinningHand(seat),
      })),
      returns: returned
        ? [{ playerId: `seat-${returned.seat}`, potId: pots.at(-1)!.id, amount: this.writeAmount(returned.amount) }]
        : [],
      deductions: [],
      ...this.describeShownHands(),
    };
  }

  private describeWinningHand(seat: number) {
    const { cards, hasShown } = this.findPlayer(seat);
    // Without shown cards there is nothing to tell. This also keeps a hand won by a fold, whose
    // board may be short, away from `rankHand`.
    if (!hasShown) return {};
    const { name, score, bestFive } = rankHand([...cards, ...this.board]);
    return { handCategory: name, handValue: score, winningCards: bestFive };
  }

  /**
   * Takes in losers who showed as well as winners. It needs the full board, so it has to run after
   * `showDown`.
   */
  private describeShownHands(): Pick<ReplayResult, 'showdownHands'> {
    const shown = this.players.filter(({ hasShown }) => hasShown);
    if (shown.length === 0) return {};
    const showdownHands = shown.map(({ id, cards }) => {
      const { category, ranks, score, bestFive } = rankHand([...cards, ...this.board]);
      return { playerId: id, handValue: score, bestFiveCards: bestFive, tieBreak: { category, ranks } };
    });
    return { showdownHands };
  }

  /**
   * Moves the clock first and then writes down the table as it is now. Callers therefore change
   * chips, cards and turn before they call it.
   */
  private note(event: ReplayEvent, afterMs = STEP_MS): void {
    this.atMs += afterMs;
    this.timeline.push({ sequence: this.timeline.length + 1, atMs: this.atMs, event, state: this.describeTable() });
  }

  private describeTable(): ReplayState {
    const { blindSeats } = this.story;
    // Null or undefined matches no player and gives null, as when nobody is to act or the story
    // has no blind seats.
    const findId = (seat: number | null | undefined): string | null =>
      this.players.find((player) => player.seat === seat)?.id ?? null;
    return {
      street: this.street,
      board: this.board,
      activePlayerId: findId(this.turn),
      // The players stand in playing order, so the button is with the last of them, or behind him.
      dealerPlayerId: this.players.at(-1)!.id,
      smallBlindPlayerId: findId(blindSeats?.small),
      bigBlindPlayerId: findId(blindSeats?.big),
      deducted: '0',
      potLayers: this.pots.map(({ id, kind, amount, seats }) => ({
        id,
        kind,
        amount: this.writeAmount(amount),
        eligiblePlayerIds: seats.map((seat) => `seat-${seat}`),
      })),
      players: this.players.map((player) => this.describePlayer(player)),
    };
  }

  private describePlayer(player: Player): ReplayState['players'][number] {
    const { id, stack, bet, committed, hasFolded, hasCards, hasShown, isOwner, cards } = player;
    // The owner sees his own cards once they are dealt, the others' only once shown. Hidden cards
    // are left out of the frame entirely.
    const isVisible = hasShown || (isOwner && hasCards);
    return {
      playerId: id,
      stack: this.writeAmount(stack),
      bet: this.writeAmount(bet),
      totalCommitted: this.writeAmount(committed),
      status: hasFolded ? 'folded' : stack === 0 ? 'all-in' : 'active',
      cardsVisibility: hasShown ? 'revealed' : isVisible ? 'perspective' : 'hidden',
      ...(isVisible && { cards }),
    };
  }

  private writeAmount(cents: number): string {
    return String(toAmount(cents, this.money));
  }

  private collectBets(): void {
    for (const player of this.players) player.bet = 0;
    // Built from scratch out of what was committed, not added to the earlier pots, so it can be
    // repeated without counting chips twice.
    this.pots = splitPots(this.players);
  }

  /**
   * The seat must belong to a player of the story; the callers use the result without checking it.
   */
  private findPlayer(seat: number): Player {
    return this.players.find((player) => player.seat === seat)!;
  }

  private findShownCards(seat: number): string[] {
    return splitCards(this.story.players.find(([candidate]) => candidate === seat)![5]);
  }
}

/**
 * Takes the chips being added now, not the total bet. Stack and committed together stay the same.
 */
function moveChips(player: Player, amount: number): void {
  player.stack -= amount;
  player.bet += amount;
  player.committed += amount;
}
