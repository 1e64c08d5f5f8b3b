/*
 * Describes a recorded tournament for one player, once as an entry with that player's own result
 * and once as the list of places. Both depend on `result`: when it is null, the entry keeps only
 * what was announced and the leaderboard is empty. Amounts are turned into dollars here, whatever
 * the tournament.
 */
import { toIsoTime } from '../ground/clock';
import { toDollars } from '../ground/money';
import type { HandGuest } from '../tables/SettledHand';
import type { OwnResult, TournamentRecord } from './TournamentRecord';

/** Who may not see the result learns what the schedule told everybody, and no more. */
export function describeTournament(record: TournamentRecord, owner: HandGuest) {
  // Spreading a null `result` adds no fields, so the hidden ones are absent, not null.
  const { endedAt, game, id, isProtected, name, result, startedAt, status } = record;
  return {
    tournamentGameId: id,
    name,
    gameType: game.toUpperCase(),
    status,
    startTime: toIsoTime(startedAt),
    endTime: endedAt === null ? null : toIsoTime(endedAt),
    buyIn: toDollars(record.buyIn),
    entryFee: toDollars(record.entryFee),
    isPasswordProtected: isProtected,
    hasPasswordAccess: result !== null,
    ...(result && {
      tournamentTemplateId: record.templateId,
      prizePool: toDollars(record.prizePool),
      totalPlayers: record.players,
      totalHandCount: record.hands,
      user: { ...owner, ...describeResult(result) },
    }),
  };
}

/**
 * Position and elimination time may be null while the player is still in; a null time must not
 * reach the conversion.
 */
function describeResult({ addOns, eliminatedAt, position, prize, rebuys }: OwnResult) {
  return {
    position,
    prize: toDollars(prize),
    eliminatedAt: eliminatedAt === null ? null : toIsoTime(eliminatedAt),
    rebuyCount: rebuys,
    addonCount: addOns,
  };
}

/** Empty for who may not see it. */
export function describeLeaderboard({ places, result }: TournamentRecord, owner: HandGuest) {
  if (!result) return [];
  // Places count from 1, so index 2 is position 3. If that is the owner's position, the owner
  // passed in replaces the recorded id and name; a null position matches no place.
  return places.map(([userId, username, prize], index) => {
    const position = index + 1;
    return { position, ...(position === result.position ? owner : { userId, username }), prize: toDollars(prize) };
  });
}
