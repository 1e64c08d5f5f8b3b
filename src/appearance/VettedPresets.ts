/**
 * A table wears a felt, a room behind it, a light, a mat under the pots, a deck, and a way to deal the flop. Each has
 * its catalogue, checked when the page starts: a new felt is an entry there and two pictures of its name. A felt, a room
 * and the profile that joins them are one entry of `tables/referencePresets.ts`, and `artwork/themes.ts` paints their
 * pictures. What a player chooses lives in the store of his room for as long as the page does. Pictures are fetched when
 * they are chosen, and until one has come, or if it never does, the look before it or the room's own stays.
 *
 * Six rooms are living scenes: `scenes` paints them on a small canvas, at most 24 times a second, and not at all where
 * nobody sees it or wishes it to move.
 */
import { NamedPresets } from '../cards/NamedPresets';
import { isRecord } from '../protocol/values';
import { isFilledText, type PresetValidation } from './presetChecks';

export interface PresetResolution<Preset> {
  /** Null when nothing was asked for. */
  readonly requestedName: string | null;
  readonly preset: Preset;
  readonly didFallback: boolean;
  readonly fallbackReason: 'invalid' | 'missing' | null;
}

interface VettedPresetsOptions<Preset> {
  /** Nobody takes its place. */
  readonly defaultPreset: Preset;
  readonly validate: (entry: unknown) => PresetValidation<Preset>;
  readonly freeze: (preset: Preset) => Preset;
}

/** The default look first, then all others that are sound. Those that share a name are left out, too. */
export class VettedPresets<Preset extends { readonly name: string }> extends NamedPresets<Preset> {
  readonly invalidNames: ReadonlySet<string>;

  constructor(entries: readonly unknown[], { defaultPreset, validate, freeze }: VettedPresetsOptions<Preset>) {
    const presetsByName = new Map([[defaultPreset.name, defaultPreset]]);
    const invalidNames = new Set<string>();
    for (const entry of entries) {
      const name = isRecord(entry) && typeof entry.name === 'string' ? entry.name : '';
      if (name === defaultPreset.name) continue;
      const validation = validate(entry);
      if (validation.valid && !presetsByName.has(name) && !invalidNames.has(name)) {
        presetsByName.set(name, freeze(validation.preset));
      } else if (isFilledText(name)) {
        invalidNames.add(name);
        presetsByName.delete(name);
      }
    }
    super([...presetsByName.values()], defaultPreset.name);
    this.invalidNames = invalidNames;
  }

  /** The look of that name, else the default. */
  resolve(name: unknown): PresetResolution<Preset> {
    const resolution = this.find(name === '' ? null : name);
    const { requestedName, didFallback } = resolution;
    if (!didFallback) return { ...resolution, fallbackReason: null };
    const isInvalid = requestedName !== null && this.invalidNames.has(requestedName);
    return { ...resolution, fallbackReason: isInvalid ? 'invalid' : 'missing' };
  }
}
