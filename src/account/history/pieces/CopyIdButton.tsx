import Copy from 'lucide-react/icons/copy';
import { useEffect, useState, type MouseEvent } from 'react';
import { IconButton } from '../../../ui/IconButton';
import { copyTextToClipboard } from '../../../ui/copyTextToClipboard';
import styles from './CopyIdButton.module.css';

const COPY_FEEDBACK_MS = 1200;

interface CopyIdButtonProps {
  id: string | null;
  /** What it is the id of. */
  label: string;
  /** False within a list of which Tab reaches the current row only. */
  isTabStop?: boolean;
}

/** Its tooltip needs a `TooltipArea` around it. In a row that opens on a click it only copies. */
export function CopyIdButton({ id, isTabStop = true, label }: CopyIdButtonProps) {
  const [outcome, setOutcome] = useState<{ isCopied: boolean } | null>(null);
  useEffect(() => {
    if (!outcome) return undefined;
    const timer = setTimeout(() => setOutcome(null), COPY_FEEDBACK_MS);
    return () => clearTimeout(timer);
  }, [outcome]);

  const copy = async (event: MouseEvent): Promise<void> => {
    event.stopPropagation();
    if (id) setOutcome({ isCopied: await copyTextToClipboard(id) });
  };

  return (
    <span data-tooltip={`${describeOutcome(outcome)}: ${id ?? 'missing'}`}>
      <IconButton
        label={`Copy ${label} ID: ${id ?? 'missing'}`}
        size="small"
        disabled={!id}
        tabIndex={isTabStop ? undefined : -1}
        className={styles.button}
        data-copied={outcome?.isCopied}
        onClick={copy}
      >
        <Copy />
      </IconButton>
    </span>
  );
}

function describeOutcome(outcome: { isCopied: boolean } | null): string {
  if (!outcome) return 'Copy Id';
  return outcome.isCopied ? 'Copied Id' : 'Copy failed';
}
