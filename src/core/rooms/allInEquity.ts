/*
 * Checks an unknown payload about all-in chances piece by piece and builds a fresh, typed object
 * from what it has read. Identity, street, method and pots are read first, then the card counts
 * are compared with the street. Each reader returns null on a fault, and one null anywhere makes
 * the whole result null, so callers never get half an update.
 */
import {
  equityStreets,
  type AllInEquityUpdate,
  type EquityMethod,
  type EquityStreet,
  type PlayerEquity,
  type PotEquity,
} from '../../protocol/gameplay';
import { isRecord, toFiniteNumber, toList } from '../../protocol/values';

/**
 * Optional texts that are all read alike. The literal names also form the EquityIdentity type, so
 * a field added here is both read and typed.
 */
const identityFields = ['eventId', 'roomId', 'gameId', 'handId', 'gameRecordId', 'serverTime'] as const;
const equityMethods: readonly EquityMethod[] = ['exactEnumeration', 'deterministicMonteCarlo'];
/**
 * Dealt cards and cards to come add up to five on every street.
 */
const boardOfStreet: Record<EquityStreet, { dealt: number; toCome: number }> = {
  preFlop: { dealt: 0, toCome: 5 },
  flop: { dealt: 3, toCome: 2 },
  turn: { dealt: 4, toCome: 1 },
  river: { dealt: 5, toCome: 0 },
};

export type EquityIdentity = Pick<AllInEquityUpdate, (typeof identityFields)[number] | 'sequence'>;

/**
 * The chances of players who are all-in, or null when anything about them is wrong. `fallback` names the hand
 * where the payload itself doesn't.
 */
export function parseAllInEquityUpdate(payload: unknown, fallback: EquityIdentity = {}): AllInEquityUpdate | null {
  if (!isRecord(payload)) return null;
  // A null kind counts as absent; a kind that is present must be the right one.
  const kind = payload.kind ?? undefined;
  if (kind !== undefined && kind !== 'allInEquityUpdated') return null;
  const identity = readIdentity(payload, fallback);
  const street = equityStreets.find((name) => name === payload.street);
  const method = equityMethods.find((name) => name === payload.method);
  const pots = readPots(payload.pots);
  if (!identity || !street || !method || !pots) return null;

  const { communityCardsCount, cardsToCome, sampleCount, totalPossibleRunouts, isApproximate } = payload;
  const board = boardOfStreet[street];
  // A flop must say 3 and 2; a 4, or the text "3", is refused. The strict comparison also tells
  // TypeScript that both values are numbers.
  if (communityCardsCount !== board.dealt || cardsToCome !== board.toCome) return null;
  if (!isWholeNumber(sampleCount) || !isWholeNumber(totalPossibleRunouts)) return null;
  if (typeof isApproximate !== 'boolean') return null;

  // The kind appears in the result only if the payload had one, since spreading undefined adds
  // nothing.
  return {
    ...(kind && { kind }),
    ...identity,
    street,
    communityCardsCount,
    cardsToCome,
    method,
    sampleCount,
    totalPossibleRunouts,
    isApproximate,
    pots,
  };
}

function readIdentity(payload: Record<string, unknown>, fallback: EquityIdentity): EquityIdentity | null {
  const identity: EquityIdentity = {};
  for (const field of identityFields) {
    // Null or undefined passes on to the fallback, but a blank text doesn't: it counts as a wrong
    // value and ends the reading. Fields found in neither place are left out of the result.
    const value = payload[field] ?? fallback[field] ?? undefined;
    if (value === undefined) continue;
    if (!isText(value)) return null;
    identity[field] = value;
  }
  // Read apart from the texts because it is a number. Zero is valid.
  const sequence = payload.sequence ?? fallback.sequence ?? undefined;
  if (sequence === undefined) return identity;
  return isWholeNumber(sequence) ? { ...identity, sequence } : null;
}

function readPots(value: unknown): PotEquity[] | null {
  const pots = toList(value).map(readPot);
  // One unreadable pot spoils the list, as leaving it out would show incomplete chances.
  if (pots.length === 0 || !pots.every((pot) => pot !== null)) return null;
  return areDistinct(pots.map((pot) => pot.potId)) ? pots : null;
}

function readPot(value: unknown): PotEquity | null {
  if (!isRecord(value)) return null;
  const { potId, kind } = value;
  if (typeof potId !== 'string' || (kind !== 'main' && kind !== 'side')) return null;
  // The id and the kind must agree: "main" for the main pot, and "side-1" or "side-12" for the
  // others. "side-0" and "side-01" fail.
  if (kind === 'main' ? potId !== 'main' : !/^side-[1-9]\d*$/.test(potId)) return null;

  const amount = toFiniteNumber(value.amount);
  const eligiblePlayerIds = toList(value.eligiblePlayerIds);
  const playerEquities = toList(value.playerEquities).map(readPlayerEquity);
  if (amount === null || amount < 0) return null;
  if (eligiblePlayerIds.length === 0 || !eligiblePlayerIds.every(isText)) return null;
  if (!playerEquities.every((equity) => equity !== null)) return null;

  const playerIds = playerEquities.map((equity) => equity.playerId);
  // No repeats on either side, equal lengths and every id found among the eligible ones together
  // mean that both lists hold the same players, in whatever order. With u1 and u2 eligible,
  // equities for u1 and u3 pass the length check and fail the last one.
  if (!areDistinct(eligiblePlayerIds) || !areDistinct(playerIds)) return null;
  if (playerIds.length !== eligiblePlayerIds.length) return null;
  if (!playerIds.every((playerId) => eligiblePlayerIds.includes(playerId))) return null;
  return { potId, kind, amount, eligiblePlayerIds, playerEquities };
}

function readPlayerEquity(value: unknown): PlayerEquity | null {
  if (!isRecord(value)) return null;
  const { playerId, winPercentage, tiePercentage, equityPercentage } = value;
  if (!isText(playerId)) return null;
  if (!isPercentage(winPercentage) || !isPercentage(tiePercentage) || !isPercentage(equityPercentage)) return null;
  return { playerId, winPercentage, tiePercentage, equityPercentage };
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '';
}

/**
 * Refuses fractions, numeric texts and integers too large to be held exactly.
 */
function isWholeNumber(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) >= 0;
}

/**
 * Both ends are included, so 100 passes and 100.5 doesn't. NaN fails because no comparison with it
 * is true.
 */
function isPercentage(value: unknown): value is number {
  return typeof value === 'number' && value >= 0 && value <= 100;
}

function areDistinct(texts: string[]): boolean {
  return new Set(texts).size === texts.length;
}
