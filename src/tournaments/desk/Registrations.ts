import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentAccessRequest } from '../../core/controller/tournamentAccess';
import { isTournamentFailure } from '../../core/controller/tournamentFailures';
import type { TournamentPlayer, TournamentRecord } from '../../protocol/tournament';
import { toRecord } from '../../protocol/values';
import { knownRegistrations } from '../registration/knownRegistrations';

const signUpResults: readonly string[] = ['addPlayerResult', 'addPlayerSuccess', 'registerWithTicketResult'];

const LOSS_NOTICE_MS = 10_000;

/** Signs the player up for tournaments and off again. */
export class Registrations {
  /** How often the player has left each tournament. */
  private readonly exits = new Map<string, number>();
  /** Tournaments at which he has asked for a place and heard nothing yet, and whether that link is gone. */
  private readonly unanswered = new Map<string, boolean>();

  constructor(private readonly context: ControllerContext) {
    const { account, link } = context.lifetimes;
    // It may have carried a registration whose answer is lost.
    link.atEnd(() => {
      for (const gameId of this.unanswered.keys()) this.unanswered.set(gameId, true);
      knownRegistrations.doubtAbsences();
    });
    account.atEnd(() => {
      this.unanswered.clear();
      knownRegistrations.forget();
    });
    knownRegistrations.subscribe(this.settleUnanswered);
  }

  readonly signUpForTournament = (gameId: string): void =>
    this.enter({ kind: 'register', gameId }, (requestId) =>
      this.context.connection.send('tournament', 'addPlayer', { gameId, requestId }),
    );

  readonly unsignFromTournament = (gameId: string): void => {
    this.exits.set(gameId, (this.exits.get(gameId) ?? 0) + 1);
    this.context.connection.send('tournament', 'removePlayer', { gameId });
  };

  readonly registerForTournamentWithTicket = (gameId: string, ticketId: string): void =>
    this.enter({ kind: 'registerWithTicket', gameId, ticketId }, (requestId) =>
      this.context.connection.send('tournament', 'registerWithTicket', { gameId, ticketId, requestId }),
    );

  /** Who is let in is in from now on, whenever the lists hear of it. */
  noteResult(event: string, data: unknown): void {
    const gameId = this.context.names.findTournament(data);
    if (!gameId) return;
    this.unanswered.delete(gameId);
    if (!signUpResults.includes(event)) return;
    if (!isTournamentFailure(toRecord(data))) knownRegistrations.remember([{ gameId, isUserRegistered: true }]);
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

  private enter(request: TournamentAccessRequest, send: (requestId: string) => void): void {
    const { gameId } = request;
    // One, whether it is paid with money or a ticket. Who has left enters anew, whatever became of the last answer.
    const purchase = `entry ${gameId} ${this.exits.get(gameId) ?? 0}`;
    this.context.operations.sendWithTournamentAccess({ ...request, purchase }, (requestId) => {
      this.unanswered.set(gameId, false);
      send(requestId);
    });
  }

  /** Whose request was lost would take himself for registered, and miss the start. */
  private readonly settleUnanswered = (): void => {
    const { operations, texts } = this.context;
    for (const [gameId, isLinkGone] of this.unanswered) {
      const isIn = knownRegistrations.getState().get(gameId);
      const isLost = isIn === false && isLinkGone;
      if (isIn || isLost) this.unanswered.delete(gameId);
      if (!isLost) continue;
      const message = texts.t('Notifications:tournament.registrationLost');
      operations.tell({ message, variant: 'error', autoHideDuration: LOSS_NOTICE_MS });
    }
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
