import type { TableReactionFlight } from './TableThrowables';

export interface TableReactionOverlayProps {
  reactions: readonly TableReactionFlight[];
}

export function TableReactionOverlay(_props: TableReactionOverlayProps) {
  return null;
}
