/*
 * Checks the result section by itself, before it is held against the table. Winners, returns and
 * deductions are read into lists of accepted entries, and entries that cannot be used are dropped.
 * Their amounts are then added up and compared with the declared totals. The sums are exact
 * because chips are bigint throughout. A result that does not add up is reported but still
 * returned, as long as both totals could be read.
 */
import { sum, validateReplayAmount } from './amountChecks';
import { validateReplayChoice, validateReplayName, validateReplayObject } from './fieldChecks';
import { validatePlayerReference, type HandReading } from './HandReading';
import type { ReplayDeduction } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import { validateHandValue } from './handValue';
import { readReplayList, validateReplayCards } from './listChecks';
import { validatePotId } from './potIds';
import { validateShowdownHands, type AcceptedShowdownHand } from './validateShowdownHands';

/**
 * The same limit bounds the winners, one winner's pot awards, the returns and the deductions.
 */
const { maxPlayers } = handReplayLimits;
const MOST_HAND_CATEGORY_CHARACTERS = 64;
const MOST_WINNING_CARDS = 5;

const deductionKinds: readonly ReplayDeduction['kind'][] = ['rake', 'jackpot', 'other'];

export interface AcceptedWinner {
  /** Where the winner stands in the document's list. */
  index: number;
  playerId: string;
  totalAward: bigint;
  /** By pot. */
  awards: ReadonlyMap<string, bigint>;
  /** Whether the document says what hand it was. */
  hasHandDetails: boolean;
  /**
   * Free text from the document, checked for length here and not matched against a list of known
   * categories.
   */
  handCategory: string | undefined;
  handValue: number | undefined;
  winningCards: readonly string[];
}

/** Chips that leave a pot other than as an award. */
export interface AcceptedRoute {
  potId: string;
  amount: bigint;
}

/**
 * Shares the pot and amount with a deduction, so both can be summed in one list; what it adds is
 * who gets the chips back.
 */
export interface AcceptedReturn extends AcceptedRoute {
  playerId: string;
}

/**
 * The declared totalAwarded is not carried along, since it has done its work once it is compared
 * with the winners.
 */
export interface AcceptedResult {
  potTotal: bigint;
  winners: readonly AcceptedWinner[];
  returns: readonly AcceptedReturn[];
  deductions: readonly AcceptedRoute[];
  showdownHands: readonly AcceptedShowdownHand[];
}

export function validateReplayResult(value: unknown, reading: HandReading): AcceptedResult | undefined {
  const { errors } = reading;
  const required = ['potTotal', 'totalAwarded', 'winners', 'returns', 'deductions'];
  const result = validateReplayObject(value, '$.result', errors, required, ['showdownHands']);
  if (!result) return undefined;

  const potTotal = validateReplayAmount(result.potTotal, '$.result.potTotal', reading);
  const totalAwarded = validateReplayAmount(result.totalAwarded, '$.result.totalAwarded', reading);
  const winners = readWinners(result.winners, reading);
  const returns = readReturns(result.returns, reading);
  const deductions = readDeductions(result.deductions, reading);
  // Showdown hands are optional, and leaving them out gives the same empty list as having none to
  // show.
  const showdownHands = Object.hasOwn(result, 'showdownHands')
    ? validateShowdownHands(result.showdownHands, reading)
    : [];

  // Counts accepted winners only, each by its declared totalAward; validateWinner has already
  // compared that figure with the awards by pot.
  const awarded = sum(winners.map(({ totalAward }) => totalAward));
  if (totalAwarded !== undefined && totalAwarded !== awarded) {
    errors.addViolation('$.result.totalAwarded', 'totalAwarded does not equal winner awards');
  }
  // Each chip of the pot must go somewhere: with 90 awarded, 6 returned and 4 deducted, potTotal
  // has to be 100.
  const routed = awarded + sum([...returns, ...deductions].map(({ amount }) => amount));
  if (potTotal !== undefined && potTotal !== routed) {
    errors.addViolation('$.result', 'Awards, returns, and deductions do not equal potTotal');
  }
  // The lists always exist, if only empty, so the two totals alone decide whether there is a
  // result.
  if (potTotal === undefined || totalAwarded === undefined) return undefined;
  return { potTotal, winners, returns, deductions, showdownHands };
}

function readWinners(value: unknown, reading: HandReading): AcceptedWinner[] {
  const winners = readReplayList(value, '$.result.winners', reading.errors, {
    notAList: 'Expected winner array',
    min: 1,
    max: maxPlayers,
    wrongCount: 'Invalid winner count',
  });
  // One set is shared by the calls below, so each winner is compared with those before it.
  const playerIds = new Set<string>();
  // A rejected winner becomes an empty array and vanishes in the flattening. The index is taken
  // before that, so the winners that stay keep their positions in the document.
  return winners.flatMap((winner, index) => validateWinner(winner, index, playerIds, reading) ?? []);
}

function validateWinner(
  value: unknown,
  index: number,
  earlierIds: Set<string>,
  reading: HandReading,
): AcceptedWinner | undefined {
  const { errors } = reading;
  const path = `$.result.winners[${index}]`;
  const optional = ['handCategory', 'handValue', 'winningCards'];
  const winner = validateReplayObject(value, path, errors, ['playerId', 'totalAward', 'awards'], optional);
  if (!winner) return undefined;

  const playerId = validatePlayerReference(winner.playerId, `${path}.playerId`, reading);
  const totalAward = validateReplayAmount(winner.totalAward, `${path}.totalAward`, reading);
  // Optional fields are checked only when the key is there. A key holding null goes to the check
  // and does not count as left out.
  const handCategory = Object.hasOwn(winner, 'handCategory')
    ? validateReplayName(winner.handCategory, `${path}.handCategory`, errors, MOST_HAND_CATEGORY_CHARACTERS)
    : undefined;
  const handValue = validateHandValue(winner, path, errors);
  const winningCards = Object.hasOwn(winner, 'winningCards')
    ? validateReplayCards(winner.winningCards, `${path}.winningCards`, errors, 1, MOST_WINNING_CARDS)
    : undefined;
  const awards = readAwards(winner.awards, `${path}.awards`, reading);

  // The id is noted even when the amount was unreadable, so a later entry for the same player is
  // still found to be a duplicate.
  if (playerId !== undefined) {
    if (earlierIds.has(playerId)) errors.add(`${path}.playerId`, 'duplicate-value', 'Winner is duplicated');
    earlierIds.add(playerId);
  }
  // A totalAward of 100 needs pot awards such as 60 from main and 40 from side-1.
  if (totalAward !== undefined && totalAward !== sum(awards.values())) {
    errors.addViolation(path, 'Winner totalAward does not equal its pot awards');
  }
  if (playerId === undefined || totalAward === undefined) return undefined;
  // Winning cards alone do not count as hand details. The key is tested, not the value, so a
  // category that failed its check still counts.
  const hasHandDetails = Object.hasOwn(winner, 'handCategory') || Object.hasOwn(winner, 'handValue');
  const hand = { hasHandDetails, handCategory, handValue, winningCards: winningCards ?? [] };
  return { index, playerId, totalAward, awards, ...hand };
}

/** What one winner gets from each pot. */
function readAwards(value: unknown, path: string, reading: HandReading): Map<string, bigint> {
  const { errors } = reading;
  const list = readReplayList(value, path, errors, {
    notAList: 'Expected pot award array',
    min: 1,
    max: maxPlayers,
    wrongCount: 'Invalid pot award count',
    isLeftOutAtWrongCount: true,
  });
  const awards = new Map<string, bigint>();
  for (const [index, element] of list.entries()) {
    const awardPath = `${path}[${index}]`;
    const award = validateReplayObject(element, awardPath, errors, ['potId', 'amount']);
    if (!award) continue;
    const potId = validatePotId(award.potId, `${awardPath}.potId`, errors);
    const amount = validateReplayAmount(award.amount, `${awardPath}.amount`, reading);
    // The entry goes on into the map after this report, where a zero adds nothing to the sum.
    if (amount === 0n) errors.add(`${awardPath}.amount`, 'invalid-value', 'Zero-value awards must be omitted');
    if (potId === undefined) continue;
    // The first award from a pot stands and a repeated one is not added: main with 60 and again
    // with 40 stays at 60, so a totalAward of 100 then fails its comparison too. An unreadable
    // amount is stored as zero, which keeps the pot known for this test.
    if (awards.has(potId)) errors.add(`${awardPath}.potId`, 'duplicate-value', 'Winner pot award is duplicated');
    else awards.set(potId, amount ?? 0n);
  }
  return awards;
}

function readReturns(value: unknown, reading: HandReading): AcceptedReturn[] {
  const { errors } = reading;
  const path = '$.result.returns';
  const list = readReplayList(value, path, errors, {
    notAList: 'Expected return array',
    max: maxPlayers,
    wrongCount: 'Too many uncalled-bet returns',
    isLeftOutAtWrongCount: true,
  });
  const returns: AcceptedReturn[] = [];
  for (const [index, element] of list.entries()) {
    const returned = validateReturn(element, `${path}[${index}]`, reading);
    if (!returned) continue;
    // Player and pot together make a route. One player may get chips back from two pots, and two
    // players from the same pot, without a report.
    if (returns.some(({ playerId, potId }) => playerId === returned.playerId && potId === returned.potId)) {
      errors.add(`${path}[${index}]`, 'duplicate-value', 'Return route is duplicated');
    }
    // A duplicate is kept after being reported, so its chips still count in the sums.
    returns.push(returned);
  }
  return returns;
}

function validateReturn(value: unknown, path: string, reading: HandReading): AcceptedReturn | undefined {
  const returned = validateReplayObject(value, path, reading.errors, ['playerId', 'potId', 'amount']);
  if (!returned) return undefined;
  const playerId = validatePlayerReference(returned.playerId, `${path}.playerId`, reading);
  const potId = validatePotId(returned.potId, `${path}.potId`, reading.errors);
  const amount = validateReplayAmount(returned.amount, `${path}.amount`, reading);
  // A return without a known player, pot or amount cannot be added to a total or matched with a
  // stack, so it is dropped.
  if (playerId === undefined || potId === undefined || amount === undefined) return undefined;
  return { playerId, potId, amount };
}

/**
 * Unlike returns, deductions are not tested for duplicates: one pot may be named several times,
 * for example by a rake and a jackpot share.
 */
function readDeductions(value: unknown, reading: HandReading): AcceptedRoute[] {
  const path = '$.result.deductions';
  const deductions = readReplayList(value, path, reading.errors, {
    notAList: 'Expected deduction array',
    max: maxPlayers,
    wrongCount: 'Too many deductions',
    isLeftOutAtWrongCount: true,
  });
  return deductions.flatMap((deduction, index) => validateDeduction(deduction, `${path}[${index}]`, reading) ?? []);
}

function validateDeduction(value: unknown, path: string, reading: HandReading): AcceptedRoute | undefined {
  const deduction = validateReplayObject(value, path, reading.errors, ['kind', 'potId', 'amount']);
  if (!deduction) return undefined;
  // The kind is checked for the report alone. It is not stored, and a bad one does not drop the
  // deduction, whose chips still count.
  validateReplayChoice(deduction.kind, `${path}.kind`, reading.errors, deductionKinds);
  const potId = validatePotId(deduction.potId, `${path}.potId`, reading.errors);
  const amount = validateReplayAmount(deduction.amount, `${path}.amount`, reading);
  return potId === undefined || amount === undefined ? undefined : { potId, amount };
}
