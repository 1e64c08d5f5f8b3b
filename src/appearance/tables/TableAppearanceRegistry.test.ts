/*
 * Tests for the registry of table looks. The first group checks which entries are accepted and
 * what a lookup by name answers when the name is rejected, unknown or no text at all. The second
 * builds a registry of four looks with different conditions and checks which one a given table
 * gets, and that the catalogue for a kind of table is cached.
 */
import { describe, expect, it } from 'vitest';
import { defaultTableAppearanceRegistry } from './defaultTableAppearanceRegistry';
import type { TableAppearanceContext, TableAppearanceSelection } from './roomConditions';
import { fixedTableArtMetadata, type TableAppearancePreset } from './TableAppearancePreset';
import { createTableAppearanceRegistry, TABLE_APPEARANCE_CONTEXT_CACHE_SIZE } from './TableAppearanceRegistry';

/**
 * The cases below override single fields of this table.
 */
const cashTable: TableAppearanceContext = {
  viewport: 'desktop',
  gameType: 'texas',
  currencyType: 'fiat',
  currency: 'usd',
  stakeLevel: 'low',
  tournamentStage: 'none',
};

function preset(name: string, selection?: TableAppearanceSelection): TableAppearancePreset {
  return {
    name,
    displayName: name,
    layoutProfile: 'fixed-table-v1',
    art: fixedTableArtMetadata,
    source: { kind: 'native' },
    selection,
  };
}

describe('the list of table looks', () => {
  it('holds every felt in the order of the menu', () => {
    // Pins just the first two names and the last, so a felt can be added in between without
    // touching this test.
    const names = defaultTableAppearanceRegistry.list().map(({ name }) => name);
    expect(defaultTableAppearanceRegistry.invalidNames.size).toBe(0);
    expect([names[0], names[1], names.at(-1)]).toEqual(['default', 'obsidian-ember', 'native-crypto-xmr']);
  });

  it('registers none of several entries that share a name, and lets nobody replace the default', () => {
    // A display name of blanks makes an entry invalid.
    const broken = { ...preset('broken'), displayName: ' ' };
    const impostor = { ...preset('default'), displayName: 'Mine' };
    const registry = createTableAppearanceRegistry([
      preset('twice'),
      preset('once'),
      preset('twice'),
      broken,
      impostor,
      null,
    ]);
    expect(registry.list().map(({ displayName }) => displayName)).toEqual(['Automatic Table', 'once']);
    // Neither the null entry, which has no name, nor the one that posed as the default is
    // reported.
    expect([...registry.invalidNames]).toEqual(['twice', 'broken']);

    const fallback = { didFallback: true, preset: { name: 'default' } };
    expect(registry.resolve('twice')).toMatchObject({ ...fallback, fallbackReason: 'invalid' });
    expect(registry.resolve('unheard-of')).toMatchObject({ ...fallback, fallbackReason: 'missing' });
    // A request that isn't text is reported as a null name.
    expect(registry.resolve(7)).toMatchObject({ ...fallback, requestedName: null, fallbackReason: 'missing' });
    expect(registry.resolve('default')).toMatchObject({ didFallback: false, fallbackReason: null });
  });
});

describe('the look of one table', () => {
  // `Texas ` must match `texas` despite its capital and blank. `omaha-only` has the highest
  // priority and an empty automatic condition, yet mustn't win where it isn't available. `as-good`
  // ties with `for-everyone`, and the earlier entry wins.
  const registry = createTableAppearanceRegistry([
    preset('for-everyone', { automaticWhen: { gameTypes: ['Texas '] } }),
    preset('omaha-only', { availableWhen: { gameTypes: ['omaha'] }, automaticWhen: {}, automaticPriority: 5 }),
    preset('for-high-stakes', { automaticWhen: { stakeLevels: ['high'] }, automaticPriority: 1 }),
    preset('as-good', { automaticWhen: { gameTypes: ['texas'] } }),
  ]);

  // Columns: requested name, changes to the table, chosen look, way of choosing, reason for a
  // fallback. Asking for `default` leaves the choice to the registry, and that is no fallback.
  it.each<[string, Partial<TableAppearanceContext>, string, string, string | null]>([
    ['as-good', {}, 'as-good', 'explicit', null],
    ['default', {}, 'for-everyone', 'automatic', null],
    ['default', { stakeLevel: 'HIGH' }, 'for-high-stakes', 'automatic', null],
    ['default', { gameType: 'aof' }, 'default', 'default', null],
    ['omaha-only', {}, 'for-everyone', 'automatic', 'unavailable'],
    ['omaha-only', { gameType: ' Omaha' }, 'omaha-only', 'explicit', null],
    ['unheard-of', {}, 'for-everyone', 'automatic', 'missing'],
  ])('%s in %o', (name, context, presetName, selectionMode, fallbackReason) => {
    const choice = registry.resolveForContext(name, { ...cashTable, ...context });
    expect(choice).toMatchObject({
      requestedName: name,
      preset: { name: presetName },
      selectionMode,
      fallbackReason,
      didFallback: fallbackReason !== null,
    });
  });

  it('is worked out once for tables that are alike, and forgotten for the kind that was seen longest ago', () => {
    const catalogOf = (currency: string) => registry.getContextCatalog({ ...cashTable, currency });
    const first = catalogOf('coin 0');
    // Fills the cache exactly, with `coin 0` as its oldest entry.
    for (let index = 1; index < TABLE_APPEARANCE_CONTEXT_CACHE_SIZE; index++) catalogOf(`coin ${index}`);
    const second = catalogOf('coin 1');
    // Reading `coin 1` and then `coin 0` makes them the newest, so the two additions below push
    // out `coin 2` and `coin 3`. This needs a cache of at least four. The odd spelling shows that
    // keys are normalised.
    expect(catalogOf(' COIN 0')).toBe(first);
    catalogOf('one coin more');
    catalogOf('and another');
    expect(catalogOf('coin 0')).toBe(first);
    expect(catalogOf('coin 1')).toBe(second);
  });
});
