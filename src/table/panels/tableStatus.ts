import { toText } from '../../protocol/values';
import type { TableReactionStatus } from '../throwables/TableThrowables';

export interface StatusNotice {
  readonly message: string;
  readonly type?: string;
}

export interface TournamentPause {
  readonly kind: 'addonBreak' | 'scheduledBreak';
  readonly endsAt: string | null;
}

/** The one thing that a table tells its players at a time. */
export type TableStatusMessage =
  | { readonly kind: 'elimination'; readonly message: string }
  | { readonly kind: 'closed' }
  | { readonly kind: TournamentPause['kind'] | 'starting' | 'gameStarting'; readonly seconds: number | null }
  | { readonly kind: 'notice'; readonly notice: StatusNotice }
  | { readonly kind: 'reaction'; readonly reaction: TableReactionStatus };

interface TableSituation {
  readonly eliminationNotice: string | null | undefined;
  readonly isTableClosed: boolean;
  readonly isTournamentStarting: boolean;
  readonly pause: TournamentPause | null;
  readonly pauseSeconds: number | null;
  readonly gameSeconds: number | null;
  readonly notification: StatusNotice | null;
  readonly reaction: TableReactionStatus | null;
}

export function resolveTournamentPause(
  isPaused: boolean,
  information: Record<string, unknown> | null | undefined,
): TournamentPause | null {
  if (!isPaused || !information) return null;
  if (information.addonStatus === 'active') {
    return { kind: 'addonBreak', endsAt: toText(information.nextAddonEndPause) };
  }
  if (information.scheduledBreakStatus === 'active') {
    return { kind: 'scheduledBreak', endsAt: toText(information.nextGameEndPause) };
  }
  return null;
}

export function resolveTableStatus(table: TableSituation): TableStatusMessage | null {
  const { eliminationNotice, pause, notification, reaction, gameSeconds, isTournamentStarting } = table;
  if (eliminationNotice) return { kind: 'elimination', message: eliminationNotice };
  if (table.isTableClosed) return { kind: 'closed' };
  const isWaiting = pause !== null || isTournamentStarting;
  // That a tournament pauses or starts is what the strip then says by itself.
  const isOldNews = isWaiting && notification?.type?.toUpperCase() === 'TOURNAMENT_LIFECYCLE';
  if (notification && !isOldNews) return { kind: 'notice', notice: notification };
  if (pause) return { kind: pause.kind, seconds: table.pauseSeconds };
  if (isTournamentStarting) return { kind: 'starting', seconds: gameSeconds };
  if (reaction) return { kind: 'reaction', reaction };
  return gameSeconds === null ? null : { kind: 'gameStarting', seconds: gameSeconds };
}
