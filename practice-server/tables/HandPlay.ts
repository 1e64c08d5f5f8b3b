import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import type { Action } from '../poker/bettingRound';
import type { Card } from '../poker/cards';
import { Hand, type HandEvent, type HandSetup } from '../poker/hand';
import { stillIn } from '../poker/handSeats';
import type { Random } from '../poker/random';
import { describeAction } from './actionsOnWire';
import { describePost } from './activity';
import { HandLog } from './HandLog';
import { describeOutcome, type HandOutcome } from './handOutcome';
import { addAction, getHighestBet, takePicture, type HandPicture } from './HandPicture';
import type { NextStep } from './NextStep';
import { describeChances, timeUntilWinners, WINNERS_SHOWN_MS, type Chances } from './runout';
import type { SeatedPlayer } from './SeatedPlayer';
import type { SettledHand } from './SettledHand';
import type { GameplayNews, HandIds, TableFeed } from './TableFeed';
import type { TableScript } from './TableScript';
import type { TableSettings } from './TableSettings';
import { TurnKeeper } from './TurnKeeper';

/** What a hand needs of its table. */
export interface HandHost {
  readonly settings: TableSettings;
  readonly feed: TableFeed;
  readonly next: NextStep;
  readonly clock: Clock;
  readonly random: Random;
  readonly script: TableScript;
  /** The money has found its owners. A failure here voids the hand. */
  keepStacks(stacks: ReadonlyMap<SeatedPlayer, number>): void;
  /** Somebody has folded, and is free to go. */
  noteFold(player: SeatedPlayer): void;
  /** Comes again when somebody shows cards after the end. */
  noteResult(hand: SettledHand): void;
  /** Everybody has seen how it ended. */
  endHand(): void;
}

type ActedEvent = Extract<HandEvent, { type: 'acted' }>;
type StreetEvent = Extract<HandEvent, { type: 'streetDealt' }>;

/** All-in-or-fold: time to choose before the first turn. */
const DEALING_MS = 3_000;
/** The last bet of a round lies where everybody can see it before the chips go to the pot. */
const SWEEP_MS = 700;
/** The winners' chips leave the pot a moment after the winners are named. */
const PAYOUT_MS = 300;
const REVEAL_MS = { preFlop: 1_200, flop: 1_200, turn: 400, river: 400 } as const;

/** One hand at a table, from the shuffle until its winners have been admired. */
export class HandPlay {
  readonly ids: HandIds;
  readonly turns: TurnKeeper;
  readonly log: HandLog;
  /** Whose cards everybody can see, and which of them. */
  readonly shownCards = new Map<SeatedPlayer, readonly Card[]>();
  stateName: string;
  /** What the players see now. The hand itself may be ahead of it. */
  picture: HandPicture;
  outcome: HandOutcome | null = null;
  /** Of the players of an all-in, with the last board. */
  chances: Chances | null = null;

  private readonly hand: Hand;

  constructor(
    setup: HandSetup,
    /** By seat: everybody who was dealt in, also those who have left since. */
    readonly players: ReadonlyMap<number, SeatedPlayer>,
    private readonly host: HandHost,
  ) {
    this.ids = { gameId: createId(), handId: createId() };
    this.hand = new Hand(setup);
    this.turns = new TurnKeeper(this.hand, this.ids, players, host, (action) => this.act(action));
    this.log = new HandLog(host.clock.now(), host.settings.money);
    this.picture = takePicture(this.hand);
    this.stateName = setup.game === 'aof' ? 'dealing' : this.hand.street;
  }

  get setup(): HandSetup {
    return this.hand.setup;
  }

  /** For who comes when the others still watch how the hand ends: what is on its way to somebody is already there. */
  get lastPicture(): HandPicture {
    return this.outcome ? takePicture(this.hand) : this.picture;
  }

  get roundName(): string {
    return this.outcome ? this.stateName : this.picture.street;
  }

  isIn(player: SeatedPlayer): boolean {
    return this.players.get(player.seat) === player;
  }

  /** Whether the hand still needs the player. */
  needs(player: SeatedPlayer): boolean {
    return this.holdsChipsOf(player) && !this.getSeat(player).hasFolded;
  }

  getCards(player: SeatedPlayer): readonly Card[] | null {
    return this.isIn(player) ? this.setup.deal.holeCards.get(player.seat)! : null;
  }

  /** Whether chips of the player are in play. */
  holdsChipsOf(player: SeatedPlayer): boolean {
    return this.isIn(player) && !this.outcome;
  }

  /** What the player has put into the hand, and would leave behind. */
  getOpenBet(player: SeatedPlayer): number {
    if (!this.holdsChipsOf(player)) return 0;
    const { bet, committed } = this.getSeat(player);
    return bet + committed;
  }

  /** Whoever held a hand to the end and need not show it may still want to. */
  mayShow(player: SeatedPlayer): boolean {
    return (
      this.outcome !== null && this.isIn(player) && !this.getSeat(player).hasFolded && !this.shownCards.has(player)
    );
  }

  show(player: SeatedPlayer, cards: readonly Card[]): void {
    this.shownCards.set(player, cards);
    this.host.noteResult(this.describeResult());
  }

  start(): void {
    const { feed, next } = this.host;
    const posts = this.hand.start();
    this.picture = takePicture(this.hand);
    const isDealing = this.stateName === 'dealing';
    if (!isDealing) this.turns.open();
    feed.publish('newHand');
    feed.tellAll('setGameId', { roomId: this.host.settings.roomId, gameId: this.ids.gameId });
    feed.announce({ kind: 'handStarted' });
    this.tellPosts(posts);
    if (isDealing) next.after(DEALING_MS, () => this.goOn());
    else this.askOrFinish();
  }

  private goOn(news?: GameplayNews): void {
    const { feed, settings } = this.host;
    this.stateName = settings.game === 'aof' ? 'turn' : this.hand.street;
    this.turns.open();
    feed.publish();
    if (news) feed.announce(news);
    this.askOrFinish();
  }

  private askOrFinish(): void {
    const { turn } = this.turns;
    if (!turn) {
      this.host.next.after(SWEEP_MS, () => this.finish());
      return;
    }
    const isFirst = !this.picture.seats.some((seat) => seat.hasActed);
    this.turns.ask(turn, isFirst ? REVEAL_MS[this.hand.street] : 0);
  }

  private act(action: Action): void {
    const { clock, feed, settings } = this.host;
    const { player, actions } = this.turns.turn!;
    const [acted, dealt] = this.hand.act(action) as [ActedEvent, StreetEvent?];
    this.log.add({ time: clock.now(), player, action, actions, picture: this.picture });
    this.turns.turn = null;
    this.picture = addAction(this.picture, acted);
    const choice = describeAction(action, actions, settings.money);
    feed.announce({ kind: 'playerAction', actorUserId: player.userId, ...choice });
    this.follow(dealt);
    if (action.type === 'fold') this.host.noteFold(player);
  }

  private follow(dealt: StreetEvent | undefined): void {
    const { feed, next } = this.host;
    if (stillIn(this.hand.seats).length === 1) {
      this.finish();
      return;
    }
    if (!dealt && !this.hand.isBettingOver) {
      this.goOn();
      return;
    }
    feed.publish();
    next.after(SWEEP_MS, () => (dealt ? this.showStreet(dealt) : this.finish()));
  }

  private showStreet(dealt: StreetEvent): void {
    this.turns.forgetChoices();
    this.picture = takePicture(this.hand);
    this.goOn(toStreetNews(dealt));
  }

  // The end

  private finish(): void {
    const { feed, next, settings } = this.host;
    const lying = takePicture(this.hand);
    const events = this.hand.settle();
    this.host.keepStacks(new Map(this.hand.seats.map(({ seat, stack }) => [this.players.get(seat)!, stack])));

    this.noteShownHands(events);
    const shownSeats = new Set([...this.shownCards.keys()].map((player) => player.seat));
    const outcome = describeOutcome(this.hand, this.players, shownSeats, settings.money);
    if (!outcome.isFoldWin) this.sweepIn(lying);
    this.picture = { ...lying, board: this.hand.board };
    if (!outcome.isFoldWin) this.announceShowdown(events, lying);
    this.outcome = outcome;
    this.stateName = outcome.isFoldWin ? 'showdownFold' : 'showdown';
    feed.publish();
    this.announceWinners(outcome);
    this.offerToShowCards();
    this.host.noteResult(this.describeResult());

    const winnersMs = timeUntilWinners({ isFoldWin: outcome.isFoldWin, boardCards: lying.board.length });
    const payOut = (): void => {
      this.picture = takePicture(this.hand);
      feed.publish();
      next.after(WINNERS_SHOWN_MS - PAYOUT_MS, () => this.host.endHand());
    };
    // Also at a faster table people want to see whether their all-in was good.
    if (this.hasPersonAtEnd) next.afterFullTime(winnersMs + PAYOUT_MS, payOut);
    else next.after(winnersMs + PAYOUT_MS, payOut);
  }

  /** Clients keep the players as they are when the showdown begins: bets that still lay there would count twice. */
  private sweepIn(picture: HandPicture): void {
    if (getHighestBet(this.picture) === 0) return;
    this.picture = picture;
    this.host.feed.publish();
  }

  private get hasPersonAtEnd(): boolean {
    return [...this.players.values()].some((player) => !player.bot && !this.getSeat(player).hasFolded);
  }

  private noteShownHands([showdown]: readonly HandEvent[]): void {
    if (showdown?.type !== 'showdown') return;
    for (const { seat, cards, mustShow } of showdown.hands) {
      if (mustShow) this.shownCards.set(this.players.get(seat)!, cards);
    }
  }

  /** Everything at once: the clients show it at their own pace. */
  private announceShowdown(events: readonly HandEvent[], { board, pots }: HandPicture): void {
    const { feed } = this.host;
    const shown = [...this.shownCards].map(([{ userId }, cards]) => ({ userId, cards: [...cards] }));
    feed.announce({ kind: 'showdownStarted' });
    feed.announce({ kind: 'showdownCardsRevealed', players: shown });

    const streets = events.filter((event) => event.type === 'streetDealt');
    if (streets.length > 0) this.announceChances(board, pots);
    for (const street of streets) {
      feed.announce(toStreetNews(street));
      this.announceChances(street.board, pots);
    }
  }

  private announceChances(board: readonly Card[], pots: HandPicture['pots']): void {
    const { feed, settings } = this.host;
    // Thousands of boards are dealt out for this: not for an empty room.
    if (!feed.isWatched) return;
    this.chances = describeChances(this.setup.deal.holeCards, board, pots, this.players, settings.money);
    feed.announce({ kind: 'allInEquityUpdated', ...this.chances });
  }

  private announceWinners({ isFoldWin, winners, nonWinners, returns }: HandOutcome): void {
    const { feed } = this.host;
    feed.announce({
      kind: 'winnerDeclared',
      winners: [...winners],
      nonWinners: [...nonWinners],
      ...(returns.length > 0 && { returns: [...returns] }),
      foldWin: isFoldWin,
    });
    feed.announce({ kind: 'handEnded' });
  }

  private offerToShowCards(): void {
    const { feed, settings } = this.host;
    for (const player of this.players.values()) {
      if (player.bot || !this.mayShow(player)) continue;
      const opponents = [...this.players.values()].filter((other) => other !== player).map((other) => other.userId);
      const cards = [...this.getCards(player)!];
      feed.tell(player.userId, 'showCardsOption', {
        roomId: settings.roomId,
        canShow: true,
        isMuckEnabled: true,
        opponents,
        cards,
      });
    }
  }

  private describeResult(): SettledHand {
    const { hand, host, ids, log, players, shownCards } = this;
    return {
      id: ids.gameId,
      settings: host.settings,
      startedAt: log.startedAt,
      endedAt: host.clock.now(),
      hand,
      players,
      turns: log.entries,
      shownCards: new Map([...shownCards].map(([player, cards]) => [player.seat, cards])),
    };
  }

  private tellPosts(posts: readonly HandEvent[]): void {
    const { feed, settings } = this.host;
    for (const post of posts) {
      if (post.type !== 'posted') continue;
      const message = describePost(this.players.get(post.seat)!.username, post.kind, post.amount, settings.money);
      feed.tellAll('activityMessage', { roomId: settings.roomId, message });
    }
  }

  private getSeat(player: SeatedPlayer): Hand['seats'][number] {
    return this.hand.seats.find((seat) => seat.seat === player.seat)!;
  }
}

function toStreetNews({ street, cards, board }: StreetEvent): GameplayNews {
  return {
    kind: 'streetDealt',
    street,
    cards: [...cards],
    cardsCount: cards.length,
    communityCardsCount: board.length,
  };
}
