/*
 * Carries the player's sign-ups and exits to the place requests, and the server's word on them
 * into the known registrations. Both ways of signing up end in the same purchase, which stays open
 * until a final answer closes it. If the link goes before that, the server is asked about the
 * interrupted places alone. When somebody is unregistered, he is taken out of the lobby's lists
 * too, and if it is the player himself, he is known to be out.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import { readOutcome } from '../../core/controller/outcomes';
import type { TournamentPlayer, TournamentRecord } from '../../protocol/tournament';
import { toRecord } from '../../protocol/values';
import { knownRegistrations } from '../registration/knownRegistrations';
import { readLiveRows } from '../schedule/lobbyPolls';
import type { PlaceRequests } from './PlaceRequests';

/** Apart from the lists, which are interrupted whenever one of their tournaments is locked. */
const interruptedQueryKey = ['interruptedRegistrations'] as const;

/**
 * Other events may also report success, but only these say that the player has got a place.
 */
const signUpResults: readonly string[] = ['addPlayerResult', 'addPlayerSuccess', 'registerWithTicketResult'];

/** Signs the player up for tournaments and off again. */
export class Registrations implements Partial<TournamentOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly places: PlaceRequests,
    private readonly queryClient: QueryClient,
  ) {
    const { account, link } = context.lifetimes;
    // What is known of one account's registrations must not be held for the next.
    account.atEnd(() => knownRegistrations.forget());
    link.atEnd(() => void queryClient.cancelQueries({ queryKey: interruptedQueryKey }));
  }

  readonly signUpForTournament = (gameId: string): void => this.places.buy('register', gameId);

  readonly registerForTournamentWithTicket = (gameId: string, ticketId: string): void =>
    this.places.buy('registerWithTicket', gameId, { ticketId });

  readonly unsignFromTournament = (gameId: string): void => this.places.leave(gameId);

  /** He may look at no list of tournaments, which would ask for him. */
  readonly askForInterruptedRegistrations = (): void => {
    const gameIdsIn = this.places.listInterrupted();
    if (gameIdsIn.length === 0) return;
    const question = {
      queryKey: interruptedQueryKey,
      // The ids are those open at the time of asking. The rows that come back aren't used by this
      // method.
      queryFn: ({ signal }: { signal: AbortSignal }) => readLiveRows({ gameIdsIn }, signal),
      // A list that he opens meanwhile may say it, too.
      retry: () => this.places.listInterrupted().length > 0,
      gcTime: 0,
    };
    // A failed or cancelled question is no news for the player, so the rejection ends here.
    this.queryClient.fetchQuery(question).catch(() => {});
  };

  /** Who is let in is in from now on, whenever the lists hear of it. */
  noteResult(event: string, data: unknown): void {
    const outcome = readOutcome(event, toRecord(data));
    const gameId = this.context.names.findTournament(data);
    const isLetIn = outcome === 'done' && signUpResults.includes(event);
    if (isLetIn && gameId) knownRegistrations.remember([{ gameId, isUserRegistered: true }]);
    // While the outcome is pending the place stays open, so that another press repeats the request
    // id and doesn't buy twice.
    if (outcome !== 'pending') this.places.noteAnswer(data);
  }

  readonly handleTournamentPlayerUnregistered = (data: unknown): void => {
    const { model, names, operations } = this.context;
    const { userId } = toRecord(data);
    const gameId = names.findTournament(data);
    // The message may be about any player; the lists change for each, the known registrations only
    // for the player himself.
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
      // Records without the player come back as the same objects, so an unlisted player causes no
      // state change.
      const isChanged = changed.some((record, index) => record !== tournaments[index]);
      return isChanged ? { lobbyTournament: { ...lobbyTournament, tournaments: changed } } : null;
    });
  }
}

function withoutPlayer(record: TournamentRecord, userId: string): TournamentRecord {
  const { playerList, registeredPlayerCount, registeredPlayers } = record;
  const isOther = (player: TournamentPlayer): boolean => player.userId !== userId;
  // Without this a repeated message would lower the count again: 3 becomes 2 the first time, and
  // the second time the record is returned as it is.
  if (playerList.every(isOther) && registeredPlayers.every(isOther)) return record;
  // The count falls by one even if he stood in both lists, and never below 0.
  return {
    ...record,
    playerList: playerList.filter(isOther),
    registeredPlayers: registeredPlayers.filter(isOther),
    registeredPlayerCount: Math.max(0, registeredPlayerCount - 1),
  };
}
