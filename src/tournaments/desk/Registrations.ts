import type { ControllerContext } from '../../core/controller/ControllerContext';
import { isRegistered } from '../../core/controller/tournamentFailures';
import type { TournamentPlayer, TournamentRecord } from '../../protocol/tournament';
import { toRecord } from '../../protocol/values';
import { knownRegistrations } from '../registration/knownRegistrations';

/** Servers write them with capitals, too. */
const signUpResults: readonly string[] = ['addplayerresult', 'addplayersuccess', 'registerwithticketresult'];

/** Signs the player up for tournaments and off again. */
export class Registrations {
  /** How often the player has left each tournament. */
  private readonly exits = new Map<string, number>();

  constructor(private readonly context: ControllerContext) {}

  readonly signUpForTournament = (gameId: string): void => {
    const { connection, operations } = this.context;
    operations.sendWithTournamentAccess({ kind: 'register', gameId, purchase: this.nameEntry(gameId) }, (requestId) =>
      connection.send('tournament', 'addPlayer', { gameId, requestId }),
    );
  };

  readonly unsignFromTournament = (gameId: string): void => {
    this.exits.set(gameId, (this.exits.get(gameId) ?? 0) + 1);
    this.context.connection.send('tournament', 'removePlayer', { gameId });
  };

  readonly registerForTournamentWithTicket = (gameId: string, ticketId: string): void => {
    const { connection, operations } = this.context;
    const purchase = this.nameEntry(gameId);
    operations.sendWithTournamentAccess({ kind: 'registerWithTicket', gameId, ticketId, purchase }, (requestId) =>
      connection.send('tournament', 'registerWithTicket', { gameId, ticketId, requestId }),
    );
  };

  /** The player is in from now on, whenever the lists hear of it. */
  noteResult(event: string, data: unknown): void {
    const gameId = this.context.names.findTournament(data);
    if (!gameId || !signUpResults.includes(event.toLowerCase())) return;
    if (isRegistered(toRecord(data))) knownRegistrations.remember([{ gameId, isUserRegistered: true }]);
  }

  readonly handleTournamentPlayerUnregistered = (data: unknown): void => {
    const { model, names, operations } = this.context;
    const { userId } = toRecord(data);
    const gameId = names.findTournament(data);
    if (gameId && typeof userId === 'string') this.forgetPlayer(gameId, userId);
    if (gameId && userId === model.getState().user.id) {
      knownRegistrations.remember([{ gameId, isUserRegistered: false }]);
    }
    operations.requestLobbyUpdate();
  };

  /** One, whether it is paid with money or a ticket. Who has left enters anew, whatever became of the last answer. */
  private nameEntry(gameId: string): string {
    return `entry ${gameId} ${this.exits.get(gameId) ?? 0}`;
  }

  private forgetPlayer(gameId: string, userId: string): void {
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
