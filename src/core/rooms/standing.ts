/*
 * Gives a value to each field that tells how a table stands at the moment, leaving its terms
 * aside. The outcome depends on the given state alone, not on any earlier record: an empty state
 * yields a table without players, cards, pot or turn. `describeTable` uses just that to wipe the
 * standing off an old record while its terms remain. Spreading the result over a record therefore
 * replaces all these fields, so a snapshot that leaves out what is unchanged must be completed
 * before it comes here.
 */
import type { RoomServerState } from '../../protocol/room';
import { toNonNegativeNumber } from '../../protocol/values';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';
import type { TableState } from './tableState';

/** These hold for a table as long as it stands, or its lobby knows them, too: a snapshot need not repeat them. */
export type Terms =
  | 'name'
  | 'type'
  | 'gameType'
  | 'tableNumber'
  | 'smallBlind'
  | 'bigBlind'
  | 'ante'
  | 'minBuyIn'
  | 'maxBuyIn'
  | 'minPlayers'
  | 'maxPlayers'
  | 'currencyType'
  | 'currency'
  | 'currencyPrecision'
  | 'exchangeCurrencyValue'
  | 'stakeLevel'
  | 'seatingMode'
  | 'quickJoinGroupId'
  | 'quickJoinEnabled'
  | 'canAcceptQuickJoinSeat'
  | 'turnTime'
  | 'secondsBeforeRemovingSitOutPlayers'
  | 'isTournamentTable'
  | 'tournamentGameId'
  | 'tournamentId'
  | 'tournamentName'
  | 'tournamentExtraInformation'
  | 'prizePool'
  | 'guaranteedPrizePool';

/** How a table stands: whatever a snapshot says that isn't among its terms. */
type Standing = { [Name in Exclude<keyof RoomServerState, Terms>]: IJoinedRoomState[Name] };

/**
 * By the answer to a join, or the first snapshot of a hand: of what these leave out there is none. Any other snapshot
 * leaves out what is as before. The compiler misses a field that is neither here nor among the terms.
 */
export function readStanding(state: TableState): Standing {
  // Most defaults use `??`, which steps in for null and undefined only, so a `visiblePot` of 0 or
  // a `foldWin` of false stays as sent. With `||`, an empty `currentGameId` also takes the
  // default. `isActive` is the one flag that falls back to true: a table that says nothing of it
  // counts as open. The debug rankings are checked together with the community cards of the same
  // state. Most lists are handed on without a copy, so they are shared with the state they came
  // from.
  return {
    isActive: state.isActive ?? true,
    isTableClosed: state.isTableClosed ?? false,
    isPausedForTableOperation: state.isPausedForTableOperation ?? false,

    players: state.players ?? [],
    spectators: state.spectators || {},
    playerSeatIndex: state.playerSeatIndex ?? null,
    playerSatCount: state.playerSatCount ?? 0,
    dealerId: state.dealerId ?? null,
    smallBlindId: state.smallBlindId ?? null,
    bigBlindId: state.bigBlindId ?? null,
    topUpNextHandPlayers: withoutRepeats(state.topUpNextHandPlayers),
    topUpAllHandsPlayers: withoutRepeats(state.topUpAllHandsPlayers),
    willSitOutNextHandPlayers: withoutRepeats(state.willSitOutNextHandPlayers),
    willSitOutNextBbPlayers: withoutRepeats(state.willSitOutNextBbPlayers),
    playersWaitingForBB: withoutRepeats(state.playersWaitingForBB),
    pendingBalanceUpdates: state.pendingBalanceUpdates ?? null,

    stateName: state.stateName ?? null,
    roundName: state.roundName ?? null,
    currentGameId: state.currentGameId || '',
    communityCards: state.communityCards ?? [],
    deck: state.deck ?? [],
    pot: state.pot ?? null,
    mainPot: toNonNegativeNumber(state.mainPot),
    sidePots: state.sidePots ?? [],
    visibleSidePots: state.visibleSidePots ?? [],
    visiblePot: state.visiblePot ?? 0,
    eligiblePotPlayers: state.eligiblePotPlayers ?? [],
    currentBet: state.currentBet ?? null,
    potBeforeDistribution: state.potBeforeDistribution ?? 0,
    roundingDust: state.roundingDust ?? 0,
    winners: state.winners ?? [],
    nonWinners: state.nonWinners ?? [],
    winnersPotDistribution: state.winnersPotDistribution ?? [],
    showdown: state.showdown ?? false,
    foldWin: state.foldWin ?? false,
    byDefault: state.byDefault ?? false,
    shouldShowdown: state.shouldShowdown ?? false,
    shouldEndRound: state.shouldEndRound ?? false,
    showdownCards: state.showdownCards ?? [],
    playersActedThisRound: state.playersActedThisRound ?? 0,
    playerTurnHistory: state.playerTurnHistory ?? [],
    playerEquities: state.playerEquities || {},
    showdownEquity: state.showdownEquity ?? null,
    consecutiveGamesCount: state.consecutiveGamesCount ?? 0,
    secondsUntilNextGame: state.secondsUntilNextGame ?? 0,

    activePlayerId: state.activePlayerId ?? null,
    currentTurnStartTime: state.currentTurnStartTime ?? null,
    debugCommunityCards: normalizeDebugCommunityCards(state.debugCommunityCards),
    debugHandRankings: validateDebugHandRankings(state.debugHandRankings, state.debugCommunityCards),

    isFinalTournamentTable: state.isFinalTournamentTable ?? false,
    addonEnabled: state.addonEnabled ?? false,
    addonEndsAt: state.addonEndsAt ?? null,
    isTournamentStarting: state.isTournamentStarting ?? false,
  };
}

/**
 * Keeps the first of each id in the order given: 'u1', 'u2', 'u1' becomes 'u1', 'u2'. A missing
 * list gives an empty one, because a Set made from undefined is empty. The array is new at each
 * call, so comparing it by reference with an earlier one shows a difference even when the ids are
 * the same.
 */
function withoutRepeats(userIds: Iterable<string> | undefined): string[] {
  return [...new Set(userIds)];
}
