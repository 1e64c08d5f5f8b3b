/*
 * Draws the debug window into the overlays element of the surrounding window context. While it is
 * shown, one hook supplies its position and size, another the listing, and a third handles keys on
 * the same element. The box reaches the stylesheet as CSS variables; the bar starts a move, the
 * handles start a resize and the size buttons set a size outright.
 */
import { useState } from 'react';
import { createPortal } from 'react-dom';
import type { DebugPanelProps } from '../../table/model/GameRoomViewProps';
import { useWindowContext, WindowProvider } from '../../ui/WindowContext';
import { DebugListingView } from './DebugListingView';
import styles from './DebugPanel.module.css';
import { DebugPanelButtons } from './DebugPanelButtons';
import { ResizeHandles } from './ResizeHandles';
import { useDebugListing } from './useDebugListing';
import { usePanelBox } from './usePanelBox';
import { usePanelKeys } from './usePanelKeys';

/** A window over the table that lists what the client holds of it. */
export default function DebugPanel(props: DebugPanelProps) {
  // The hooks of OpenPanel run only while the panel is shown; hiding it unmounts them together
  // with their state.
  return props.show ? <OpenPanel {...props} /> : null;
}

function OpenPanel({ onClose, roomState, currentUsername, isPaused, onPauseToggle }: DebugPanelProps) {
  const { window, overlays } = useWindowContext();
  const { panel, box, setSize, startMoving, startResizing } = usePanelBox();
  // State rather than a ref, because the element exists only after the first commit: setting it
  // renders again, and only then can the buttons' tooltips be given it.
  const [tooltips, setTooltips] = useState<HTMLElement | null>(null);
  const listing = useDebugListing(roomState, isPaused);
  usePanelKeys(panel, onClose);
  return createPortal(
    <div
      ref={panel}
      className={styles.panel}
      role="dialog"
      aria-label="Debug Panel"
      tabIndex={-1}
      // A telephone's back button looks for it.
      data-open
      style={{
        '--x': `${box.x}px`,
        '--y': `${box.y}px`,
        '--width': `${box.width}px`,
        '--height': `${box.height}px`,
      }}
    >
      <header
        className={styles.bar}
        onPointerDown={(press) => {
          // The target may be an icon inside a button, so the search goes upwards. A press there
          // belongs to the button and must not start a move.
          const isOnButton = (press.target as Element).closest('button') !== null;
          if (press.button === 0 && !isOnButton) startMoving(press);
        }}
      >
        <h2 className={styles.title}>Debug Panel</h2>
        {/* Tooltips that stood among the page's own would lie below the panel. */}
        <WindowProvider window={window} overlays={tooltips ?? undefined}>
          <DebugPanelButtons
            info={listing.info}
            isPaused={isPaused}
            onPauseToggle={onPauseToggle}
            onSize={setSize}
            onClose={onClose}
          />
        </WindowProvider>
      </header>
      <DebugListingView listing={listing} currentUsername={currentUsername} />
      <ResizeHandles onPress={startResizing} />
      <div ref={setTooltips} />
    </div>,
    overlays,
  );
}
