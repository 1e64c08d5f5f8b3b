import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import { readOutcome } from '../../core/controller/tournamentFailures';
import type { TournamentPlayer, TournamentRecord } from '../../protocol/tournament';
import { toRecord } from '../../protocol/values';
import { knownRegistrations } from '../registration/knownRegistrations';
import { liveRowsQuery } from '../schedule/lobbyPolls';
import type { TournamentRequests } from '../TournamentRequests';

const MAX_RETRIES = 3;

const signUpResults: readonly string[] = ['addPlayerResult', 'addPlayerSuccess', 'registerWithTicketResult'];

/** Signs the player up for tournaments and off again. */
export class Registrations implements Partial<TournamentOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly requests: TournamentRequests,
    private readonly queryClient: QueryClient,
  ) {
    context.lifetimes.account.atEnd(() => knownRegistrations.forget());
  }

  readonly signUpForTournament = (gameId: string): void => this.requests.buy('register', gameId);

  readonly registerForTournamentWithTicket = (gameId: string, ticketId: string): void =>
    this.requests.buy('registerWithTicket', gameId, { ticketId });

  readonly unsignFromTournament = (gameId: string): void => this.requests.leave(gameId);

  /** He may look at no list of tournaments, which would ask for him. */
  readonly askForInterruptedRegistrations = (): void => {
    const gameIdsIn = this.requests.listInterruptedPlaces();
    if (gameIdsIn.length === 0) return;
    const { queryFn, queryKey } = liveRowsQuery({ gameIdsIn });
    // The list that he opens next will say it, too.
    this.queryClient.fetchQuery({ queryFn, queryKey, retry: MAX_RETRIES }).catch(() => {});
  };

  /** Who is let in is in from now on, whenever the lists hear of it. */
  noteResult(event: string, data: unknown): void {
    const gameId = this.context.names.findTournament(data);
    if (!gameId || !signUpResults.includes(event)) return;
    if (readOutcome(event, toRecord(data)) !== 'done') return;
    knownRegistrations.remember([{ gameId, isUserRegistered: true }]);
  }

  readonly handleTournamentPlayerUnregistered = (data: unknown): void => {
    const { model, names, operations } = this.context;
    const { userId } = toRecord(data);
    const gameId = names.findTournament(data);
    if (gameId && typeof userId === 'string') this.removeFromList(gameId, userId);
    if (gameId && userId === model.getState().user.id) {
      knownRegistrations.remember([{ gameId, isUserRegistered: false }]);
    }
    operations.requestLobbyUpdate();
  };

  private removeFromList(gameId: string, userId: string): void {
    const { model, names } = this.context;
    model.setState(({ lobbyTournament }) => {
      const { tournaments } = lobbyTournament;
      const changed = tournaments.map((record) =>
        names.findTournament(record) === gameId ? withoutPlayer(record, userId) : record,
      );
      const isChanged = changed.some((record, index) => record !== tournaments[index]);
      return isChanged ? { lobbyTournament: { ...lobbyTournament, tournaments: changed } } : null;
    });
  }
}

function withoutPlayer(record: TournamentRecord, userId: string): TournamentRecord {
  const { playerList, registeredPlayerCount, registeredPlayers } = record;
  const isOther = (player: TournamentPlayer): boolean => player.userId !== userId;
  if (playerList.every(isOther) && registeredPlayers.every(isOther)) return record;
  return {
    ...record,
    playerList: playerList.filter(isOther),
    registeredPlayers: registeredPlayers.filter(isOther),
    registeredPlayerCount: Math.max(0, registeredPlayerCount - 1),
  };
}
