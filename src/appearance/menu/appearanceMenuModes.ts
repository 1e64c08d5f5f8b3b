/**
 * Names the sections of the menu and defines the two modes that settle when it closes and which
 * sections start unfolded. A new key needs its place in expandAll, which the compiler insists on,
 * and also an entry in listAppearanceSections and a text for its title.
 */
export type AppearanceSectionKey =
  | 'presets'
  | 'effect'
  | 'table'
  | 'potTray'
  | 'cardDeck'
  | 'flopReveal'
  | 'background';

export type ExpandedSections = Readonly<Record<AppearanceSectionKey, boolean>>;

export interface AppearanceMenuMode {
  readonly closeOnSelection: boolean;
  readonly dismissOnExternalInteraction: boolean;
  readonly expandedSections: ExpandedSections;
  readonly initiallyOpen: boolean;
}

/** "game" is for players; in "debug" the menu stays where it is while one look after the other is tried. */
export const appearanceMenuModes = {
  game: {
    closeOnSelection: true,
    dismissOnExternalInteraction: true,
    expandedSections: expandAll(true),
    initiallyOpen: false,
  },
  debug: {
    closeOnSelection: false,
    dismissOnExternalInteraction: false,
    expandedSections: expandAll(false),
    initiallyOpen: false,
  },
} as const satisfies Record<string, AppearanceMenuMode>;

export type AppearanceMenuModeName = keyof typeof appearanceMenuModes;

/**
 * A function declaration, because appearanceMenuModes calls it further up while the module loads.
 * The result is frozen since all menus of a mode share it; a toggle makes a copy.
 */
function expandAll(isExpanded: boolean): ExpandedSections {
  return Object.freeze({
    presets: isExpanded,
    effect: isExpanded,
    table: isExpanded,
    potTray: isExpanded,
    cardDeck: isExpanded,
    flopReveal: isExpanded,
    background: isExpanded,
  });
}
