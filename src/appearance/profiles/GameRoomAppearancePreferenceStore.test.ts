/*
 * Exercises one room's store and the registry that keeps a store for each room. The cases lean on
 * object identity: an unchanged look must keep the very same snapshot, and listeners must hear of
 * real changes only. They also pin down that a profile with one unresolvable name changes nothing.
 */
import { describe, expect, it, vi } from 'vitest';
import { createGameRoomBackgroundRegistry } from '../backgrounds/GameRoomBackgroundRegistry';
import { createTableAppearanceRegistry } from '../tables/TableAppearanceRegistry';
import { defaultAppearanceProfileRegistry } from './appearanceProfileCatalog';
import { createGameRoomAppearancePreferenceStore } from './GameRoomAppearancePreferenceStore';
import { GameRoomAppearancePreferenceRegistry } from './gameRoomAppearancePreferences';

describe('the look of a room', () => {
  it('changes by known names only, and tells of real changes', () => {
    const store = createGameRoomAppearancePreferenceStore();
    const listener = vi.fn();
    const unsubscribe = store.subscribe(listener);
    const classic = store.getSnapshot();
    expect(classic.profileName).toBe('classic');

    expect(store.setPotTray('mud')).toEqual({ accepted: false, snapshot: classic });
    // The deck is already 'classic', so the call is accepted yet keeps the snapshot object; toBe
    // checks that, where toEqual would also pass for a copy.
    expect(store.setCardDeck('classic').snapshot).toBe(classic);
    expect(listener).not.toHaveBeenCalled();

    const { snapshot } = store.setTable('obsidian-ember');
    expect(snapshot).toMatchObject({
      tableName: 'obsidian-ember',
      table: { name: 'obsidian-ember' },
      profileName: null,
    });
    expect(listener).toHaveBeenCalledTimes(1);

    unsubscribe();
    // The profile name is worked out from the six choices, so restoring the table by hand brings
    // 'classic' back without applying a profile.
    expect(store.setTable('default').snapshot.profileName).toBe('classic');
    expect(listener).toHaveBeenCalledTimes(1);
  });

  it('takes a profile whole or not at all', () => {
    const store = createGameRoomAppearancePreferenceStore();
    const { snapshot } = store.applyProfile('obsidian-heat');
    expect(snapshot).toMatchObject({ backgroundName: 'obsidian-ember', flopRevealAnimationName: 'snap' });
    expect(store.setOverlayEffect('none').snapshot).toBe(snapshot);

    // The profile itself is found here, but this background registry does not know the background
    // it names, so none of its six choices is taken.
    const bare = createGameRoomAppearancePreferenceStore({ backgroundRegistry: createGameRoomBackgroundRegistry() });
    expect(bare.applyProfile('obsidian-heat')).toEqual({ accepted: false, snapshot: bare.getSnapshot() });
    expect(bare.getSnapshot().profileName).toBe('classic');
  });

  it('can take every profile of the menu', () => {
    const store = createGameRoomAppearancePreferenceStore();
    // Collecting the refused profiles, not a count, makes a failure print their names.
    const refused = defaultAppearanceProfileRegistry.list().filter(({ name }) => !store.applyProfile(name).accepted);
    expect(refused.map(({ name }) => name)).toEqual([]);
  });

  it('is remembered for each room', () => {
    const rooms = new GameRoomAppearancePreferenceRegistry({ tableRegistry: createTableAppearanceRegistry() });
    const store = rooms.get('1');
    expect(rooms.get('1')).toBe(store);
    // Room ids are not trimmed: ' 1' is a room of its own, although a blank id is refused.
    expect(rooms.get(' 1')).not.toBe(store);
    rooms.resetRoom('1');
    expect(rooms.get('1')).not.toBe(store);
    expect(() => rooms.get(' ')).toThrow('A non-empty roomId is required for a GameRoom appearance preference');
  });
});
