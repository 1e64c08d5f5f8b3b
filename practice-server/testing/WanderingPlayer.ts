/*
 * Drives one simulated player through random visits to cash tables and tournaments, while his
 * links, clock and devices misbehave. The player outlives his pages: reloads and device changes
 * replace `page`, so the helpers get the current one at each call and keep their own state across
 * the change. advance() moves the page's time, play() answers what is asked, moveAbout() changes
 * tables, and shakePage() causes the trouble. Chances are drawn per call, so how often things
 * happen depends on how often the caller comes round.
 */
import { isUserSeated } from '../../src/core/rooms/presence';
import { randomBelow, type Random } from '../poker/random';
import { ChipBuyer } from './ChipBuyer';
import { HandPlayer } from './HandPlayer';
import { PlaceSeeker } from './PlaceSeeker';
import { SeatChanger } from './SeatChanger';
import { ShakyPage, type Venue } from './ShakyPage';

const LONGEST_SLEEP_MS = 200_000;
const BUY_IN = 50;

/** Looks at tables, sits down and leaves with the client's own controller, on two devices that fall asleep. */
export class WanderingPlayer {
  page: ShakyPage;
  private otherDevice: ShakyPage | null = null;
  /**
   * A time on the venue's clock. Only advance() acts on it, so a caller that wants a sleeping page
   * to do nothing has to ask `isAsleep` before the other methods.
   */
  private wakesAt: number | null = null;
  chips: ChipBuyer;
  readonly places: PlaceSeeker;
  private readonly hands: HandPlayer;
  private readonly seats: SeatChanger;

  constructor(
    readonly name: string,
    private readonly venue: Venue,
    private readonly random: Random,
  ) {
    this.page = new ShakyPage(venue);
    this.hands = new HandPlayer(random);
    this.seats = new SeatChanger(random, BUY_IN);
    this.chips = new ChipBuyer(random);
    this.places = new PlaceSeeker(random);
  }

  get isAsleep(): boolean {
    return this.wakesAt !== null;
  }

  /** Time goes by. */
  advance(durationMs: number): void {
    if (this.wakesAt === null) this.page.client.environment.timers.advance(durationMs);
    else if (this.wakesAt <= this.venue.clock.now()) {
      // The page's timers stood still during the sleep. wake() reckons the gap from the venue's
      // clock, so `durationMs` isn't added here as well.
      this.wakesAt = null;
      this.page.wake();
    }
  }

  /** Signs in, answers what the tables ask, and sees a tournament's result to its end. */
  play(): void {
    const { environment, handler, model } = this.page.client;
    const { joinedRooms, loginConflict } = model.getState();
    if (loginConflict) handler.confirmLoginTakeover(loginConflict.conflictId);
    else if (this.page.asksForPassword && this.random() < 0.05) handler.login(this.name, 'secret');
    this.hands.play(this.page);
    this.chips.play(this.page);
    for (const { roomId, showTournamentWinModal, tournamentCloseAt } of joinedRooms) {
      if (!showTournamentWinModal || environment.serverClock.now() < tournamentCloseAt!) continue;
      handler.updateRoomState({ roomId, state: { showTournamentWinModal: false } });
      handler.requestLeaveRoom(roomId);
    }
  }

  moveAbout(): void {
    this.watchTournaments();
    this.visitCashTables();
    this.seats.play(this.page);
    this.places.play(this.venue.room, this.page);
  }

  /** Also several tables of the tournament in which he plays, and each only for a while. */
  private watchTournaments(): void {
    const { handler, model } = this.page.client;
    const { joinedRooms, user } = model.getState();
    for (const [roomId, { table }] of this.venue.room.tournaments.rooms) {
      const { gameId } = table.settings.tournament!;
      if (this.random() < 0.002) handler.joinRoom(roomId, null, null, gameId);
    }
    // Only tables where he has no seat, so he never gives up his own place in a tournament here.
    const watched = joinedRooms.filter((room) => room.isTournamentTable && !isUserSeated(room, user.id));
    for (const { roomId } of watched) if (this.random() < 0.003) handler.requestLeaveRoom(roomId);
  }

  private visitCashTables(): void {
    const { handler, model } = this.page.client;
    const cashTables = model.getState().lobby.rooms.map(({ roomId }) => roomId);
    // pick() needs at least one table, and the page's lobby may still be empty.
    if (cashTables.length === 0) return;
    const pick = (roomIds: readonly string[]): string => roomIds[randomBelow(roomIds.length, this.random)]!;
    if (this.random() < 0.002) handler.joinRoom(pick(cashTables));
    if (this.random() < 0.004) handler.requestSitOnRoom(pick(cashTables), randomBelow(6, this.random), BUY_IN);
    const joined = handler.getJoinedRoomIds();
    if (joined.length > 0 && this.random() < 0.0005) handler.requestLeaveRoom(pick(joined));
  }

  /**
   * Each draw stands alone, so one call can bring several troubles. After a reload or a change of
   * device, the lines below it act on the new page.
   */
  shakePage(): void {
    if (this.random() < 0.0006) this.page.cutLink();
    if (this.random() < 0.0006) this.page.silenceLink();
    if (this.random() < 0.0006) this.page = this.page.reload();
    if (this.random() < 0.0004) this.changeDevice();
    if (this.random() < 0.0006) this.page.upsetClock(this.random);
    if (this.random() < 0.0003) this.wakesAt = this.venue.clock.now() + randomBelow(LONGEST_SLEEP_MS, this.random);
  }

  /**
   * The first change opens a second page with storages of its own; later ones swap the two. The
   * page put aside gets no time from advance(), so wake() has to bridge what it missed. For a new
   * page that gap is zero.
   */
  private changeDevice(): void {
    this.page.silenceLink();
    const next = this.otherDevice ?? new ShakyPage(this.venue);
    this.otherDevice = this.page;
    this.page = next;
    next.wake();
  }
}
