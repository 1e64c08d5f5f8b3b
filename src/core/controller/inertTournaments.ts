import type { ControllerContext } from './ControllerContext';
import type { TournamentOperations } from './operations';
import type { TournamentAccessRequest } from './tournamentAccess';

/**
 * A client that cannot ask for a tournament's password: it does what the lobby says is open to the player, and
 * refuses the rest.
 */
export function createInertTournaments(context: ControllerContext): TournamentOperations {
  const runIfOpen = (
    request: TournamentAccessRequest,
    run: (requestId: string) => void,
    cancel?: () => void,
  ): string | null => {
    if (!isOpenToPlayer(context, request)) {
      cancel?.();
      return null;
    }
    const requestId = context.createUuid();
    run(requestId);
    return requestId;
  };

  return {
    guardTournamentIntent: runIfOpen,
    sendWithTournamentAccess: (request, send, cancel) =>
      runIfOpen(
        request,
        (requestId) => {
          context.names.requests.nameTournament(requestId, request.gameId);
          send(requestId);
        },
        cancel,
      ),
    tournamentAccess: null,
    captureTournamentAccessSession: () => () => true,
    cancelTournamentAccessUiIntent: () => {},
    reportTournamentAccessFailure: () => {},
    invalidateTournamentAccessUiIntents: () => {},
    clearTournamentAccessRuntime: () => {},
    resetTournamentAccessConnection: () => {},
    handleTournamentAccessRequired: () => {},
    handleTournamentAccessProtocolResult: () => ({
      terminal: true,
      suppressUserFeedback: false,
      suppressCleanup: false,
    }),

    isProtectedTournamentRoomFrameDenied: () => false,
    rememberExplicitRoomAccessDenial: () => {},
    getTournamentGameIdFromRoomPayload: () => null,
    getTournamentAccessForStorage: () => undefined,
    setTournamentAccessAuthority: () => {},
    rememberTournamentDenial: () => {},
    purgeNewExplicitTournamentDenials: () => {},
    filterTournamentRoomsForAccess: (rooms) => rooms,
    redactProtectedTournament: (tournament) => tournament,
    clearProtectedTournamentData: () => {},

    signUpForTournament: () => {},
    unsignFromTournament: () => {},
    registerForTournamentWithTicket: () => {},
    askForInterruptedRegistrations: () => {},
    requestTournamentAddonGetOffer: () => {},
    sendTournamentRebuyAccept: () => {},
    sendTournamentRebuyDecline: () => {},
    sendTournamentAddonAccept: () => {},
    sendTournamentAddonDecline: () => {},

    attachRebuyOfferToTournamentRoom: () => {},
    attachAddonOfferToTournamentRoom: () => {},
    handleTournamentRebuyResult: () => {},
    handleTournamentAddonResult: () => {},
    handleTournamentError: () => {},
    handleTournamentPlayerUnregistered: () => {},
    notifyTournamentStarted: () => {},
    notifyTournamentEnded: () => {},
    handleTournamentEliminationStatus: () => {},
    noteTournamentPlace: () => true,
    forgetTournamentPlace: () => {},
    handleTournamentTableMove: () => {},
    moveToWatchedTable: () => {},
    setGameId: () => {},
    updateLobbyTournamentRankingsState: () => {},
    refreshTournamentSchedule: () => {},
  };
}

function isOpenToPlayer({ model }: ControllerContext, request: TournamentAccessRequest): boolean {
  const { lobbyTournament } = model.getState();
  const { tournaments, upcomingTournaments = [], registeredTournaments = [] } = lobbyTournament;
  const listed = [...tournaments, ...upcomingTournaments, ...registeredTournaments].find(
    ({ gameId, tournamentGameId }) => gameId === request.gameId || tournamentGameId === request.gameId,
  );
  const isPasswordProtected = request.isPasswordProtected ?? listed?.isPasswordProtected;
  const hasPasswordAccess = request.hasPasswordAccess ?? listed?.hasPasswordAccess;
  return isPasswordProtected === false || hasPasswordAccess === true;
}
