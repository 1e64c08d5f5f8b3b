import { PresetRegistry } from './PresetRegistry';
import {
  defaultTableAppearancePreset,
  type TableAppearanceContext,
  type TableAppearancePreset,
} from './tableAppearance';

/** The looks that a table can take. So far each is offered at every table. */
export class TableAppearanceRegistry extends PresetRegistry<TableAppearancePreset> {
  override list(_context?: TableAppearanceContext): readonly TableAppearancePreset[] {
    return super.list();
  }

  /** What a table shows for the name that its player has chosen. */
  resolveForContext(
    name: string,
    _context: TableAppearanceContext,
  ): { preset: TableAppearancePreset; didFallback: boolean } {
    return this.resolve(name);
  }
}

export const defaultTableAppearanceRegistry = new TableAppearanceRegistry(defaultTableAppearancePreset);
