import { NamedPresets } from './NamedPresets';

interface CheckedPresetsOptions<Preset> {
  /** What the messages call one of them. */
  readonly kind: string;
  readonly defaultName: string;
  /** Fails with what is wrong. */
  readonly validate: (preset: Preset) => void;
  /** Gives what is kept of a sound one, or refuses it beside those before it. */
  readonly adopt?: (preset: Preset) => Preset;
}

/** Looks that are all our own: a mistake in one of them shows when the page starts. */
export class CheckedPresets<Preset extends { readonly name: string }> extends NamedPresets<Preset> {
  constructor(entries: readonly Preset[], options: CheckedPresetsOptions<Preset>) {
    const { kind, defaultName } = options;
    super(checkAll(entries, options), defaultName, `Missing default ${kind} '${defaultName}'`);
  }
}

function checkAll<Preset extends { readonly name: string }>(
  entries: readonly Preset[],
  { kind, validate, adopt = (preset) => preset }: CheckedPresetsOptions<Preset>,
): Preset[] {
  if (entries.length === 0) throw new Error(`At least one ${kind} is required`);
  const names = new Set<string>();
  return entries.map((entry) => {
    validate(entry);
    if (names.has(entry.name)) throw new Error(`Duplicate ${kind}: ${entry.name}`);
    names.add(entry.name);
    return adopt(entry);
  });
}
