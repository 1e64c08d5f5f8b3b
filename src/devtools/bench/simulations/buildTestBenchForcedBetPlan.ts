/*
 * Works out how a hand opens with its forced bets, as a row of finished room states. The room is
 * first wound back to a table without bets, board or winners; each bet is then laid on the state
 * that the one before it left, so a step holds all bets up to its own. The given room is not
 * changed, since each state is built as a new object.
 */
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import { normalizeBlindPostCue, type ForcedBetKind, type ForcedBetPlacementCue } from '../../../table/seat/forcedBets';

/** Blinds or antes that are put down one after the other. */
export interface TestBenchForcedBetPlan {
  /** The hand before its first bet. */
  readonly initialState: IJoinedRoomState;
  readonly steps: readonly TestBenchForcedBetStep[];
}

/**
 * The state has the bet of its cue in it already, so both are to be shown together.
 */
export interface TestBenchForcedBetStep {
  readonly roomState: IJoinedRoomState;
  readonly cue: ForcedBetPlacementCue;
}

interface Placement {
  playerId: string;
  kind: ForcedBetKind;
  amount: number;
}

export function buildTestBenchForcedBetPlan(room: IJoinedRoomState, revision: number): TestBenchForcedBetPlan {
  const initialState = startForcedBets(room);
  const { gameId } = room;
  const handId = room.handId || gameId;
  // The revision is part of the key, so the same hand played again gets other keys: for hand h and
  // revision 2 the first blind has h:bench:2:0:smallBlind.
  const keyStart = `${handId}:bench:${Number.isSafeInteger(revision) ? revision : 0}`;
  const steps: TestBenchForcedBetStep[] = [];
  let roomState = initialState;
  for (const [index, placement] of listPlacements(room).entries()) {
    const cue = normalizeBlindPostCue({ key: `${keyStart}:${index}:${placement.kind}`, gameId, handId, ...placement });
    // A bet without a cue is left out of the money too, so the pot doesn't grow by something that
    // isn't shown.
    if (!cue) continue;
    roomState = placeBet(roomState, placement);
    steps.push({ roomState, cue });
  }
  return { initialState, steps };
}

function listPlacements({ type, players, ...room }: IJoinedRoomState): Placement[] {
  const placements: Placement[] =
    type === 'aof'
      ? players.map(({ userId }) => ({ playerId: userId, kind: 'ante', amount: room.ante }))
      : [
          { playerId: room.smallBlindId ?? '', kind: 'smallBlind', amount: room.smallBlind },
          { playerId: room.bigBlindId ?? '', kind: 'bigBlind', amount: room.bigBlind },
        ];
  // A bet needs an amount above 0 and an owner who sits at the table. A lone player without blinds
  // thus gets an empty list, and the plan has no steps.
  return placements.filter(({ playerId, amount }) => amount > 0 && players.some(({ userId }) => userId === playerId));
}

/**
 * Stacks and hole cards stay as the room has them; the bets are later taken off these same stacks.
 */
function startForcedBets(room: IJoinedRoomState): IJoinedRoomState {
  const stage = room.type === 'aof' ? 'ante' : 'blinds';
  return {
    ...room,
    players: room.players.map((player) => ({
      ...player,
      currentBet: 0,
      totalBet: 0,
      betAmount: 0,
      availableActions: null,
      potentialActions: null,
      subStatus: 'wasInGame',
      hasActed: false,
      hasActedThisRound: false,
      hasActedThisTurn: false,
    })),
    stateName: stage,
    roundName: stage,
    activePlayerId: null,
    turnId: undefined,
    actionRequestId: undefined,
    currentTurnStartTime: null,
    availableActions: null,
    pot: 0,
    mainPot: 0,
    visiblePot: 0,
    sidePots: [],
    visibleSidePots: [],
    potBeforeDistribution: 0,
    eligiblePotPlayers: room.players.map(({ userId }) => userId),
    currentBet: 0,
    communityCards: [],
    showdownCards: [],
    showdownEquity: null,
    winners: [],
    nonWinners: [],
    winnersPotDistribution: [],
    pendingBalanceUpdates: [],
    playerTurnHistory: [],
    showdown: false,
    shouldShowdown: false,
    foldWin: false,
    byDefault: false,
    shouldEndRound: false,
    playersActedThisRound: 0,
  };
}

/**
 * Sets the bets of one player and leaves the others as they are. The balance stops at 0, so a
 * short stack can't go below it.
 */
function placeBet(room: IJoinedRoomState, { playerId, amount }: Placement): IJoinedRoomState {
  const players = room.players.map((player) =>
    player.userId === playerId
      ? {
          ...player,
          balance: Math.max(0, (player.balance ?? 0) - amount),
          currentBet: amount,
          totalBet: amount,
          betAmount: amount,
        }
      : player,
  );
  // After blinds of 5 and 10 the bet to match is 10, the highest, and the pot 15, the sum. The
  // owner was checked to be seated, so the list isn't empty and the maximum is a real number.
  const bets = players.map(({ currentBet = 0 }) => currentBet);
  return {
    ...room,
    players,
    currentBet: Math.max(...bets),
    potBeforeDistribution: bets.reduce((sum, bet) => sum + bet, 0),
  };
}
