/*
 * Defines a room's look as six names and a profile as such a selection with a name of its own. The
 * classic profile starts the registry, and a selection is traced back to a profile by comparing
 * the six names with those of the registered ones.
 */
import { DEFAULT_CARD_DECK_NAME } from '../cards/cardDecks';
import { NONE_OVERLAY_EFFECT_NAME } from './overlayEffects';
import { NONE_POT_TRAY_NAME } from './potTrays';
import { PresetRegistry } from './PresetRegistry';
import { DEFAULT_GAME_ROOM_BACKGROUND_NAME } from './backgrounds/GameRoomBackgroundPreset';
import { DEFAULT_TABLE_APPEARANCE_NAME } from './tables/TableAppearancePreset';

/** The names of the six choices that make up a room's look. */
export interface AppearanceSelection {
  readonly backgroundName: string;
  readonly tableName: string;
  readonly overlayEffectName: string;
  readonly potTrayName: string;
  readonly cardDeckName: string;
  readonly flopRevealAnimationName: string;
}

/** A complete look with a name of its own. */
export interface GameRoomAppearanceProfile extends AppearanceSelection {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: readonly string[];
}

export const classicProfile: GameRoomAppearanceProfile = {
  name: 'classic',
  displayName: 'Classic',
  swatch: ['#282934', '#76542d', '#353742'],
  backgroundName: DEFAULT_GAME_ROOM_BACKGROUND_NAME,
  tableName: DEFAULT_TABLE_APPEARANCE_NAME,
  overlayEffectName: NONE_OVERLAY_EFFECT_NAME,
  potTrayName: NONE_POT_TRAY_NAME,
  cardDeckName: DEFAULT_CARD_DECK_NAME,
  flopRevealAnimationName: 'classic',
};

export const defaultAppearanceProfileRegistry = new PresetRegistry(classicProfile);

/** The profile that makes just these choices. */
export function findMatchingProfile(selection: AppearanceSelection): GameRoomAppearanceProfile | undefined {
  // The first match in the registry's order wins, should two profiles make the same choices.
  // Undefined means that the selection is a mixture of the player's own.
  return defaultAppearanceProfileRegistry.list().find((profile) => isSameSelection(profile, selection));
}

/**
 * Profiles may be passed as they are, since their name, display name and swatch don't count. A
 * further field in `AppearanceSelection` must be compared here too, or looks that differ only
 * there would pass as the same.
 */
export function isSameSelection(one: AppearanceSelection, other: AppearanceSelection): boolean {
  return (
    one.backgroundName === other.backgroundName &&
    one.tableName === other.tableName &&
    one.overlayEffectName === other.overlayEffectName &&
    one.potTrayName === other.potTrayName &&
    one.cardDeckName === other.cardDeckName &&
    one.flopRevealAnimationName === other.flopRevealAnimationName
  );
}
