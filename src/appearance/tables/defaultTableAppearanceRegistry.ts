import { imageTablePresetCatalog, imageTablePresetFromEntry } from './imageTablePresets';
import { nativeTablePresets } from './nativeTablePresets';
import { defaultTableAppearancePreset } from './TableAppearancePreset';
import { createTableAppearanceRegistry } from './TableAppearanceRegistry';

/** Every look that a table of ours can take, in the order of the menu. */
export const defaultTableAppearanceRegistry = createTableAppearanceRegistry([
  defaultTableAppearancePreset,
  ...imageTablePresetCatalog.map(imageTablePresetFromEntry),
  ...nativeTablePresets,
]);
