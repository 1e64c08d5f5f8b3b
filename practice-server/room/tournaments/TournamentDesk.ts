/*
 * Turns players' tournament requests into calls on Tournaments and sends the outcome back over the
 * session. Requests with a request id go through answer, which does the work under a key in the
 * answer log and keeps the reply as a function, so that a repeat is answered again without
 * registering or buying twice. Leaving, declining and asking for an offer carry no request id and
 * run whenever they arrive. Refusals become protocol codes through describeRefusal, apart from a
 * few that rebuys and add-ons name in their own way.
 */
import { AnswerLog } from '../../ground/AnswerLog';
import { toIsoTime, type Clock } from '../../ground/clock';
import type { Session } from '../../links/Session';
import type { TournamentRefusal } from '../../tournaments/TournamentRefusal';
import type { Tournaments } from '../../tournaments/Tournaments';
import { describeRefusal } from './describeRefusal';

interface Target {
  readonly gameId: string;
}

interface Request extends Target {
  readonly requestId: string;
}

/** Said once more to whoever asks the same once more. */
type Answer = (session: Session) => void;

/** Clients know these words, and close the offer when they hear them. */
const rebuyNotAffordable = { code: 'INSUFFICIENT_FUNDS', message: 'Insufficient funds for rebuy' };

/** What an add-on's refusal is called. */
const addOnCodes = new Map<TournamentRefusal, string>([
  ['offerExpired', 'ADDON_WINDOW_CLOSED'],
  ['limitReached', 'ADDON_MAX_REACHED'],
  ['insufficientFunds', 'INSUFFICIENT_FUNDS'],
]);

/** Where players register for tournaments, leave them again, and buy more chips. */
export class TournamentDesk {
  /**
   * Holds replies that take the session as an argument, so a player who repeats a request over a
   * new link is answered on that link.
   */
  private readonly answers = new AnswerLog<Answer>();

  constructor(
    private readonly tournaments: Tournaments,
    private readonly clock: Clock,
  ) {}

  readonly handlers = {
    addPlayer: (session: Session, request: Request): void =>
      this.answer('addPlayer', session, request, (userId) => {
        const refusal = this.tournaments.register(userId, request.gameId);
        return this.reportRegistration('addPlayerResult', request, refusal);
      }),
    registerWithTicket: (session: Session, request: Request & { ticketId: string }): void =>
      this.answer('registerWithTicket', session, request, (userId) => {
        const refusal = this.tournaments.registerWithTicket(userId, request.gameId, request.ticketId);
        // The player may still be shown a ticket that has run out.
        if (refusal === 'ticketNotAccepted') this.tournaments.noteTickets(userId);
        return this.reportRegistration('registerWithTicketResult', request, refusal);
      }),
    removePlayer: (session: Session, { gameId }: Target): void => {
      const refusal = this.tournaments.unregister(session.userId, gameId);
      // Who asks twice is out all the same.
      if (!refusal || refusal === 'notRegistered') session.tell('tournament', 'removePlayerSuccess', { gameId });
      else this.complain(session, gameId, refusal);
    },
    rebuyAccept: (session: Session, request: Request): void =>
      this.answer('rebuyAccept', session, request, (userId) => {
        const { gameId, requestId } = request;
        const refusal = this.tournaments.acceptRebuy(userId, gameId);
        if (!refusal) return (to) => to.tell('tournament', 'rebuyResult', { gameId, success: true }, requestId);
        // The text for lack of money has no messageKey, so the client gets a code and a message;
        // other refusals bring the key along.
        const text = refusal === 'insufficientFunds' ? rebuyNotAffordable : describeRefusal(refusal);
        return (to) => to.tell('tournament', 'error', { gameId, ...text }, requestId);
      }),
    rebuyDecline: ({ userId }: Session, { gameId }: Target): void => this.tournaments.declineRebuy(userId, gameId),
    addonAccept: (session: Session, request: Request): void =>
      this.answer('addonAccept', session, request, (userId) => {
        const { gameId, requestId } = request;
        const refusal = this.tournaments.acceptAddOn(userId, gameId);
        // Taken from the terms, because acceptAddOn reports nothing but a refusal. Undefined if
        // the tournament isn't found or has no add-on; a failed outcome leaves it out.
        const chipsGranted = this.tournaments.find(gameId)?.terms.addOn?.chips;
        // For example, offerExpired becomes ADDON_WINDOW_CLOSED, while notRegistered is not in the
        // map and falls back to the general NOT_REGISTERED.
        const outcome = refusal
          ? ({ result: 'failed', code: addOnCodes.get(refusal) ?? describeRefusal(refusal).code } as const)
          : ({ result: 'success', chipsGranted } as const);
        return (to) => to.tell('tournament', 'addonResult', { tournamentId: gameId, ...outcome }, requestId);
      }),
    addonDecline: ({ userId }: Session, { gameId }: Target): void => this.tournaments.declineAddOn(userId, gameId),
    // Answers with refusals alone; when the offer can be made, nothing is said from here.
    addonGetOffer: (session: Session, { gameId }: Target): void => {
      const refusal = this.tournaments.offerAddOn(session.userId, gameId);
      if (refusal) this.complain(session, gameId, refusal);
    },
  };

  /**
   * The act gets the user id but not the session: it must do its work at once and leave all
   * telling to the function it returns, or a repeated request would stay without a reply.
   */
  private answer(
    event: string,
    session: Session,
    { gameId, requestId }: Request,
    act: (userId: string) => Answer,
  ): void {
    const { userId } = session;
    // The event is part of the key, so one request id used for both a registration and a rebuy
    // still counts as two requests.
    this.answers.once([event, userId, gameId, requestId], () => act(userId))(session);
  }

  private reportRegistration(
    event: 'addPlayerResult' | 'registerWithTicketResult',
    { gameId, requestId }: Request,
    refusal: TournamentRefusal | null,
  ): Answer {
    // A missing password is a challenge and not a failed registration, so no result event is sent.
    // Repeating the same request id brings the same challenge, even after unlocking; that is why
    // the retry needs a new one.
    if (refusal === 'accessRequired') return (session) => this.askForPassword(session, gameId, requestId);
    const result = refusal ? { success: false, ...describeRefusal(refusal) } : { success: true };
    return (session) => session.tell('tournament', event, { gameId, terminal: true, ...result }, requestId);
  }

  /** The client asks its player for the password, and then sends the same with another id. */
  askForPassword(session: Session, gameId: string, requestId: string): void {
    // The time is read whenever this is told, so a repeated challenge carries the current time.
    session.tell('tournament', 'accessRequired', {
      gameId,
      requestId,
      code: 'PASSWORD_REQUIRED',
      terminal: true,
      challenge: true,
      canRetryAfterUnlock: true,
      serverTs: toIsoTime(this.clock.now()),
    });
  }

  /**
   * For requests without an id: the client can match the error by its tournament alone.
   */
  private complain(session: Session, gameId: string, refusal: TournamentRefusal): void {
    session.tell('tournament', 'error', { gameId, ...describeRefusal(refusal) });
  }
}
