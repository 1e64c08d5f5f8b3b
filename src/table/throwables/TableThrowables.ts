/*
 * Holds what goes on with throwables at one table: the open picker, the pause between throws, the
 * latest notice and the flights in the air. Choosing a throwable sends a request and starts the
 * pause, but draws nothing. An event from the server is checked for room, repetition and
 * visibility, and then sets the notice and, if both players can be found, a flight. Notice and
 * flights end by timers of their own, so dispose has to be called when the view ends.
 */
import type { Timers } from '../../core/environment';
import type { RoomPlayer } from '../../protocol/room';
import type { TableReactionEvent, TableReactionId } from '../../protocol/tableReaction';
import { t } from '../../i18n/textFiles';
import { Store } from '../../store/Store';
import { keepNewest } from '../../store/keepNewest';
import { tableReactionCatalog } from './tableReactionCatalog';

export const TABLE_REACTION_SEND_COOLDOWN_MS = 5000;
export const TABLE_REACTION_FLIGHT_MS = 2400;
const STATUS_DURATION_MS = 2400;
const MOST_FLIGHTS = 10;
/**
 * How many event ids are kept to recognise repeats. An id that 200 newer ones have pushed out
 * counts as new again.
 */
const REMEMBERED_EVENTS = 200;

/** Pixels from the top left corner of the table's throwable layer. */
export interface TablePoint {
  readonly x: number;
  readonly y: number;
}

export interface TableReactionFlight {
  readonly animationId: string;
  readonly reactionId: TableReactionId;
  readonly source: TablePoint;
  readonly target: TablePoint;
}

/** The notice of a throw. */
export interface TableReactionStatus {
  readonly id: string;
  readonly sourceUsername: string;
  readonly targetUsername: string;
  readonly reactionLabel: string;
  readonly reactionAssetUrl: string;
}

export interface TableReactionPickerTarget {
  readonly userId: string;
  readonly username: string;
  /** The seat from which the picker hangs. */
  readonly anchorEl: HTMLElement;
}

/**
 * Each change puts a new object in place of the old one, so an earlier state that someone holds
 * stays as it was.
 */
export interface TableThrowablesState {
  readonly tableReactionPickerTarget: TableReactionPickerTarget | null;
  readonly showTableReactions: boolean;
  /** 0 while the player may throw. */
  readonly tableReactionCooldownSecondsRemaining: number;
  readonly tableReactionStatus: TableReactionStatus | null;
  readonly activeTableReactions: readonly TableReactionFlight[];
}

export interface TableThrowablesOptions {
  readonly roomId: string;
  readonly timers: Timers;
  readonly requestSendTableReaction: (roomId: string, targetUserId: string, reactionId: TableReactionId) => void;
  /** Where a player's avatar is; null while it isn't on the screen. */
  readonly getTableReactionPoint: (userId: string) => TablePoint | null;
}

const initialState: TableThrowablesState = {
  tableReactionPickerTarget: null,
  showTableReactions: true,
  tableReactionCooldownSecondsRemaining: 0,
  tableReactionStatus: null,
  activeTableReactions: [],
};

/**
 * What flies at one table, in one view of it. A throw is drawn when the server tells the whole table of it, also
 * to the one who threw.
 */
export class TableThrowables extends Store<TableThrowablesState> {
  /** In the order in which they came. */
  private readonly handledEventIds = new Set<string>();
  /**
   * Timers of flights that haven't ended, kept so that hiding can stop them all. Each one takes
   * itself out when it fires.
   */
  private readonly flightTimers = new Set<unknown>();
  private statusTimer: unknown = null;
  private cooldownTimer: unknown = null;
  /**
   * A time on the clock of the passed timers; 0 before the first throw. This decides whether a
   * throw may go out, while the seconds in the state are only for show.
   */
  private cooldownUntil = 0;

  constructor(private readonly options: TableThrowablesOptions) {
    super(initialState);
  }

  /** The caller makes sure that the player may throw at this one. */
  readonly handleOpenTableReactionPicker = (
    { userId, username }: Pick<RoomPlayer, 'userId' | 'username'>,
    anchorEl: HTMLElement,
  ): void => {
    this.change({ tableReactionPickerTarget: { userId, username, anchorEl } });
  };

  readonly handleCloseTableReactionPicker = (): void => {
    if (this.state.tableReactionPickerTarget) this.change({ tableReactionPickerTarget: null });
  };

  readonly handleSelectTableReaction = (reactionId: TableReactionId): void => {
    const target = this.state.tableReactionPickerTarget;
    // The picker can be opened during the pause, so the clock is asked again here.
    if (!target || this.isOnCooldown()) return;
    this.options.requestSendTableReaction(this.options.roomId, target.userId, reactionId);
    // Has to be set before followCooldown runs, which works out the seconds from it.
    this.cooldownUntil = this.options.timers.now() + TABLE_REACTION_SEND_COOLDOWN_MS;
    this.followCooldown();
    this.handleCloseTableReactionPicker();
  };

  readonly handleTableReactionEvent = (event: TableReactionEvent): void => {
    if (event.roomId !== this.options.roomId || this.handledEventIds.has(event.reactionEventId)) return;
    // Remembered before the check for hidden throwables, so that a repeat of a throw missed while
    // hidden doesn't fly after they are shown again.
    this.rememberEvent(event.reactionEventId);
    if (!this.state.showTableReactions) return;
    this.showStatus(event);
    this.startFlight(event);
  };

  readonly handleToggleTableReactions = (): void => {
    // Needed only on hiding: while hidden, no event starts a flight or a notice.
    if (this.state.showTableReactions) this.clearFlights();
    this.change({ showTableReactions: !this.state.showTableReactions });
  };

  /** Stops everything; for the end of the view. */
  dispose(): void {
    // The listeners go first, so that the change of state in clearFlights no longer reaches them.
    this.listeners.clear();
    this.clearFlights();
    // Stopped here and not in clearFlights, because hiding the throwables must not halt the
    // countdown.
    this.options.timers.clearTimeout(this.cooldownTimer);
  }

  private change(change: Partial<TableThrowablesState>): void {
    this.replace({ ...this.state, ...change });
  }

  private isOnCooldown(): boolean {
    return this.options.timers.now() < this.cooldownUntil;
  }

  /**
   * An arrow function, because it is handed to setTimeout by itself and would otherwise lose this.
   */
  private followCooldown = (): void => {
    const { timers } = this.options;
    // Rounded up, so that 0 appears only when the pause is over: 5000 ms give 5, and 1 ms still
    // gives 1. Reading the clock at each tick keeps late timers from adding up.
    const seconds = Math.max(0, Math.ceil((this.cooldownUntil - timers.now()) / 1000));
    this.change({ tableReactionCooldownSecondsRemaining: seconds });
    if (seconds > 0) this.cooldownTimer = timers.setTimeout(this.followCooldown, 1000);
  };

  private rememberEvent(eventId: string): void {
    this.handledEventIds.add(eventId);
    keepNewest(this.handledEventIds, REMEMBERED_EVENTS);
  }

  private showStatus({ reactionEventId, reactionId, sourceUsername, targetUsername }: TableReactionEvent): void {
    const { timers } = this.options;
    const { assetUrl } = tableReactionCatalog[reactionId];
    const names = { id: reactionEventId, sourceUsername, targetUsername };
    // There is one notice at a time. Without this, the timer of the previous one would remove the
    // new one too early.
    timers.clearTimeout(this.statusTimer);
    this.statusTimer = timers.setTimeout(() => this.change({ tableReactionStatus: null }), STATUS_DURATION_MS);
    this.change({
      tableReactionStatus: {
        ...names,
        reactionLabel: t(`GameRoom:throwables.${reactionId}`),
        reactionAssetUrl: assetUrl,
      },
    });
  }

  private startFlight({ reactionEventId, reactionId, sourceUserId, targetUserId }: TableReactionEvent): void {
    const { getTableReactionPoint, timers } = this.options;
    const source = getTableReactionPoint(sourceUserId);
    const target = getTableReactionPoint(targetUserId);
    // The notice is already set by now, so a throw at a player who isn't on the screen is still
    // told of.
    if (!source || !target) return;

    // The time sets the flight apart from an earlier one of the same event, should that come again
    // after it was forgotten.
    const flight = { animationId: `${reactionEventId}:${timers.now()}`, reactionId, source, target };
    // With ten in the air, an eleventh pushes out the first.
    this.change({ activeTableReactions: [...this.state.activeTableReactions, flight].slice(-MOST_FLIGHTS) });
    const timer = timers.setTimeout(() => {
      this.flightTimers.delete(timer);
      // Compared by identity, so nothing else is removed if newer flights have already pushed this
      // one out.
      this.change({ activeTableReactions: this.state.activeTableReactions.filter((other) => other !== flight) });
    }, TABLE_REACTION_FLIGHT_MS);
    this.flightTimers.add(timer);
  }

  private clearFlights(): void {
    const { timers } = this.options;
    for (const timer of this.flightTimers) timers.clearTimeout(timer);
    this.flightTimers.clear();
    timers.clearTimeout(this.statusTimer);
    this.change({ activeTableReactions: [], tableReactionStatus: null });
  }
}
