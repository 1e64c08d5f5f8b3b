import type { TableReactionStatus } from '../throwables/TableThrowables';

export interface StatusNotice {
  message: string;
  type?: string;
}

export interface TableStatusBarProps {
  isTableClosed: boolean;
  isTournamentStarting: boolean;
  isPausedForTableOperation?: boolean;
  tournamentExtraInformation: Record<string, unknown> | null | undefined;
  /** Seconds. */
  gameStartingIn: number | null | undefined;
  notification: StatusNotice | null;
  tableReactionStatus: TableReactionStatus | null;
  isMobile?: boolean;
}

export function TableStatusBar(_props: TableStatusBarProps) {
  return null;
}
