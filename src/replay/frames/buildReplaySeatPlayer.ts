/*
 * Builds the record of one seat from two sources: the roster gives name, seat, country and
 * picture, and the state gives chips, cards and status. Several flags of the live record repeat
 * one fact, so each fact is worked out once and written under all its names.
 */
import type { RoomPlayer } from '../../protocol/room';
import type { HandReplayDocument, ReplayPlayer, ReplayPlayerState, ReplayState } from '../document/HandReplayDocument';
import { replayAmountToNumber } from './replayAmountToNumber';

const REPLAY_DEFAULT_AVATAR_COUNT = 12;
/**
 * Takes one or two digits and nothing around them; whether such a picture exists is checked later.
 */
const AVATAR_PRESET = /^default-(\d{1,2})$/;

/** One player at the table, as a live server would list him. */
export function buildReplaySeatPlayer(
  replay: HandReplayDocument,
  state: ReplayState,
  seated: ReplayPlayerState,
  assetBase: string,
): RoomPlayer {
  // The index is kept because it also picks the fallback picture. An unknown id gives -1, hence no
  // player, and the throw below.
  const rosterIndex = replay.players.findIndex(({ id }) => id === seated.playerId);
  const player = replay.players[rosterIndex];
  if (!player) throw new Error(`Replay state references unknown player '${seated.playerId}'.`);

  const bet = replayAmountToNumber(replay, seated.bet);
  // A folded player still belongs to the hand; only 'out' makes him sit out.
  const isDealtIn = seated.status !== 'out';
  const hasFolded = seated.status === 'folded';
  const hasActed = player.id !== state.activePlayerId;
  return {
    userId: player.id,
    username: player.displayName,
    seatIndex: player.seat,
    countryCode: player.countryCode,
    avatarUrl: resolveReplayAvatarUrl(player, rosterIndex, assetBase),
    balance: replayAmountToNumber(replay, seated.stack),
    currentBet: bet,
    betAmount: bet,
    totalBet: replayAmountToNumber(replay, seated.totalCommitted),
    cards: seated.cards ? [...seated.cards] : null,
    isDealer: player.id === state.dealerPlayerId,
    isPlayingCurrentGame: isDealtIn,
    isActiveInCurrentGame: isDealtIn,
    isSitOut: !isDealtIn,
    isWaitingForNextHand: !isDealtIn,
    hasFolded,
    isFolded: hasFolded,
    hasFoldedInCurrentGame: hasFolded,
    hasActed,
    hasActedThisRound: hasActed,
    hasActedThisTurn: hasActed,
  };
}

/** The player's own picture, the one that the document chose, or one by his place on the roster. */
export function resolveReplayAvatarUrl(
  { avatarUrl = '', avatarPreset = '' }: Pick<ReplayPlayer, 'avatarUrl' | 'avatarPreset'>,
  rosterIndex: number,
  assetBase: string,
): string {
  const ownPicture = avatarUrl.trim();
  if (ownPicture) return ownPicture;
  // A preset that doesn't match becomes 0, which is out of range like 13 and so leads to the
  // roster's choice. That one wraps around: index 4 gives picture 5, index 12 gives 1.
  const chosen = Number(AVATAR_PRESET.exec(avatarPreset)?.[1] ?? 0);
  const isThere = chosen >= 1 && chosen <= REPLAY_DEFAULT_AVATAR_COUNT;
  const number = isThere ? chosen : (rosterIndex % REPLAY_DEFAULT_AVATAR_COUNT) + 1;
  return `${assetBase.endsWith('/') ? assetBase : `${assetBase}/`}images/avatar/default-avatar-${number}.jpg`;
}
