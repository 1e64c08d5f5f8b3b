/*
 * Checks backgrounds from entry to plan. The first group tries the registry and the messages of
 * the validator; the second gives presets to the planner and looks at the kind, styles and motion
 * that come out. Small changes to one sound entry, `hall`, make most of the broken cases.
 */
import { describe, expect, it } from 'vitest';
import { toCompositeBackgroundPreset } from './buildBackgroundPreset';
import { emberForgeBackground } from './emberForge';
import { gameRoomBackgroundCatalog, defaultGameRoomBackgroundRegistry } from './gameRoomBackgroundCatalog';
import type { GameRoomBackgroundPreset } from './GameRoomBackgroundPreset';
import { createGameRoomBackgroundRegistry } from './GameRoomBackgroundRegistry';
import { resolveBackgroundRenderPlan } from './planBackground';
import { validateBackgroundPreset } from './validateBackgroundPreset';

const cashTable = { viewport: 'desktop', isTournamentTable: false, isFinalTournamentTable: false } as const;
/**
 * Sound as it stands, so an issue found after a change comes from that change.
 */
const hall = { name: 'hall', displayName: 'Hall', swatch: '#123', source: { kind: 'native' } };

describe('the list of rooms', () => {
  it('holds every room of the menu', () => {
    const names = defaultGameRoomBackgroundRegistry.list().map(({ name }) => name);
    expect(names).toEqual(gameRoomBackgroundCatalog.map(({ name }) => name));
  });

  it('registers none of several entries that share a name, and lets nobody replace the default', () => {
    // The first 'hall' is taken in, the copy named 'default' is skipped, and the second 'hall'
    // finds its name in use: the name is marked invalid and the first one removed as well.
    const registry = createGameRoomBackgroundRegistry([hall, { ...hall, name: 'default' }, { ...hall }]);
    expect(registry.list().map(({ displayName }) => displayName)).toEqual(['Room Default']);
    // The reason is 'invalid' because the name was among the entries. One that was never there
    // would be 'missing'.
    expect(registry.resolve('hall')).toMatchObject({ didFallback: true, fallbackReason: 'invalid' });
    // An empty name counts as no request, hence the null.
    expect(registry.resolve('')).toMatchObject({ requestedName: null, fallbackReason: 'missing' });
  });

  it.each<[object, string[]]>([
    [{}, []],
    [
      { swatch: 'UrL  (x)', price: 3 },
      ['price: is unsupported', 'swatch: must be a CSS color or gradient without an image URL'],
    ],
    [
      { source: { kind: 'canvas', sceneId: 'Sea', fallbackStyle: {} } },
      ['source.sceneId: must be a lowercase stable scene id'],
    ],
    [
      {
        source: {
          kind: 'image',
          responsive: { desktop: { src: 'a', fit: 'stretch' }, mobile: { src: 'a', position: '' } },
        },
      },
      [
        'source.responsive.desktop.fit: must be cover, contain, or fill',
        'source.responsive.mobile.position: must be a non-empty CSS position',
      ],
    ],
    [{ source: { kind: 'video' } }, ['source.kind: must be native, image, css, canvas, or composite']],
  ])('%o: %o', (change, issues) => {
    // The change is spread over `hall` and replaces `source` as a whole. The issues are compared
    // in order, so `price` must come before `swatch`.
    const found = validateBackgroundPreset({ ...hall, ...change }).issues;
    expect(found.map(({ path, message }) => `${path}: ${message}`)).toEqual(issues);
  });
});

describe('what is drawn behind a table', () => {
  it('is the picture of the room’s kind unless the player chose another', () => {
    // Only the final flag is set, and `isTournamentTable` stays false: the final picture must come
    // from that flag alone.
    const finalTable = { ...cashTable, isFinalTournamentTable: true };
    const native = resolveBackgroundRenderPlan(gameRoomBackgroundCatalog[0]!, finalTable, false);
    expect(native).toMatchObject({ kind: 'native', usedFallback: false });
    expect(native).toHaveProperty('src', expect.stringContaining('desktop-tournament-final-background.webp'));
    // The empty swatch makes it unsound. It goes straight to the planner, past any registry, so
    // the planner itself must turn to the default.
    const broken = { ...hall, swatch: '' } as GameRoomBackgroundPreset;
    expect(resolveBackgroundRenderPlan(broken, cashTable, false)).toMatchObject({
      presetName: 'default',
      usedFallback: true,
    });
  });

  it('moves only while it is seen by somebody who wishes motion', () => {
    const planned = (prefersReducedMotion: boolean, isVisible: boolean) =>
      resolveBackgroundRenderPlan(emberForgeBackground, cashTable, prefersReducedMotion, isVisible);
    // Layer 0 of this preset is 'forge-heat', the glow, which has an animation of its own.
    const heatOf = (plan: ReturnType<typeof planned>) => (plan.kind === 'css' ? plan.layers[0]!.style : {});
    expect(heatOf(planned(false, true)).animation).toContain('game-room-background-ember-heat');
    // A hidden page pauses the animation and doesn't remove it, so it can go on from where it
    // stood.
    expect(heatOf(planned(false, false)).animationPlayState).toBe('paused');
    // With reduced motion the property must be absent altogether, not merely paused.
    expect(heatOf(planned(true, true))).not.toHaveProperty('animation');
  });

  it('keeps the artwork of a room whose layers can’t be drawn', () => {
    const layer = { key: 'haze', style: {} };
    // The same layer, key included, is laid both behind and in front of the artwork.
    const painted = toCompositeBackgroundPreset({
      ...hall,
      artwork: { desktop: { src: 'a.webp' }, mobile: { src: 'b.webp', position: 'top' } },
      style: {},
      fallbackStyle: { color: 'red' },
      backdropLayers: [layer],
      overlayLayers: [layer],
    });
    // No wish for less motion was given, yet the fallback is planned as 'reduced'. The red comes
    // from `fallbackStyle`, and 'cover' was filled in when the preset was built, as the desktop
    // artwork names no fit.
    expect(resolveBackgroundRenderPlan(painted, cashTable, false)).toMatchObject({
      kind: 'composite',
      fit: 'cover',
      style: { color: 'red' },
      backdropLayers: [],
      motion: 'reduced',
      usedFallback: true,
    });
  });
});
