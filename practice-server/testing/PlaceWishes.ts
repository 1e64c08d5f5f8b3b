import type { OrdinaryVisit } from './OrdinaryVisit';

/** He wants to be in a tournament, or out of it. */
interface Wish {
  readonly gameId: string;
  readonly wantsIn: boolean;
  readonly pressedAt: number;
  /** How many he had read by then. */
  readonly noticesBefore: number;
  readonly refusals: number;
  /** The last answer was lost with its link: who asks again gets the same. */
  readonly isUnheard: boolean;
}

const PATIENCE_MS = 4_000;
/** Then he has the money, or gives up. */
const REFUSALS = 2;

/**
 * Registers for tournaments that he can't pay, twice; then he has the money or a ticket, and presses once more. And wants
 * to leave one that has begun, also twice.
 */
export class PlaceWishes {
  private wish: Wish | null = null;
  private lossesRead = 0;
  /** Answers that were lost with their links: of these he may read so. */
  private lossesDue = 0;

  constructor(private readonly visit: OrdinaryVisit) {}

  play(): void {
    this.readLosses();
    if (this.wish) this.follow(this.wish);
    else if (this.visit.random() < 0.002) this.begin();
  }

  private begin(): void {
    const { random, room, userId } = this.visit;
    const wantsIn = random() < 0.7;
    const wanted = room.tournaments.all.find(
      (tournament) =>
        tournament.phase === (wantsIn ? 'announced' : 'running') &&
        (tournament.findEntrant(userId) === undefined) === wantsIn,
    );
    if (wanted) this.press({ gameId: wanted.terms.gameId, wantsIn, refusals: 0, isUnheard: false });
  }

  private press(wish: Omit<Wish, 'noticesBefore' | 'pressedAt'>): void {
    const { client, now, room, userId } = this.visit;
    const { handler, notices } = client;
    this.wish = { ...wish, pressedAt: now, noticesBefore: notices.length };
    const [ticket] = room.tournaments.getTickets(userId);
    if (!wish.wantsIn) handler.unsignFromTournament(wish.gameId);
    else if (ticket) handler.registerForTournamentWithTicket(wish.gameId, ticket.id);
    else handler.signUpForTournament(wish.gameId);
  }

  private follow(wish: Wish): void {
    const { visit } = this;
    const { gameId, noticesBefore, pressedAt, wantsIn } = wish;
    if (visit.now - pressedAt < PATIENCE_MS) return;
    this.wish = null;
    const hasHeardAll = visit.hasHeardAllSince(pressedAt);
    if (!hasHeardAll) this.lossesDue += 1;
    const isIn = visit.room.tournaments.find(gameId)?.findEntrant(visit.userId) !== undefined;
    if (isIn === wantsIn) return;

    const about = `${wantsIn ? 'into' : 'out of'} ${gameId}`;
    const isTold = visit.client.notices.slice(noticesBefore).some(({ options }) => options?.variant === 'error');
    if (hasHeardAll && !isTold) visit.complain('read nothing', `${about}, refused`);
    if (hasHeardAll && !wish.isUnheard && wish.refusals >= REFUSALS) visit.complain('pressed again', about);
    const refusals = wish.refusals + 1;
    if (refusals > REFUSALS + 2 || (refusals === REFUSALS && !wantsIn)) return;
    if (refusals === REFUSALS && visit.random() < 0.5) visit.findTicketFor(gameId);
    else if (refusals === REFUSALS) visit.findMoneyFor(gameId);
    this.press({ ...wish, refusals, isUnheard: !hasHeardAll });
  }

  /** That the link was lost before he was in, or out. */
  private readLosses(): void {
    const losses = this.visit.client.notices.filter(({ message }) => /[rR]egistrationLost$/.test(message));
    const isInterrupted = this.wish && !this.visit.hasHeardAllSince(this.wish.pressedAt);
    const due = this.lossesDue + (isInterrupted ? 1 : 0);
    if (losses.length > this.lossesRead && losses.length > due) {
      this.visit.complain('read something false', losses.at(-1)!.message);
    }
    this.lossesRead = losses.length;
  }
}
