import type { AmountReading } from './amountChecks';
import { validateReplayIdentifier } from './fieldChecks';
import type { HoleCardPolicy } from './HandReplayDocument';
import type { ReplayRoster } from './validateRoster';

/** What is known of a document once its players are: every table state, event and result is checked against it. */
export interface HandReading extends AmountReading {
  roster: ReplayRoster;
  holeCards: HoleCardPolicy | undefined;
  viewerId: string | undefined;
}

/** A stranger is reported and still returned, so that what compares players goes on. */
export function validatePlayerReference(value: unknown, path: string, reading: HandReading): string | undefined {
  const { errors, roster } = reading;
  const playerId = validateReplayIdentifier(value, path, errors);
  if (playerId !== undefined && !roster.playerIds.has(playerId)) {
    errors.add(path, 'unresolved-reference', 'Player id is not present in the replay roster');
  }
  return playerId;
}

export function validatePlayersAreInRoster(
  playerIds: readonly string[],
  path: string,
  reading: HandReading,
  message: string,
): void {
  for (const [index, playerId] of playerIds.entries()) {
    if (!reading.roster.playerIds.has(playerId)) {
      reading.errors.add(`${path}[${index}]`, 'unresolved-reference', message);
    }
  }
}
