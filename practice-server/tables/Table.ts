import type { PostOrWaitOptions, RoomServerState } from '../../src/protocol/room';
import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import { toAmount } from '../ground/money';
import { dealCards } from '../poker/deal';
import type { Positions } from '../poker/positions';
import type { Random } from '../poker/random';
import { describeArrival, describeDeparture } from './activity';
import { showAllCards } from './allCards';
import type { Cashier } from './Cashier';
import { keepFacesApart } from './faces';
import { HandPlay, type HandHost } from './HandPlay';
import { chooseLineup, type Lineup } from './lineup';
import { NextStep } from './NextStep';
import type { BotPeople, Person } from './people';
import { createSeatedPlayer, type SeatedPlayer, type SeatEntry, type SeatExit } from './SeatedPlayer';
import type { SettledHand } from './SettledHand';
import { StackCare } from './StackCare';
import { TableFeed, type HandIds, type SnapshotDetail, type Viewer } from './TableFeed';
import type { TableScript } from './TableScript';
import { CHIP, MIN_PLAYERS, type TableSettings } from './TableSettings';
import { describeTable, SIT_OUT_LIMIT_MS, type TableScene } from './tableState';
import type { TournamentHost } from './TournamentHost';
import { MISSED_TURNS_LIMIT } from './TurnKeeper';

export interface TablePorts {
  readonly clock: Clock;
  readonly random: Random;
  /** How many times faster than people play. */
  readonly speed: number;
  readonly cashier: Cashier;
  readonly people: BotPeople;
  /** Only of a tournament's tables. */
  readonly tournament?: TournamentHost;
  /** Somebody has sat down or left. */
  onSeatsChange(): void;
  /** Comes again when somebody shows cards after the end. */
  onHandSettled?(hand: SettledHand): void;
}

/** How somebody comes to look at a table. */
interface Arrival {
  /** The viewer's client has not asked for the table. */
  readonly isInvited?: boolean;
  /** It has, by this name. */
  readonly requestId?: string;
  /** A tournament has moved the viewer here from another table. */
  readonly tableAssignment?: { readonly tableNumber: number; readonly seatIndex: number };
}

/** In the words of the protocol. */
export type SeatRefusal = 'alreadySeated' | 'invalidSit' | 'noSeatsAvailable';

const COUNTDOWN_MS = 3_000;
const SECOND_MS = 1_000;
const AFTER_FAULT_MS = 3_000;
const SEAT_KEPT_MS = 60_000;
const REBUY_CHANCE = 0.6;

/** A table: who sits there, who watches, and one hand after the other. */
export class Table implements HandHost {
  readonly clock: Clock;
  readonly random: Random;
  readonly feed: TableFeed;
  readonly next: NextStep;
  readonly stackCare: StackCare;
  readonly script: TableScript = { cards: [] };
  hand: HandPlay | null = null;
  handsPlayed = 0;

  private readonly seats = new Map<number, SeatedPlayer>();
  private readonly seatTimers = new Map<SeatedPlayer, unknown>();
  /** By the person for whom it is kept: nobody can keep a whole table from the bots. */
  private readonly keptSeats = new Map<string, { readonly seat: number; readonly until: number }>();
  private positions: Positions | null = null;
  private isCountingDown = false;
  /** Also between two hands clients want to know which one it is. */
  private pauseIds: HandIds;

  constructor(
    public settings: TableSettings,
    private readonly ports: TablePorts,
  ) {
    this.clock = ports.clock;
    this.random = ports.random;
    this.pauseIds = this.createPauseIds();
    this.next = new NextStep(ports.clock, ports.speed, (error) => this.voidHand(error));
    const describe = this.describe.bind(this);
    this.feed = new TableFeed(settings.roomId, ports.clock, () => this.hand?.ids ?? this.pauseIds, describe);
    this.stackCare = new StackCare(() => this.settings, ports.cashier, this.feed);
  }

  /** In the order of their seats. */
  get players(): SeatedPlayer[] {
    return [...this.seats.values()].sort((one, other) => one.seat - other.seat);
  }

  get scene(): TableScene {
    const { hand, players, settings, handsPlayed } = this;
    const tournament = this.ports.tournament?.describe(this);
    return { settings, players, hand, picture: hand?.picture ?? null, handsPlayed, now: this.clock.now(), tournament };
  }

  findPlayer(userId: string): SeatedPlayer | undefined {
    return this.players.find((player) => player.userId === userId);
  }

  // Viewers

  enter(viewer: Viewer, { isInvited = false, requestId, tableAssignment }: Arrival = {}): void {
    this.follow(viewer);
    const { name, game, roomId, tournament } = this.settings;
    const state = this.describe(viewer, 'full', { ...this.scene, picture: this.hand?.lastPicture ?? null });
    const head = {
      ...this.feed.createHead(),
      name,
      type: game,
      ...(tournament && { tournamentGameId: tournament.gameId, tournamentId: tournament.tournamentId }),
    };
    const move = tableAssignment && { newRoomId: roomId, tableAssignment };
    if (isInvited) viewer.tell('room', 'joinInClient', { ...head, ...move, roomState: state });
    else viewer.tell('room', 'joinSuccessful', { ...head, ...(requestId && { requestId }), state });
    this.remind(viewer.userId);
    this.ports.tournament?.noteViewer(this, viewer.userId);
  }

  /** Who was given a seat has not asked for the table, but follows it from now on. */
  answerState(viewer: Viewer): void {
    const isNew = this.findPlayer(viewer.userId) !== undefined && this.feed.getViewer(viewer.userId) !== viewer;
    if (isNew) this.follow(viewer);
    this.feed.sendState(viewer);
    if (isNew) this.remind(viewer.userId);
  }

  /** The viewer's link is gone. A seat stays theirs. */
  exit(userId: string): void {
    this.feed.remove(userId);
    this.noteLink(userId, true);
  }

  close(): void {
    this.next.cancel();
    for (const timer of this.seatTimers.values()) this.clock.clearTimeout(timer);
  }

  // Seats

  /** Also when a hand goes on that began with somebody else there. */
  isSeatFree(seat: number): boolean {
    return !this.seats.has(seat);
  }

  /** Somebody is choosing how much to bring there. Other people may be faster, but no bot is. */
  keepForPerson(userId: string, seat: number): void {
    this.keptSeats.set(userId, { seat, until: this.clock.now() + SEAT_KEPT_MS });
  }

  isKeptForPerson(seat: number): boolean {
    return [...this.keptSeats.values()].some((kept) => kept.seat === seat && kept.until > this.clock.now());
  }

  getSeatRefusal(userId: string, seat: number): SeatRefusal | null {
    if (this.findPlayer(userId)) return 'alreadySeated';
    if (this.seats.size >= this.settings.seats) return 'noSeatsAvailable';
    const isSeat = Number.isInteger(seat) && seat >= 0 && seat < this.settings.seats;
    return isSeat && this.isSeatFree(seat) ? null : 'invalidSit';
  }

  /** Whether a newcomer has to wait for the big blind or pay one to come in. */
  get hasRunningBlinds(): boolean {
    const playing = this.players.filter((player) => this.canPlay(player) && !player.waitsForBigBlind);
    return this.settings.game === 'texas' && this.hand !== null && playing.length >= MIN_PLAYERS;
  }

  /** What a newcomer pays to come in at once. */
  get entryPost(): PostOrWaitOptions {
    const { bigBlind, money } = this.settings;
    return { canPost: true, postAmount: toAmount(bigBlind, money), postType: 'bigBlind' };
  }

  takeSeat(person: Person, entry: SeatEntry): SeatedPlayer {
    const player = createSeatedPlayer(person, entry);
    this.seats.set(player.seat, player);
    keepFacesApart(this.players);
    this.log(describeArrival(player.username, this.hand !== null));
    // Who had lost everything when the server broke down is asked for chips as soon as he is back. In a tournament he may
    // be moved while he can buy back in: then he plays on as soon as he has chips.
    if (!this.settings.tournament && this.stackCare.isBroke(player)) {
      this.sitOut(player);
      player.isAskedForChips = true;
    }
    this.showSeats();
    this.ports.onSeatsChange();
    return player;
  }

  showAvatar(userId: string, avatarUrl: string): void {
    const player = this.findPlayer(userId);
    if (!player) return;
    player.avatarUrl = avatarUrl;
    keepFacesApart(this.players);
  }

  /** Without a word from the player's hand the chips go home at once, else when the hand allows it. Bots play it out. */
  leave(userId: string, exit: SeatExit, leaveIntentId?: string): void {
    const player = this.findPlayer(userId);
    if (!player) {
      this.confirmExit(userId, exit, leaveIntentId);
      return;
    }
    if (this.settings.tournament) {
      this.lookAway(player, exit);
      return;
    }
    if (player.bot && this.hand?.holdsChipsOf(player)) {
      player.leaving = exit;
      this.feed.publish();
      return;
    }
    player.leaveIntentId = leaveIntentId;
    if (!this.hand?.needs(player)) {
      this.remove(player, exit);
      this.showSeats();
      return;
    }
    player.leaving = exit;
    if (player.stayId) this.ports.cashier.noteLeaving(player.stayId);
    const { roomId } = this.settings;
    this.feed.tell(userId, 'leaveSuccessful', { roomId, action: exit, deferred: true, leaveIntentId });
    this.feed.publish();
    this.hand.turns.giveUpFor(player);
  }

  sitOut(player: SeatedPlayer): void {
    player.isSitOut = true;
    player.missedTurns = 0;
    player.sitsOutNextHand = false;
    player.sitsOutNextBigBlind = false;
    player.seatExpiresAt = this.clock.now() + SIT_OUT_LIMIT_MS;
    this.forgetSeatTimer(player);
    const giveUpSeat = (): void => this.next.run(() => this.leave(player.userId, 'stand'));
    this.seatTimers.set(player, this.clock.setTimeout(giveUpSeat, SIT_OUT_LIMIT_MS));
  }

  /** False when the player is asked for chips first. */
  comeBack(player: SeatedPlayer): boolean {
    if (this.settings.tournament) {
      player.missedTurns = 0;
      this.feed.publish();
      return true;
    }
    if (!player.isSitOut) return true;
    if (this.stackCare.isBroke(player) && !player.chipsToCome) {
      this.stackCare.ask(player);
      return false;
    }
    this.sitIn(player);
    this.showSeats();
    return true;
  }

  /** The player has bought them in the middle of a hand. */
  promiseChips(player: SeatedPlayer, chips: SeatedPlayer['chipsToCome']): void {
    player.chipsToCome = chips;
    player.isAskedForChips = false;
    this.feed.publish();
  }

  /** The money has left the player's wallet. */
  addChips(player: SeatedPlayer, cents: number): void {
    const wasBroke = this.stackCare.isBroke(player);
    player.stack += cents;
    player.isAskedForChips = false;
    if (wasBroke) this.comeBack(player);
    this.feed.publish();
  }

  // For the tournament that plays here

  /** The next hand begins soon. Does nothing when the table plays. */
  resume(): void {
    if (this.hand === null) this.countDown();
  }

  /** Nobody has asked for it: the player is out of the tournament, or moves to another table. */
  takeAway(player: SeatedPlayer): void {
    this.seats.delete(player.seat);
    this.ports.onSeatsChange();
  }

  // What a hand asks of its table

  keepStacks(stacks: ReadonlyMap<SeatedPlayer, number>): void {
    const stays = [...stacks].flatMap(([player, stack]) => (player.stayId ? [[player.stayId, stack] as const] : []));
    if (stays.length > 0) this.ports.cashier.keepStacks(new Map(stays));
    for (const [player, stack] of stacks) player.stack = stack;
  }

  noteFold(player: SeatedPlayer): void {
    if (!player.leaving || player.bot) return;
    this.remove(player, player.leaving);
    this.showSeats();
  }

  noteResult(hand: SettledHand): void {
    this.ports.onHandSettled?.(hand);
  }

  endHand(): void {
    this.handsPlayed += 1;
    this.startHand();
  }

  // From hand to hand

  /** Begins to play when there are enough players, and stops the countdown when there no longer are. */
  private considerStart(): void {
    if (this.hand || this.settings.tournament) return;
    const isReady = this.players.filter((player) => this.canPlay(player)).length >= MIN_PLAYERS;
    if (isReady === this.isCountingDown) return;
    if (isReady) {
      this.countDown();
      return;
    }
    this.isCountingDown = false;
    this.feed.tellAll('gameStarting', { roomId: this.settings.roomId, seconds: 0 });
    this.next.cancel();
  }

  private countDown(): void {
    if (this.isCountingDown) return;
    this.isCountingDown = true;
    this.feed.tellAll('gameStarting', { roomId: this.settings.roomId, seconds: COUNTDOWN_MS / SECOND_MS });
    this.next.after(COUNTDOWN_MS, () => this.startHand());
  }

  private startHand(): void {
    const wasCountingDown = this.isCountingDown;
    this.isCountingDown = false;
    // Should the last hand have been void, some who had left it before are still to be paid.
    this.ports.cashier.returnOpenBets(this.settings.roomId);
    const isReady = this.prepareHand();
    const lineup = isReady ? this.findLineup() : null;
    if (!lineup) {
      this.pause();
      return;
    }
    const { positions, dealt } = lineup;
    const { game, smallBlind, bigBlind, ante, tournament } = this.settings;
    this.positions = positions;
    const deal = dealCards(
      dealt.map((player) => player.seat),
      this.random,
      this.script.cards.shift(),
    );
    const players = dealt.map(({ seat, stack, postsToEnter }) => ({ seat, stack, postsToEnter }));
    const chip = tournament && CHIP;
    const setup = { game, ...positions, smallBlind, bigBlind, ante, chip, players, deal };
    this.hand = new HandPlay(setup, new Map(dealt.map((player) => [player.seat, player])), this);
    for (const player of this.players) {
      if (dealt.includes(player)) Object.assign(player, { waitsForBigBlind: false, postsToEnter: false });
      else if (player.isSitOut) player.waitsForBigBlind = game === 'texas';
    }
    this.hand.start();
    if (wasCountingDown && this.hasRunningBlinds) this.askToPost();
    this.stackCare.askBrokePlayers(this.players);
  }

  /**
   * Who asked for a seat while the first hand was about to begin has heard nothing of blinds. Nobody says when he has
   * changed his mind, so whoever asked earlier is left alone.
   */
  private askToPost(): void {
    const earliest = this.clock.now() + SEAT_KEPT_MS - COUNTDOWN_MS;
    const { roomId } = this.settings;
    for (const [userId, { until }] of this.keptSeats) {
      if (until < earliest || this.findPlayer(userId)) continue;
      this.feed.tell(userId, 'postOrWaitOptions', { roomId, options: this.entryPost });
    }
  }

  /** False when the table has to wait. */
  private prepareHand(): boolean {
    if (this.ports.tournament) return this.ports.tournament.prepareHand(this);
    for (const player of this.players) this.lookAfter(player);
    return true;
  }

  private pause(): void {
    this.hand = null;
    this.pauseIds = this.createPauseIds();
    this.feed.publish('newHand');
    this.stackCare.askBrokePlayers(this.players);
  }

  private findLineup(): Lineup | null {
    const ready = this.players.filter((player) => this.canPlay(player));
    const lineup = chooseLineup(this.settings.game, this.positions, ready);
    const bigBlind = lineup?.dealt.find((player) => player.seat === lineup.positions.blindSeats?.big);
    if (!bigBlind?.sitsOutNextBigBlind) return lineup;
    this.sitOut(bigBlind);
    return this.findLineup();
  }

  /** Something went wrong in the middle of a hand. The stacks are still those from before it. */
  private voidHand(error: unknown): void {
    console.error(`The hand at table ${this.settings.name} is void:`, error);
    this.pause();
    this.next.after(AFTER_FAULT_MS, () => this.startHand());
  }

  // Players between hands

  private canPlay(player: SeatedPlayer): boolean {
    return !player.isSitOut && !player.leaving && !this.stackCare.isBroke(player);
  }

  private lookAfter(player: SeatedPlayer): void {
    if (player.leaving) this.remove(player, player.leaving);
    else if (player.bot) this.lookAfterBot(player);
    else this.lookAfterPerson(player);
  }

  private lookAfterBot(bot: SeatedPlayer): void {
    if (!this.stackCare.isBroke(bot)) return;
    if (this.random() < REBUY_CHANCE) bot.stack = this.settings.maxBuyIn;
    else this.remove(bot, 'leaveRoom');
  }

  private lookAfterPerson(player: SeatedPlayer): void {
    if (player.sitsOutNextHand || player.missedTurns >= MISSED_TURNS_LIMIT) this.sitOut(player);
    const wasBroke = this.stackCare.isBroke(player);
    this.stackCare.collectChips(player);
    if (wasBroke && !this.stackCare.isBroke(player)) this.sitIn(player);
    this.stackCare.topUpAsWished(player);
    if (this.stackCare.isBroke(player) && !player.isSitOut) this.sitOut(player);
  }

  private sitIn(player: SeatedPlayer): void {
    player.isSitOut = false;
    player.seatExpiresAt = null;
    this.forgetSeatTimer(player);
  }

  private remove(player: SeatedPlayer, exit: SeatExit): void {
    if (player.stayId) this.ports.cashier.cashOut(player.stayId, this.hand?.getOpenBet(player) ?? 0);
    if (player.bot) this.ports.people.sendHome(player.bot);
    this.seats.delete(player.seat);
    this.forgetSeatTimer(player);
    this.log(describeDeparture(player.username));
    this.confirmExit(player.userId, exit, player.leaveIntentId);
    this.ports.onSeatsChange();
  }

  /** A seat in a tournament can't be given up: without its player it goes on paying the blinds. */
  private lookAway({ userId }: SeatedPlayer, exit: SeatExit): void {
    if (exit === 'stand') {
      this.feed.tell(userId, 'leaveFailed', { roomId: this.settings.roomId, reason: 'tournamentSeat' });
      return;
    }
    this.confirmExit(userId, exit, undefined);
    this.noteLink(userId, true);
  }

  private confirmExit(userId: string, exit: SeatExit, leaveIntentId: string | undefined): void {
    const { roomId } = this.settings;
    this.feed.tell(userId, 'leaveSuccessful', { roomId, action: exit, deferred: false, leaveIntentId });
    if (exit === 'leaveRoom') this.feed.remove(userId);
  }

  private showSeats(): void {
    this.feed.publish();
    this.considerStart();
  }

  private follow(viewer: Viewer): void {
    this.feed.add(viewer);
    this.noteLink(viewer.userId, false);
  }

  /** Of what the table still waits for. */
  private remind(userId: string): void {
    this.hand?.turns.remind(userId);
    const player = this.findPlayer(userId);
    if (player?.isAskedForChips) this.stackCare.ask(player);
  }

  private noteLink(userId: string, isDisconnected: boolean): void {
    const player = this.findPlayer(userId);
    if (!player || player.isDisconnected === isDisconnected) return;
    player.isDisconnected = isDisconnected;
    this.feed.tellAboutLink(userId, isDisconnected);
  }

  private forgetSeatTimer(player: SeatedPlayer): void {
    this.clock.clearTimeout(this.seatTimers.get(player));
    this.seatTimers.delete(player);
  }

  private log(message: ReturnType<typeof describeArrival>): void {
    this.feed.tellAll('activityMessage', { roomId: this.settings.roomId, message });
  }

  private describe(viewer: Viewer, detail: SnapshotDetail, scene = this.scene): RoomServerState {
    const { userId } = viewer;
    const state = { ...describeTable(scene, userId, detail), ...this.ports.tournament?.describeFor(userId) };
    return viewer.seesAllCards ? showAllCards(state, scene) : state;
  }

  private createPauseIds(): HandIds {
    return { gameId: createId(), handId: createId() };
  }
}
