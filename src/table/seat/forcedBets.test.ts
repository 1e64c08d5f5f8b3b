/*
 * Checks how an amount in front of a seat is read as a blind or an ante, and how an announced bet
 * is tidied or refused. Each row of the table overrides a few neutral values, so it names only
 * what decides its case.
 */
import { expect, it } from 'vitest';
import { inferBlindBadge, normalizeBlindPostCue, type SeatBet } from './forcedBets';

/**
 * The ante of 1 must not count at a texas cash table: otherwise the small blind's 0.5 would fall
 * under it and give null.
 */
const cash = { smallBlind: 0.5, bigBlind: 1, ante: 1, gameType: 'texas', isTournamentTable: false };
/**
 * A blind may include the ante here: 0.5 + 0.1 makes 0.6 an SB, while 0.1 alone from a blind stays
 * open unless its badge says ante.
 */
const tournament = { ...cash, ante: 0.1, isTournamentTable: true };
const aof = { ...cash, ante: 2, gameType: 'aof', stateName: 'turn' };

it.each<[Partial<SeatBet>, string | null]>([
  [{ ...cash, bet: 0.5, isSmallBlind: true }, 'SB'],
  [{ ...cash, bet: 0.75, isSmallBlind: true }, null],
  [{ ...cash, bet: 1, isBigBlind: true }, 'BB'],
  [{ ...cash, bet: 1, isBigBlind: true, stateName: 'flop' }, null],
  [{ ...cash, bet: 0, isBigBlind: true }, null],
  [{ ...tournament, bet: 0.1 }, 'ANTE'],
  [{ ...tournament, bet: 0.1, isSmallBlind: true }, null],
  [{ ...tournament, bet: 0.1, isSmallBlind: true, badgeAction: 'ante' }, 'ANTE'],
  [{ ...tournament, bet: 0.6, isSmallBlind: true }, 'SB'],
  [{ ...aof, bet: 2 }, 'ANTE'],
])('reads %o as %s', (seat, label) => {
  const others = { isSmallBlind: false, isBigBlind: false, badgeAction: undefined, stateName: 'preFlop' };
  expect(inferBlindBadge({ ...others, ...seat } as SeatBet)).toBe(label);
});

it('takes an announced bet only when it is complete', () => {
  // The spaces around the key and the player's id are there to be trimmed.
  const cue = { key: ' k ', gameId: 'g1', handId: 'h1', playerId: 'u1 ', kind: 'bigBlind', amount: 2 } as const;
  expect(normalizeBlindPostCue(cue)).toEqual({ ...cue, key: 'k', playerId: 'u1', label: 'BB' });
  expect(normalizeBlindPostCue({ ...cue, playerId: ' ' })).toBeNull();
  expect(normalizeBlindPostCue({ ...cue, amount: 0 })).toBeNull();
});
