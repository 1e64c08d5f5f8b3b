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
  /** The colours by which a menu shows it. */
  readonly swatch: string | readonly string[];
}

export const selectionNames = [
  'backgroundName',
  'tableName',
  'overlayEffectName',
  'potTrayName',
  'cardDeckName',
  'flopRevealAnimationName',
] as const satisfies (keyof AppearanceSelection)[];

/** Equal for looks that make the same six choices. */
export function appearanceSelectionKey(selection: Partial<Record<keyof AppearanceSelection, unknown>>): string {
  return JSON.stringify(selectionNames.map((name) => selection[name]));
}
