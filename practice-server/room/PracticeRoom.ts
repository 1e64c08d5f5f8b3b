/*
 * Builds the desks, books and tables of the poker room and ties them together with callbacks. A
 * frame comes in through `connect`, passes a link on which faults can be staged, and reaches the
 * router together with its session. The reception reports who signs in or out, and the room then
 * leads players to their seats or takes them away from the tables. Changes of wallets, chips and
 * seats come back through callbacks and go on to the player, the quick joins and the lobby. `open`
 * must run once the room is built, and `close` stops what it started and makes the room deaf to
 * further frames.
 */
import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import { AccountBook } from '../accounts/AccountBook';
import type { AccountStorage } from '../accounts/AccountFile';
import { CashBook } from '../accounts/CashBook';
import type { PictureStore } from '../accounts/PictureStore';
import { announceRecord } from '../accounts/recoveryAnswers';
import { hidePassword, type HidePassword } from '../accounts/secrets';
import { SignIns } from '../accounts/SignIns';
import { CasinoDesk } from '../casino/CasinoDesk';
import { findGames } from '../casino/findGames';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import { REQUESTS } from '../ground/limits';
import { toDollars } from '../ground/money';
import { HandHistory } from '../history/HandHistory';
import type { InventedPast } from '../history/inventPast';
import { TournamentHistory } from '../history/TournamentHistory';
import { createFaultScript, type FaultScript } from '../links/FaultScript';
import { FaultyLink } from '../links/FaultyLink';
import type { Link } from '../links/Link';
import { Session } from '../links/Session';
import { ChatRegulars } from '../operator/ChatRegulars';
import { Operator } from '../operator/Operator';
import { AvatarDesk } from '../people/AvatarDesk';
import { secureRandom, seededRandom, type Random } from '../poker/random';
import { QuickJoins } from '../pools/QuickJoins';
import { BotCrowd } from '../tables/BotCrowd';
import { BotPeople, type Person } from '../tables/people';
import { PlayerRequests } from '../tables/PlayerRequests';
import { Table } from '../tables/Table';
import type { TableSettings } from '../tables/TableSettings';
import { Calendar } from '../tournaments/Calendar';
import type { TournamentSeries } from '../tournaments/programme';
import { TournamentBook } from '../tournaments/TournamentBook';
import { Tournaments } from '../tournaments/Tournaments';
import { CashDesk } from './CashDesk';
import { DebugCardDesk } from './DebugCardDesk';
import { Lobby } from './Lobby';
import { Reception } from './Reception';
import { Router } from './Router';
import { TournamentDesk } from './tournaments/TournamentDesk';
import { TournamentHerald } from './tournaments/TournamentHerald';
import { TournamentLists } from './tournaments/TournamentLists';
import { UnlockDesk } from './tournaments/UnlockDesk';

/**
 * `findTable` hands out this type, because cash tables and tournament tables have just these two
 * things in common.
 */
export interface PlayableTable {
  readonly table: Table;
  readonly requests: PlayerRequests;
}

/**
 * Cash tables bring their own bots, which is why `open` and `close` walk through these tables and
 * not through those of tournaments.
 */
export interface PracticeTable extends PlayableTable {
  readonly crowd: BotCrowd;
}

export interface PracticeRoomOptions {
  readonly tables: readonly TableSettings[];
  readonly tournaments?: readonly TournamentSeries[];
  readonly storage: AccountStorage;
  /**
   * The room reads the time and sets its timers only through this clock, so whoever moves the
   * clock by hand moves the delays in here too.
   */
  readonly clock: Clock;
  /** With a seed the same cards are dealt and the bots play the same again, as long as the players do the same. */
  readonly seed?: string;
  /** How many times faster than people the bots play and the tables go on. */
  readonly speed: number;
  /** For so long who has left a pool with more than its highest buy-in must come back with as much. */
  readonly reentryMs?: number;
  /** What new players find in their history; left out, nothing. */
  readonly past?: InventedPast;
  /** Whether bots talk in the community chat. */
  readonly hasChatRegulars?: boolean;
  /**
   * Turns a password and a salt into the secret that sign-ins are checked with. It answers through
   * a callback, so the link may be gone by the time the secret is there.
   */
  readonly hidePassword?: HidePassword;
  /** With which developers see everybody's cards; left out, they don't. */
  readonly debugPassword?: string;
  /** What goes wrong on the links. */
  readonly faults?: FaultScript;
}

/** A client's frames, on their way in. */
export interface OpenLink {
  /**
   * Text that arrives after the session or the whole room was closed is dropped without an answer.
   */
  receive(text: string): void;
  /**
   * Must be called when the network link ends; it is what signs the player out and frees the
   * account for another client.
   */
  closed(): void;
}

/** By then a client that remembers its tables has asked for them. */
const OWN_TABLES_MS = 500;
/**
 * Three minutes, for rooms whose options name no time. An explicit 0 stays 0, since `??` replaces
 * only null and undefined.
 */
const REENTRY_MS = 180_000;

/** The whole poker room: tables, accounts, and everybody who is connected. It knows links, but no network. */
export class PracticeRoom {
  readonly clock: Clock;
  readonly faults: FaultScript;
  /** Tells clients that the server was started anew. */
  readonly bootId: string;
  /** At which money is played for. */
  readonly tables: ReadonlyMap<string, PracticeTable>;
  readonly book: AccountBook;
  readonly signIns: SignIns;
  /** Of each player, over HTTP. */
  readonly requests: Brake;
  readonly handHistory: HandHistory;
  readonly cash: CashBook;
  readonly cashDesk: CashDesk;
  readonly pictures: PictureStore;
  readonly avatarDesk: AvatarDesk;
  readonly operator: Operator;
  readonly casinoDesk: CasinoDesk;
  readonly quickJoins: QuickJoins;
  readonly tournaments: Tournaments;
  readonly tournamentHistory: TournamentHistory;
  readonly tournamentDesk: TournamentDesk;
  readonly unlockDesk: UnlockDesk;
  readonly lobby: Lobby;
  readonly debugCardDesk: DebugCardDesk;

  /**
   * One source of bots for the cash tables: each table and its crowd get this same object.
   */
  private readonly people: BotPeople;
  private readonly calendar: Calendar;
  private readonly herald: TournamentHerald;
  private readonly chatRegulars?: ChatRegulars;
  private readonly reception: Reception;
  private readonly router: Router;
  /**
   * Only ever goes up, so that no two sessions of a room share a name, even after links have
   * closed.
   */
  private linkCount = 0;
  /**
   * A moment on the room's clock, not a duration. At 0 the tables count as open from the start.
   */
  private tablesOpenAt = 0;
  /**
   * Never goes back to false: a closed room can't be opened again for its clients.
   */
  private isClosed = false;

  /**
   * The order matters. What is handed over as a value must exist by then, such as the tables for
   * the quick joins and the lobby. Callbacks look up their fields only when they run, so the cash
   * book can report to a reception that is built much later. This holds only as long as no part
   * calls back from within its own constructor; a wallet change reported there would find neither
   * casino desk nor reception.
   */
  constructor(private readonly options: PracticeRoomOptions) {
    const { clock, storage } = options;
    this.clock = clock;
    this.faults = options.faults ?? createFaultScript();
    this.bootId = createId();
    this.people = new BotPeople(this.createRandom('people'));
    this.book = new AccountBook(storage);
    // The past is given through a callback because the two histories that it fills don't exist yet
    // at this point.
    this.signIns = new SignIns(this.book, clock, (userId) => this.givePast(userId));
    this.requests = new Brake(clock, REQUESTS);
    this.handHistory = new HandHistory(this.book, storage.diaries);
    this.cash = new CashBook(this.book, storage.diaries, clock, {
      onWallet: (userId, cents) => this.tellWallet(userId, cents),
      onRecord: (userId, record) => this.tellRecord(userId, record),
    });
    this.cashDesk = new CashDesk(this.cash, (userId) => this.getPerson(userId), this.clock);
    this.pictures = storage.pictures;
    this.avatarDesk = new AvatarDesk({
      book: this.book,
      clock,
      pictures: storage.pictures,
      // Players who are connected count as seen at Infinity, so they come out later than any real
      // time.
      getLastSeen: (userId) => this.reception.getLastSeen(userId),
      onAvatar: (userId, avatarUrl) => this.showAvatar(userId, avatarUrl),
    });
    this.operator = new Operator({
      book: this.book,
      cash: this.cash,
      clock,
      hands: this.handHistory,
      random: this.createRandom('operator'),
      changeAvatar: (userId, avatarUrl) => this.avatarDesk.wear(userId, avatarUrl),
      findGames,
    });
    this.casinoDesk = new CasinoDesk({
      cash: this.cash,
      clock,
      random: this.createRandom('casino'),
      // Casino stakes count towards the operator's race as they are placed, in cents.
      onStake: (userId, cents) => this.operator.race.addWager(userId, cents),
      // The wallet is read afresh, and `tellWallet` takes off whatever wins are still unseen. So
      // the amount shown catches up with the real one step by step.
      onWinSeen: (userId) => this.tellWallet(userId, this.book.get(userId).wallet),
    });
    // Keyed by room id. If two settings had the same id, both tables would be built, but only the
    // later one could be found, opened and closed.
    this.tables = new Map(options.tables.map((settings) => [settings.roomId, this.createTable(settings)]));
    this.quickJoins = new QuickJoins(this.listTables(), {
      accounts: this.book,
      cash: this.cash,
      clock,
      random: this.createRandom('pools'),
      serverBootId: this.bootId,
      speed: options.speed,
      protectionMs: options.reentryMs ?? REENTRY_MS,
      findSession: (userId) => this.reception.findSession(userId),
      getPerson: (userId) => this.getPerson(userId),
      onChange: () => this.lobby.noteChange(),
    });
    // Tournament money reaches the player by the same `tellWallet` as cash does, so unseen casino
    // wins stay hidden here as well.
    const tournamentBook = new TournamentBook(this.book, clock, {
      onWallet: (userId, cents) => this.tellWallet(userId, cents),
      onTickets: (userId) => this.tournaments.noteTickets(userId),
    });
    this.tournaments = new Tournaments({
      clock,
      speed: options.speed,
      book: tournamentBook,
      cash: this.cash,
      // Tournaments choose their own part names, which share one namespace with the names used in
      // this constructor and with the room ids of the cash tables.
      createRandom: (part) => this.createRandom(part),
      findSession: (userId) => this.reception.findSession(userId),
      getPerson: (userId) => this.getPerson(userId),
    });
    this.tournamentDesk = new TournamentDesk(this.tournaments, clock);
    this.tournamentHistory = new TournamentHistory(this.tournaments, options.tournaments ?? [], storage.diaries);
    this.tournaments.listen(this.tournamentHistory);
    this.unlockDesk = new UnlockDesk({
      clock,
      access: this.tournaments.access,
      findTournament: (userId, gameId) => this.tournamentHistory.findGuarded(userId, gameId),
    });
    this.herald = new TournamentHerald({
      clock,
      tournaments: this.tournaments,
      findSession: (userId) => this.reception.findSession(userId),
      onChange: () => this.lobby.noteTournaments(),
    });
    this.tournaments.listen(this.herald);
    this.calendar = new Calendar(this.tournaments, options.tournaments ?? [], { clock, speed: options.speed });
    // Without the option the field stays undefined, which is why `open` and `close` reach it with
    // `?.`.
    if (options.hasChatRegulars) {
      this.chatRegulars = new ChatRegulars({
        chat: this.operator.chat,
        clock,
        random: this.createRandom('chat'),
        tables: this.listTables(),
        tournaments: this.tournaments,
      });
    }
    this.lobby = new Lobby(this.listTables(), {
      clock,
      tournaments: new TournamentLists(this.tournaments),
      describePlace: (table) => this.quickJoins.describePlace(table),
    });
    this.reception = new Reception({
      book: this.book,
      signIns: this.signIns,
      clock,
      hidePassword: options.hidePassword ?? hidePassword,
      // Frames held back come first, because a client may have asked for its tables right behind
      // the sign-in. Half a second later `leadToSeats` then finds it at those tables and leaves
      // them alone. The other way round, the client would be led to a table that it is about to
      // join by itself.
      onSignIn: (session) => {
        this.router.workOffHeldBack(session);
        this.quickJoins.noteChange();
        clock.setTimeout(() => this.leadToSeats(session), OWN_TABLES_MS);
      },
      onSignOut: (session, userId) => this.letGo(session, userId),
      // Runs only when the player signs out himself. A broken link or a takeover ends the session
      // without it, so casino games and visits are not closed then.
      onLogout: (userId) => {
        this.casinoDesk.closeAll(userId);
        this.operator.visits.closeAll(userId);
      },
    });
    this.debugCardDesk = new DebugCardDesk({
      book: this.book,
      clock,
      password: options.debugPassword,
      findSession: (userId) => this.reception.findSession(userId),
      listTables: () => this.listAllTables(),
    });
    // Comes last because it is given the room itself, and by now the fields that it may read are
    // set.
    this.router = new Router(this, this.reception);
  }

  /** Players find the seats that they had when the server last ran. Then the bots come in. */
  open(): void {
    // Must come before the crowds open, or a bot could take a seat that belongs to a returning
    // player.
    this.restoreSeats();
    for (const { crowd } of this.tables.values()) crowd.open();
    this.calendar.open();
    this.tournaments.refundLost();
    this.chatRegulars?.open();
    this.operator.wheel.open();
  }

  close(): void {
    // Set first, so that a frame arriving while the parts are closing no longer reaches the
    // router.
    this.isClosed = true;
    for (const { crowd, table } of this.tables.values()) {
      crowd.close();
      table.close();
    }
    this.chatRegulars?.close();
    this.calendar.close();
    this.tournaments.close();
    this.quickJoins.close();
    this.lobby.close();
    this.operator.wheel.close();
  }

  /** As a server does that is still busy with its own start. */
  keepTablesShut(durationMs: number): void {
    // Counts from now and replaces an earlier time, so a second call with a shorter duration opens
    // the tables sooner.
    this.tablesOpenAt = this.clock.now() + durationMs;
  }

  get areTablesShut(): boolean {
    // At the very moment of `tablesOpenAt` the tables are open already. A timer set for exactly
    // the time that is left therefore doesn't find them shut once more.
    return this.clock.now() < this.tablesOpenAt;
  }

  connect(link: Link): OpenLink {
    this.linkCount += 1;
    const way = new FaultyLink(link, this.faults, this.clock);
    const { close, send } = way;
    // `close` and `send` are replaced by those of the faulty link, so that faults also hit what
    // goes out. The spread copies only the link's own properties; a method that sat on a
    // prototype, such as `probe`, would be lost here.
    const session = new Session(`client-${this.linkCount}`, { ...link, close, send }, this.clock.now());
    const receive = (text: string): void => {
      if (session.phase === 'closed' || this.isClosed) return;
      // Noted before the frame is worked off, so whatever the router calls already sees the new
      // time.
      session.lastActivityAt = this.clock.now();
      this.router.receive(session, text);
    };
    return {
      receive: (text) => way.receive(text, receive),
      closed: () =>
        way.closed(() => {
          // The reception comes first, while the session still knows its player. Otherwise the
          // seats and the entry in the reception could not be matched to it.
          this.reception.forget(session);
          session.close();
        }),
    };
  }

  /** People who are signed in, and the bots at the tables. */
  countPlayers(): number {
    // Counts bots per seat, at cash and tournament tables alike. With 3 people signed in and bots
    // in 12 seats the result is 15, whether or not those people are sitting anywhere.
    const bots = this.listAllTables().flatMap((table) => table.players.filter((player) => player.bot));
    return this.reception.playerCount + bots.length;
  }

  /** Also one of a tournament. */
  findTable(roomId: string): PlayableTable | undefined {
    return this.tables.get(roomId) ?? this.tournaments.rooms.get(roomId);
  }

  private listTables(): Table[] {
    return [...this.tables.values()].map(({ table }) => table);
  }

  /** Also those of tournaments. */
  listAllTables(): Table[] {
    // A new array on each call, so a loop over it goes on undisturbed when a tournament table
    // appears or vanishes meanwhile.
    return [...this.listTables(), ...[...this.tournaments.rooms.values()].map(({ table }) => table)];
  }

  /**
   * Table and crowd need each other: the crowd is built from the table, and the table wakes the
   * crowd when seats change. The callback reads `crowd` only when it runs, so the table must not
   * report a seat change while it is being constructed.
   */
  private createTable(settings: TableSettings): PracticeTable {
    const { clock, speed } = this.options;
    const table: Table = new Table(settings, {
      clock,
      speed,
      random: this.createRandom(settings.roomId),
      cashier: this.cash,
      people: this.people,
      onSeatsChange: () => {
        crowd.look();
        this.quickJoins.noteChange();
        this.lobby.noteChange();
      },
      onHandSettled: (hand) => this.handHistory.note(hand),
    });
    const crowd = new BotCrowd(table, this.people, clock, speed);
    return { table, requests: new PlayerRequests(table), crowd };
  }

  /** A hand that was under way is void: every stack is as it was before. */
  private restoreSeats(): void {
    for (const account of this.book.all) {
      // Open bets are returned before the stays are read for seating, so that the stacks below
      // count as they stood before the void hand.
      for (const { roomId } of account.openBets) this.cash.returnOpenBets(roomId);
      for (const { id, roomId, seat, stack, isLeaving } of account.stays) {
        const table = this.tables.get(roomId)?.table;
        // A table that is no longer offered gives undefined, which is not null and so counts as a
        // refusal. Who was leaving isn't seated again either.
        const canSit = !isLeaving && table?.getSeatRefusal(account.id, seat) === null;
        if (!canSit) {
          // Who can't be seated is cashed out at once, so that no stay is left without a seat.
          this.cash.cashOut(id, 0);
          continue;
        }
        // A reload that was still promised is settled now, up to the room below the highest
        // buy-in. With a highest buy-in of 10000 and a stack of 7000 at most 3000 is asked for; if
        // 2000 comes back, the player sits down with 9000.
        const chips = this.cash.settleReload(id, table.settings.maxBuyIn - stack);
        // Nobody is connected yet when the server starts, so the seat is taken as disconnected.
        // The stay keeps its id, which ties the seat to its money in the cash book.
        const entry = { seat, stack: stack + chips, stayId: id, isDisconnected: true };
        table.takeSeat(this.getPerson(account.id), entry);
      }
    }
  }

  private givePast(userId: string): void {
    const { past } = this.options;
    if (!past) return;
    this.handHistory.give(userId, past.hands);
    this.tournamentHistory.give(userId, past.tournaments);
  }

  /** A page that was loaded anew doesn't know where its player sits. */
  private leadToSeats(session: Session): void {
    const { userId } = session;
    // Half a second or more has passed since the sign-in. The player may have left or come back
    // with another session, which has a timer of its own.
    if (this.reception.findSession(userId) !== session) return;
    if (this.areTablesShut) {
      // Waits for just the time that is left and then checks everything again. If the tables open
      // at 10000 and it is 7000 now, the next try comes after 3000 ms.
      this.clock.setTimeout(() => this.leadToSeats(session), this.tablesOpenAt - this.clock.now());
      return;
    }
    for (const table of this.listAllTables()) {
      // Only tables where the player has a seat but no viewer: who has already joined by himself
      // must not be sent in twice.
      if (table.findPlayer(userId) && !table.feed.getViewer(userId)) table.enter(session, { isInvited: true });
    }
    this.tournaments.repeatOffers(userId);
    this.herald.catchUp(session);
  }

  private letGo(session: Session, userId: string): void {
    this.lobby.leave(session);
    for (const table of this.listAllTables()) {
      // The viewer is compared with the session, not just with the player, so a late sign-out
      // can't throw out a newer session of the same player.
      if (table.feed.getViewer(userId) === session) table.exit(userId);
    }
  }

  private getPerson(userId: string): Person {
    // Needed as a variable because inside the getter below `this` is the returned object and not
    // the room.
    const { book } = this;
    const { username, profile } = book.get(userId);
    return {
      userId,
      username,
      /** Players change it between two tables of a tournament, too. */
      get avatarUrl() {
        return book.get(userId).avatarUrl;
      },
      ...(profile?.countryCode && { countryCode: profile.countryCode }),
    };
  }

  private showAvatar(userId: string, avatarUrl: string): void {
    // Goes to the tables and to everybody signed in, since avatars also show outside of tables.
    for (const table of this.listAllTables()) table.showAvatar(userId, avatarUrl);
    this.reception.tellEverybody('player', 'avatarUpdate', { userId, avatarUrl });
    this.lobby.noteChange();
  }

  private tellWallet(userId: string, cents: number): void {
    // Wins that the player hasn't seen yet are taken off, or the balance would give away the
    // result before the game shows it. A wallet of 105000 cents with 5000 unseen is announced as
    // 1000 dollars.
    const amount = toDollars(cents - this.casinoDesk.unseenWins.sumOf(userId));
    this.reception.findSession(userId)?.tell('player', 'walletBalanceUpdate', { amount });
  }

  private tellRecord(userId: string, record: CashRecoveryRecord): void {
    const session = this.reception.findSession(userId);
    // A reload's first revision is the request itself; a later one means that chips promised
    // earlier have been dealt with.
    const isPromiseSettled = record.kind === 'reload' && record.revision > 1;
    if (isPromiseSettled && session) this.cashDesk.reportChips(session, record);
    // Chips that came at once have an answer of their own.
    if (record.kind !== 'admission' && !isPromiseSettled) return;
    // Three cases get this far or not: an admission goes on, a reload from revision 2 on goes on
    // after its chips were reported, and anything else has already returned. Quick joins announce
    // their records themselves, so these get no snapshot from here.
    if (record.source === 'quickJoin') {
      this.quickJoins.noteRecord(userId, record);
      return;
    }
    session?.tell('room', 'cashRecoverySnapshot', announceRecord(record, this.bootId));
  }

  /** A source for each part of the room, so that one doesn't disturb another. */
  private createRandom(part: string): Random {
    const { seed } = this.options;
    // The part's name goes into the seed: with seed `a`, the casino draws from `a:casino` and the
    // pools from `a:pools`. Each name should be used once, since equal names would give equal
    // sequences.
    return seed === undefined ? secureRandom() : seededRandom(`${seed}:${part}`);
  }
}
