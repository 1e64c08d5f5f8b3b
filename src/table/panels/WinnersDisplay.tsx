import type { HandResult } from '../../protocol/gameplay';
import type { PlayerTurnRecord, RoomPlayer } from '../../protocol/room';
import type { TableCurrency } from '../money';

/** One finished hand. It fills the element in which it stands. */
export interface WinnersDisplayProps {
  winners: readonly HandResult[];
  nonWinners: readonly HandResult[] | null | undefined;
  communityCards: readonly string[];
  players: readonly RoomPlayer[];
  playerTurnHistory: readonly PlayerTurnRecord[];
  isPinned: boolean;
  onPinToggle: () => void;
  currency: TableCurrency;
  roomId: string;
  gameId: string | null | undefined;
}

export default function WinnersDisplay(_props: WinnersDisplayProps) {
  return null;
}
