import { findPlayer, includesUser, isSittingOut, isUserSeated } from '../../core/rooms/presence';
import { t } from '../../i18n/textFiles';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

export type SeatStatus =
  | { kind: 'watching' }
  | { kind: 'cards'; cards: readonly string[] }
  | { kind: 'paused'; reason: string }
  | { kind: 'seated' };

/** What the player does at a table, for its tab. */
export function getSeatStatus(room: IJoinedRoomState, userId: string): SeatStatus {
  const player = findPlayer(room, userId);
  if (!isUserSeated(room, userId)) return { kind: 'watching' };
  const cards = player?.cards?.filter(Boolean) ?? [];
  if (cards.length > 0) return { kind: 'cards', cards };
  if (includesUser(room.playersWaitingForBB, userId)) return { kind: 'paused', reason: t('RoomBar:waitingForBB') };
  if (player?.isDisconnected) return { kind: 'paused', reason: t('RoomBar:disconnected') };
  if (player && isSittingOut(player)) return { kind: 'paused', reason: t('RoomBar:sittingOut') };
  return { kind: 'seated' };
}
