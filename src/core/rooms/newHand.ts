import type { RoomPatch } from '../model/IJoinedRoomState';

/** What a record has gathered during a hand beside its snapshots. */
export const newHandMemory: Readonly<RoomPatch> = {
  gameStartingIn: null,
  showCardsOptions: undefined,
  autoActionIntent: null,
  autoActionRoundName: null,
  lastGameplayEventId: undefined,
  lastWinnerDeclaredEvent: undefined,
  lastWinnerDeclaredReceivedAt: undefined,
};

/**
 * A table before the first word of a new hand is heard. The hand's first snapshot is laid over it, so that nothing
 * of the last hand shows where that snapshot is silent.
 */
export const newHandDefaults: Readonly<RoomPatch> = {
  ...newHandMemory,
  activePlayerId: null,
  availableActions: null,
  turnId: undefined,
  actionRequestId: undefined,
  communityCards: [],
  debugCommunityCards: undefined,
  debugHandRankings: undefined,
  showdownCards: [],
  showdown: false,
  foldWin: false,
  byDefault: false,
  winners: [],
  nonWinners: [],
  winnersPotDistribution: [],
  showdownEquity: null,
  playerEquities: {},
  playerTurnHistory: [],
  playersActedThisRound: 0,
  shouldEndRound: false,
  shouldShowdown: false,
  pot: 0,
  mainPot: 0,
  currentBet: 0,
  sidePots: [],
  visiblePot: 0,
  visibleSidePots: [],
  eligiblePotPlayers: [],
  potBeforeDistribution: 0,
  pendingBalanceUpdates: null,
  roundingDust: 0,
  secondsUntilNextGame: 0,
  currentTurnStartTime: null,
  roundName: null,
  stateName: null,
  dealerId: null,
  smallBlindId: null,
  bigBlindId: null,
  deck: [],
  currentGameId: '',
  lastAppliedGameplaySequence: undefined,
  lastGameplayEventSequence: undefined,
};
