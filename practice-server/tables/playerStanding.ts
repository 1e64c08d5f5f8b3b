/*
 * Sums up a player's situation in four fields, taken from the current hand, if there is one, and
 * from the player's own flags.
 */
import type { RoomPlayer } from '../../src/protocol/room';
import type { HandPlay } from './HandPlay';
import type { SeatedPlayer } from './SeatedPlayer';

type Standing = Required<Pick<RoomPlayer, 'status' | 'subStatus' | 'isIdle' | 'missedTurnsCount'>>;

/** Nothing that a table draws: developers read it in the debug panel. */
export function describeStanding(hand: HandPlay | null, player: SeatedPlayer): Standing {
  const isPlaying = hand?.isIn(player) ?? false;
  return {
    status: isPlaying ? 'inGame' : 'waitingToJoin',
    subStatus: getSubStatus(hand, player, isPlaying),
    isIdle: player.isSitOut,
    missedTurnsCount: player.missedTurns,
  };
}

/**
 * The order decides: a lost connection hides everything else, even the player's own turn. A player
 * in the hand is 'wasInGame' whenever the turn is not theirs.
 */
function getSubStatus(hand: HandPlay | null, player: SeatedPlayer, isPlaying: boolean): string {
  if (player.isDisconnected) return 'disconnected';
  if (hand?.turns.turn?.player === player) return 'issuingTurn';
  return isPlaying ? 'wasInGame' : 'waitingForNextGame';
}
