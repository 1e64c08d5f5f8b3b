/*
 * Turns the state of a room into a plain object of titled groups, which the panel draws and the
 * copy button writes out as JSON. Most values become finished text, with amounts left unrounded
 * and gaps filled by a placeholder. Players are described one by one against the room, since whose
 * turn it is, the deal and the blinds are stored there as ids.
 */
import { findPlayer, isListedAsFolded, isSittingOut } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';

const NONE = 'N/A';
/** Among a player's letters. */
export const ACTIVE_PLAYER_MARK = '➤';

/**
 * Derived from the function, so a group or line added there is in the type at once.
 */
export type DebugInfo = ReturnType<typeof getDebugInfo>;
export type PlayerDebugInfo = DebugInfo['Players'][number];

/** What the client holds of a table, in the words and the order in which it is shown and copied. */
export function getDebugInfo(room: IJoinedRoomState) {
  // Using || also replaces an empty username, not just a player who is not found.
  const activePlayerName = findPlayer(room, room.activePlayerId)?.username || NONE;
  // Zero is treated in two ways. The pot and the current bet use ??, so null and 0 both read $0;
  // the seconds to the next game, the pot before distribution and the rounding dust are tested for
  // truth, so 0 reads N/A.
  return {
    'Room Info': {
      id: room.roomId || NONE,
      game: room.gameId || NONE,
      type: room.gameType,
      stakes: `$${room.smallBlind}/$${room.bigBlind}`,
      min: `$${room.minBuyIn}`,
      max: `$${room.maxBuyIn}`,
      players: `${room.playerSatCount}/${room.maxPlayers}`,
    },
    'Game State': {
      state: room.stateName || NONE,
      round: room.roundName || NONE,
      showdown: toAnswer(room.showdown),
      nextIn: room.secondsUntilNextGame ? `${room.secondsUntilNextGame}s` : NONE,
      games: room.consecutiveGamesCount,
      active: activePlayerName,
      cards: room.communityCards.join(' ') || 'No cards',
    },
    'Pot Info': {
      pot: `$${room.pot ?? 0}`,
      currentBet: `$${room.currentBet ?? 0}`,
      potBeforeDistribution: room.potBeforeDistribution ? `$${room.potBeforeDistribution}` : NONE,
      roundingDust: room.roundingDust ? `$${room.roundingDust}` : NONE,
    },
    'Round Info': {
      acted: room.playersActedThisRound ?? 0,
      shouldEnd: toAnswer(room.shouldEndRound),
      shouldShow: toAnswer(room.shouldShowdown),
      turnTime: `${room.turnTime}s`,
      turnStarted: toTimeOfDay(room.currentTurnStartTime),
    },
    'Current Turn': {
      player: activePlayerName,
      actions: room.availableActions?.actions ?? [],
      timeLeft: room.turnTime,
    },
    Players: room.players.map((player) => describePlayer(room, player)),
  };
}

/**
 * A bet of 0 and an empty list of cards show a dash like missing ones, while a missing balance
 * shows $0.
 */
function describePlayer(room: IJoinedRoomState, player: RoomPlayer) {
  return {
    name: player.username,
    bal: `$${player.balance ?? 0}`,
    bet: player.currentBet ? `$${player.currentBet}` : '-',
    status: getStatusLetters(room, player),
    cards: player.cards?.join(',') || '-',
    state: player.status ?? NONE,
    subState: player.subStatus ?? NONE,
    idle: toAnswer(player.isIdle),
    missed: player.missedTurnsCount ?? 0,
  };
}

/**
 * The order of the list is the order of the letters, and marks that don't apply are dropped: a
 * folded dealer whose turn it is gets "F➤D". The view looks for the active mark in this text, so
 * it must stay part of it.
 */
function getStatusLetters(room: IJoinedRoomState, player: RoomPlayer): string {
  const { userId } = player;
  const letters = [
    isListedAsFolded(player) && 'F',
    isSittingOut(player) && 'O',
    userId === room.activePlayerId && ACTIVE_PLAYER_MARK,
    userId === room.dealerId && 'D',
    userId === room.smallBlindId && 'S',
    userId === room.bigBlindId && 'B',
  ];
  return letters.filter(Boolean).join('');
}

/**
 * A value that is not known counts as NO.
 */
function toAnswer(value: boolean | undefined): 'YES' | 'NO' {
  return value ? 'YES' : 'NO';
}

function toTimeOfDay(time: string | null): string {
  // Null is swapped for NaN because new Date(null) is a valid date, the start of 1970, and would
  // show as a time of day.
  const date = new Date(time ?? Number.NaN);
  return Number.isNaN(date.getTime()) ? NONE : date.toLocaleTimeString();
}
