import { isRecord } from '../../protocol/values';
import { isFilledText } from '../presetChecks';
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

export interface TableAppearanceResolution {
  /** Null when nothing was asked for. */
  readonly requestedName: string | null;
  readonly preset: TableAppearancePreset;
  readonly didFallback: boolean;
  readonly fallbackReason: 'invalid' | 'missing' | 'unavailable' | null;
}

export interface TableAppearanceChoice extends TableAppearanceResolution {
  readonly selectionMode: 'explicit' | 'automatic' | 'default';
}

export interface TableAppearanceContextCatalog {
  readonly availablePresets: readonly TableAppearancePreset[];
  /** What a table of this kind wears unless its player chooses. */
  readonly automaticPreset: TableAppearancePreset | null;
}

/** The looks that a table can take, the default first. Unsound entries, and all that share a name, are left out. */
export class TableAppearanceRegistry {
  readonly presets: readonly TableAppearancePreset[];
  readonly invalidNames: ReadonlySet<string>;
  private readonly presetsByName: ReadonlyMap<string, TableAppearancePreset>;
  private readonly automaticPresets: readonly TableAppearancePreset[];
  /** From the least to the most recently used. */
  private readonly contextCatalogs = new Map<string, TableAppearanceContextCatalog>();

  constructor(entries: readonly unknown[] = []) {
    const { presetsByName, invalidNames } = registerPresets(entries);
    this.presetsByName = presetsByName;
    this.invalidNames = invalidNames;
    this.presets = Object.freeze([...presetsByName.values()]);
    this.automaticPresets = Object.freeze(
      this.presets.filter(({ selection }) => selection?.automaticWhen).sort((a, b) => priorityOf(b) - priorityOf(a)),
    );
  }

  /** With a context: what may be offered there. */
  list(context?: TableAppearanceContext): readonly TableAppearancePreset[] {
    return context ? this.getContextCatalog(context).availablePresets : this.presets;
  }

  resolve(name: unknown): TableAppearanceResolution {
    const requestedName = typeof name === 'string' && name !== '' ? name : null;
    const preset = requestedName === null ? undefined : this.presetsByName.get(requestedName);
    if (preset) return { requestedName, preset, didFallback: false, fallbackReason: null };
    const isInvalid = requestedName !== null && this.invalidNames.has(requestedName);
    return {
      requestedName,
      preset: defaultTableAppearancePreset,
      didFallback: true,
      fallbackReason: isInvalid ? 'invalid' : 'missing',
    };
  }

  /** What a table shows for the name that its player has chosen. */
  resolveForContext(name: unknown, context: TableAppearanceContext): TableAppearanceChoice {
    const resolution = this.resolve(name);
    const { requestedName, preset, didFallback } = resolution;
    const isNamed = !didFallback && preset.name !== DEFAULT_TABLE_APPEARANCE_NAME;
    if (isNamed && isTableAppearanceAvailable(preset, context)) return { ...resolution, selectionMode: 'explicit' };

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
    this.contextCatalogs.delete(key);
    if (this.contextCatalogs.size >= TABLE_APPEARANCE_CONTEXT_CACHE_SIZE) this.forgetOldestCatalog();
    this.contextCatalogs.set(key, catalog);
    return catalog;
  }

  private buildContextCatalog(context: TableAppearanceContext): TableAppearanceContextCatalog {
    const isAvailable = (preset: TableAppearancePreset) => isTableAppearanceAvailable(preset, context);
    const automaticPreset = this.automaticPresets.find(
      (preset) => isAvailable(preset) && matchesRoomCondition(preset.selection?.automaticWhen, context),
    );
    return Object.freeze({
      availablePresets: Object.freeze(this.presets.filter(isAvailable)),
      automaticPreset: automaticPreset ?? null,
    });
  }

  private forgetOldestCatalog(): void {
    const [oldest] = this.contextCatalogs.keys();
    if (oldest !== undefined) this.contextCatalogs.delete(oldest);
  }
}

export function createTableAppearanceRegistry(entries?: readonly unknown[]): TableAppearanceRegistry {
  return new TableAppearanceRegistry(entries);
}

function registerPresets(entries: readonly unknown[]) {
  const presetsByName = new Map([[DEFAULT_TABLE_APPEARANCE_NAME, defaultTableAppearancePreset]]);
  const invalidNames = new Set<string>();
  for (const entry of entries) {
    const name = isRecord(entry) && typeof entry.name === 'string' ? entry.name : '';
    if (name === DEFAULT_TABLE_APPEARANCE_NAME) continue;
    const validation = validateAppearancePreset(entry);
    if (validation.valid && !presetsByName.has(name) && !invalidNames.has(name)) {
      presetsByName.set(name, freezePreset(validation.preset));
    } else if (isFilledText(name)) {
      invalidNames.add(name);
      presetsByName.delete(name);
    }
  }
  return { presetsByName, invalidNames };
}

function freezePreset(preset: TableAppearancePreset): TableAppearancePreset {
  const { selection } = preset;
  return Object.freeze({ ...preset, ...(selection && { selection: freezeSelection(selection) }) });
}

function freezeSelection({ availableWhen, automaticWhen, ...selection }: TableAppearanceSelection) {
  return Object.freeze({
    ...selection,
    ...(availableWhen && { availableWhen: freezeCondition(availableWhen) }),
    ...(automaticWhen && { automaticWhen: freezeCondition(automaticWhen) }),
  });
}

function freezeCondition(condition: RoomCondition): RoomCondition {
  const lists = Object.entries(condition).map(([key, values]) => [key, Object.freeze([...values])]);
  return Object.freeze(Object.fromEntries(lists));
}

function priorityOf({ selection }: TableAppearancePreset): number {
  return selection?.automaticPriority ?? 0;
}
