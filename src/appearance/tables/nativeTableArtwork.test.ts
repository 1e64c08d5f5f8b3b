/*
 * Checks which felt is chosen for a mix of tournament, game, stake and coin, judged by the suffix
 * in the file name.
 */
import { describe, expect, it } from 'vitest';
import { resolveNativeTableArtwork, type NativeArtworkContext } from './nativeTableArtwork';

describe('the felt of a table', () => {
  // 'constructor' stands for a key that every plain object inherits; it must count as an unknown
  // stake level and give the low felt.
  it.each<[string, Omit<NativeArtworkContext, 'viewport'>]>([
    ['', { gameType: 'texas', stakeLevel: 'high', currencyType: 'crypto', currency: 'usdt' }],
    ['-tournament', { gameType: 'aof', isTournamentTable: true }],
    ['-tournament-final', { gameType: 'aof', isTournamentTable: true, isFinalTournamentTable: true }],
    ['-high', { gameType: ' AoF', stakeLevel: 'High ' }],
    ['-low', { gameType: 'aof', stakeLevel: 'constructor' }],
    ['-mid', { gameType: 'aof', stakeLevel: 'mid', currencyType: 'fiat', currency: 'USDT' }],
    ['-usdt', { gameType: 'aof', stakeLevel: 'mid', currencyType: 'crypto', currency: 'USDT' }],
    ['-mid', { gameType: 'aof', stakeLevel: 'mid', currencyType: 'crypto', currency: 'btc' }],
  ])('game-table%s: %o', (suffix, context) => {
    // The revision itself is left open. Since '.svg?' follows the suffix directly, the empty
    // suffix can't match '-low' by accident.
    expect(resolveNativeTableArtwork({ ...context, viewport: 'mobile' })).toContain(
      `/images/table/mobile-game-table${suffix}.svg?appearance-rev=`,
    );
  });
});
