/*
 * Checks the built-in looks against the picture files on disk, and the profiles against the looks
 * they name. Both tests filter for offenders and compare with an empty list, so a failure prints
 * which ones are wrong.
 */
import { existsSync } from 'node:fs';
import { expect, it } from 'vitest';
import { defaultGameRoomBackgroundRegistry, imageBackgroundSources } from './backgrounds/gameRoomBackgroundCatalog';
import { appearanceProfileCatalog } from './profiles/appearanceProfileCatalog';
import { defaultTableAppearanceRegistry } from './tables/defaultTableAppearanceRegistry';
import { imageTablePresetCatalog } from './tables/imageTablePresets';

it.each([
  ['felt', imageTablePresetCatalog],
  ['room', imageBackgroundSources],
])('each %s has its pictures', (_, looks) => {
  const pictures = looks.flatMap(({ desktopSrc, mobileSrc }) => [desktopSrc, mobileSrc]);
  // The path is relative to the working directory, so the tests must run from the folder that
  // holds public.
  expect(pictures.filter((picture) => !existsSync(`public/${picture}`))).toEqual([]);
});

it('each profile finds its felt and its room', () => {
  const isIncomplete = ({ backgroundName, tableName }: (typeof appearanceProfileCatalog)[number]): boolean =>
    defaultGameRoomBackgroundRegistry.resolve(backgroundName).didFallback ||
    defaultTableAppearanceRegistry.resolve(tableName).didFallback;
  expect(appearanceProfileCatalog.filter(isIncomplete)).toEqual([]);
});
