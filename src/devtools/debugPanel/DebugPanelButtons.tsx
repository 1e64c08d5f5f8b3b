/*
 * Lays out the buttons of the panel's bar: copy, three sizes, pause and close. All but copying
 * only call back to the panel, which owns the size and passes the pause on. Copying is done here
 * and keeps a short-lived state of its own to show that it worked.
 */
import Copy from 'lucide-react/icons/copy';
import Maximize2 from 'lucide-react/icons/maximize-2';
import Minimize2 from 'lucide-react/icons/minimize-2';
import Pause from 'lucide-react/icons/pause';
import Play from 'lucide-react/icons/play';
import Square from 'lucide-react/icons/square';
import X from 'lucide-react/icons/x';
import { useEffect, useState, type ReactNode } from 'react';
import { copyTextToClipboard } from '../../ui/copyTextToClipboard';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { useWindowContext } from '../../ui/WindowContext';
import styles from './DebugPanelButtons.module.css';
import type { DebugInfo } from './getDebugInfo';
import { SIZE_PRESETS, type PanelSize } from './panelBox';

const COPY_FEEDBACK_MS = 500;

interface DebugPanelButtonsProps {
  info: DebugInfo;
  isPaused: boolean;
  onPauseToggle: () => void;
  onSize: (size: PanelSize) => void;
  onClose: () => void;
}

/**
 * The pause button's label names what a press will do, while its class tells the present state:
 * when paused it reads "Resume" and wears the paused style.
 */
export function DebugPanelButtons({ info, isPaused, onPauseToggle, onSize, onClose }: DebugPanelButtonsProps) {
  return (
    <div className={styles.buttons}>
      <CopyButton info={info} />
      <PanelButton label="Minimum size" onClick={() => onSize(SIZE_PRESETS.min)}>
        <Minimize2 />
      </PanelButton>
      <PanelButton label="Medium size" onClick={() => onSize(SIZE_PRESETS.medium)}>
        <Square />
      </PanelButton>
      <PanelButton label="Full size" onClick={() => onSize(SIZE_PRESETS.full)}>
        <Maximize2 />
      </PanelButton>
      <PanelButton
        label={isPaused ? 'Resume' : 'Pause'}
        className={isPaused ? styles.paused : styles.live}
        onClick={onPauseToggle}
      >
        {isPaused ? <Play /> : <Pause />}
      </PanelButton>
      <PanelButton label="Close" onClick={onClose}>
        <X />
      </PanelButton>
    </div>
  );
}

function CopyButton({ info }: { info: DebugInfo }) {
  const { window } = useWindowContext();
  // A time instead of a flag, so that copying again restarts the feedback: after copies at 1000
  // and 1300 ms it ends at 1800, not at 1500. With a flag the second copy would change nothing and
  // the effect would not run again.
  const [copiedAt, setCopiedAt] = useState<number | null>(null);
  useEffect(() => {
    if (copiedAt === null) return undefined;
    const timer = setTimeout(() => setCopiedAt(null), COPY_FEEDBACK_MS);
    // Runs before the next effect and on unmount, so an older timer can't cut newer feedback
    // short.
    return () => clearTimeout(timer);
  }, [copiedAt]);

  const handleCopyToClipboard = async (): Promise<void> => {
    // Writes out the info of the render in which the button was pressed, indented by two spaces.
    // The window is the one from the context, which shadows the global.
    const isCopied = await copyTextToClipboard(JSON.stringify(info, null, 2), window);
    if (isCopied) setCopiedAt(performance.now());
    else console.error('Failed to copy debug info:', new Error('The browser has refused the clipboard.'));
  };

  return (
    <PanelButton
      label="Copy debug info to clipboard"
      className={copiedAt === null ? undefined : styles.copied}
      onClick={() => void handleCopyToClipboard()}
    >
      <Copy />
    </PanelButton>
  );
}

interface PanelButtonProps {
  label: string;
  className?: string;
  onClick: () => void;
  children: ReactNode;
}

/**
 * One label serves as both the tooltip's text and the icon button's own label; the other props are
 * handed on as they are.
 */
function PanelButton({ label, ...button }: PanelButtonProps) {
  return (
    <Tooltip content={label} side="bottom">
      <IconButton label={label} size="small" {...button} />
    </Tooltip>
  );
}
