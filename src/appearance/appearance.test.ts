/*
 * Checks which felt picture a table's context leads to, and how the store of a room's look takes,
 * refuses and announces choices. The store is tried first as a fresh instance, then through the
 * shared collection that hands out one for each room id.
 */
import { describe, expect, it, vi } from 'vitest';
import { gameRoomAppearancePreferences } from './gameRoomAppearancePreferences';
import { GameRoomAppearancePreferenceStore } from './GameRoomAppearancePreferenceStore';
import { resolveNativeTableArtwork, type NativeArtworkContext } from './tables/nativeTableArtwork';

describe('the felt of a table', () => {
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
    // ' AoF' and 'High ' still give `-high`, so case and outer spaces don't count. 'constructor'
    // must give `-low`: plain objects inherit a member of that name, which a bare lookup by key
    // would find.
    expect(resolveNativeTableArtwork({ ...context, viewport: 'mobile' })).toContain(
      `/images/table/mobile-game-table${suffix}.svg?appearance-rev=`,
    );
  });
});

describe('the look of a room', () => {
  it('changes by known names only, and tells of real changes', () => {
    const store = new GameRoomAppearancePreferenceStore();
    const listener = vi.fn();
    const unsubscribe = store.subscribe(listener);
    const classic = store.getSnapshot();
    expect(classic.profileName).toBe('classic');

    expect(store.setPotTray('marble')).toEqual({ accepted: false, snapshot: classic });
    // Choosing the deck already in use must return the same snapshot object, so that comparing by
    // identity shows no change.
    expect(store.setCardDeck('classic').snapshot).toBe(classic);
    expect(listener).not.toHaveBeenCalled();

    // One deck that differs is enough for the six choices to match no profile, hence the null
    // name.
    const { snapshot } = store.setCardDeck('neon-pulse');
    expect(snapshot).toMatchObject({ cardDeckName: 'neon-pulse', cardDeck: { name: 'neon-pulse' }, profileName: null });
    expect(listener).toHaveBeenCalledTimes(1);

    unsubscribe();
    // This is a real change back from 'neon-pulse', yet the count stays at one because the
    // listener has left.
    expect(store.applyProfile('classic').snapshot.profileName).toBe('classic');
    expect(listener).toHaveBeenCalledTimes(1);
  });

  it('is remembered for each room', () => {
    expect(gameRoomAppearancePreferences.get('1')).toBe(gameRoomAppearancePreferences.get('1'));
    expect(gameRoomAppearancePreferences.get('1')).not.toBe(gameRoomAppearancePreferences.get('2'));
    expect(() => gameRoomAppearancePreferences.get(' ')).toThrow('A non-empty roomId is required');
  });
});
