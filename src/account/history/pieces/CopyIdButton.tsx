import Copy from 'lucide-react/icons/copy';
import { useEffect, useState, type MouseEvent } from 'react';
import { useTexts } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import { copyTextToClipboard } from '../../../ui/copyTextToClipboard';
import styles from './CopyIdButton.module.css';

const COPY_FEEDBACK_MS = 1200;

interface CopyIdButtonProps {
  id: string | null;
  /** What it is the id of. */
  kind: 'game' | 'tournament';
  /** False within a list of which Tab reaches the current row only. */
  isTabStop?: boolean;
}

/** Its tooltip needs a `TooltipArea` around it. In a row that opens on a click it only copies. */
export function CopyIdButton({ id, isTabStop = true, kind }: CopyIdButtonProps) {
  const t = useTexts('History');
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

  const shownId = id ?? t('History:copy.missing');
  return (
    <span data-tooltip={t(describeOutcome(outcome), { id: shownId })}>
      <IconButton
        label={t(`History:copy.${kind}`, { id: shownId })}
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
  if (!outcome) return 'History:copy.hint';
  return outcome.isCopied ? 'History:copy.copied' : 'History:copy.failed';
}
