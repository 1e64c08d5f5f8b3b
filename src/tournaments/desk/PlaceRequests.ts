import type { ControllerContext } from '../../core/controller/ControllerContext';
import { hasChips } from '../../core/rooms/presence';
import { knownRegistrations } from '../registration/knownRegistrations';

/** A place is the same for money and for a ticket. */
const events = { register: 'addPlayer', registerWithTicket: 'registerWithTicket' } as const;

/** The player has asked for a place, or to give it back, and doesn't know yet what has become of it. */
interface PlaceRequest {
  readonly wantsIn: boolean;
  /** Of who wants in. */
  readonly requestId?: string;
  /** The link is gone over which he would have heard, and nobody has told him. */
  isInterrupted(): boolean;
}

const LOSS_NOTICE_MS = 10_000;
const toLossKey = (gameId: string): string => `lost place ${gameId}`;

/** The player's places in tournaments, from his wish to the server's word, over however many links. */
export class PlaceRequests {
  /** By tournament. */
  private readonly places = new Map<string, PlaceRequest>();

  constructor(private readonly context: ControllerContext) {
    const { account, link } = context.lifetimes;
    link.atEnd(() => knownRegistrations.doubt([...this.places.keys()]));
    account.atEnd(() => this.places.clear());
    knownRegistrations.subscribe(this.compare);
    context.model.subscribe(this.followTables);
  }

  /** However often he asks, and in whichever way, it is one purchase until the server has answered. */
  buy(kind: keyof typeof events, gameId: string, ticket: { ticketId?: string } = {}): void {
    const { connection, operations } = this.context;
    const wish = { kind, gameId, ...ticket, requestId: this.places.get(gameId)?.requestId };
    const send = (requestId: string): void => {
      this.note(gameId, true, requestId);
      connection.send('tournament', events[kind], { gameId, ...ticket, requestId });
    };
    // The tournament's password may have to be asked for first. Until then he wants a place all the same.
    const requestId = operations.sendWithTournamentAccess(wish, send, () => this.forgo(gameId));
    if (requestId) this.note(gameId, true, requestId);
  }

  /** Another place there is another purchase, whatever has become of this one. */
  leave(gameId: string): void {
    this.note(gameId, false);
    this.context.connection.send('tournament', 'removePlayer', { gameId });
  }

  /** The server has said yes or no to something. */
  noteAnswer(answer: unknown): void {
    const { gameId = '', requestId } = this.context.names.requests.findRequest(answer) ?? {};
    if (this.places.get(gameId)?.requestId === requestId) this.places.delete(gameId);
  }

  /** Nobody will answer them any more: they were asked for over a link that is gone. */
  listInterrupted(): string[] {
    return [...this.places].filter(([, place]) => place.isInterrupted()).map(([gameId]) => gameId);
  }

  private note(gameId: string, wantsIn: boolean, requestId?: string): void {
    const { lifetimes, operations } = this.context;
    const isSameLink = lifetimes.link.capture();
    this.places.set(gameId, { wantsIn, requestId, isInterrupted: () => !isSameLink() });
    // What he read of his last request would soon be wrong.
    operations.closeSnackbar(toLossKey(gameId));
  }

  /** He has closed the question for the password. What was sent before may still be carried out. */
  private forgo(gameId: string): void {
    const { isInterrupted, requestId = '' } = this.places.get(gameId) ?? {};
    const isAwaited = this.context.names.requests.isAnswered(requestId) === false;
    if (!isInterrupted?.() && !isAwaited) this.places.delete(gameId);
  }

  /** What he wanted has come about. */
  private settle(gameId: string, { requestId }: PlaceRequest): void {
    this.places.delete(gameId);
    const { requests } = this.context.names;
    // Who is out waits for no answer to his exit, and who is in for no second one.
    const isOver = requestId === undefined || requests.isAnswered(requestId);
    if (isOver) requests.settle((request) => request.gameId === gameId && request.requestId === requestId);
  }

  /** Whoever plays there is in, whatever has become of the answer. */
  private readonly followTables = (): void => {
    const { model, names } = this.context;
    for (const [gameId, place] of this.places) {
      const table = names.findOwnTable(gameId);
      const isPlaying = hasChips(table, model.getState().user.id) && !table!.tournamentEliminated;
      if (place.wantsIn && isPlaying) this.settle(gameId, place);
    }
  };

  /** He would take himself for registered, and miss the start, or lose what he has paid for a place that he gave back. */
  private readonly compare = (): void => {
    const { operations, texts } = this.context;
    for (const [gameId, place] of this.places) {
      const { isInterrupted, wantsIn } = place;
      const isIn = knownRegistrations.getState().get(gameId);
      if (isIn === wantsIn) this.settle(gameId, place);
      if (isIn !== !wantsIn || !isInterrupted()) continue;
      this.places.set(gameId, { ...place, isInterrupted: () => false });
      const message = texts.t(`Notifications:tournament.${wantsIn ? 'registrationLost' : 'unregistrationLost'}`);
      // Also who wants to see no notices has to know that he hasn't got what he asked for.
      const look = { key: toLossKey(gameId), autoHideDuration: LOSS_NOTICE_MS, variant: 'error' } as const;
      operations.tell({ message, ...look, urgency: 'important' });
    }
  };
}
