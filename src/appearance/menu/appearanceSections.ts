/*
 * Turns the choices into seven sections of one shape, so that a single component can draw felts,
 * decks, effects and the rest. Each section brings its rows, the chosen name, the handler for a
 * choice, the markers for the page and a swatch for rows that have none to show. Icons follow from
 * a look's kind or name, or are the same for a whole section. Swatches are passed on as the looks
 * give them, except for tables, where getTableAppearanceSwatch works one out.
 */
import Ban from 'lucide-react/icons/ban';
import Circle from 'lucide-react/icons/circle';
import DoorOpen from 'lucide-react/icons/door-open';
import Flame from 'lucide-react/icons/flame';
import HandPlatter from 'lucide-react/icons/hand-platter';
import Image from 'lucide-react/icons/image';
import Layers from 'lucide-react/icons/layers';
import Palette from 'lucide-react/icons/palette';
import Snowflake from 'lucide-react/icons/snowflake';
import Spade from 'lucide-react/icons/spade';
import Sparkles from 'lucide-react/icons/sparkles';
import type { ComponentType } from 'react';
import type { GameRoomBackgroundSource } from '../backgrounds/GameRoomBackgroundPreset';
import { gradient } from '../gradient';
import type { TableAppearancePreset, TableAppearanceSource } from '../tables/TableAppearancePreset';
import { findChosen, type AppearanceChoices } from './AppearanceChoices';
import type { AppearanceSectionKey } from './appearanceMenuModes';

type Icon = ComponentType<{ className?: string; 'aria-hidden'?: boolean }>;
/**
 * Used as a computed attribute name on buttons and swatches; the data- prefix keeps it from
 * overwriting one of their real properties.
 */
type Marker = `data-${string}`;

export interface AppearanceOption {
  readonly name: string;
  readonly displayName: string;
  /**
   * One CSS background or several, side by side. AppearanceSwatch leaves out those it may not draw
   * and shows the first three of the rest.
   */
  readonly swatch?: string | readonly string[];
  /** Tells of which kind it is. */
  readonly icon: Icon;
}

export interface AppearanceSection {
  /**
   * Serves as the React key, as the field in ExpandedSections and as the end of the title's text
   * key, so no two sections may share one.
   */
  readonly key: AppearanceSectionKey;
  /** Marks the section in the page, in every language. */
  readonly label: string;
  readonly options: readonly AppearanceOption[];
  /**
   * Undefined marks no row. Among the presets that means a custom look; elsewhere it takes an
   * empty list, as findChosen otherwise settles on the first entry.
   */
  readonly chosenName: string | undefined;
  readonly onSelect: (name: string) => void;
  readonly optionMarker: Marker;
  readonly swatchMarker: Marker;
  /**
   * Stands in when a look has no swatch or none that may be drawn: a swatch of var(--x) is turned
   * down and ends up here.
   */
  readonly fallbackSwatch: string;
}

/**
 * A record over the kinds, like the one for backgrounds below, so that a new kind without an icon
 * does not compile.
 */
const tableIcons: Readonly<Record<TableAppearanceSource['kind'], Icon>> = {
  native: Spade,
  image: Image,
  css: Palette,
  effect: Sparkles,
};

const backgroundIcons: Readonly<Record<GameRoomBackgroundSource['kind'], Icon>> = {
  native: DoorOpen,
  image: Image,
  css: Palette,
  composite: Layers,
  canvas: Sparkles,
};

/**
 * Keyed by the effect's name, which may be any string, so the compiler cannot ask for completeness
 * here. An effect without an entry is still listed, with a plain circle.
 */
const effectIcons = new Map<string, Icon>([
  ['none', Ban],
  ['chill', Snowflake],
  ['aurora-felt', Sparkles],
  ['tension', Flame],
]);

/** In the order of the menu. */
export function listAppearanceSections(choices: AppearanceChoices): readonly AppearanceSection[] {
  // The first entry matters beyond its place: the menu draws it alone at first and adds the others
  // in a second pass. Where a look is spread into its row, its further fields come along unused,
  // and icon follows the spread so that it wins over a field of the same name. The presets take
  // their chosen name as it is, without findChosen, so that a custom look leaves them all
  // unmarked.
  return [
    {
      key: 'presets',
      label: 'Presets',
      options: choices.profiles.map((profile) => ({ ...profile, icon: Circle })),
      chosenName: choices.selectedProfileName ?? undefined,
      onSelect: choices.onSelectProfile,
      optionMarker: 'data-game-room-appearance-profile-option',
      swatchMarker: 'data-game-room-appearance-profile-swatch',
      fallbackSwatch: gradient('#243044', '#8f7341'),
    },
    {
      key: 'effect',
      label: 'Effect',
      options: choices.effects.map((effect) => ({ ...effect, icon: effectIcons.get(effect.name) ?? Circle })),
      chosenName: findChosen(choices.effects, choices.selectedEffectName)?.name,
      onSelect: choices.onSelectEffect,
      optionMarker: 'data-poker-table-overlay-effect-option',
      swatchMarker: 'data-poker-table-overlay-effect-swatch',
      fallbackSwatch: gradient('#61111a', '#ff7b25'),
    },
    {
      key: 'table',
      label: 'Table',
      options: choices.tables.map((table) => ({
        name: table.name,
        displayName: table.displayName,
        swatch: getTableAppearanceSwatch(table),
        icon: tableIcons[table.source.kind],
      })),
      chosenName: findChosen(choices.tables, choices.selectedTableName)?.name,
      onSelect: choices.onSelectTable,
      optionMarker: 'data-poker-table-appearance-option',
      swatchMarker: 'data-poker-table-appearance-swatch',
      fallbackSwatch: gradient('#3d1e24', '#b69045'),
    },
    {
      key: 'potTray',
      label: 'Pot Tray',
      options: choices.potTrays.map((tray) => ({ ...tray, icon: HandPlatter })),
      chosenName: findChosen(choices.potTrays, choices.selectedPotTrayName)?.name,
      onSelect: choices.onSelectPotTray,
      optionMarker: 'data-poker-pot-tray-option',
      swatchMarker: 'data-poker-pot-tray-swatch',
      fallbackSwatch: gradient('#252833', '#626875'),
    },
    {
      key: 'cardDeck',
      label: 'Card Deck',
      options: choices.cardDecks.map((deck) => ({
        ...deck,
        icon: deck.face.kind === 'legacy-images' ? Image : Circle,
      })),
      chosenName: findChosen(choices.cardDecks, choices.selectedCardDeckName)?.name,
      onSelect: choices.onSelectCardDeck,
      optionMarker: 'data-poker-card-deck-option',
      swatchMarker: 'data-poker-card-deck-swatch',
      fallbackSwatch: gradient('#ffffff', '#292c34'),
    },
    {
      key: 'flopReveal',
      label: 'Flop Reveal',
      options: choices.flopRevealAnimations.map((animation) => ({ ...animation, icon: Sparkles })),
      chosenName: findChosen(choices.flopRevealAnimations, choices.selectedFlopRevealAnimationName)?.name,
      onSelect: choices.onSelectFlopRevealAnimation,
      optionMarker: 'data-poker-flop-reveal-animation-option',
      swatchMarker: 'data-poker-flop-reveal-animation-swatch',
      fallbackSwatch: gradient('#3d4658', '#d7dde8'),
    },
    {
      key: 'background',
      label: 'GameRoom BG',
      options: choices.backgrounds.map((background) => ({
        ...background,
        icon: backgroundIcons[background.source.kind],
      })),
      chosenName: findChosen(choices.backgrounds, choices.selectedBackgroundName)?.name,
      onSelect: choices.onSelectBackground,
      optionMarker: 'data-game-room-background-option',
      swatchMarker: 'data-game-room-background-swatch',
      fallbackSwatch: gradient('#141720', '#343846'),
    },
  ];
}

/** A felt's own chip, or what can be told of it without fetching a picture. */
export function getTableAppearanceSwatch({ swatch, source }: TableAppearancePreset): string {
  // An empty string counts as no swatch and goes on to the steps below.
  if (swatch) return swatch;
  // The colours of a picture are not known before it is loaded, so picture felts without a swatch
  // share this pair.
  if (source.kind === 'image') return gradient('#50343d', '#bd9857');
  // An effect is drawn by its renderer, so its fallback style has to speak for it. A native felt
  // has no style to read and ends at the fixed gradient in the last line.
  const style = source.kind === 'css' ? source.style : source.kind === 'effect' ? source.fallbackStyle : undefined;
  // The shorthand goes first: with a background of red and a backgroundColor of blue the chip is
  // red.
  const background = style?.background ?? style?.backgroundColor;
  // A background of url(a.png) would fetch a picture for a mere chip, so it is turned down whole,
  // with any colour that stands beside it. The type check also catches undefined, when the style
  // sets neither property.
  const isPlain = typeof background === 'string' && !background.includes('url(');
  return isPlain ? background : gradient('#3d1e24', '#b69045');
}
