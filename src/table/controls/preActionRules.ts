import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { hasFolded } from '../../core/rooms/presence';
import { findByName } from '../../protocol/values';
import { CHECK_FOLD_LABEL } from './preActions';
import type { ViewerAtTable } from '../picture/viewer';

const stagesWithPreActions = {
  texas: ['dealing', 'preFlop', 'flop', 'turn', 'river'],
  aof: ['dealing'],
};

/** Whether the player can choose ahead what to do when the turn comes. */
export function isAutoActionsEnabled(room: IJoinedRoomState, { player, isOnTurn }: ViewerAtTable): boolean {
  // A table that was closed while the link was lost still shows the hand from before.
  if (room.isTableClosed || !player?.potentialActions?.length || isOnTurn || hasFolded(player)) return false;
  const hasActed = player.hasActedThisRound || (room.type === 'aof' && player.hasActed);
  return !hasActed && (findByName(stagesWithPreActions, room.type)?.includes(room.stateName ?? '') ?? false);
}

/** With nothing to call, nobody folds who can check. */
export function getPreActionFoldLabel(room: IJoinedRoomState, { player }: ViewerAtTable): string | undefined {
  if (room.type !== 'texas' || !player) return undefined;
  return (room.currentBet ?? 0) > (player.currentBet ?? 0) ? 'Fold' : CHECK_FOLD_LABEL;
}
