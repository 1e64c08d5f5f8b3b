import Copy from 'lucide-react/icons/copy';
import { useMemo, useState } from 'react';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { Dialog } from '../../ui/Dialog';
import { useWindowContext } from '../../ui/WindowContext';
import { describeHandForCopying, describeHandForReading, type HandRecord } from './gameAnalysis';
import styles from './GameAnalysisPanel.module.css';

const copyLabels = {
  idle: 'GameRoom:analysis.copy',
  success: 'GameRoom:tooltips.copied',
  error: 'GameRoom:analysis.copyFailed',
};

interface GameAnalysisPanelProps {
  hand: HandRecord;
  onClose: () => void;
}

/** The hand as a text that can be pasted somewhere else, to have it checked against the rules. */
export function GameAnalysisPanel({ hand, onClose }: GameAnalysisPanelProps) {
  const t = useTexts('GameRoom');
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
      window.alert(t('GameRoom:analysis.copyFailedHint'));
    }
  };
  return (
    <Dialog
      open
      onClose={onClose}
      title={t('GameRoom:analysis.title')}
      className={styles.panel}
      actions={
        <>
          <Button icon={<Copy aria-hidden />} onClick={() => void copy()}>
            {t(copyLabels[copyStatus])}
          </Button>
          <Button onClick={onClose}>{t('actions.close')}</Button>
        </>
      }
    >
      <p>{t('GameRoom:analysis.request')}</p>
      <pre className={styles.preview}>{preview}</pre>
    </Dialog>
  );
}
