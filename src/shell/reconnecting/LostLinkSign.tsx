import { memo } from 'react';
import { useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import styles from './LostLinkSign.module.css';
import { ReconnectingStatus } from './ReconnectingStatus';

/**
 * Lies over all that a popup window shows, its dialogs too, for as long as nothing there would reach the server. They
 * stand as they were, and go on when the link is back.
 */
export const LostLinkSign = memo(function LostLinkSign({ open }: { open: boolean }) {
  const t = useTexts('Login');
  return (
    <Dialog
      ref={takeKeyboard}
      open={open}
      onClose={() => {}}
      title={t('Login:reconnecting.automatically')}
      hideTitle
      dismissible={false}
      className={styles.sign}
    >
      <ReconnectingStatus />
    </Dialog>
  );
});

/** One comes in each window at once, and the dialogs' library leads the keyboard only to the last. */
function takeKeyboard(sign: HTMLElement | null): void {
  if (sign) setTimeout(() => sign.focus({ preventScroll: true }));
}
