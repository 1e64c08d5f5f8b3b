/*
 * Checks the rules for choosing tournaments, auditing chips and sorting standings, then the
 * timeline and the summaries made from a history of events. Small builders make records and events
 * with only the fields a case needs, and casts cover the rest. Expectations mostly use
 * toMatchObject, which ignores further fields of an object but still demands arrays of the same
 * length.
 */
import { describe, expect, it } from 'vitest';
import type { StructureEvent, StructureHistory, TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import { buildPlayerJourney, summarizeProgression } from './progression/progressionSummary';
import { groupProgressionEvents } from './progression/timeline';
import { computeChipAudit, selectRankingsTournaments, sortStandings } from './rankingsRules';

function create(changes: Partial<TournamentRankingsRecord>): TournamentRankingsRecord {
  return { gameId: 'g', status: 'running', startTime: '2026-01-01T12:00:00Z', ...changes } as TournamentRankingsRecord;
}

it('shows what goes on, then the newest that are over, then the next to come', () => {
  const at = (day: number): string => new Date(Date.UTC(2026, 0, day)).toISOString();
  // The number in the id is also the day of the start, so a higher number means a later
  // tournament.
  const list = (status: string, count: number): TournamentRankingsRecord[] =>
    Array.from({ length: count }, (_, index) =>
      create({ gameId: `${status}-${index + 1}`, status, startTime: at(index + 1) }),
    );
  // Of 15 completed and 12 in registration 10 each are kept, and the one in late registration is
  // added: 21. "registering" belongs to no group and drops out. The capitals show that the case of
  // a status does not matter.
  const all = [
    ...list('COMPLETED', 15),
    ...list('registration', 12),
    ...list('late_registration', 1),
    ...list('registering', 1),
  ];
  const shown = selectRankingsTournaments(all, 'all').map(({ gameId }) => gameId);
  expect(shown).toHaveLength(21);
  expect([shown[0], shown[1], shown[10], shown[11]]).toEqual([
    'late_registration-1',
    'COMPLETED-15',
    'COMPLETED-6',
    'registration-1',
  ]);
  // With a filter chosen the limit of ten does not apply.
  expect(selectRankingsTournaments(all, 'completed')).toHaveLength(15);
});

// Three rebuys of 100 on top of 900 make 1200 expected chips. A balance of 1200.2 is within the
// rounding of 0.3, 1200.4 is not. In the last case rebuyChips is 0, which counts as known and is
// not replaced by the starting chips, so 900 stay expected.
it.each([
  [{ currentTotalChipBalance: 1200.2 }, { showsGrowth: true, isVerified: true }],
  [{ currentTotalChipBalance: 1200.4 }, { showsGrowth: true, isVerified: false }],
  [
    { currentTotalChipBalance: 1200, rebuyChips: 0 },
    { hasExtraChips: false, expected: 900 },
  ],
])('counts the chips after: %o', (changes, expected) => {
  const tournament = create({
    status: 'completed',
    initialTotalChipBalance: 900,
    rebuyCount: 3,
    startingChips: 100,
    ...changes,
  });
  expect(computeChipAudit(tournament)).toMatchObject({ isFinished: true, ...expected });
});

it('ranks players without a place last', () => {
  // Player d has position 0, which means no position, so rank 3 counts. Player a has neither and
  // goes last.
  const rows = [
    { userId: 'a' },
    { userId: 'b', rank: 2 },
    { userId: 'c', position: 1 },
    { userId: 'd', position: 0, rank: 3 },
  ];
  expect(sortStandings(rows as never).map(({ userId }) => userId)).toEqual(['c', 'b', 'd', 'a']);
});

describe('the course of a tournament', () => {
  // Counted up across the tests of this block, so no two events share a number.
  let seq = 0;
  // Seconds are passed on as milliseconds, so that fractions such as 11.5 survive.
  const at = (seconds: number): string => new Date(Date.UTC(2026, 0, 1, 10, 0, 0, seconds * 1000)).toISOString();
  const event = (type: string, seconds: number, details: object = {}): StructureEvent =>
    ({
      seq: (seq += 1),
      type,
      timestamp: at(seconds),
      playersRemaining: 9,
      tablesActive: 2,
      ...details,
    }) as StructureEvent;
  const out = (position: number, seconds: number): StructureEvent =>
    event('player_elimination', seconds, {
      position,
      playerId: `p${position}`,
      tableNumber: 1,
      eliminatedBy: [{ playerId: 'p1', username: 'Ann' }],
    });
  const move = (playerId: string, seconds: number, batchId?: string): StructureEvent =>
    event('player_move', seconds, {
      playerId,
      fromTableNumber: 1,
      toTableNumber: 2,
      toSeatNumber: 3,
      chips: 5,
      reason: 'balance',
      batchId,
    });

  it('gathers moves of one batch, and puts those who went out together in order', () => {
    // Batch b1 has two moves and becomes a group; p2 has no batch and p4 is alone in b2, so both
    // stay single. The gap from 13 to 15.5 seconds separates 9, 8, 7 from 6, 4. The table break
    // keeps 5 behind 4, although only 0.2 seconds lie between them.
    const entries = groupProgressionEvents([
      move('p1', 0, 'b1'),
      move('p2', 0),
      move('p3', 1, 'b1'),
      move('p4', 1, 'b2'),
      out(9, 10),
      out(7, 11.5),
      out(8, 13),
      out(6, 15.5),
      out(4, 16),
      event('table_break', 16.1),
      out(5, 16.2),
    ]);
    const names = entries.map((entry) => {
      if (entry.type === 'grouped_moves') return `${entry.moves.length} moves`;
      return entry.type === 'player_elimination' ? entry.position : entry.type;
    });
    expect(names).toEqual(['2 moves', 'player_move', 'player_move', 9, 8, 7, 6, 4, 'table_break', 5]);
  });

  it('tells a player’s way from the first seat to the prize', () => {
    const seat = { playerId: 'p1', username: 'Ann', seatNumber: 4, chips: 100 };
    const history = {
      version: 1,
      totalPlayers: 9,
      totalTables: 2,
      events: [
        event('tournament_start', 0, { tables: [{ tableId: 't', tableNumber: 7, players: [seat] }] }),
        move('p1', 5),
        out(2, 9),
        event('tournament_end', 9, {
          winnerId: 'p1',
          winnerUsername: 'Ann',
          winnerPrize: 50,
          totalHands: 30,
          durationMinutes: 12,
        }),
      ],
    } satisfies StructureHistory;
    const journey = buildPlayerJourney(history, 'p1');
    expect(journey).toMatchObject([
      { event: 'Started', tableNumber: 7, seatNumber: 4 },
      { event: 'Moved', toTableNumber: 2 },
      { event: 'Won', prize: 50 },
    ]);
    // No seat at the start is listed for p2, so the journey consists of the elimination alone.
    expect(buildPlayerJourney(history, 'p2')).toMatchObject([
      { event: 'Eliminated', position: 2, eliminatedBy: 'Ann' },
    ]);
    expect(summarizeProgression(history)).toMatchObject({
      isComplete: true,
      totalMoves: 1,
      durationMinutes: 12,
      winner: { prize: 50 },
    });
  });
});
