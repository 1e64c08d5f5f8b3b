/*
 * Draws one notice as a `Paper` with the icon on its stub and the message and a close button as
 * its content. The variant picks the hue and, unless `vlmIcon` is given, the icon. Closing is left
 * to `onClose`, so the component keeps no state of its own.
 */
import X from 'lucide-react/icons/x';
import { useTexts } from '../i18n';
import { Paper } from './Paper';
import type { ToastVariant } from './ToastQueue';
import type { ToastContentProps } from './ToastView';
import styles from './VLMToast.module.css';

const toastHueByVariant: Record<ToastVariant, number> = {
  default: 36,
  info: 199,
  success: 147,
  warning: 24,
  error: 348,
};

/** What every notice looks like, in the main window and in the tables' own. */
export function VLMToast({ message, variant, vlmIcon, onClose }: ToastContentProps) {
  const t = useTexts();
  // Only 'success' and 'error' have a picture of their own here; 'warning' and 'default' share the
  // one for 'info'.
  const icon = vlmIcon ?? `images/notification/${variant === 'success' || variant === 'error' ? variant : 'info'}.svg`;
  return (
    <div role="alert" className={styles.toast}>
      <Paper
        hue={toastHueByVariant[variant] ?? toastHueByVariant.default}
        className={styles.paper}
        stub={<img className={styles.icon} src={icon} alt="" draggable={false} />}
      >
        <div className={styles.content}>
          <p className={styles.message}>{message}</p>
          <button
            type="button"
            className={styles.close}
            aria-label={t('actions.dismiss')}
            // The keyboard stays where the player is writing.
            onMouseDown={(event) => event.preventDefault()}
            onClick={onClose}
          >
            <X aria-hidden />
          </button>
        </div>
      </Paper>
    </div>
  );
}
