/*
 * Builds a lookup of presets from entries that may be unsound, and answers names from it. The
 * constructor does all the checking and nothing is added afterwards; resolve then either finds the
 * preset or returns the default together with the reason.
 */
import { isRecord } from '../protocol/values';
import { isFilledText, type PresetValidation } from './presetChecks';

export interface PresetResolution<Preset> {
  /** Null when nothing was asked for. */
  readonly requestedName: string | null;
  readonly preset: Preset;
  readonly didFallback: boolean;
  readonly fallbackReason: 'invalid' | 'missing' | null;
}

interface NamedPresetsOptions<Preset> {
  /** Nobody takes its place. */
  readonly defaultPreset: Preset;
  readonly validate: (entry: unknown) => PresetValidation<Preset>;
  readonly freeze: (preset: Preset) => Preset;
}

/** Looks by their names, the default first. Unsound entries, and all that share a name, are left out. */
export class NamedPresets<Preset extends { readonly name: string }> {
  readonly presets: readonly Preset[];
  readonly invalidNames: ReadonlySet<string>;
  private readonly presetsByName: ReadonlyMap<string, Preset>;
  private readonly defaultPreset: Preset;

  constructor(entries: readonly unknown[], { defaultPreset, validate, freeze }: NamedPresetsOptions<Preset>) {
    const presetsByName = new Map([[defaultPreset.name, defaultPreset]]);
    const invalidNames = new Set<string>();
    for (const entry of entries) {
      const name = isRecord(entry) && typeof entry.name === 'string' ? entry.name : '';
      // Skipped before it is checked, so an entry that takes the default's name is neither used
      // nor recorded as invalid.
      if (name === defaultPreset.name) continue;
      const validation = validate(entry);
      // With three sound entries called 'felt', the first is added, the second removes it and
      // marks the name, and the third fails on that mark. Without the look into invalidNames the
      // third would get in.
      if (validation.valid && !presetsByName.has(name) && !invalidNames.has(name)) {
        presetsByName.set(name, freeze(validation.preset));
      } else if (isFilledText(name)) {
        invalidNames.add(name);
        presetsByName.delete(name);
      }
    }
    this.presetsByName = presetsByName;
    this.invalidNames = invalidNames;
    this.defaultPreset = defaultPreset;
    this.presets = Object.freeze([...presetsByName.values()]);
  }

  /** The look of that name, else the default. */
  resolve(name: unknown): PresetResolution<Preset> {
    const requestedName = typeof name === 'string' && name !== '' ? name : null;
    const preset = requestedName === null ? undefined : this.presetsByName.get(requestedName);
    if (preset) return { requestedName, preset, didFallback: false, fallbackReason: null };
    // Tells a name that was refused above from one that never occurred. Asking for nothing, or
    // with something other than a string, counts as missing.
    const isInvalid = requestedName !== null && this.invalidNames.has(requestedName);
    return {
      requestedName,
      preset: this.defaultPreset,
      didFallback: true,
      fallbackReason: isInvalid ? 'invalid' : 'missing',
    };
  }
}
