/*
 * Pins down how profiles are looked up, by name and by the six choices they make, and which lists
 * the registry refuses to be built from. Most cases start from the catalogue's first profile and a
 * blue variant of it.
 */
import { describe, expect, it } from 'vitest';
import { appearanceProfileCatalog, defaultAppearanceProfileRegistry } from './appearanceProfileCatalog';
import type { GameRoomAppearanceProfile } from './GameRoomAppearanceProfile';
import { createAppearanceProfileRegistry } from './GameRoomAppearanceProfileRegistry';

const classic = appearanceProfileCatalog[0]!;
/**
 * Differs from classic in its table as well as its name, because two profiles with the same six
 * choices are refused.
 */
const blue: GameRoomAppearanceProfile = { ...classic, name: 'blue', tableName: 'blue', swatch: '#00f' };

describe('profiles', () => {
  it('are found by name and by the choices they make', () => {
    // Classic stands second here, which shows that the fallback goes by name and not by position.
    const registry = createAppearanceProfileRegistry([blue, classic]);
    expect(registry.resolve('blue')).toMatchObject({ profile: { name: 'blue', swatch: '#00f' }, didFallback: false });
    expect(registry.resolve('green')).toMatchObject({ profile: { name: 'classic' }, didFallback: true });
    expect(registry.match({ ...classic })?.name).toBe('classic');
    expect(registry.match({ ...classic, potTrayName: 'silk-scarf' })).toBeNull();
    expect(registry.match({ ...classic, potTrayName: undefined })).toBeNull();
    expect(registry.match(null)).toBeNull();
  });

  // Apart from the second case, the lists lack classic too and still expect another message, so
  // emptiness, duplicates and faulty fields must be reported before the missing default. In [blue,
  // blue] the repeated name must be reported before the repeated selection.
  it.each<[string, Partial<GameRoomAppearanceProfile>[]]>([
    ['At least one GameRoom appearance profile is required', []],
    ["Missing default GameRoom appearance profile 'classic'", [blue]],
    ['Duplicate GameRoom appearance profile: blue', [blue, blue]],
    ["Duplicate GameRoom appearance profile selection: 'blue' and 'azure'", [blue, { ...blue, name: 'azure' }]],
    ['Invalid GameRoom appearance profile name: deep--blue', [{ ...blue, name: 'deep--blue' }]],
    ["GameRoom appearance profile 'blue' needs a display name", [{ ...blue, displayName: ' ' }]],
    ["GameRoom appearance profile 'blue' has an empty selection", [{ ...blue, tableName: '' }]],
    ["GameRoom appearance profile 'blue' needs a swatch", [{ ...blue, swatch: [] }]],
    ["GameRoom appearance profile 'blue' needs a swatch", [{ ...blue, swatch: ['red', 'URL (a)'] }]],
  ])('%s', (message, entries) => {
    // Given a string, toThrow looks for it anywhere in the error's message.
    expect(() => createAppearanceProfileRegistry(entries as GameRoomAppearanceProfile[])).toThrow(message);
  });

  it('stand in the order of the menu', () => {
    const names = defaultAppearanceProfileRegistry.list().map(({ name }) => name);
    // Only the first and the last two places are fixed, so profiles can be added between them.
    expect([names[0], ...names.slice(-2)]).toEqual(['classic', 'pixel-paradise', 'high-roller-arcade']);
  });
});
