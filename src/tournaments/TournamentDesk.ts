import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../core/controller/ControllerContext';
import { createInertTournaments } from '../core/controller/inertTournaments';
import type { TournamentOperations } from '../core/controller/operations';
import { refreshTournamentSchedule } from './access/accessQueries';
import { ChipOffers } from './desk/ChipOffers';
import { RankingsFeed } from './desk/RankingsFeed';
import { Registrations } from './desk/Registrations';
import { TableMoves } from './desk/TableMoves';
import { TournamentNews } from './desk/TournamentNews';

/** All of the controller's dealings with tournaments. Each concern has a class of its own. */
export class TournamentDesk implements TournamentOperations {
  private readonly queryClient: QueryClient;
  private readonly access: TournamentOperations;
  private readonly registrations: Registrations;
  private readonly offers: ChipOffers;
  private readonly news: TournamentNews;
  private readonly moves: TableMoves;
  private readonly rankings: RankingsFeed;

  constructor(context: ControllerContext, queryClient: QueryClient) {
    this.queryClient = queryClient;
    this.access = createInertTournaments(context);
    this.registrations = new Registrations(context);
    this.offers = new ChipOffers(context);
    this.news = new TournamentNews(context);
    this.moves = new TableMoves(context);
    this.rankings = new RankingsFeed(context);
  }

  readonly refreshTournamentSchedule = (): void => void refreshTournamentSchedule(this.queryClient);

  // Wishes that may need a tournament's password first
  get guardTournamentIntent() { return this.access.guardTournamentIntent; }
  get sendWithTournamentAccess() { return this.access.sendWithTournamentAccess; }
  get setTournamentAccessDelegate() { return this.access.setTournamentAccessDelegate; }
  get captureTournamentAccessSession() { return this.access.captureTournamentAccessSession; }
  get cancelTournamentAccessUiIntent() { return this.access.cancelTournamentAccessUiIntent; }
  get reportTournamentAccessFailure() { return this.access.reportTournamentAccessFailure; }
  get invalidateTournamentAccessUiIntents() { return this.access.invalidateTournamentAccessUiIntents; }
  get clearTournamentAccessRuntime() { return this.access.clearTournamentAccessRuntime; }
  get resetTournamentAccessConnection() { return this.access.resetTournamentAccessConnection; }
  get handleTournamentAccessRequired() { return this.access.handleTournamentAccessRequired; }
  get handleTournamentAccessProtocolResult() { return this.access.handleTournamentAccessProtocolResult; }

  // What players without access may not see
  get isProtectedTournamentRoomFrameDenied() { return this.access.isProtectedTournamentRoomFrameDenied; }
  get rememberExplicitRoomAccessDenial() { return this.access.rememberExplicitRoomAccessDenial; }
  get getTournamentGameIdFromRoomPayload() { return this.access.getTournamentGameIdFromRoomPayload; }
  get getTournamentAccessForStorage() { return this.access.getTournamentAccessForStorage; }
  get setTournamentAccessAuthority() { return this.access.setTournamentAccessAuthority; }
  get rememberTournamentDenial() { return this.access.rememberTournamentDenial; }
  get purgeNewExplicitTournamentDenials() { return this.access.purgeNewExplicitTournamentDenials; }
  get filterTournamentRoomsForAccess() { return this.access.filterTournamentRoomsForAccess; }
  get redactProtectedTournament() { return this.access.redactProtectedTournament; }
  get clearProtectedTournamentData() { return this.access.clearProtectedTournamentData; }

  // Registration
  get signUpForTournament() { return this.registrations.signUpForTournament; }
  get unsignFromTournament() { return this.registrations.unsignFromTournament; }
  get registerForTournamentWithTicket() { return this.registrations.registerForTournamentWithTicket; }
  get handleTournamentPlayerUnregistered() { return this.registrations.handleTournamentPlayerUnregistered; }

  // Rebuys and add-ons
  get requestTournamentAddonGetOffer() { return this.offers.requestTournamentAddonGetOffer; }
  get sendTournamentRebuyAccept() { return this.offers.sendTournamentRebuyAccept; }
  get sendTournamentRebuyDecline() { return this.offers.sendTournamentRebuyDecline; }
  get sendTournamentAddonAccept() { return this.offers.sendTournamentAddonAccept; }
  get sendTournamentAddonDecline() { return this.offers.sendTournamentAddonDecline; }
  get attachRebuyOfferToTournamentRoom() { return this.offers.attachRebuyOfferToTournamentRoom; }
  get attachAddonOfferToTournamentRoom() { return this.offers.attachAddonOfferToTournamentRoom; }
  get handleTournamentAddonResult() { return this.offers.handleTournamentAddonResult; }
  get handleTournamentError() { return this.offers.handleTournamentError; }

  // What happens in tournaments
  get notifyTournamentStarted() { return this.news.notifyTournamentStarted; }
  get notifyTournamentEnded() { return this.news.notifyTournamentEnded; }
  get handleTournamentEliminationStatus() { return this.news.handleTournamentEliminationStatus; }
  get setGameId() { return this.news.setGameId; }
  get handleTournamentTableMove() { return this.moves.handleTournamentTableMove; }
  get updateLobbyTournamentRankingsState() { return this.rankings.updateLobbyTournamentRankingsState; }
}
