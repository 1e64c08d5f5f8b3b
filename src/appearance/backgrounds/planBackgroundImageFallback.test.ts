/*
 * Takes backgrounds from the default registry through both planning steps and checks what is left
 * when pictures or scenes fail: their own picture, the native one, or the bare colour.
 */
import { expect, test } from 'vitest';
import { defaultGameRoomBackgroundRegistry } from './gameRoomBackgroundCatalog';
import { planBackgroundImageFallback } from './planBackgroundImageFallback';
import { resolveBackgroundRenderPlan } from './planBackground';

const context = { viewport: 'desktop', isTournamentTable: true, isFinalTournamentTable: false } as const;
/**
 * Matches the native picture for the context above: desktop, a tournament, but not its final
 * table.
 */
const NATIVE = 'desktop-tournament-background.webp';

test.each([
  ['default', [], 'desktop-tournament-background', null],
  ['default', ['desktop-tournament'], null, 'color'],
  ['royal-marble', [], 'royal-marble-desktop', null],
  ['royal-marble', ['royal-marble'], NATIVE, 'native'],
  ['royal-marble', ['royal-marble', NATIVE], null, 'color'],
  ['underwater', [], null, null],
  ['underwater', ['underwater'], NATIVE, 'native'],
  ['underwater', ['underwater', NATIVE], null, 'color'],
  ['ember-forge', [], null, null],
])('%s, of which %j fail, shows %s (%s)', (name, failing, picture, fallback) => {
  const plan = resolveBackgroundRenderPlan(defaultGameRoomBackgroundRegistry.resolve(name).preset, context, false);
  // A plan may lack either field; flatMap drops the empty array that stands for a missing one.
  const sources = ['src', 'nativeFallbackSrc'].flatMap((field) => (plan as never)[field] ?? []);
  // Pictures fail by a part of their address, scenes by their exact id, so 'underwater' stops the
  // scene but spares the native picture.
  const failedSources = new Set<string>(sources.filter((source) => failing.some((part) => `${source}`.includes(part))));
  const descriptor = planBackgroundImageFallback(plan, failedSources, new Set(failing));
  expect(descriptor.imageFallback).toBe(fallback);
  if (picture === null) expect(descriptor.image).toBeNull();
  else expect(descriptor.image?.src).toContain(picture);
});
