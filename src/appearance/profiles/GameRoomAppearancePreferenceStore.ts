/*
 * Keeps the look of one room as a frozen snapshot that holds six names, the presets they stand for
 * and the matching profile's name. Setters and applyProfile all go through change, which lays the
 * new names over the current ones, resolves all six and replaces the snapshot only if a preset
 * differs. One unknown name refuses the whole update, so the state is never a mixture of old and
 * new. The constructor takes the same path with the default profile and throws if that cannot be
 * resolved.
 */
import type { CardDeck } from '../../cards/cardDecks';
import { defaultCardDeckRegistry } from '../../cards/CardDeckRegistry';
import { defaultFlopRevealAnimationRegistry, type FlopRevealAnimation } from '../../cards/flopRevealAnimations';
import { Store } from '../../store/Store';
import { defaultGameRoomBackgroundRegistry } from '../backgrounds/gameRoomBackgroundCatalog';
import type { GameRoomBackgroundPreset } from '../backgrounds/GameRoomBackgroundPreset';
import type { OverlayEffectPreset } from '../effects/OverlayEffectPreset';
import { defaultOverlayEffectRegistry } from '../effects/OverlayEffectRegistry';
import type { PotTrayPreset } from '../potTrays/PotTrayPreset';
import { defaultPotTrayRegistry } from '../potTrays/PotTrayRegistry';
import { defaultTableAppearanceRegistry } from '../tables/defaultTableAppearanceRegistry';
import type { TableAppearancePreset } from '../tables/TableAppearancePreset';
import { defaultAppearanceProfileRegistry } from './appearanceProfileCatalog';
import type { AppearanceSelection } from './GameRoomAppearanceProfile';
import { DEFAULT_APPEARANCE_PROFILE_NAME } from './GameRoomAppearanceProfileRegistry';

/** The six things that a room's look consists of. */
interface AppearanceParts {
  readonly background: GameRoomBackgroundPreset;
  readonly table: TableAppearancePreset;
  readonly overlayEffect: OverlayEffectPreset;
  readonly potTray: PotTrayPreset;
  readonly cardDeck: CardDeck;
  readonly flopRevealAnimation: FlopRevealAnimation;
}

/** The six choices of a room, by name and as what they name. Replaced as a whole. */
export interface GameRoomAppearanceSnapshot extends AppearanceSelection, AppearanceParts {
  /** Null: no profile makes just these choices. */
  readonly profileName: string | null;
}

/**
 * What an update came to. Accepted is also true when the choice was already in force; the snapshot
 * is the one that holds after the call, whether or not it was accepted.
 */
export interface AppearanceUpdateResult {
  /** False: a name is unknown, and nothing has changed. */
  readonly accepted: boolean;
  readonly snapshot: GameRoomAppearanceSnapshot;
}

/**
 * These registries are shared by every store that is not given its own. Their types also fix what
 * a replacement must offer.
 */
const systemRegistries = {
  backgroundRegistry: defaultGameRoomBackgroundRegistry,
  tableRegistry: defaultTableAppearanceRegistry,
  overlayEffectRegistry: defaultOverlayEffectRegistry,
  potTrayRegistry: defaultPotTrayRegistry,
  cardDeckRegistry: defaultCardDeckRegistry,
  flopRevealAnimationRegistry: defaultFlopRevealAnimationRegistry,
  profileRegistry: defaultAppearanceProfileRegistry,
};

/** Where the names are looked up. Each gives the same object for the same name, every time. */
export type AppearanceRegistries = typeof systemRegistries;

/** How one room looks, for as long as the page lives. */
export class GameRoomAppearancePreferenceStore extends Store<GameRoomAppearanceSnapshot> {
  private readonly registries: AppearanceRegistries;

  constructor(registries: Partial<AppearanceRegistries> = {}) {
    // The caller's registries lie over the system's, so a room can swap one and keep the other
    // six. They are held in a local because `this` cannot be used before super.
    const allRegistries = { ...systemRegistries, ...registries };
    const { profile } = allRegistries.profileRegistry.resolve(DEFAULT_APPEARANCE_PROFILE_NAME);
    const snapshot = resolveSelection(profile, allRegistries);
    // Thrown before super, so no store comes into being without a complete look.
    if (!snapshot) throw new Error('The default GameRoom appearance profile references an unknown preset');
    super(snapshot);
    this.registries = allRegistries;
  }

  readonly getSnapshot = this.getState;

  /**
   * The setters are arrow functions held in fields, so they can be handed over as callbacks
   * without losing `this`.
   */
  readonly setBackground = (backgroundName: string): AppearanceUpdateResult => this.change({ backgroundName });
  readonly setTable = (tableName: string): AppearanceUpdateResult => this.change({ tableName });
  readonly setOverlayEffect = (overlayEffectName: string): AppearanceUpdateResult => this.change({ overlayEffectName });
  readonly setPotTray = (potTrayName: string): AppearanceUpdateResult => this.change({ potTrayName });
  readonly setCardDeck = (cardDeckName: string): AppearanceUpdateResult => this.change({ cardDeckName });
  readonly setFlopRevealAnimation = (flopRevealAnimationName: string): AppearanceUpdateResult =>
    this.change({ flopRevealAnimationName });

  readonly applyProfile = (name: string): AppearanceUpdateResult => {
    const { profile, didFallback } = this.registries.profileRegistry.resolve(name);
    // An unknown name is answered with a fallback profile. Applying that would reset the room to a
    // look nobody chose, so it is refused instead.
    return didFallback ? { accepted: false, snapshot: this.state } : this.change(profile);
  };

  private change(names: Partial<AppearanceSelection>): AppearanceUpdateResult {
    // The merged object also carries the old presets and, after applyProfile, the profile's own
    // name and swatch. That does no harm: resolveSelection reads the six names and builds the
    // snapshot afresh.
    const next = resolveSelection({ ...this.state, ...names }, this.registries);
    if (!next) return { accepted: false, snapshot: this.state };
    // Choosing the deck already in use resolves to the same six presets, so the old snapshot
    // object stays and listeners hear nothing.
    if (!hasSameParts(next, this.state)) this.replace(next);
    return { accepted: true, snapshot: this.state };
  }
}

export function createGameRoomAppearancePreferenceStore(
  registries?: Partial<AppearanceRegistries>,
): GameRoomAppearancePreferenceStore {
  return new GameRoomAppearancePreferenceStore(registries);
}

/** Null when one of the six names is unknown. */
function resolveSelection(
  names: AppearanceSelection,
  registries: AppearanceRegistries,
): GameRoomAppearanceSnapshot | null {
  // The six lookups run before any answer is judged. A registry that does not know a name still
  // returns a preset and marks it with didFallback.
  const background = registries.backgroundRegistry.resolve(names.backgroundName);
  const table = registries.tableRegistry.resolve(names.tableName);
  const overlayEffect = registries.overlayEffectRegistry.resolve(names.overlayEffectName);
  const potTray = registries.potTrayRegistry.resolve(names.potTrayName);
  const cardDeck = registries.cardDeckRegistry.resolve(names.cardDeckName);
  const flopReveal = registries.flopRevealAnimationRegistry.resolve(names.flopRevealAnimationName);
  const answers = [background, table, overlayEffect, potTray, cardDeck, flopReveal];
  // For the pot tray 'mud' the registry offers 'none' with didFallback set; without this check the
  // room would lose its mat and the update would count as accepted.
  if (answers.some(({ didFallback }) => didFallback)) return null;

  // The names come from the presets found, not from the caller, so names and presets in a snapshot
  // agree.
  const selection: AppearanceSelection = {
    backgroundName: background.preset.name,
    tableName: table.preset.name,
    overlayEffectName: overlayEffect.effect.name,
    potTrayName: potTray.preset.name,
    cardDeckName: cardDeck.deck.name,
    flopRevealAnimationName: flopReveal.animation.name,
  };
  // The freeze is shallow: it guards the snapshot's fields, not the insides of the presets. The
  // profile name is derived anew each time, so classic with another table gives null unless a
  // profile makes exactly those choices.
  return Object.freeze({
    ...selection,
    background: background.preset,
    table: table.preset,
    overlayEffect: overlayEffect.effect,
    potTray: potTray.preset,
    cardDeck: cardDeck.deck,
    flopRevealAnimation: flopReveal.animation,
    profileName: registries.profileRegistry.match(selection)?.name ?? null,
  });
}

/**
 * Compares by identity. A registry that built a new preset on each lookup would make every call
 * look like a change. The profile name is left out because it follows from these six choices.
 */
function hasSameParts(one: AppearanceParts, other: AppearanceParts): boolean {
  return (
    one.background === other.background &&
    one.table === other.table &&
    one.overlayEffect === other.overlayEffect &&
    one.potTray === other.potTray &&
    one.cardDeck === other.cardDeck &&
    one.flopRevealAnimation === other.flopRevealAnimation
  );
}
