/*
 * Mounts the appearance menu in debug mode on a preference store of its own, and notes each change
 * of profile as "look" and each opening or closing as "open" for the tests to read.
 */
import { useState } from 'react';
import { createGameRoomAppearancePreferenceStore } from '../../../src/appearance/profiles/GameRoomAppearancePreferenceStore';
import { defaultTableAppearanceRegistry } from '../../../src/appearance/tables/defaultTableAppearanceRegistry';
import { TableAppearanceMenu } from '../../../src/table/view/header/TableAppearanceMenu';
import { note } from './setting';

/** As a test bench shows it, which tries one look after the other. */
function DebugMenu() {
  // Built in the state's initializer so that later renders keep the same store and a single
  // subscription.
  const [appearance] = useState(() => {
    const store = createGameRoomAppearancePreferenceStore();
    store.subscribe(() => note('look')(store.getSnapshot().profileName));
    const choices = store.getSnapshot();
    return { store, choices, tablePreset: choices.table, availableTables: defaultTableAppearanceRegistry.list() };
  });
  return <TableAppearanceMenu appearance={appearance} mode="debug" onOpenChange={note('open')} />;
}

export const appearanceScenes = { appearanceDebug: DebugMenu };
