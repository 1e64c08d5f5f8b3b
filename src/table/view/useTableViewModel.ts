import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import { gameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { ensureAudioUnlock } from '../../sound';
import { useWindowContext } from '../../ui/WindowContext';
import { AudioPresetManager } from '../sound/AudioPresetManager';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import type { GameRoomViewState } from '../presentation/GameRoomViewState';
import type { TableWindow } from '../presentation/TableContext';
import { TableViewModel } from '../model/TableViewModel';

/** Joins a table's logic to its screen: what it shows with these properties, and when it hears of them. */
export function useTableViewModel(props: GameRoomViewProps): { model: TableViewModel; state: GameRoomViewState } {
  const { window } = useWindowContext();
  const [model] = useState(() => new TableViewModel(props, toTableWindow(window), new AudioPresetManager()));
  useSyncExternalStore(model.store.subscribe, model.store.getTableRevision);
  const state = model.resolveState(props);
  const bus = props.gameplayEventSource ?? gameplayEventBus;

  // All of this before anybody else hears that the record has been drawn: its first events come right then.
  useLayoutEffect(() => model.follow(props));
  useLayoutEffect(() => model.listen(bus), [model, bus]);
  useLayoutEffect(() => model.start(), [model]);
  useEffect(() => () => model.dispose(), [model]);
  useEffect(() => ensureAudioUnlock(window.document), [window]);
  return { model, state };
}

function toTableWindow(tableWindow: Window): TableWindow {
  return {
    ...createBrowserEnvironment(window).timers,
    popup: tableWindow === window ? undefined : tableWindow,
    hasFocus: () => tableWindow.document.hasFocus(),
  };
}
