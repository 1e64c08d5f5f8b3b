import type { ControllerContext } from './ControllerContext';
import type { TournamentAccessIntent, TournamentOperations } from './operations';

/**
 * A client that cannot ask for a tournament's password: it does what the lobby says is open to the player, and
 * refuses the rest.
 */
export function createInertTournaments(context: ControllerContext): TournamentOperations {
  const runIfOpen = (
    intent: TournamentAccessIntent,
    run: (requestId: string) => void,
    cancel?: () => void,
  ): string | null => {
    if (!isOpenToPlayer(context, intent)) {
      cancel?.();
      return null;
    }
    const requestId = context.createUuid();
    run(requestId);
    return requestId;
  };

  return {
    guardTournamentIntent: runIfOpen,
    sendWithTournamentAccess: runIfOpen,
    invalidateTournamentAccessUiIntents: () => {},
    clearTournamentAccessRuntime: () => context.operations.clearRoomProtocolMemory(),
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
    rememberTournamentDenial: () => {},
    purgeNewExplicitTournamentDenials: () => {},
    filterTournamentRoomsForAccess: (rooms) => rooms,
    redactProtectedTournament: (tournament) => tournament,

    signUpForTournament: () => {},
    unsignFromTournament: () => {},
    registerForTournamentWithTicket: () => {},
    requestTournamentAddonGetOffer: () => {},
    sendTournamentRebuyAccept: () => {},
    sendTournamentRebuyDecline: () => {},
    sendTournamentAddonAccept: () => {},
    sendTournamentAddonDecline: () => {},

    attachRebuyOfferToTournamentRoom: () => {},
    attachAddonOfferToTournamentRoom: () => {},
    handleTournamentAddonResult: () => {},
    handleTournamentError: () => {},
    handleTournamentPlayerUnregistered: () => {},
    notifyTournamentStarted: () => {},
    notifyTournamentEnded: () => {},
    handleTournamentEliminationStatus: () => {},
    handleTournamentTableMove: () => {},
    setGameId: () => {},
    updateLobbyTournamentRankingsState: () => {},
    refreshTournamentSchedule: () => {},
  };
}

function isOpenToPlayer({ model }: ControllerContext, intent: TournamentAccessIntent): boolean {
  const { lobbyTournament } = model.getState();
  const { tournaments, upcomingTournaments = [], registeredTournaments = [] } = lobbyTournament;
  const listed = [...tournaments, ...upcomingTournaments, ...registeredTournaments].find(
    ({ gameId, tournamentGameId }) => gameId === intent.gameId || tournamentGameId === intent.gameId,
  );
  const isPasswordProtected = intent.isPasswordProtected ?? listed?.isPasswordProtected;
  const hasPasswordAccess = intent.hasPasswordAccess ?? listed?.hasPasswordAccess;
  return isPasswordProtected === false || hasPasswordAccess === true;
}
