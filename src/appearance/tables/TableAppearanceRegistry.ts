/*
 * Vets the given looks when the registry is built, then answers for each room which looks may be
 * offered and which one a table shows. Both answers come from getContextCatalog, which filters the
 * presets for one context and keeps the result in a map of bounded size, so that repeated
 * questions about the same kind of table cost one lookup. A player's choice wins if its look is
 * available in the room; after it comes the automatic look, and last the default one.
 */
import { keepNewest } from '../../store/keepNewest';
import { VettedPresets, type PresetResolution } from '../VettedPresets';
import {
  isTableAppearanceAvailable,
  matchesRoomCondition,
  tableAppearanceContextKey,
  type RoomCondition,
  type TableAppearanceContext,
  type TableAppearanceSelection,
} from './roomConditions';
import {
  DEFAULT_TABLE_APPEARANCE_NAME,
  defaultTableAppearancePreset,
  type TableAppearancePreset,
} from './TableAppearancePreset';
import { validateAppearancePreset } from './validateAppearancePreset';

/** For so many kinds of tables it is remembered what they may wear. */
export const TABLE_APPEARANCE_CONTEXT_CACHE_SIZE = 32;

type TableAppearanceResolution = PresetResolution<TableAppearancePreset>;

/**
 * Widens the reasons of the base lookup by 'unavailable': the look exists, but this room doesn't
 * admit it.
 */
export interface TableAppearanceChoice extends Omit<TableAppearanceResolution, 'fallbackReason'> {
  readonly fallbackReason: 'invalid' | 'missing' | 'unavailable' | null;
  /**
   * 'explicit' means that the player's own choice is shown; the other two tell what took its place
   * or filled the gap.
   */
  readonly selectionMode: 'explicit' | 'automatic' | 'default';
}

export interface TableAppearanceContextCatalog {
  readonly availablePresets: readonly TableAppearancePreset[];
  /** What a table of this kind wears unless its player chooses. */
  readonly automaticPreset: TableAppearancePreset | null;
}

/** The looks that a table can take. */
export class TableAppearanceRegistry extends VettedPresets<TableAppearancePreset> {
  private readonly automaticPresets: readonly TableAppearancePreset[];
  /** From the least to the most recently used. */
  private readonly contextCatalogs = new Map<string, TableAppearanceContextCatalog>();

  constructor(entries: readonly unknown[] = []) {
    super(entries, {
      defaultPreset: defaultTableAppearancePreset,
      validate: validateAppearancePreset,
      freeze: freezePreset,
    });
    // Sorted once, highest priority first, so that a plain find later gives the winner. Sorting is
    // stable: with priorities 0, 5 and 5 the two fives come first, in the order of the entries.
    // The filter has already made a new array, so the sort leaves the order of presets, which list
    // returns, alone.
    this.automaticPresets = Object.freeze(
      this.presets.filter(({ selection }) => selection?.automaticWhen).sort((a, b) => priorityOf(b) - priorityOf(a)),
    );
  }

  /** With a context: what may be offered there. */
  override list(context?: TableAppearanceContext): readonly TableAppearancePreset[] {
    return context ? this.getContextCatalog(context).availablePresets : this.presets;
  }

  /** What a table shows for the name that its player has chosen. */
  resolveForContext(name: unknown, context: TableAppearanceContext): TableAppearanceChoice {
    const resolution = this.resolve(name);
    const { requestedName, preset, didFallback } = resolution;
    // The default look counts as no choice, so a player who names it still gets the automatic look
    // of the room where there is one.
    const isNamed = !didFallback && preset.name !== DEFAULT_TABLE_APPEARANCE_NAME;
    if (isNamed && isTableAppearanceAvailable(preset, context)) return { ...resolution, selectionMode: 'explicit' };

    // If isNamed holds here, the availability check must have failed; otherwise the reason of the
    // base lookup is passed on unchanged.
    const fallbackReason = isNamed ? 'unavailable' : resolution.fallbackReason;
    const { automaticPreset } = this.getContextCatalog(context);
    return {
      requestedName,
      preset: automaticPreset ?? defaultTableAppearancePreset,
      didFallback: fallbackReason !== null,
      fallbackReason,
      selectionMode: automaticPreset ? 'automatic' : 'default',
    };
  }

  getContextCatalog(context: TableAppearanceContext): TableAppearanceContextCatalog {
    const key = tableAppearanceContextKey(context);
    const catalog = this.contextCatalogs.get(key) ?? this.buildContextCatalog(context);
    // Setting a key that a Map already has leaves it in its old place. Deleting it first moves it
    // to the end, which keeps the map in order of use before it is trimmed.
    this.contextCatalogs.delete(key);
    this.contextCatalogs.set(key, catalog);
    keepNewest(this.contextCatalogs, TABLE_APPEARANCE_CONTEXT_CACHE_SIZE);
    return catalog;
  }

  private buildContextCatalog(context: TableAppearanceContext): TableAppearanceContextCatalog {
    const isAvailable = (preset: TableAppearancePreset) => isTableAppearanceAvailable(preset, context);
    // A look must be both available and matched by its automatic condition. The list is already in
    // order of priority, so the first hit is the answer and the rest need no check.
    const automaticPreset = this.automaticPresets.find(
      (preset) => isAvailable(preset) && matchesRoomCondition(preset.selection?.automaticWhen, context),
    );
    return Object.freeze({
      availablePresets: Object.freeze(this.presets.filter(isAvailable)),
      automaticPreset: automaticPreset ?? null,
    });
  }
}

export function createTableAppearanceRegistry(entries?: readonly unknown[]): TableAppearanceRegistry {
  return new TableAppearanceRegistry(entries);
}

function freezePreset(preset: TableAppearancePreset): TableAppearancePreset {
  const { selection } = preset;
  // Object.freeze reaches one level only, so the selection is copied and frozen by itself.
  // Spreading undefined adds nothing, hence a preset without a selection gets no such key.
  return Object.freeze({ ...preset, ...(selection && { selection: freezeSelection(selection) }) });
}

function freezeSelection({ availableWhen, automaticWhen, ...selection }: TableAppearanceSelection) {
  return Object.freeze({
    ...selection,
    ...(availableWhen && { availableWhen: freezeCondition(availableWhen) }),
    ...(automaticWhen && { automaticWhen: freezeCondition(automaticWhen) }),
  });
}

/**
 * Each list is copied before it is frozen, so the caller's own arrays stay changeable and later
 * changes to them don't reach the registry. Every key that is present must hold something
 * iterable.
 */
function freezeCondition(condition: RoomCondition): RoomCondition {
  const lists = Object.entries(condition).map(([key, values]) => [key, Object.freeze([...values])]);
  return Object.freeze(Object.fromEntries(lists));
}

/**
 * No priority counts as 0, so a negative one ranks behind the looks that give none.
 */
function priorityOf({ selection }: TableAppearancePreset): number {
  return selection?.automaticPriority ?? 0;
}
