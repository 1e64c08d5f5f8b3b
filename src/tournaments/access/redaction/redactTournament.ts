import type { TournamentAccessFlags, TournamentRecord } from '../../../protocol/tournament';
import { isRecord, type JsonRecord } from '../../../protocol/values';

/** Emptied in a tournament that is locked to the player. */
export const protectedTournamentListFields = [
  'activeRooms',
  'blindStructureSnapshot',
  'playerList',
  'players',
  'rankings',
  'registeredPlayers',
  'results',
  'roomIds',
  'rooms',
  'spectators',
  'standings',
  'tableIds',
  'tables',
  'winners',
] as const;

/** Taken out of it. */
export const protectedTournamentDetailFields = [
  'addonCount',
  'collectedFromAddons',
  'collectedFromRebuys',
  'collectedFromRegistrations',
  'currentTotalChipBalance',
  'currentBlindLevel',
  'details',
  'detailedState',
  'events',
  'handCount',
  'initialTotalChipBalance',
  'payoutStructure',
  'progression',
  'rebuyCount',
  'roomId',
  'roomData',
  'roomState',
  'spectatorData',
  'state',
  'tableId',
  'tableState',
  'tableStructure',
  'tableStructureHistory',
  'ticketPrizes',
  'tournamentExtraInformation',
  'user',
  'winner',
] as const;

/** The record itself says that it needs a password that this player hasn't given. */
export function isExplicitlyLockedTournament({
  hasPasswordAccess,
  isPasswordProtected,
}: TournamentAccessFlags): boolean {
  return isPasswordProtected === true && hasPasswordAccess !== true;
}

/** Without anything that only players with access may know. */
function redactFields<Value extends object>(value: Value): Value {
  const redacted = { ...value } as JsonRecord;
  for (const field of protectedTournamentListFields) if (field in redacted) redacted[field] = [];
  for (const field of protectedTournamentDetailFields) delete redacted[field];
  if ('viewerRoomId' in redacted) redacted.viewerRoomId = null;
  return redacted as Value;
}

export function redactTournamentRecord(record: TournamentRecord): TournamentRecord {
  if (!isExplicitlyLockedTournament(record)) return record;
  const redacted = redactFields(record) as TournamentRecord & { live?: unknown };
  if (isRecord(redacted.live)) redacted.live = redactLive(redacted.live);
  return redacted;
}

/** A whole answer about one tournament: its own fields, and those of its parts. */
export function redactTournamentDetails<Details extends object>(
  details: Details,
  flags: TournamentAccessFlags,
): Details {
  if (!isExplicitlyLockedTournament(flags)) return details;
  const redacted = { ...redactFields(details) } as JsonRecord;
  if (isRecord(redacted.live)) redacted.live = redactLive(redacted.live);
  if (isRecord(redacted.tournament)) redacted.tournament = redactFields(redacted.tournament);
  return redacted as Details;
}

function redactLive(live: JsonRecord): JsonRecord {
  return { ...redactFields(live), viewerRoomId: null };
}
