import { createPortal } from 'react-dom';
import { useTexts } from '../i18n';
import { TryAgainButton, type FailureProps } from './PartFailure';
import { useWindowContext } from './WindowContext';
import styles from './MenuFailure.module.css';

const GAP = 6;

interface MenuFailureProps extends FailureProps {
  anchor: HTMLElement;
  open: boolean;
  onClose: () => void;
}

/** Under the menu's control, when the menu could not be loaded. */
export function MenuFailure({ anchor, open, onClose, tryAgain, isTrying }: MenuFailureProps) {
  const t = useTexts();
  const { overlays, window } = useWindowContext();
  if (!open) return null;
  const { bottom, right } = anchor.getBoundingClientRect();
  return createPortal(
    <div
      // oxlint-disable-next-line no-restricted-properties -- else the menu's control closes this, as it has opened it
      ref={(popup) => popup?.showPopover?.()}
      popover="auto"
      className={styles.popup}
      style={{ top: bottom + GAP, right: window.innerWidth - right }}
      role="alert"
      onToggle={({ newState }) => newState === 'closed' && onClose()}
    >
      <p>{t('errors.genericError')}</p>
      <TryAgainButton tryAgain={tryAgain} isTrying={isTrying} />
    </div>,
    overlays,
  );
}
