/*
 * Works out which felt a table wears and which ones it may wear. The player's choices come from a
 * store, the room and the viewport give a context, and the registry turns both into a preset and a
 * list. The four results are joined into one record that keeps its identity while they keep
 * theirs.
 */
import { useMemo } from 'react';
import type {
  GameRoomAppearancePreferenceStore,
  GameRoomAppearanceSnapshot,
} from '../../appearance/profiles/GameRoomAppearancePreferenceStore';
import { gameRoomAppearancePreferences } from '../../appearance/profiles/gameRoomAppearancePreferences';
import { defaultTableAppearanceRegistry } from '../../appearance/tables/defaultTableAppearanceRegistry';
import type { TableAppearancePreset } from '../../appearance/tables/TableAppearancePreset';
import { useStore } from '../../ui/useStore';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import { getTableAppearanceContext } from '../picture/tableLook';

/** How a table looks, and may look. The same record until something of it changes. */
export interface TableAppearance {
  /**
   * Handed on with the choices, so whoever shows them can reach the very store they were read
   * from.
   */
  readonly store: GameRoomAppearancePreferenceStore;
  readonly choices: GameRoomAppearanceSnapshot;
  /** The felt that the table wears: the chosen one, if it is for such a table. */
  readonly tablePreset: TableAppearancePreset;
  readonly availableTables: readonly TableAppearancePreset[];
}

export function useTableAppearance(props: GameRoomViewProps, viewport: 'desktop' | 'mobile'): TableAppearance {
  const { roomState, appearancePreferenceStore } = props;
  // A store passed in by the host wins. Otherwise it is looked up by room id, so another room
  // means another store.
  const store = appearancePreferenceStore ?? gameRoomAppearancePreferences.get(roomState.roomId);
  const choices = useStore(store);
  const context = getTableAppearanceContext(roomState, viewport);
  const { preset: tablePreset } = defaultTableAppearanceRegistry.resolveForContext(choices.tableName, context);
  const availableTables = defaultTableAppearanceRegistry.list(context);
  // The list is compared by identity like the rest: a fresh array with the same presets would make
  // a new record.
  return useMemo(
    () => ({ store, choices, tablePreset, availableTables }),
    [store, choices, tablePreset, availableTables],
  );
}
