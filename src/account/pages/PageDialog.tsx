import X from 'lucide-react/icons/x';
import type { CSSProperties, ReactNode } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { Dialog } from '../../ui/Dialog';
import { IconButton } from '../../ui/IconButton';
import { LoadingOverlay } from '../../ui/LoadingOverlay';
import { PageFailure } from './PageFailure';
import styles from './PageDialog.module.css';

interface PageDialogProps {
  open: boolean;
  onClose: () => void;
  title: string;
  /** What lies behind stays in clear view. */
  clearBackdrop?: boolean;
  children: ReactNode;
}

/** Shows one of the operator's pages: no more than the room that its content takes. The page has the keyboard. */
export function PageDialog({ open, onClose, title, clearBackdrop, children }: PageDialogProps) {
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={title}
      hideTitle
      modal={false}
      clearBackdrop={clearBackdrop}
      className={styles.dialog}
    >
      {children}
    </Dialog>
  );
}

interface PageNoticeProps {
  /** What is under way, while there is no error. */
  label: string;
  error: string | null;
  onRetry?: () => void;
  onClose: () => void;
  className?: string;
}

/** Stands in the page's place until there is one, or when it can't be had. */
export function PageNotice({ label, error, onRetry, onClose, className }: PageNoticeProps) {
  return (
    <div className={classNames(styles.surface, styles.notice, className)}>
      {error === null ? <LoadingOverlay label={label} /> : <PageFailure message={error} onRetry={onRetry} />}
      <PageCloseButton onClose={onClose} />
    </div>
  );
}

interface PageBoxProps {
  /** Pixels; a smaller window gives less. */
  width: number;
  height: number;
  className?: string;
  children: ReactNode;
}

export function PageBox({ width, height, className, children }: PageBoxProps) {
  const size: CSSProperties = { '--page-width': `${width}px`, '--page-height': `${height}px` };
  return (
    <div className={classNames(styles.box, className)} style={size}>
      {children}
    </div>
  );
}

export function PageCloseButton({ onClose }: { onClose: () => void }) {
  const t = useTexts();
  return (
    <IconButton label={t('actions.close')} variant="filled" className={styles.close} onClick={onClose}>
      <X />
    </IconButton>
  );
}
