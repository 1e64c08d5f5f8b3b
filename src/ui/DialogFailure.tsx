import { useTexts } from '../i18n';
import { Dialog } from './Dialog';
import { PartFailure, type FailureProps } from './PartFailure';

interface DialogFailureProps extends FailureProps {
  /** Absent: it is open for as long as it is there. */
  open?: boolean;
  onClose: () => void;
}

/** In the place of a dialog that could not be loaded or drawn. */
export function DialogFailure({ open = true, onClose, tryAgain, isTrying }: DialogFailureProps) {
  const t = useTexts();
  return (
    <Dialog open={open} onClose={onClose} title={t('errors.genericError')} hideTitle>
      <PartFailure tryAgain={tryAgain} isTrying={isTrying} onClose={onClose} />
    </Dialog>
  );
}
