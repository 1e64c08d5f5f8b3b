import type { GameplayEvent, GameplayEventIdentity } from '../../src/protocol/gameplay';
import type { ServerEvent, ServerMessages } from '../../src/protocol/messages';
import type { EmbeddedDebugCards, RoomServerState, RoomSnapshotHead } from '../../src/protocol/room';
import { toIsoTime, type Clock } from '../ground/clock';

/** Somebody who watches a table, seated or not. */
export interface Viewer {
  readonly userId: string;
  /** Only who tests the game, and only as long as the session lasts. */
  readonly seesAllCards: boolean;
  tell<T extends keyof ServerMessages, E extends ServerEvent<T>>(type: T, event: E, data: ServerMessages[T][E]): void;
}

export interface HandIds {
  readonly gameId: string;
  readonly handId: string;
}

type Unidentified<Event> = Event extends GameplayEvent ? Omit<Event, keyof GameplayEventIdentity> : never;
/** What happened, before the feed gives it its number. */
export type GameplayNews = Unidentified<GameplayEvent>;

/**
 * How much a snapshot says: everything for somebody who comes to the table; at a new hand what may have been
 * forgotten; else only what moves. Within a hand a field that is left out keeps its value.
 */
export type SnapshotDetail = 'full' | 'newHand' | 'change';

export type DescribeTable = (viewer: Viewer, detail: SnapshotDetail) => RoomServerState;

/**
 * Tells the viewers of one table what happens there, and numbers it: the version of the table's state, every
 * snapshot, every event.
 */
export class TableFeed {
  stateVersion = 1;
  /** Of the last event. */
  private sequence = 0;
  private snapshots = 0;
  private reactions = 0;
  private readonly viewers = new Map<string, Viewer>();

  constructor(
    private readonly roomId: string,
    private readonly clock: Clock,
    private readonly getHandIds: () => HandIds,
    private readonly describe: DescribeTable,
  ) {}

  get isWatched(): boolean {
    return this.viewers.size > 0;
  }

  add(viewer: Viewer): void {
    this.viewers.set(viewer.userId, viewer);
  }

  remove(userId: string): void {
    this.viewers.delete(userId);
  }

  getViewer(userId: string): Viewer | undefined {
    return this.viewers.get(userId);
  }

  /** Something has changed: everybody gets a snapshot. */
  publish(detail: SnapshotDetail = 'change'): void {
    this.stateVersion += 1;
    for (const viewer of this.viewers.values()) this.sendState(viewer, detail);
  }

  sendState(viewer: Viewer, detail: SnapshotDetail = 'full'): void {
    const state = this.describe(viewer, detail);
    viewer.tell('room', 'stateUpdate', { ...this.createHead(), state });
  }

  /** For a message between two snapshots. Undefined for everybody who may see only their own cards. */
  describeAllCards(userId: string): EmbeddedDebugCards | undefined {
    const viewer = this.viewers.get(userId);
    if (!viewer?.seesAllCards) return undefined;
    const { players = [], debugCommunityCards, debugHandRankings } = this.describe(viewer, 'change');
    if (!debugCommunityCards || !debugHandRankings) return undefined;
    return {
      roomId: this.roomId,
      ...this.getHandIds(),
      stateVersion: this.stateVersion,
      players: players.map(({ userId, seatIndex, cards }) => ({ userId, seatIndex, cards })),
      debugCommunityCards,
      debugHandRankings,
    };
  }

  /** Every snapshot has a number of its own, or clients would take it for an old one. */
  createHead(): RoomSnapshotHead {
    this.snapshots += 1;
    return {
      roomId: this.roomId,
      ...this.getHandIds(),
      stateVersion: this.stateVersion,
      seq: this.snapshots,
      lastAppliedGameplaySequence: this.sequence,
      serverTime: toIsoTime(this.clock.now()),
    };
  }

  announce(news: GameplayNews): void {
    this.sequence += 1;
    const ids = this.getHandIds();
    const identity: GameplayEventIdentity = {
      eventId: `${ids.handId}-${this.sequence}`,
      roomId: this.roomId,
      ...ids,
      sequence: this.sequence,
      serverTime: toIsoTime(this.clock.now()),
    };
    this.tellAll('gameplayEvent', { ...identity, ...news } as GameplayEvent);
  }

  tellAll<E extends ServerEvent<'room'>>(event: E, data: ServerMessages['room'][E]): void {
    for (const viewer of this.viewers.values()) viewer.tell('room', event, data);
  }

  tell<E extends ServerEvent<'room'>>(userId: string, event: E, data: ServerMessages['room'][E]): void {
    this.viewers.get(userId)?.tell('room', event, data);
  }

  tellAboutLink(userId: string, isDisconnected: boolean): void {
    const change = { roomId: this.roomId, userId, isDisconnected };
    for (const viewer of this.viewers.values()) viewer.tell('player', 'updatePlayerConnectionStatus', change);
  }

  nextReaction(): number {
    this.reactions += 1;
    return this.reactions;
  }
}
