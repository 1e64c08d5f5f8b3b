import type { TableReactionId } from '../../protocol/tableReaction';

export interface TableReactionPickerProps {
  /** The seat from which it hangs; null while it is closed. */
  anchorEl: HTMLElement | null;
  targetUsername: string;
  /** 0 while the player may throw. */
  cooldownSeconds: number;
  onSelect: (reactionId: TableReactionId) => void;
  onClose: () => void;
}

export function TableReactionPicker(_props: TableReactionPickerProps) {
  return null;
}
