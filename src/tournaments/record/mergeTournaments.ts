/*
 * Lays live rows or lobby details over the tournaments of the schedule. Both ways run through one
 * loop that matches by gameId and hands each pair to its own merge function, which builds a new
 * record, redacts it and logs it. The schedule decides which tournaments exist and in what order;
 * the sources only update them.
 */
import { statusOrRegistration } from '../../core/model/readTournament';
import type { TournamentRecord } from '../../protocol/tournament';
import { redactTournamentRecord } from '../access/redaction/redactTournament';
import { logMergeDebug, logMissingDetails } from './lobbyDiagnostics';
import { noneRemaining } from './normalizeTournaments';

/**
 * The base is the record from the schedule, or the result of an earlier merge for the same game.
 */
type Merge = (base: TournamentRecord, source: TournamentRecord) => TournamentRecord;

/** The counters of this moment over a row of the schedule, which keeps its names, times and money. */
export const mergeLiveRow: Merge = (base, live) => {
  const status = statusOrRegistration(live.status);
  const isOver = isTerminal(status);
  // Redaction comes after the merge, so it is given the live password flags where there are any.
  // The rooms stay those of the schedule, even when the tournament is over.
  const merged = redactTournamentRecord({
    ...base,
    status,
    registeredPlayerCount: live.registeredPlayerCount,
    isUserRegistered: live.isUserRegistered,
    activePlayerCount: isOver ? 0 : live.activePlayerCount,
    playersRemaining: isOver ? 0 : live.playersRemaining,
    scheduledBreakActive: live.scheduledBreakActive,
    addonBreakActive: live.addonBreakActive,
    currentLevel: live.currentLevel,
    serverTime: live.serverTime,
    updatedAt: live.updatedAt ?? base.updatedAt,
    isPasswordProtected: live.isPasswordProtected ?? base.isPasswordProtected,
    hasPasswordAccess: live.hasPasswordAccess ?? base.hasPasswordAccess,
  });
  // Tells in the log whether the counts came from the live row or were set to 0 because the
  // tournament ended.
  const count = isOver ? 'lobbyLiveRows-terminal-clear' : 'lobbyLiveRows';
  logMergeDebug(base, live, merged, {
    status: 'lobbyLiveRows',
    activeRooms: 'schedule-base',
    activePlayerCount: count,
    playersRemaining: count,
    isUserRegistered: 'lobbyLiveRows',
  });
  return merged;
};

/** What only the details say over a row of the schedule. */
export const mergeLobbyDetails: Merge = (base, details) => {
  const status = statusOrRegistration(details.status);
  const isOver = isTerminal(status);
  // Later spreads win, so the order is the rule: details over the schedule, then the schedule's
  // terms over the details, and the emptying of a finished tournament over everything. The three
  // counts are written out because an unsaid count must clear the old one, which withoutUnsaid
  // would prevent.
  const merged = redactTournamentRecord({
    ...base,
    ...withoutUnsaid(details),
    // Details name the tournament by its game only.
    tournamentId: base.tournamentId || details.tournamentId,
    gameId: base.gameId,
    name: details.name || base.name,
    startTime: details.startTime || base.startTime,
    status,
    ...keepTerms(base),
    activePlayerCount: details.activePlayerCount,
    playersRemaining: details.playersRemaining,
    remainingPlayerCount: details.remainingPlayerCount,
    ...(isOver && { ...noneRemaining, activeRooms: [] }),
  });
  const source = isOver ? 'lobbyDetails-terminal-clear' : 'lobbyDetails';
  logMergeDebug(base, details, merged, {
    status: 'lobbyDetails',
    activeRooms: source,
    activePlayerCount: source,
    playersRemaining: source,
  });
  return merged;
};

export function mergeLiveRowsIntoSchedule(
  records: readonly TournamentRecord[],
  liveRows: readonly TournamentRecord[],
): TournamentRecord[] {
  return mergeByGameId(records, liveRows, mergeLiveRow);
}

export function mergeDetailsIntoSchedule(
  records: readonly TournamentRecord[],
  details: readonly TournamentRecord[],
): TournamentRecord[] {
  // Must see the details as they arrived, since the merged list no longer tells which games had
  // none.
  logMissingDetails(records, details);
  return mergeByGameId(records, details, mergeLobbyDetails);
}

function mergeByGameId(
  records: readonly TournamentRecord[],
  sources: readonly TournamentRecord[],
  merge: Merge,
): TournamentRecord[] {
  // Records without a gameId are dropped here, as nothing could be matched to them. Of two with
  // the same id the later one stays, at the place of the first.
  const byGameId = new Map(records.filter(({ gameId }) => gameId).map((record) => [record.gameId, record]));
  for (const source of sources) {
    const record = byGameId.get(source.gameId);
    // A source for a game outside the schedule is ignored. Several sources for one game are
    // applied in turn, each on the result of the last.
    if (record) byGameId.set(source.gameId, merge(record, source));
  }
  // Setting a key again keeps its place in a Map, so the order of the schedule survives.
  return [...byGameId.values()];
}

/** The schedule alone knows a tournament's money, limits and registration. */
function keepTerms(base: TournamentRecord): Partial<TournamentRecord> {
  // Copies undefined values too, so a term the schedule lacks is not filled in from the details.
  return {
    buyIn: base.buyIn,
    entryFee: base.entryFee,
    prizePool: base.prizePool,
    guaranteedPrizePool: base.guaranteedPrizePool,
    currency: base.currency,
    currencyType: base.currencyType,
    minPlayers: base.minPlayers,
    maxPlayers: base.maxPlayers,
    type: base.type,
    isSatellite: base.isSatellite,
    isEvent: base.isEvent,
    registrationEntryMode: base.registrationEntryMode,
    isRegistrationOpen: base.isRegistrationOpen,
    isLateRegistrationActive: base.isLateRegistrationActive,
    registrationEndsAt: base.registrationEndsAt,
    lateRegistrationClosedAt: base.lateRegistrationClosedAt,
  };
}

function withoutUnsaid(record: TournamentRecord): Partial<TournamentRecord> {
  // Only undefined is left out; a null counts as said and replaces the value of the schedule.
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));
}

function isTerminal(status: string): boolean {
  return status === 'completed' || status === 'cancelled';
}
