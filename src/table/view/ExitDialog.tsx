import { memo } from 'react';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { Dialog } from '../../ui/Dialog';

interface ExitDialogProps {
  /** The texts in "GameRoom:dialogs". */
  exit: 'leaveSeat' | 'leaveRoom';
  open: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

const confirmations = { leaveSeat: 'standUp', leaveRoom: 'leaveRoom' };

/** Asks before a player gives up a seat. */
export const ExitDialog = memo(function ExitDialog({ exit, open, onClose, onConfirm }: ExitDialogProps) {
  const t = useTexts('GameRoom');
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={t(`GameRoom:dialogs.${exit}.title`)}
      description={t(`GameRoom:dialogs.${exit}.description`)}
      // The way back comes first and gets the focus: Enter alone gives up no seat.
      actions={
        <>
          <Button onClick={onClose}>{t('GameRoom:actions.cancel')}</Button>
          <Button variant="primary" onClick={onConfirm}>
            {t(`GameRoom:actions.${confirmations[exit]}`)}
          </Button>
        </>
      }
    />
  );
});
