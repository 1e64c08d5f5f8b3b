/*
 * Gathers the backgrounds on offer for a game room into one frozen list and builds the default
 * registry from it. Pictures are first declared by name and swatch, five of them here and the rest
 * taken from the table reference presets, then turned into presets and set between the room's
 * default and the drawn scenes. All of this runs once, when the module loads.
 */
import { canvasBackgroundPresets } from '../scenes/canvasBackgroundPresets';
import { tableReferencePresetCatalog } from '../tables/referencePresets';
import { toImageBackgroundPreset, type ImageBackgroundDeclaration } from './buildBackgroundPreset';
import { emberForgeBackground } from './emberForge';
import { roomDefaultBackground, type GameRoomBackgroundPreset } from './GameRoomBackgroundPreset';
import { createGameRoomBackgroundRegistry } from './GameRoomBackgroundRegistry';
import { synthwaveKlassikBackground } from './synthwaveKlassik/synthwaveKlassikBackground';

/**
 * A reference preset with a live background gets no declaration, so no still pictures are expected
 * under its name.
 */
export const imageBackgroundSources: readonly ImageBackgroundDeclaration[] = Object.freeze([
  describeImage('obsidian-ember', 'Obsidian Ember', 'linear-gradient(90deg, #08090d, #b94b24)'),
  describeImage('arctic-circuit', 'Arctic Circuit', 'linear-gradient(90deg, #061426, #2fb4dc)'),
  describeImage('emerald-deco', 'Emerald Deco', 'linear-gradient(90deg, #062016, #2f7a52)'),
  describeImage('sakura-night', 'Sakura Night', 'linear-gradient(90deg, #251b43, #d65fa4)'),
  describeImage('royal-marble', 'Royal Marble', 'linear-gradient(90deg, #0f1115, #d8c48a)'),
  ...tableReferencePresetCatalog
    .filter(({ liveBackground }) => !liveBackground)
    .map(({ name, displayName, backgroundSwatch }) => describeImage(name, displayName, backgroundSwatch)),
]);

/** In the order of the menu. */
export const gameRoomBackgroundCatalog: readonly GameRoomBackgroundPreset[] = Object.freeze([
  roomDefaultBackground,
  ...imageBackgroundSources.map(toImageBackgroundPreset),
  ...canvasBackgroundPresets,
  emberForgeBackground,
  synthwaveKlassikBackground,
]);

export const defaultGameRoomBackgroundRegistry = createGameRoomBackgroundRegistry(gameRoomBackgroundCatalog);

// Addresses are relative to the page, which may lie in any folder.
function describeImage(name: string, displayName: string, swatch: string): ImageBackgroundDeclaration {
  // The name is also the start of a file name: 'royal-marble' needs both royal-marble-desktop.webp
  // and royal-marble-mobile.webp, so renaming a background means renaming its files.
  const path = `./images/game-room-background/${name}`;
  return { name, displayName, swatch, desktopSrc: `${path}-desktop.webp`, mobileSrc: `${path}-mobile.webp` };
}
