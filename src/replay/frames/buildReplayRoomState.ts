/*
 * Builds the full room record for one moment of a replay, in the shape that a joined live table
 * has. The seats come first, because the buy-in limit, the count of players who have acted and the
 * bets are read from them. Separate helpers then add the turn timer, the pots and, once a winner
 * is declared, the results. Each call works from the document and the given moment alone, so
 * moments can be built in whatever order.
 */
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer, RoomServerState, ShowdownCards, SidePot } from '../../protocol/room';
import type { HandReplayDocument, ReplayState } from '../document/HandReplayDocument';
import { buildReplayLoser, buildReplayWinner, getReplayPlayerName } from './buildReplayResults';
import { buildReplaySeatPlayer } from './buildReplaySeatPlayer';
import { replayAmountToNumber } from './replayAmountToNumber';
import { toReplayTime, type ReplayIdentity } from './replayIdentity';

/** What a seat's timer counts down from. */
const REPLAY_TURN_TIME_SECONDS = 15;

/** A decision that is being made. */
export interface ReplayTurnClock {
  playerId: string;
  /**
   * Milliseconds on the replay's clock, which toReplayTime adds to the document's creation time.
   */
  startAtMs: number;
}

/**
 * What differs from one moment to the next; all else is read from the document.
 */
export interface ReplayRoomMoment {
  state: ReplayState;
  identity: ReplayIdentity;
  /**
   * Also serves as the snapshot number and as the server time in milliseconds, so a later version
   * has a later time. The last applied event is one behind: version 5 gives 4, and version 0 stays
   * at 0.
   */
  stateVersion: number;
  assetBase: string;
  /** Null until the winner is declared. */
  winnerReason: 'showdown' | 'fold' | null;
  /**
   * Takes effect only while its player is the one whose turn the state says it is.
   */
  turnClock: ReplayTurnClock | null;
}

/** The record of a joined table at one moment of the replay, complete with all that a live one has. */
export function buildReplayRoomState(replay: HandReplayDocument, moment: ReplayRoomMoment): IJoinedRoomState {
  const { state, identity, stateVersion, assetBase, winnerReason } = moment;
  const { source, stakes, currency } = replay;
  // Throws if the state seats a player who isn't on the roster.
  const players = state.players.map((player) => buildReplaySeatPlayer(replay, state, player, assetBase));
  const isTournamentTable = source.mode === 'tournament';
  // Depends on the street alone, whereas the results further down wait for winnerReason. A
  // showdown can therefore be on before there are winners to show.
  const isOver = state.street === 'showdown' || state.street === 'complete';
  const isWonByFolds = winnerReason === 'fold';
  return JoinedRoomStateFactory.createWithDefaults({
    gameId_: identity.gameId,
    currentGameId: identity.gameId,
    name: replay.table.name,
    type: source.variant,
    gameType: source.variant,
    stateVersion,
    snapshotSeq: stateVersion,
    lastAppliedGameplaySequence: Math.max(0, stateVersion - 1),
    serverTime: toReplayTime(replay, stateVersion),
    isTournamentTable,
    isFinalTournamentTable: isTournamentTable && source.tournamentStage === 'final',
    maxPlayers: replay.table.maxSeats,
    maxBuyIn: Math.max(0, ...players.map(({ balance = 0 }) => balance)),
    smallBlind: replayAmountToNumber(replay, stakes.smallBlind),
    bigBlind: replayAmountToNumber(replay, stakes.bigBlind),
    ante: replayAmountToNumber(replay, stakes.ante),
    currency: currency.code,
    currencyType: currency.type,
    currencyPrecision: currency.fractionDigits,
    exchangeCurrencyValue: 1,
    stakeLevel: 'replay',

    stateName: getReplayStateName(replay, state),
    roundName: getReplayRoundName(state),
    players,
    playerSatCount: players.length,
    playerSeatIndex: replay.players.find(({ id }) => id === replay.viewer.playerId)?.seat ?? null,
    playersActedThisRound: players.filter(({ userId }) => userId !== state.activePlayerId).length,
    dealerId: state.dealerPlayerId,
    smallBlindId: state.smallBlindPlayerId,
    bigBlindId: state.bigBlindPlayerId,
    activePlayerId: state.activePlayerId,

    communityCards: [...state.board],
    showdownCards: listShownCards(replay, state),
    showdown: isOver,
    shouldShowdown: isOver,
    foldWin: isWonByFolds,
    byDefault: isWonByFolds,
    consecutiveGamesCount: 1,

    ...identity,
    ...describeTurn(replay, moment),
    ...describePots(replay, state, players),
    ...(winnerReason && describeResults(replay, state)),
  } satisfies RoomServerState & Partial<IJoinedRoomState>);
}

/** Undefined once the betting is over. */
export function getReplayRoundName({ street }: ReplayState): string | undefined {
  return street === 'showdown' || street === 'complete' ? undefined : street;
}

/**
 * The finished streets are checked first, so that they win over the variant: an 'aof' table is in
 * 'turn' only until the showdown. Its roundName still tells the real street.
 */
function getReplayStateName({ source }: HandReplayDocument, { street }: ReplayState): string {
  if (street === 'complete') return 'gameEnded';
  if (street === 'showdown') return street;
  return source.variant === 'aof' ? 'turn' : street;
}

function describeTurn(replay: HandReplayDocument, { state, turnClock }: ReplayRoomMoment): Partial<IJoinedRoomState> {
  // A clock left over from another player's decision must not run on the active seat, so both the
  // time and its start are cleared.
  if (!turnClock || turnClock.playerId !== state.activePlayerId) return { turnTime: 0, currentTurnStartTime: null };
  return { turnTime: REPLAY_TURN_TIME_SECONDS, currentTurnStartTime: toReplayTime(replay, turnClock.startAtMs) };
}

/** All-in-or-fold tables name their pots otherwise. */
function describePots(
  replay: HandReplayDocument,
  { potLayers }: ReplayState,
  players: readonly RoomPlayer[],
): Partial<IJoinedRoomState> {
  // The same main pot goes under one of two names. With 100 in it, an 'aof' table has mainPot 100
  // and visiblePot 0, and other tables have the reverse; `pot` is 100 on both.
  const isAof = replay.source.variant === 'aof';
  const main = potLayers.find(({ kind }) => kind === 'main');
  const pot = main ? replayAmountToNumber(replay, main.amount) : 0;
  // The filter runs before the map, so potIndex counts side pots only, starting at 0 wherever the
  // main layer stands.
  const sidePots: SidePot[] = potLayers
    .filter(({ kind }) => kind === 'side')
    .map(({ id, amount, eligiblePlayerIds }, potIndex) => ({
      id,
      potIndex,
      amount: replayAmountToNumber(replay, amount),
      eligiblePlayerIds: [...eligiblePlayerIds],
      contributors: [],
    }));
  // Bets that lie before the seats are counted apart from the pot layers. A pot of 60, a side pot
  // of 20 and two bets of 10 make a potBeforeDistribution of 100. The sum starts with the pot, so
  // reduce has a first value even at a table without seats or side pots, and the 0 in Math.max
  // does the same for currentBet.
  const bets = players.map(({ currentBet = 0 }) => currentBet);
  return {
    pot,
    mainPot: isAof ? pot : 0,
    visiblePot: isAof ? 0 : pot,
    sidePots,
    visibleSidePots: isAof ? [] : sidePots,
    eligiblePotPlayers: [...(main?.eligiblePlayerIds ?? [])],
    potBeforeDistribution: [pot, ...sidePots.map(({ amount }) => amount), ...bets].reduce((sum, chips) => sum + chips),
    currentBet: Math.max(0, ...bets),
  };
}

/**
 * Cards known to the document are not enough: a hand is listed only once the state marks it as
 * revealed.
 */
function listShownCards(replay: HandReplayDocument, { players }: ReplayState): ShowdownCards[] {
  return players.flatMap(({ playerId, cards, cardsVisibility }) =>
    cards && cardsVisibility === 'revealed'
      ? [{ userId: playerId, username: getReplayPlayerName(replay, playerId), show: true, cards: [...cards] }]
      : [],
  );
}

/**
 * Called only after a winner is declared, since the document knows the outcome from its first
 * frame on. Whoever on the roster has no winner record is listed as a loser.
 */
function describeResults(replay: HandReplayDocument, state: ReplayState): Partial<IJoinedRoomState> {
  const { winners } = replay.result;
  const losers = replay.players.filter(({ id }) => !winners.some(({ playerId }) => playerId === id));
  return {
    winners: winners.map((winner) => buildReplayWinner(replay, winner, state)),
    nonWinners: losers.map((player) => buildReplayLoser(replay, player, state)),
  };
}
