interface NamedPresetResolution<Preset> {
  /** Null for what is no name at all. */
  readonly requestedName: string | null;
  readonly preset: Preset;
  readonly didFallback: boolean;
}

/** Looks by their names, in the order of their menu. The first of a name counts. */
export class NamedPresets<Preset extends { readonly name: string }> {
  protected readonly presets: readonly Preset[];
  private readonly presetsByName: ReadonlyMap<string, Preset>;
  private readonly defaultPreset: Preset;

  /** `complaint`: what it fails with when the default isn't among them. */
  constructor(presets: readonly Preset[], defaultName: string, complaint = `Missing default '${defaultName}'`) {
    const presetsByName = new Map<string, Preset>();
    for (const preset of presets) {
      if (!presetsByName.has(preset.name)) presetsByName.set(preset.name, preset);
    }
    const defaultPreset = presetsByName.get(defaultName);
    if (!defaultPreset) throw new Error(complaint);
    this.presets = Object.freeze([...presetsByName.values()]);
    this.presetsByName = presetsByName;
    this.defaultPreset = defaultPreset;
  }

  list(): readonly Preset[] {
    return this.presets;
  }

  /** The look of that name, else the default. */
  protected find(name: unknown): NamedPresetResolution<Preset> {
    const requestedName = typeof name === 'string' ? name : null;
    const preset = requestedName === null ? undefined : this.presetsByName.get(requestedName);
    return { requestedName, preset: preset ?? this.defaultPreset, didFallback: preset === undefined };
  }
}
