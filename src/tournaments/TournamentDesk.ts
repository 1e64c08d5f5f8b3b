/*
 * Gathers the tournament classes behind the one interface that the controller uses. The
 * constructor builds them around a shared context, and most of the desk only passes their
 * functions on. It has work of its own where several classes must act together: when the link is
 * lost, when the player changes, and when an access result also concerns a registration. Protocol
 * results go to the replies first and from there, if they are final, to the registrations.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../core/controller/ControllerContext';
import type { TournamentOperations } from '../core/controller/operations';
import type { TournamentAccessProtocolResult } from '../core/controller/tournamentAccess';
import { refreshTournamentSchedule } from './access/accessQueries';
import { TournamentAccess } from './access/TournamentAccess';
import { AccessDenials } from './desk/access/AccessDenials';
import { AccessIntents } from './desk/access/AccessIntents';
import { AccessReplies } from './desk/access/AccessReplies';
import { AccessSession } from './desk/access/AccessSession';
import { ChipOffers } from './desk/ChipOffers';
import { RankingsFeed } from './desk/RankingsFeed';
import { Registrations } from './desk/Registrations';
import { TableMoves } from './desk/TableMoves';
import { TournamentNews } from './desk/TournamentNews';
import { knownRegistrations } from './registration/knownRegistrations';

/** All of the controller's dealings with tournaments. Each concern has a class of its own. */
export class TournamentDesk implements TournamentOperations {
  /**
   * The one part that is open to the outside as an object. The others are reached only through the
   * functions below.
   */
  readonly tournamentAccess: TournamentAccess;
  private readonly context: ControllerContext;
  private readonly queryClient: QueryClient;
  private readonly session: AccessSession;
  private readonly denials: AccessDenials;
  private readonly intents: AccessIntents;
  private readonly replies: AccessReplies;
  private readonly registrations: Registrations;
  private readonly offers: ChipOffers;
  private readonly news: TournamentNews;
  private readonly moves: TableMoves;
  private readonly rankings: RankingsFeed;

  /**
   * The order matters, since later parts are given earlier ones: the denials need the access, the
   * intents need the session, the access and the denials, and the replies need the intents.
   */
  constructor(context: ControllerContext, queryClient: QueryClient) {
    // Intents and replies get this same session, so ending it once ends it for both.
    const session = new AccessSession(context);
    const access = new TournamentAccess(context, queryClient);
    this.context = context;
    this.queryClient = queryClient;
    this.session = session;
    this.tournamentAccess = access;
    this.denials = new AccessDenials(context, queryClient, access);
    this.intents = new AccessIntents(context, session, access, this.denials);
    this.replies = new AccessReplies(context, session, access, this.intents);
    this.registrations = new Registrations(context);
    this.offers = new ChipOffers(context);
    this.news = new TournamentNews(context);
    this.moves = new TableMoves(context);
    this.rankings = new RankingsFeed(context);
  }

  /**
   * The outer void drops whatever the refresh returns, so a caller can neither wait for it nor
   * learn from here how it went.
   */
  readonly refreshTournamentSchedule = (): void => void refreshTournamentSchedule(this.queryClient);

  /** The link is gone, and with it every answer that was waited for. */
  readonly resetTournamentAccessConnection = (): void => {
    // Only the state that hangs on the link is dropped. Denials and known registrations are left
    // as they are by this call and outlive a reconnection.
    this.session.end();
    this.intents.giveUpAll();
    this.replies.clear();
    this.tournamentAccess.reset();
  };

  /** The player is gone, or another one has come. */
  readonly clearTournamentAccessRuntime = (): void => {
    // The wider of the two resets: it does all that a lost link does, then forgets what was
    // learned about this player in particular.
    this.resetTournamentAccessConnection();
    this.denials.clear();
    // A module-wide store, not a part of this desk, so a new desk would still find the last
    // player's registrations in it.
    knownRegistrations.forget();
    this.context.operations.clearRoomProtocolMemory();
  };

  readonly handleTournamentAccessProtocolResult = (event: string, data: unknown): TournamentAccessProtocolResult => {
    // The replies come first because their verdict decides the next step. A result that isn't
    // terminal is returned without the registrations hearing of it.
    const result = this.replies.handleTournamentAccessProtocolResult(event, data);
    if (result.terminal) this.registrations.noteResult(event, data);
    return result;
  };

  // Wishes that may need a tournament's password first
  get guardTournamentIntent() { return this.intents.guardTournamentIntent; }
  /**
   * These are getters and not fields because field initializers run before the constructor's body,
   * when `this.intents` is still undefined. Each returns the part's function without calling it.
   * In `desk.sendWithTournamentAccess(...)` the receiver is then the desk, not the intents, so a
   * function passed on in this way mustn't depend on being called on its own object.
   */
  get sendWithTournamentAccess() { return this.intents.sendWithTournamentAccess; }
  /**
   * The only one here whose name differs from that in its part, where it is `capture`.
   */
  get captureTournamentAccessSession() { return this.session.capture; }
  get cancelTournamentAccessUiIntent() { return this.intents.cancelTournamentAccessUiIntent; }
  get reportTournamentAccessFailure() { return this.intents.reportTournamentAccessFailure; }
  get invalidateTournamentAccessUiIntents() { return this.intents.invalidateTournamentAccessUiIntents; }
  get handleTournamentAccessRequired() { return this.replies.handleTournamentAccessRequired; }

  // What players without access may not see
  get isProtectedTournamentRoomFrameDenied() { return this.denials.isProtectedTournamentRoomFrameDenied; }
  /**
   * All of this group comes from the one AccessDenials object that the intents were also given, so
   * both work with the same denials.
   */
  get rememberExplicitRoomAccessDenial() { return this.denials.rememberExplicitRoomAccessDenial; }
  get getTournamentGameIdFromRoomPayload() { return this.denials.getTournamentGameIdFromRoomPayload; }
  get getTournamentAccessForStorage() { return this.denials.getTournamentAccessForStorage; }
  get setTournamentAccessAuthority() { return this.denials.setTournamentAccessAuthority; }
  get rememberTournamentDenial() { return this.denials.rememberTournamentDenial; }
  get purgeNewExplicitTournamentDenials() { return this.denials.purgeNewExplicitTournamentDenials; }
  get filterTournamentRoomsForAccess() { return this.denials.filterTournamentRoomsForAccess; }
  get redactProtectedTournament() { return this.denials.redactProtectedTournament; }
  get clearProtectedTournamentData() { return this.denials.clearProtectedTournamentData; }

  // Registration
  get signUpForTournament() { return this.registrations.signUpForTournament; }
  /**
   * Joining and leaving go through the same Registrations object that is told of terminal access
   * results above.
   */
  get unsignFromTournament() { return this.registrations.unsignFromTournament; }
  get registerForTournamentWithTicket() { return this.registrations.registerForTournamentWithTicket; }
  get handleTournamentPlayerUnregistered() { return this.registrations.handleTournamentPlayerUnregistered; }

  // Rebuys and add-ons
  get requestTournamentAddonGetOffer() { return this.offers.requestTournamentAddonGetOffer; }
  /**
   * The player's answers to an offer and the handlers of the server's results belong to one
   * ChipOffers object, and so can share what it holds.
   */
  get sendTournamentRebuyAccept() { return this.offers.sendTournamentRebuyAccept; }
  get sendTournamentRebuyDecline() { return this.offers.sendTournamentRebuyDecline; }
  get sendTournamentAddonAccept() { return this.offers.sendTournamentAddonAccept; }
  get sendTournamentAddonDecline() { return this.offers.sendTournamentAddonDecline; }
  get attachRebuyOfferToTournamentRoom() { return this.offers.attachRebuyOfferToTournamentRoom; }
  get attachAddonOfferToTournamentRoom() { return this.offers.attachAddonOfferToTournamentRoom; }
  get handleTournamentRebuyResult() { return this.offers.handleTournamentRebuyResult; }
  get handleTournamentAddonResult() { return this.offers.handleTournamentAddonResult; }
  get handleTournamentError() { return this.offers.handleTournamentError; }

  // What happens in tournaments
  get notifyTournamentStarted() { return this.news.notifyTournamentStarted; }
  get notifyTournamentEnded() { return this.news.notifyTournamentEnded; }
  get handleTournamentEliminationStatus() { return this.news.handleTournamentEliminationStatus; }
  /**
   * Comes from the news, although its name suggests no tie to them.
   */
  get setGameId() { return this.news.setGameId; }
  /**
   * Table moves have a class of their own, so this and the next one don't touch the news.
   */
  get handleTournamentTableMove() { return this.moves.handleTournamentTableMove; }
  get moveToWatchedTable() { return this.moves.moveToWatchedTable; }
  get updateLobbyTournamentRankingsState() { return this.rankings.updateLobbyTournamentRankingsState; }
}
