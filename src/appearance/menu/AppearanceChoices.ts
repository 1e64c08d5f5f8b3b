/*
 * Carries all that the appearance menu shows and reports: seven lists of looks, the name chosen
 * from each, and a callback for each kind of choice. Choices travel as names and not as entries,
 * so a name may arrive that its list does not hold. findChosen settles that for the button's label
 * and the menu's marks alike; profiles are looked up without it, since there null is a true
 * answer.
 */
import type { CardDeck } from '../../cards/cardDecks';
import type { FlopRevealAnimation } from '../../cards/flopRevealAnimations';
import type { GameRoomBackgroundPreset } from '../backgrounds/GameRoomBackgroundPreset';
import type { OverlayEffectPreset } from '../effects/OverlayEffectPreset';
import type { PotTrayPreset } from '../potTrays/PotTrayPreset';
import type { GameRoomAppearanceProfile } from '../profiles/GameRoomAppearanceProfile';
import type { TableAppearancePreset } from '../tables/TableAppearancePreset';

type Choose = (name: string) => void;

/** What a player may choose for a table, what it wears now, and whom to tell. */
export interface AppearanceChoices {
  readonly profiles: readonly GameRoomAppearanceProfile[];
  readonly effects: readonly OverlayEffectPreset[];
  readonly tables: readonly TableAppearancePreset[];
  readonly potTrays: readonly PotTrayPreset[];
  readonly cardDecks: readonly CardDeck[];
  readonly flopRevealAnimations: readonly FlopRevealAnimation[];
  readonly backgrounds: readonly GameRoomBackgroundPreset[];

  /** Null: no profile makes just these choices. */
  readonly selectedProfileName: string | null;
  readonly selectedEffectName: string;
  readonly selectedTableName: string;
  readonly selectedPotTrayName: string;
  readonly selectedCardDeckName: string;
  readonly selectedFlopRevealAnimationName: string;
  readonly selectedBackgroundName: string;

  readonly onSelectProfile: Choose;
  readonly onSelectEffect: Choose;
  readonly onSelectTable: Choose;
  readonly onSelectPotTray: Choose;
  readonly onSelectCardDeck: Choose;
  readonly onSelectFlopRevealAnimation: Choose;
  readonly onSelectBackground: Choose;
}

/** The entry of that name, else the first. */
export function findChosen<Entry extends { readonly name: string }>(
  entries: readonly Entry[],
  name: string,
): Entry | undefined {
  // With entries a and b, the name x gives a. Only an empty list gives undefined, so whoever needs
  // a text for that case brings one along.
  return entries.find((entry) => entry.name === name) ?? entries[0];
}
