/*
 * Holds the prepared situations that the Quick Join page can be opened with, each under the name a
 * test passes. A scene combines pools, joins already under way, and the way questions for terms
 * are answered. The pools come from two builders with normal values and are shared between scenes,
 * so a change to one of them shows in many tests.
 */
import type { QuickJoinParticipation } from '../../../src/core/model/cashState';
import type { LobbyRoom } from '../../../src/protocol/lobby';

/** What the scripted server knows when the page opens. */
export interface Scene {
  pools: LobbyRoom[];
  participations?: QuickJoinParticipation[];
  /** What it answers for a pool's terms, over normal ones; "silence": nothing. */
  quote?: Record<string, unknown> | 'silence';
  /** The server's first list of quick joins is still to come. */
  isChecking?: boolean;
  balance?: number;
}

/**
 * The changes are spread last and win over the defaults; only the group's id has to be given, and
 * the room's id is derived from it.
 */
export function createPool(groupId: string, changes: Partial<LobbyRoom> = {}): LobbyRoom {
  return {
    roomId: `room-${groupId}`,
    name: `Pool ${groupId}`,
    type: 'texas',
    currency: 'USD',
    currencyType: 'fiat',
    currencyPrecision: 2,
    ante: 0,
    smallBlind: 1,
    bigBlind: 2,
    minBuyIn: 20,
    maxBuyIn: 200,
    playerSatCount: 4,
    minPlayers: 2,
    maxPlayers: 6,
    players: [],
    isActive: true,
    seatingMode: 'pool',
    quickJoinGroupId: groupId,
    quickJoinEnabled: true,
    ...changes,
  };
}

/**
 * The ante follows from the buy-in, 25 / 20 = 1.25 and 5 / 20 = 0.25, and equal limits leave only
 * one possible amount.
 */
function createAofPool(groupId: string, buyIn: number, changes: Partial<LobbyRoom> = {}): LobbyRoom {
  return createPool(groupId, {
    type: 'aof',
    ante: buyIn / 20,
    smallBlind: 0,
    bigBlind: 0,
    minBuyIn: buyIn,
    maxBuyIn: buyIn,
    ...changes,
  });
}

/**
 * Its group is the pool named Rio Grande, and its amount and time are the same as in the raised
 * terms below. They must stay equal, or the refusal and the terms asked for afterwards would
 * contradict each other.
 */
export const refusedForExitStack: QuickJoinParticipation = {
  requestId: 'r1',
  quickJoinGroupId: 'holdem-1-2',
  status: 'failed',
  reason: 'ratholeBuyInRequired',
  requiredBuyIn: 86.4,
  currency: 'USD',
  normalBuyinResetAt: '2031-03-04T18:30:00.000Z',
};

const raisedTerms = {
  minBuyIn: 86.4,
  ratholeProtected: true,
  requiredBuyIn: 86.4,
  normalBuyinResetAt: '2031-03-04T18:30:00.000Z',
};

const holdem = createPool('holdem-1-2', { name: 'Rio Grande' });
const small = createPool('holdem-small', {
  name: 'Little Wolf',
  smallBlind: 0.05,
  bigBlind: 0.1,
  minBuyIn: 2,
  maxBuyIn: 10,
  playerSatCount: 11,
});
const aof = [createAofPool('aof-5', 5), createAofPool('aof-25', 25, { playerSatCount: 7 })];
/**
 * One reason for each pool, matched by position in the failed scene. A pool added without a reason
 * here would fail with undefined.
 */
const refusals = ['insufficientFunds', 'poolDisabled', 'ratholeUnavailable', 'seatUnavailable'];
const pools = [holdem, small, ...aof];
/**
 * The defaults suit a single join; where a scene has several, the others need their own request id
 * and pool.
 */
const join = (status: QuickJoinParticipation['status'], more: Partial<QuickJoinParticipation> = {}) => ({
  requestId: 'r1',
  quickJoinGroupId: 'holdem-1-2',
  status,
  ...more,
});

/**
 * The big blind doubles from pool to pool, from 0.1 to 25.6, and the buy-ins grow with it, from
 * 2–10 up to 512–2560. The fourth pool, at 0.8, is closed to Quick Join, so a closed one stands
 * among open ones.
 */
const manyPools = Array.from({ length: 9 }, (_pool, index) => {
  const bigBlind = 0.1 * 2 ** index;
  return createPool(`holdem-${index}`, {
    name: `The very long name of a pool by the river number ${index + 1}`,
    smallBlind: bigBlind / 2,
    bigBlind,
    minBuyIn: bigBlind * 20,
    maxBuyIn: bigBlind * 100,
    quickJoinEnabled: index !== 3,
  });
});

/**
 * In reentryUnlisted the refused join belongs to a pool that isn't in the list, so the controls
 * have to manage with what the join itself says.
 */
export const scenes: Record<string, Scene> = {
  pools: { pools },
  many: { pools: [...manyPools, ...aof] },
  none: { pools: [] },
  slowQuote: { pools, quote: 'silence' },
  busyQuote: { pools, quote: { status: 'busy', reason: 'rateLimited', retryAfterMs: 1000 } },
  blockedQuote: { pools, quote: { status: 'blocked', reason: 'ratholePayoutPending' } },
  raised: { pools, quote: raisedTerms },
  poor: { pools, balance: 12.5 },
  checking: { pools, isChecking: true },
  reentry: { pools, participations: [refusedForExitStack], quote: raisedTerms },
  reentryUnlisted: { pools: aof, participations: [refusedForExitStack] },
  underWay: {
    pools,
    participations: [
      join('queued'),
      join('queued', { requestId: 'r2', quickJoinGroupId: 'holdem-small', cancelRequested: true }),
      join('seating', { requestId: 'r3', quickJoinGroupId: 'aof-5' }),
      join('seated', { requestId: 'r4', quickJoinGroupId: 'aof-25', roomId: 'room-aof-25' }),
    ],
  },
  unconfirmed: {
    pools,
    participations: [
      join('pending', { reconciliationRequired: true, reason: 'requestOutcomeUnknown' }),
      join('seated', {
        requestId: 'r2',
        quickJoinGroupId: 'aof-25',
        roomId: 'room-aof-25',
        leaveIntentRequestId: 'r2',
        leaveIntentRoomId: 'room-aof-25',
      }),
    ],
  },
  failed: {
    pools,
    participations: pools.map(({ quickJoinGroupId }, index) =>
      join('failed', { requestId: `r${index}`, quickJoinGroupId, reason: refusals[index] }),
    ),
  },
};
