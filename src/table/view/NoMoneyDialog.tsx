import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { Dialog } from '../../ui/Dialog';

/** The server has refused a seat that costs more than the player has. */
export function NoMoneyDialog({ onClose }: { onClose: () => void }) {
  const t = useTexts('BuyInModal');
  return (
    <Dialog
      open
      onClose={onClose}
      title={t('BuyInModal:balanceWarning.insufficient')}
      description={t('BuyInModal:balanceWarning.addFundsMessage')}
      dismissible={false}
      actions={
        <Button variant="primary" onClick={onClose}>
          {t('actions.close')}
        </Button>
      }
    />
  );
}
