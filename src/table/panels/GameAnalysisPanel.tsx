import Copy from 'lucide-react/icons/copy';
import { useMemo, useState } from 'react';
import { Button } from '../../ui/Button';
import { Dialog } from '../../ui/Dialog';
import { useWindowContext } from '../../ui/WindowContext';
import { ANALYSIS_PROMPT, describeHandForCopying, describeHandForReading, type HandRecord } from './gameAnalysis';
import styles from './GameAnalysisPanel.module.css';

const copyLabels = { idle: 'Copy to Clipboard', success: 'Copied!', error: 'Failed to Copy' };

interface GameAnalysisPanelProps {
  hand: HandRecord;
  onClose: () => void;
}

/** The hand as a text that can be pasted somewhere else, to have it checked against the rules. */
export function GameAnalysisPanel({ hand, onClose }: GameAnalysisPanelProps) {
  const { window } = useWindowContext();
  const [copyStatus, setCopyStatus] = useState<keyof typeof copyLabels>('idle');
  const preview = useMemo(() => describeHandForReading(hand), [hand]);
  const copy = async (): Promise<void> => {
    try {
      await window.navigator.clipboard.writeText(describeHandForCopying(hand));
      setCopyStatus('success');
    } catch (error) {
      console.error('Failed to copy: ', error);
      setCopyStatus('error');
      window.alert('Failed to copy to clipboard. Please try again.');
    }
  };
  return (
    <Dialog
      open
      onClose={onClose}
      title="Game Analysis"
      className={styles.panel}
      actions={
        <>
          <Button icon={<Copy aria-hidden />} onClick={() => void copy()}>
            {copyLabels[copyStatus]}
          </Button>
          <Button onClick={onClose}>Close</Button>
        </>
      }
    >
      <p>{ANALYSIS_PROMPT}</p>
      <pre className={styles.preview}>{preview}</pre>
    </Dialog>
  );
}
