/*
 * Runs a tournament from the draw for seats to the closing of the last table. Tables ask
 * prepareHand before they deal; it takes stock of the last hand, eliminates or offers rebuys,
 * moves players, and answers whether a new hand may start. A table that got false goes on through
 * resume, which is called when a break ends, when a player arrives or has chips again, and when a
 * rebuy is declined. One timer follows the levels and breaks. The Tournament object holds the
 * shared state, and entrant.place links an entrant to his table.
 */
import type { RoomServerState } from '../../src/protocol/room';
import type { NamedPlayer } from '../../src/protocol/tournamentRankings';
import { toIsoTime, type Clock } from '../ground/clock';
import { dollars, toDollars } from '../ground/money';
import { seatsAfter } from '../poker/positions';
import { randomBelow, type Random } from '../poker/random';
import type { BotPeople } from '../tables/people';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';
import type { Viewer } from '../tables/TableFeed';
import { CHIP, type TableSettings } from '../tables/TableSettings';
import type { TournamentHost } from '../tables/TournamentHost';
import { ChipSales } from './ChipSales';
import { describePlay } from './describePlay';
import type { Entrant } from './Entrant';
import { getPrize } from './prizes';
import { canBreak, countTables, findEmptiest, findFreeSeats, shuffle } from './seating';
import { planStages, type Stage } from './stages';
import type { Tournament, TournamentTable } from './Tournament';
import type { TournamentBook } from './TournamentBook';
import type { TournamentNews } from './TournamentNews';

export interface PlayPorts {
  readonly clock: Clock;
  readonly random: Random;
  readonly people: BotPeople;
  readonly book: TournamentBook;
  readonly news: TournamentNews;
  openTable(settings: TableSettings, host: TournamentHost): Table;
  closeTable(table: Table): void;
  /**
   * Without a session the player keeps his seat, but invite has no client to bring to the table.
   */
  findSession(userId: string): Viewer | undefined;
}

/** The winner's table stays for so long, so that everybody can see how it ended. */
export const LAST_TABLE_MS = 20_000;
const MINUTE_MS = 60_000;

/** Plays one tournament, from the first hand to the last: who sits where, for what, and who is out. */
export class TournamentPlay implements TournamentHost {
  readonly sales: ChipSales;
  /**
   * The winners of the hand that cost an entrant his chips. Kept here because a rebuy offer can
   * put off the elimination, and eliminate reads it then.
   */
  private readonly beatenBy = new Map<Entrant, readonly NamedPlayer[]>();
  /**
   * Makes noteFinalTable record the final table once.
   */
  private hasFinalTable = false;
  private stageTimer: unknown = null;
  private closingTimer: unknown = null;

  constructor(
    readonly tournament: Tournament,
    private readonly ports: PlayPorts,
  ) {
    const { book, clock, news, random } = ports;
    this.sales = new ChipSales(tournament, {
      book,
      clock,
      news,
      random,
      findSeat: (entrant) => this.findSeat(entrant),
      onRebuy: (entrant) => this.goOnAfter(entrant),
      // This comes from a button or a timer and not from prepareHand, so the table has to be
      // resumed here to go on without the player.
      onRebuyDeclined: (entrant) => {
        const { table, player } = this.findSeat(entrant)!;
        this.eliminate(table, player, entrant);
        this.noteChange();
        table.resume();
      },
    });
  }

  start(): void {
    const { tournament } = this;
    const { entrants, terms } = tournament;
    const now = this.ports.clock.now();
    tournament.phase = 'running';
    tournament.startedAt = now;
    // Must be planned before watchStage runs, which takes for granted that there is a current
    // stage.
    tournament.stages = planStages(terms, now);
    tournament.startingPlayers = entrants.length;
    tournament.startingTables = countTables(entrants.length, terms.seatsPerTable);

    const tables = Array.from({ length: tournament.startingTables }, () => this.openTable());
    const drawn = shuffle(entrants, this.ports.random);
    // Dealt out in turn, so tables differ by one player at most: 7 entrants at 2 tables give 4 and
    // 3.
    for (const [index, entrant] of drawn.entries()) this.deal(entrant, tables[index % tables.length]!);
    tournament.record({
      type: 'tournament_start',
      tables: tournament.tables.map((entry) => this.describeStart(entry)),
    });
    // After the deal, because invite finds the table through entrant.place.
    for (const entrant of entrants) this.invite(entrant);
    // Last of the seating steps, so no table starts while others are still being filled.
    for (const table of tables) table.resume();
    this.watchStage();
    this.ports.news.tell('onStart', tournament);
    this.noteChange();
  }

  /** Somebody who comes after the start. */
  admit(entrant: Entrant): void {
    // The entrant has to be in tournament.entrants already, because listEntrants looks there and
    // takeStock would otherwise pass him over. A new table is opened when findEmptiest returns
    // none.
    const known = findEmptiest(this.tournament.tables.map(({ table }) => table));
    const table = known ?? this.openTable();
    if (!known) {
      const tableNumber = table.settings.tournament!.tableNumber;
      this.tournament.record({ type: 'table_created', tableNumber, reason: 'Late registration' });
    }
    this.deal(entrant, table);
    this.invite(entrant);
    this.wake(table);
  }

  close(): void {
    const { clock } = this.ports;
    clock.clearTimeout(this.stageTimer);
    clock.clearTimeout(this.closingTimer);
    this.sales.close();
  }

  // For the tables

  prepareHand(table: Table): boolean {
    const { tournament } = this;
    // Nothing is dealt after the end, though the last table stays open for a while.
    if (tournament.phase !== 'running') return false;
    this.takeStock(table);
    // playersLeft still counts somebody with an open rebuy offer, so the tournament doesn't end
    // before he has answered.
    if (tournament.playersLeft.length === 1) {
      this.finish(table);
      return false;
    }
    const isStaying = this.tidyTables(table);
    // After tidyTables, since breaking a table may have left just one.
    this.noteFinalTable();
    this.noteChange();
    if (!isStaying) return false;
    // The table stops here for the whole break; endStage resumes it.
    if (tournament.currentBreak) {
      this.sales.offerAddOns(this.listEntrants(table));
      return false;
    }
    // Blinds change here, between hands: a level that begins during a hand counts from the table's
    // next one.
    table.settings = { ...table.settings, ...this.getBlinds() };
    return true;
  }

  describe(table: Table): RoomServerState {
    return describePlay(this.tournament, table);
  }

  describeFor(userId: string): RoomServerState {
    if (!this.tournament.terms.addOn) return {};
    const endsAt = this.sales.findAddOnEnd(userId);
    // A null end stays null, so the client is told that there is no add-on to buy now.
    return { addonEnabled: endsAt !== null, addonEndsAt: endsAt && toIsoTime(endsAt) };
  }

  noteViewer(table: Table, userId: string): void {
    const { tournament } = this;
    if (tournament.phase === 'completed')
      this.ports.news.tell('onLateViewer', tournament, userId, table.settings.roomId);
  }

  // After a hand

  private takeStock(table: Table): void {
    const { tournament } = this;
    const hand = table.hand;
    if (hand) tournament.handsPlayed += 1;
    const winners = hand?.outcome?.winners ?? [];
    for (const entrant of this.listEntrants(table)) {
      // Saved before chips is overwritten, because the order of elimination and the chips lost are
      // read from it.
      entrant.chipsBefore = entrant.chips;
      entrant.chips = table.findPlayer(entrant.person.userId)!.stack / CHIP;
    }
    // Of those who lose everything in one hand, who had more when it began comes out higher.
    const losers = this.listEntrants(table).filter((entrant) => entrant.chips === 0 && !this.sales.isThinking(entrant));
    for (const entrant of losers.sort((one, other) => one.chipsBefore - other.chipsBefore)) {
      this.beatenBy.set(
        entrant,
        winners.map(({ userId, username = '' }) => ({ playerId: userId, username })),
      );
      // True means that a bot has bought or a person is deciding. Such a person keeps his seat
      // with an empty stack, and the isThinking filter above keeps him from being asked again.
      if (!this.sales.offerRebuy(entrant)) {
        this.eliminate(table, table.findPlayer(entrant.person.userId)!, entrant);
      }
    }
  }

  private eliminate(table: Table, player: SeatedPlayer, entrant: Entrant): void {
    const { tournament } = this;
    const { clock, news } = this.ports;
    const { tableNumber } = table.settings.tournament!;
    // Counted while the entrant is still in, unlike the position below. With 10 entrants and 9
    // left, order is 10 - 9 + 1 = 2; after the elimination 8 are left, so the position is 9.
    const order = tournament.entrants.length - tournament.playersLeft.length + 1;
    table.takeAway(player);
    entrant.elimination = { order, at: clock.now(), chipsBefore: entrant.chipsBefore, tableNumber };
    // Without a place, listEntrants and findSeat no longer find him.
    entrant.place = null;
    const position = tournament.playersLeft.length + 1;
    tournament.record({
      type: 'player_elimination',
      playerId: player.userId,
      username: player.username,
      position,
      tableNumber,
      chipsLost: entrant.chipsBefore,
      eliminatedBy: this.beatenBy.get(entrant) ?? [],
    });
    // Standings list the players left first and then the newest elimination, so with 8 left this
    // entrant is at index 8, which is position 9.
    news.tell('onElimination', tournament, tournament.standings[position - 1]!);
  }

  private finish(table: Table): void {
    const { tournament } = this;
    const { book, clock, news, people } = this.ports;
    // Read once, before the phase changes. One player is left, so he is the first of the
    // standings.
    const { prizes, standings, terms } = tournament;
    // Bots get no payout from the book.
    const isPerson = ({ entrant }: (typeof standings)[number]): boolean => entrant.bot === null;
    // First of all: should it fail, the table tries again.
    book.payPrizes(
      terms.gameId,
      new Map(
        standings.filter(isPerson).map(({ entrant, position }) => [entrant.person.userId, getPrize(prizes, position)]),
      ),
    );
    const winner = standings[0]!.entrant;
    tournament.phase = 'completed';
    tournament.endedAt = clock.now();
    tournament.record({
      type: 'tournament_end',
      winnerId: winner.person.userId,
      winnerUsername: winner.person.username,
      winnerPrize: toDollars(getPrize(prizes, 1).amount),
      totalHands: tournament.handsPlayed,
      durationMinutes: Math.round((tournament.endedAt - tournament.startedAt!) / MINUTE_MS),
    });
    // Only now: nobody comes twice to the same tournament.
    for (const { bot } of tournament.entrants) if (bot) people.sendHome(bot);
    // Has to come before the next line, as close() would also clear the closing timer.
    this.close();
    this.closingTimer = clock.setTimeout(() => this.closeTable(table), LAST_TABLE_MS);
    news.tell('onEnd', tournament, winner, table.settings.roomId);
    this.noteChange();
  }

  // Who sits where

  /** False when the table is no more. */
  private tidyTables(table: Table): boolean {
    const others = this.tournament.tables.map((entry) => entry.table).filter((other) => other !== table);
    // A broken table needs no balancing, and its false tells prepareHand not to deal there.
    if (canBreak(table, others)) {
      this.breakTable(table, others);
      return false;
    }
    this.balance(table, others);
    return true;
  }

  private breakTable(table: Table, others: readonly Table[]): void {
    const { tournament } = this;
    const { tableNumber } = table.settings.tournament!;
    const { players } = table;
    // Marks all moves of one broken table as belonging together in the history.
    const batchId = `${tournament.terms.gameId}-table-${tableNumber}`;
    // The emptiest table is looked up anew for each player, so the group spreads over the others.
    // Somebody thinking about a rebuy moves along, and findSeat finds him at the new table when he
    // answers.
    for (const player of players) this.move(player, table, findEmptiest(others)!, 'Table broken', batchId);
    this.closeTable(table);
    tournament.record({ type: 'table_break', tableNumber, playersMoved: players.length });
  }

  /** No table has two players more than another for longer than a hand. */
  private balance(table: Table, others: readonly Table[]): void {
    const emptiest = findEmptiest(others);
    // With 7 against 5 one player moves and both have 6; with 6 against 5 nobody does. Players
    // leave just the table that asks, because it is between hands.
    if (!emptiest || table.players.length - emptiest.players.length < 2) return;
    const player = this.findNextBigBlind(table);
    if (!player) return;
    this.move(player, table, emptiest, 'Balancing');
    // Goes on until the gap is below two: 9 against 5 becomes 8 and 6, then 7 and 7.
    this.balance(table, others);
  }

  /** Who moves loses nothing by it. */
  private findNextBigBlind(table: Table): SeatedPlayer | undefined {
    // Somebody with an empty stack is waiting on a rebuy and isn't moved to balance.
    const movable = table.players.filter((player) => player.stack > 0);
    // The next seat with chips after the last big blind is chosen. If that was seat 3 and the
    // seats with chips are 1, 3 and 5, the player at 5 moves. Before a first hand the search
    // starts from -1.
    const lastBigBlind = table.hand?.setup.blindSeats?.big ?? -1;
    const [seat] = seatsAfter(
      lastBigBlind,
      movable.map((player) => player.seat),
    );
    return movable.find((player) => player.seat === seat);
  }

  private move(player: SeatedPlayer, from: Table, to: Table, reason: string, batchId?: string): void {
    const entrant = this.tournament.findEntrant(player.userId)!;
    from.takeAway(player);
    // Carried over because sit seats a person as disconnected, which would be wrong for somebody
    // who is playing.
    const { missedTurns, isDisconnected } = player;
    const seat = this.sit(entrant, to, player.stack);
    Object.assign(seat, { missedTurns, isDisconnected });
    this.tournament.record({
      type: 'player_move',
      playerId: player.userId,
      username: player.username,
      fromTableNumber: from.settings.tournament!.tableNumber,
      toTableNumber: to.settings.tournament!.tableNumber,
      toSeatNumber: seat.seat,
      chips: entrant.chips,
      reason,
      ...(batchId && { batchId }),
    });
    // The old table's feed lets go of the player before invite brings him to the new one.
    from.feed.remove(player.userId);
    this.invite(entrant, true);
    this.wake(to);
  }

  private deal(entrant: Entrant, table: Table): void {
    const { startingChips } = this.tournament.terms;
    entrant.chips = startingChips;
    this.sit(entrant, table, startingChips * CHIP);
  }

  private sit(entrant: Entrant, table: Table, stack: number): SeatedPlayer {
    // Needs a free seat at the table; with none there is no seat to draw.
    const free = findFreeSeats(table);
    const seat = free[randomBelow(free.length, this.ports.random)]!;
    const { roomId, tournament } = table.settings;
    entrant.place = { roomId, tableNumber: tournament!.tableNumber, seat };
    const { bot, person } = entrant;
    // People start as disconnected, since a seat is given whether or not they have a session.
    return table.takeSeat(person, { seat, stack, ...(bot ? { bot } : { isDisconnected: true }) });
  }

  /** Brings the player's client to the table. */
  private invite({ bot, person, place }: Entrant, isMoved = false): void {
    const session = bot ? undefined : this.ports.findSession(person.userId);
    const entry = this.tournament.tables.find(({ table }) => table.settings.roomId === place?.roomId);
    if (!session || !place || !entry) return;
    // The new table and seat are sent along for a move, not for a first seat.
    const tableAssignment = isMoved ? { tableNumber: place.tableNumber, seatIndex: place.seat } : undefined;
    entry.table.enter(session, { isInvited: true, tableAssignment });
  }

  private getBlinds(): Pick<TableSettings, 'smallBlind' | 'bigBlind' | 'ante'> {
    const { smallBlind, bigBlind, ante } = this.tournament.blinds;
    return { smallBlind: smallBlind * CHIP, bigBlind: bigBlind * CHIP, ante: ante * CHIP };
  }

  private openTable(): Table {
    const { tournament } = this;
    const { gameId, tournamentId, name, game, seatsPerTable } = tournament.terms;
    // Counts up and isn't lowered when a table closes, so room ids don't repeat: after tables 1 to
    // 3, with 2 broken, the next is 4.
    tournament.tablesOpened += 1;
    const number = tournament.tablesOpened;
    const settings: TableSettings = {
      roomId: `${gameId}-${number}`,
      // Who plays at several tournaments sees whose table it is.
      name: `${name} #${number}`,
      game,
      seats: seatsPerTable,
      ...this.getBlinds(),
      minBuyIn: 0,
      maxBuyIn: 0,
      money: dollars,
      bots: { least: 0, most: 0 },
      tournament: { gameId, tournamentId, name, tableNumber: number },
    };
    const table = this.ports.openTable(settings, this);
    // A new array instead of a push, so a loop over the old one isn't disturbed. closeTable does
    // the same.
    tournament.tables = [...tournament.tables, { number, name: `Table ${number}`, table }];
    return table;
  }

  private closeTable(table: Table): void {
    this.tournament.tables = this.tournament.tables.filter((entry) => entry.table !== table);
    this.ports.closeTable(table);
  }

  private noteFinalTable(): void {
    const { tournament } = this;
    const [last] = tournament.tables;
    // Besides a single table, isFinalTable wants late registration and rebuys to be over, so this
    // can come some hands after the last table broke.
    if (this.hasFinalTable || !last || !tournament.isFinalTable) return;
    this.hasFinalTable = true;
    const players = this.listEntrants(last.table).map(({ chips, person }) => ({
      playerId: person.userId,
      username: person.username,
      chips,
    }));
    tournament.record({ type: 'final_table_formed', tableNumber: last.number, players });
  }

  // Levels and breaks

  private watchStage(): void {
    const { clock } = this.ports;
    const stage = this.tournament.stage!;
    // A stage without an end needs no timer.
    if (stage.endsAt === Infinity) return;
    // At least 1 ms. If the timer fires 3 ms early, endStage sees that the stage isn't over and
    // waits here for the remaining 3.
    this.stageTimer = clock.setTimeout(() => this.endStage(stage), Math.max(1, stage.endsAt - clock.now()));
  }

  private endStage(stage: Stage): void {
    // Timers may be a little early.
    const isOver = this.ports.clock.now() >= stage.endsAt;
    // The end of a level needs nothing here, as tables take new blinds or stop for a break in
    // their next prepareHand.
    if (isOver && stage.kind !== 'level') for (const { table } of this.tournament.tables) table.resume();
    this.watchStage();
    if (isOver) this.noteChange();
  }

  /** Somebody has come there, or has chips again. */
  private wake(table: Table): void {
    // In a break the table must stay still, so the newcomer just gets an add-on offer if he may
    // buy one.
    if (this.tournament.currentBreak) this.sales.offerAddOns(this.listEntrants(table));
    else table.resume();
  }

  private goOnAfter(entrant: Entrant): void {
    const seat = this.findSeat(entrant);
    if (seat) this.wake(seat.table);
    this.noteChange();
  }

  // Look-ups

  private listEntrants(table: Table): Entrant[] {
    const { roomId } = table.settings;
    return this.tournament.entrants.filter((entrant) => entrant.place?.roomId === roomId);
  }

  private findSeat({ person, place }: Entrant): { table: Table; player: SeatedPlayer } | undefined {
    // Undefined for somebody without a place or whose table has been closed.
    const table = this.tournament.tables.find((entry) => entry.table.settings.roomId === place?.roomId)?.table;
    const player = table?.findPlayer(person.userId);
    return table && player && { table, player };
  }

  private describeStart({ number, table }: TournamentTable) {
    // Seats must have been dealt, because entrants are found by their place.
    const players = this.listEntrants(table).map(({ chips, person, place }) => ({
      playerId: person.userId,
      username: person.username,
      seatNumber: place!.seat,
      chips,
    }));
    return { tableId: table.settings.roomId, tableNumber: number, players };
  }

  private noteChange(): void {
    // Set before the news goes out, so listeners read the new time.
    this.tournament.updatedAt = this.ports.clock.now();
    this.ports.news.tell('onChange', this.tournament);
  }
}
