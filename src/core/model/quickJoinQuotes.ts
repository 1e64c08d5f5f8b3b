import type { QuickJoinEntryTerms, QuickJoinQuoteResult, QuickJoinQuoteStatus } from '../../protocol/quickJoin';
import type { ReadableStore } from '../../store/Store';
import type { PoolTable } from '../rooms/quickJoinPool';
import type { QuickJoinParticipation } from './cashState';

export interface QuickJoinQuoteState {
  readonly status: QuickJoinQuoteStatus | 'idle' | 'loading';
  /** Of the form that asks. */
  readonly selectionId?: string;
  readonly quickJoinGroupId?: string;
  readonly reason?: string;
  /** Of the question that is open or answered. */
  readonly queryId?: string;
  readonly result?: QuickJoinQuoteResult;
}

/** What screens may do with the entry terms of pools. One stake at a time is selected and asked for. */
export interface QuickJoinQuotes extends ReadableStore<QuickJoinQuoteState> {
  select(quickJoinGroupId: string, game: string, selectionId: string): void;
  clearSelection(selectionId: string): void;
  refresh(selectionId?: string): void;
  /** The terms that approve this amount for this table, or null: then nothing may be sent. */
  getApproval(table: PoolTable, queryId: string, amount: number): QuickJoinEntryTerms | null;

  /** Retires a re-entry offer that the current terms no longer ask for. */
  supersedeReentryOffer(
    table: PoolTable,
    queryId: string,
    participation: QuickJoinParticipation | null | undefined,
  ): boolean;
  isReentryOfferSuperseded(participation: QuickJoinParticipation | null | undefined): boolean;
  /** Moves whenever another set of re-entry offers is superseded. */
  getReentryPresentationVersion(): number;

  /** The page goes. */
  dispose(): void;
}
