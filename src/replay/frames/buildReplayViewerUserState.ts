import type { GameRoomViewProps } from '../../table/model/GameRoomViewProps';
import type { HandReplayDocument } from '../document/HandReplayDocument';

/** From whose seat the table is seen: a player's, or nobody's. */
export function buildReplayViewerUserState(
  { players, viewer }: HandReplayDocument,
  roomId: string,
): GameRoomViewProps['userState'] {
  const player = players.find(({ id }) => id === viewer.playerId);
  return {
    id: player?.id ?? `${roomId}:spectator`,
    username: player?.displayName ?? 'Replay spectator',
    balance: 0,
  };
}
