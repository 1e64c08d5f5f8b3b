/*
 * Shows the debug panel that the props supply, while the store's flag is on.
 */
import { useStore } from '../../ui/useStore';
import type { LiveTable } from './LiveTable';

/** The table's record, laid open while a developer wishes to see it. */
export function TableDebugPanel({ table: { props, model } }: { table: LiveTable }) {
  const isShown = useStore(model.store, ({ showDebugPanel }) => showDebugPanel);
  const isPaused = useStore(model.store, ({ isDebugPaused }) => isDebugPaused);
  // The component comes from outside, so the flag alone isn't enough: without a supplied panel
  // nothing is drawn.
  const { DebugPanel } = props;
  if (!isShown || !DebugPanel) return null;
  return (
    <DebugPanel
      show
      onClose={model.closeDebugPanel}
      roomState={props.roomState}
      currentUsername={props.userState.username}
      isPaused={isPaused}
      onPauseToggle={model.toggleDebugPause}
    />
  );
}
