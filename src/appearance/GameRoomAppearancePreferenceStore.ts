/*
 * Keeps the six appearance choices of a room in one frozen snapshot and tells subscribers when it
 * is replaced. The setters, and a profile as a whole, go through change, which lays the new names
 * over the current ones, resolves all six again and swaps the snapshot only if the selection
 * differs. A name that its registry doesn't know makes the entire update fail, so no choice is
 * quietly replaced by a default.
 */
import type { CardDeck } from '../cards/cardDecks';
import { defaultCardDeckRegistry } from '../cards/CardDeckRegistry';
import { defaultFlopRevealAnimationRegistry, type FlopRevealAnimation } from '../cards/flopRevealAnimations';
import {
  classicProfile,
  defaultAppearanceProfileRegistry,
  findMatchingProfile,
  isSameSelection,
  type AppearanceSelection,
} from './appearanceProfiles';
import { defaultOverlayEffectRegistry, type OverlayEffectPreset } from './overlayEffects';
import { defaultPotTrayRegistry, type PotTrayPreset } from './potTrays';
import { defaultGameRoomBackgroundRegistry } from './backgrounds/gameRoomBackgroundCatalog';
import type { GameRoomBackgroundPreset } from './backgrounds/GameRoomBackgroundPreset';
import { defaultTableAppearanceRegistry } from './tables/defaultTableAppearanceRegistry';
import type { TableAppearancePreset } from './tables/TableAppearancePreset';

/** The six choices of a room, by name and as what they name. Replaced as a whole. */
export interface GameRoomAppearanceSnapshot extends AppearanceSelection {
  readonly background: GameRoomBackgroundPreset;
  readonly table: TableAppearancePreset;
  readonly overlayEffect: OverlayEffectPreset;
  readonly potTray: PotTrayPreset;
  readonly cardDeck: CardDeck;
  readonly flopRevealAnimation: FlopRevealAnimation;
  /** Null: no profile makes just these choices. */
  readonly profileName: string | null;
}

export interface AppearanceUpdateResult {
  /** False: a name is unknown, and nothing has changed. */
  accepted: boolean;
  snapshot: GameRoomAppearanceSnapshot;
}

/** How one room looks, for as long as the page lives. */
export class GameRoomAppearancePreferenceStore {
  /**
   * A Set, so a function that subscribes twice is called once per change, and its first
   * unsubscribe removes it.
   */
  private readonly listeners = new Set<() => void>();
  /**
   * The names in the classic profile must all be registered: the assertion holds only then, and
   * otherwise the store would start without a snapshot.
   */
  private snapshot = resolveSelection(classicProfile)!;

  /**
   * The same object comes back until a choice really changes, so callers can compare by identity.
   * Being arrow properties, this and the public methods below can be passed on without their
   * object.
   */
  readonly getSnapshot = (): GameRoomAppearanceSnapshot => this.snapshot;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly setBackground = (backgroundName: string): AppearanceUpdateResult => this.change({ backgroundName });
  readonly setTable = (tableName: string): AppearanceUpdateResult => this.change({ tableName });
  readonly setOverlayEffect = (overlayEffectName: string): AppearanceUpdateResult =>
    this.change({ overlayEffectName });
  readonly setPotTray = (potTrayName: string): AppearanceUpdateResult => this.change({ potTrayName });
  readonly setCardDeck = (cardDeckName: string): AppearanceUpdateResult => this.change({ cardDeckName });
  readonly setFlopRevealAnimation = (flopRevealAnimationName: string): AppearanceUpdateResult =>
    this.change({ flopRevealAnimationName });

  readonly applyProfile = (name: string): AppearanceUpdateResult => {
    const { preset, didFallback } = defaultAppearanceProfileRegistry.resolve(name);
    // A fallback here would be the default profile, so an unknown name is refused before it could
    // overwrite the room's choices.
    return didFallback ? { accepted: false, snapshot: this.snapshot } : this.change(preset);
  };

  private change(names: Partial<AppearanceSelection>): AppearanceUpdateResult {
    const next = resolveSelection({ ...this.snapshot, ...names });
    if (!next) return { accepted: false, snapshot: this.snapshot };
    // Choosing what is already chosen is accepted, but it keeps the old snapshot and calls nobody.
    if (!isSameSelection(next, this.snapshot)) {
      this.snapshot = next;
      for (const listener of this.listeners) listener();
    }
    return { accepted: true, snapshot: this.snapshot };
  }
}

/** Undefined when one of the six names is unknown. */
function resolveSelection(names: AppearanceSelection): GameRoomAppearanceSnapshot | undefined {
  const background = defaultGameRoomBackgroundRegistry.resolve(names.backgroundName);
  const table = defaultTableAppearanceRegistry.resolve(names.tableName);
  const overlayEffect = defaultOverlayEffectRegistry.resolve(names.overlayEffectName);
  const potTray = defaultPotTrayRegistry.resolve(names.potTrayName);
  const cardDeck = defaultCardDeckRegistry.resolve(names.cardDeckName);
  const flopReveal = defaultFlopRevealAnimationRegistry.resolve(names.flopRevealAnimationName);
  // A registry answers an unknown name with its default and says so. One such answer spoils the
  // whole selection: five good names and a bad one give undefined.
  const answers = [background, table, overlayEffect, potTray, cardDeck, flopReveal];
  if (answers.some(({ didFallback }) => didFallback)) return undefined;

  const selection: AppearanceSelection = {
    backgroundName: background.preset.name,
    tableName: table.preset.name,
    overlayEffectName: overlayEffect.preset.name,
    potTrayName: potTray.preset.name,
    cardDeckName: cardDeck.deck.name,
    flopRevealAnimationName: flopReveal.animation.name,
  };
  // The profile's name is worked out from the six names each time: changing one choice by hand can
  // clear it, and changing that choice back brings it up again.
  return Object.freeze({
    ...selection,
    background: background.preset,
    table: table.preset,
    overlayEffect: overlayEffect.preset,
    potTray: potTray.preset,
    cardDeck: cardDeck.deck,
    flopRevealAnimation: flopReveal.animation,
    profileName: findMatchingProfile(selection)?.name ?? null,
  });
}
