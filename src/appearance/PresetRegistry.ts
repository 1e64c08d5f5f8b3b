/** The presets of one kind, by name. An unknown name leads to the default. */
export class PresetRegistry<Preset extends { readonly name: string }> {
  private readonly defaultPreset: Preset;
  private readonly presets: ReadonlyMap<string, Preset>;

  constructor(defaultPreset: Preset, others: readonly Preset[] = []) {
    this.defaultPreset = defaultPreset;
    this.presets = new Map([defaultPreset, ...others].map((preset) => [preset.name, preset]));
  }

  /** The default first. */
  list(): readonly Preset[] {
    return [...this.presets.values()];
  }

  /** The same object for the same name, every time. */
  resolve(name: string): { preset: Preset; didFallback: boolean } {
    const preset = this.presets.get(name);
    return { preset: preset ?? this.defaultPreset, didFallback: preset === undefined };
  }
}
