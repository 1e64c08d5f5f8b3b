import { isListedAsFolded, isSeatIndex, isSittingOut } from '../../core/rooms/presence';
import type { RoomPlayer } from '../../protocol/room';

export interface TablePositions {
  readonly dealerId: string | null | undefined;
  readonly smallBlindId: string | null | undefined;
  readonly bigBlindId: string | null | undefined;
}

export type PlayerStatus = 'turn' | 'folded' | 'disconnected' | 'sittingOut' | 'waiting' | 'active';

export function listSeatedPlayers(players: readonly RoomPlayer[]): RoomPlayer[] {
  return players.filter(({ seatIndex }) => isSeatIndex(seatIndex)).sort((a, b) => a.seatIndex - b.seatIndex);
}

/** "D", "D/SB"; an all-in-or-fold table has no blinds. */
export function describePosition(userId: string, positions: TablePositions, isAof: boolean): string {
  const marks = [
    userId === positions.dealerId && 'D',
    !isAof && userId === positions.smallBlindId && 'SB',
    !isAof && userId === positions.bigBlindId && 'BB',
  ];
  return marks.filter(Boolean).join('/');
}

export function getPlayerStatus(player: RoomPlayer, activePlayerId: string | null | undefined): PlayerStatus {
  if (player.userId === activePlayerId) return 'turn';
  if (isListedAsFolded(player)) return 'folded';
  if (player.isDisconnected) return 'disconnected';
  if (isSittingOut(player)) return 'sittingOut';
  return player.isWaitingForNextHand || !player.isPlayingCurrentGame ? 'waiting' : 'active';
}
