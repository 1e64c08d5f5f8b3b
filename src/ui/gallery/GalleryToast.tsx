/*
 * Draws a notice with a close button; the variant reaches only the style sheet, and the alert role
 * has screen readers announce the message.
 */
import X from 'lucide-react/icons/x';
import { IconButton } from '../IconButton';
import type { ToastContentProps } from '../ToastView';
import styles from './Gallery.module.css';

export function GalleryToast({ message, variant, onClose }: ToastContentProps) {
  return (
    <div role="alert" className={styles.toast} data-variant={variant}>
      <span>{message}</span>
      <IconButton label="close" size="small" onClick={onClose}>
        <X />
      </IconButton>
    </div>
  );
}
