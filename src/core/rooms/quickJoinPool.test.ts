/*
 * Pins down which marks make a table one of a money quick-join pool, by spoiling one mark of a
 * sound example at a time.
 */
import { describe, expect, it } from 'vitest';
import { isQuickJoinPoolRoom } from './quickJoinPool';

describe('isQuickJoinPoolRoom', () => {
  const pool = { seatingMode: 'pool', quickJoinGroupId: 'low', currencyType: 'fiat' };
  // A group id of blanks fails because it is trimmed first.
  it.each([
    [pool, true],
    [{ ...pool, quickJoinGroupId: ' ' }, false],
    [{ ...pool, seatingMode: 'manual' }, false],
    [{ ...pool, currencyType: 'tournament_chips' }, false],
    [{ ...pool, tournamentId: 't1' }, false],
    [null, false],
  ])('%j: %s', (room, isPool) => {
    expect(isQuickJoinPoolRoom(room)).toBe(isPool);
  });
});
