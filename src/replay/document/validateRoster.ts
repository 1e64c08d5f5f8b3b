/*
 * Checks the table and the list of players, and builds the roster that later checks resolve player
 * ids and chip totals against. The variant sets the number of seats, which bounds both the list
 * and the seat numbers. Ids and seats must each be unique across the players. Errors in single
 * players do not stop the roster from being built, but a missing table or list does.
 */
import { validateReplayAmount, sum, type AmountReading } from './amountChecks';
import { countryCodes } from './countryCodes';
import {
  validateReplayIdentifier,
  validateReplayInteger,
  validateReplayName,
  validateReplayObject,
  validateReplaySelectionId,
  validateReplayString,
  validateReplayUrl,
} from './fieldChecks';
import type { ReplayVariant } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const FEWEST_PLAYERS = 2;

/** Who sits at the table, and the chips that all of them brought together. */
export interface ReplayRoster {
  playerIds: ReadonlySet<string>;
  startingChips: bigint;
}

interface RosterPlayer {
  /**
   * Each field may be missing on its own, so a player with a bad seat can still enter the roster
   * by id.
   */
  id?: string;
  seat?: number;
  startingStack?: bigint;
}

/** Without a table or a list of players there is no roster, and nothing that speaks of players can be checked. */
export function validateRoster(
  players: unknown,
  table: unknown,
  variant: ReplayVariant | undefined,
  reading: AmountReading,
): ReplayRoster | undefined {
  const { errors } = reading;
  // A variant that was not accepted is undefined here and gets the larger table of 6.
  const capacity = variant === 'aof' ? 3 : 6;
  const hasTable = validateTable(table, capacity, errors);
  if (!Array.isArray(players)) {
    errors.add('$.players', 'invalid-type', 'Expected an array of players');
    return undefined;
  }
  const { maxPlayers } = handReplayLimits;
  // The wrong count is reported, and the players are read all the same.
  if (players.length < FEWEST_PLAYERS || players.length > maxPlayers) {
    const message = `A replay must contain between ${FEWEST_PLAYERS} and ${maxPlayers} players`;
    errors.add('$.players', 'limit-exceeded', message);
  }
  // A separate limit from the one above: four players at a table for 3 break this one even where
  // the general limit allows them.
  if (hasTable && players.length > capacity) {
    errors.addViolation('$.players', 'Occupied players exceed table capacity');
  }

  // Players are read before the missing table ends the work, so their own errors are reported too.
  // Without a table the seat numbers are bounded by the general limit.
  const startingStacks = readPlayers(players, hasTable ? capacity : maxPlayers, reading);
  if (!hasTable) return undefined;
  // Keys and values come from the same map, so the chips belong to exactly the ids in the set.
  return { playerIds: new Set(startingStacks.keys()), startingChips: sum(startingStacks.values()) };
}

function validateTable(value: unknown, capacity: number, errors: ValidationErrorCollector): boolean {
  const table = validateReplayObject(value, '$.table', errors, ['name', 'maxSeats']);
  if (!table) return false;
  validateReplayName(table.name, '$.table.name', errors, handReplayLimits.maxDisplayNameLength);
  // The lower and upper bounds are equal, so maxSeats must be the capacity itself, 3 or 6, and not
  // merely fit within it.
  validateReplayInteger(table.maxSeats, '$.table.maxSeats', errors, capacity, capacity);
  // Says that there is a table object, not that its name and seat count passed. A bad name
  // therefore does not cost the replay its roster.
  return true;
}

/** The starting stacks by player. */
function readPlayers(players: readonly unknown[], seats: number, reading: AmountReading): Map<string, bigint> {
  const { errors } = reading;
  const startingStacks = new Map<string, bigint>();
  const takenSeats = new Set<number>();
  for (const [index, value] of players.entries()) {
    const path = `$.players[${index}]`;
    // A player that is not a proper object comes back with no fields, and then neither the id nor
    // the seat is recorded.
    const { id, seat, startingStack } = validatePlayer(value, path, seats, reading);
    if (id !== undefined) {
      if (startingStacks.has(id)) errors.add(`${path}.id`, 'duplicate-value', 'Player id is duplicated');
      // An unreadable stack counts as zero so that the id stays known; otherwise each later
      // mention of the player would fail as well. A repeated id replaces the earlier stack: 100
      // and then 50 leaves 50.
      startingStacks.set(id, startingStack ?? 0n);
    }
    // Seats are followed apart from ids, so a seat clash is found even when a player's id was
    // refused.
    if (seat !== undefined) {
      if (takenSeats.has(seat)) errors.add(`${path}.seat`, 'duplicate-value', 'Seat is duplicated');
      takenSeats.add(seat);
    }
  }
  return startingStacks;
}

function validatePlayer(value: unknown, path: string, seats: number, reading: AmountReading): RosterPlayer {
  const { errors } = reading;
  const required = ['id', 'seat', 'displayName', 'startingStack'];
  const player = validateReplayObject(value, path, errors, required, ['countryCode', 'avatarPreset', 'avatarUrl']);
  if (!player) return {};

  const id = validateReplayIdentifier(player.id, `${path}.id`, errors);
  // Seats count from zero, so a table of 6 has seats 0 to 5.
  const seat = validateReplayInteger(player.seat, `${path}.seat`, errors, 0, seats - 1);
  validateReplayName(player.displayName, `${path}.displayName`, errors, handReplayLimits.maxDisplayNameLength);
  const startingStack = validateReplayAmount(player.startingStack, `${path}.startingStack`, reading);

  // An optional field is checked as soon as its key is present, so null does not stand for leaving
  // it out.
  if (Object.hasOwn(player, 'avatarPreset')) {
    validateReplaySelectionId(player.avatarPreset, `${path}.avatarPreset`, errors);
  }
  if (Object.hasOwn(player, 'avatarUrl')) {
    const { maxAvatarUrlLength } = handReplayLimits;
    validateReplayUrl(player.avatarUrl, `${path}.avatarUrl`, errors, 'avatarUrl', maxAvatarUrlLength);
  }
  if (Object.hasOwn(player, 'countryCode')) validateCountryCode(player.countryCode, `${path}.countryCode`, errors);
  return { id, seat, startingStack };
}

function validateCountryCode(value: unknown, path: string, errors: ValidationErrorCollector): void {
  const code = validateReplayString(value, path, errors, { min: 2, max: 2, pattern: /^[A-Z]{2}$/ });
  // The pattern tests only the form, two capital letters, and the set decides whether such a code
  // exists. An undefined code has failed the string check, so it gets no second error.
  if (code === undefined || countryCodes.has(code)) return;
  errors.add(path, 'invalid-value', 'Expected a canonical ISO 3166-1 alpha-2 country code');
}
