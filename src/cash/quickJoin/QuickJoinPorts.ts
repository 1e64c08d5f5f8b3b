import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import type { QuickJoinMessages } from '../../protocol/quickJoin';
import type { JournalStorage } from '../unanswered/Journal';

/** The buy-ins that the server's current quote allows. */
export interface ApprovedTerms {
  minBuyIn: number;
  maxBuyIn: number;
}

/** A confirmed exit also settled a top-up that was seen on its way. */
export interface ResolvedReloadObservation {
  accountId: string;
  requestId: string;
  quickJoinGroupId: string;
  roomId: string;
  status: 'idle';
  reason: 'leftTable';
  reloadObservationResolved: true;
}

export type AssignmentStatus = 'seating' | 'seated';

/** What the store of quick joins is given. Any port may call back into the store. */
export interface QuickJoinPorts {
  readonly storage: JournalStorage;
  /** Throws when the message can't be sent. May also lose it without a word. */
  send<Event extends keyof QuickJoinMessages>(event: Event, message: QuickJoinMessages[Event]): void;
  /** Names the server's run and the account for which a request may be sent again; null while unknown. */
  getDurableApprovalScope(): string | null;
  /** The terms of the quote when they allow this amount at this table, else null. */
  resolveQuote(table: PoolTable, quoteQueryId: string, amount: number): ApprovedTerms | null;
  getAvailableFunds(table: PoolTable): number | null;
  /** Both may throw where there is no secure random source. */
  createRequestId(): string;
  createLeaveIntentId(): string;
  now(): number;

  /** A request was journalled and handed to the connection. */
  onApproved(requestId: string): void;
  /** Once per request, status and table. `focus`: bring the table to the front. */
  onAssignment(roomId: string, status: AssignmentStatus, requestId: string, options: { focus: boolean }): void;
  /** The server has never received it: no money has moved, and none will. Once per request. */
  onLost(request: QuickJoinParticipation): void;
  /** The player is out of the table, and it is journalled. */
  onExit(roomId: string, requestId: string): void;
  onReloadObservationResolved(observation: ResolvedReloadObservation): void;
  onChange(view: QuickJoinParticipation | null): void;
  onAccountChange(state: CashQuickJoinAccountState): void;
}
