import type { ActivityMessage, RoomPlayer } from '../../protocol/room';

export interface GameInfoPanelProps {
  players: readonly RoomPlayer[];
  pot: number;
  currentBet: number;
  roundName: string | null | undefined;
  activePlayerId: string | null | undefined;
  dealerId: string | null | undefined;
  bigBlindId: string | null | undefined;
  smallBlindId: string | null | undefined;
  bigBlind: number;
  smallBlind: number;
  ante: number;
  /** "texas" or "aof". */
  roomType: string;
  formatCurrency: (amount: number) => string;
  /** Keep the list itself while it has no new line: a new one is sorted again. */
  activityMessages: readonly ActivityMessage[];
  /** The trigger stands in the flow of its place instead of in the corner of the window. */
  inlineTrigger: boolean;
}

export function GameInfoPanel(_props: GameInfoPanelProps) {
  return null;
}
