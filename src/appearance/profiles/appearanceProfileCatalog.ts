/*
 * Puts together the looks a player can pick and builds the default registry from them. Each look
 * goes through describeProfile, which turns a short tuple of names into a full profile. One group
 * is derived from the table reference presets and spread into the middle of the handwritten list,
 * so its place in the menu is fixed here and its contents come from the other catalog. The list
 * itself is frozen but its entries are not; the registry keeps frozen copies of its own.
 */
import { DEFAULT_CARD_DECK_NAME } from '../../cards/cardDecks';
import { NONE_OVERLAY_EFFECT_NAME } from '../effects/OverlayEffectPreset';
import { NONE_POT_TRAY_NAME } from '../potTrays/PotTrayPreset';
import { tableReferencePresetCatalog } from '../tables/referencePresets';
import type { GameRoomAppearanceProfile } from './GameRoomAppearanceProfile';
import { createAppearanceProfileRegistry } from './GameRoomAppearanceProfileRegistry';

/**
 * All five parts are strings, so the compiler does not notice two that change places.
 * 'neon-district', for example, puts the background 'neon-skyline' before the table
 * 'synthwave-sunset'.
 */
type Look = [background: string, table: string, effect: string, deck: string, flopReveal: string];

/** A felt, a room and a name from one theme. */
export const referenceAppearanceProfiles: readonly GameRoomAppearanceProfile[] = tableReferencePresetCatalog.map(
  ({ name, displayName, profileSwatch, cardDeckName = DEFAULT_CARD_DECK_NAME }) =>
    describeProfile(name, displayName, profileSwatch, [name, name, NONE_OVERLAY_EFFECT_NAME, cardDeckName, 'classic']),
);

/** In the order of the menu. */
export const appearanceProfileCatalog: readonly GameRoomAppearanceProfile[] = Object.freeze([
  describeProfile(
    'classic',
    'Classic',
    ['#282934', '#76542d', '#353742'],
    ['default', 'default', 'none', 'classic', 'classic'],
  ),
  describeProfile(
    'obsidian-heat',
    'Obsidian Heat',
    ['#120e0d', '#d45e24', '#ff8b32'],
    ['obsidian-ember', 'obsidian-ember', 'none', 'classic', 'snap'],
  ),
  describeProfile(
    'arctic-calm',
    'Arctic Calm',
    ['#061426', '#30c9ee', '#65ead9'],
    ['arctic-circuit', 'arctic-circuit', 'chill', 'classic', 'cascade'],
  ),
  describeProfile(
    'sakura-dream',
    'Sakura Dream',
    ['#151333', '#e768b3', '#9d63ef'],
    ['sakura-night', 'sakura-night', 'aurora-felt', 'classic', 'fan'],
  ),
  describeProfile(
    'royal-noir',
    'Royal Noir',
    ['#101217', '#e1cb91', '#4d4030'],
    ['royal-marble', 'royal-marble', 'none', 'classic', 'sweep'],
  ),
  describeProfile(
    'emerald-hall',
    'Emerald Hall',
    ['#062e23', '#d2ad52', '#5ce0c1'],
    ['emerald-deco', 'emerald-deco', 'aurora-felt', 'classic', 'fan'],
  ),
  describeProfile(
    'jade-courtyard',
    'Jade Courtyard',
    ['#0d1b2a', '#1e5a56', '#c8342b'],
    ['jade-lanterns', 'jade-pavilion', 'none', 'classic', 'fan'],
  ),
  describeProfile(
    'neon-district',
    'Neon District',
    ['#08041a', '#ff2d95', '#22e8ff'],
    ['neon-skyline', 'synthwave-sunset', 'none', 'classic', 'snap'],
  ),
  describeProfile(
    'desert-twilight',
    'Desert Twilight',
    ['#17142b', '#b96e3b', '#facf84'],
    ['egyptian-pyramids', 'desert-mirage', 'none', 'classic', 'sweep'],
  ),
  describeProfile(
    'reef-depths',
    'Reef Depths',
    ['#02101a', '#0d7186', '#9fe6e0'],
    ['underwater', 'abyssal-reef', 'chill', 'classic', 'cascade'],
  ),
  ...referenceAppearanceProfiles,
  describeProfile(
    'pixel-paradise',
    'Sunny Paradise',
    ['#18aabd', '#ffd065', '#ff6f80'],
    ['pixel-paradise', 'pixel-paradise', 'none', 'arctic-circuit', 'cascade'],
  ),
  describeProfile(
    'high-roller-arcade',
    'High Roller Arcade',
    ['#0a0d18', '#e82432', '#2f6bff'],
    ['high-roller-arcade', 'crimson-pulse', 'none', 'velmora-velocity', 'snap'],
  ),
]);

/**
 * Built once, when this module loads. Two entries with the same selection cannot both be adopted,
 * so a new look has to differ from the others in at least one choice, not just in name or swatch.
 */
export const defaultAppearanceProfileRegistry = createAppearanceProfileRegistry(appearanceProfileCatalog);

/**
 * A function declaration, so the constants above can call it while the module is still loading.
 * Every look made here gets the same pot tray, which therefore never tells two of them apart.
 */
function describeProfile(
  name: string,
  displayName: string,
  swatch: readonly string[],
  [backgroundName, tableName, overlayEffectName, cardDeckName, flopRevealAnimationName]: Look,
): GameRoomAppearanceProfile {
  return {
    name,
    displayName,
    swatch,
    backgroundName,
    tableName,
    overlayEffectName,
    potTrayName: NONE_POT_TRAY_NAME,
    cardDeckName,
    flopRevealAnimationName,
  };
}
