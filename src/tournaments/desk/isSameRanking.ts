/*
 * Compares two ranking records by what they hold instead of by identity, using the field lists
 * below. `isSameRanking` goes from the plain fields to the history and then the player rows, and
 * stops at the first difference. A field that is neither in a list nor compared by name can change
 * unnoticed, so a newly shown one has to be added here.
 */
import type {
  TournamentRankingsRow,
  StructureHistory,
  TournamentRankingsRecord,
} from '../../protocol/tournamentRankings';
import { toRecord } from '../../protocol/values';

const asTheyAre = [
  'gameId',
  'isPasswordProtected',
  'hasPasswordAccess',
  'tournamentName',
  'templateId',
  'status',
  'type',
  'startTime',
];
/**
 * A missing count equals 0: a record without `handCount` is the same as one with `handCount: 0`.
 */
const numbers = [
  'buyIn',
  'prizePool',
  'playersRegistered',
  'maxPlayers',
  'initialTotalChipBalance',
  'currentTotalChipBalance',
  'handCount',
  'rebuyCount',
  'addonCount',
  'collectedFromRegistrations',
  'collectedFromRebuys',
  'collectedFromAddons',
  'guaranteedPrizePool',
  'startingChips',
  'rebuyChips',
  'addonChips',
];
const texts = ['lateRegistrationStartDate', 'lateRegistrationEndDate'];
const playerFields = [
  'userId',
  'username',
  'balance',
  'rank',
  'position',
  'eliminationTime',
  'registrationTime',
  'chipsBeforeElimination',
];
const eventFields = ['seq', 'type', 'timestamp', 'playersRemaining', 'tablesActive'];
const historyFields = ['version', 'totalPlayers', 'totalTables'];

/** Whether both show the same. The whole list comes again and again, mostly unchanged. */
export function isSameRanking(one: TournamentRankingsRecord | undefined, other: TournamentRankingsRecord): boolean {
  if (!one) return false;
  // Differing times make a difference even if all else agrees. Equal times prove nothing, and the
  // fields are still compared.
  const isDated = one.updatedAt && other.updatedAt;
  // The lengths are compared before the rows, so `other.rankings[index]!` exists. Rows are matched
  // by place: the same players in another order count as a change.
  return (
    (!isDated || one.updatedAt === other.updatedAt) &&
    isEqual(one, other, asTheyAre) &&
    isEqual(one, other, numbers, 0) &&
    isEqual(one, other, texts, null) &&
    Boolean(one.isFinal) === Boolean(other.isFinal) &&
    isSameHistory(one.tableStructureHistory, other.tableStructureHistory) &&
    one.rankings?.length === other.rankings?.length &&
    (one.rankings ?? []).every((row, index) => isSamePlayer(row, other.rankings[index]!))
  );
}

function isSamePlayer(one: TournamentRankingsRow, other: TournamentRankingsRow): boolean {
  return isEqual(one, other, playerFields, null);
}

/** A history only grows, so its last event tells. */
function isSameHistory(one: StructureHistory | null, other: StructureHistory | null): boolean {
  if (!one || !other) return !one && !other;
  const [last, otherLast] = [one.events?.at(-1), other.events?.at(-1)];
  return (
    isEqual(one, other, historyFields) &&
    one.events?.length === other.events?.length &&
    (!last || !otherLast || isEqual(last, otherLast, eventFields))
  );
}

/** `missing`: what a field without a value counts as. */
function isEqual(one: object, other: object, fields: readonly string[], missing?: unknown): boolean {
  const [first, second] = [toRecord(one), toRecord(other)];
  // `??` replaces only null and undefined, so an empty name still differs from a missing one.
  return fields.every((field) => (first[field] ?? missing) === (second[field] ?? missing));
}
