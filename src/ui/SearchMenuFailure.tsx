/*
 * Puts a small notice with a retry button under a control, as a native popover. When the browser
 * puts it away, the toggle event passes this on through `onClose`.
 */
import { createPortal } from 'react-dom';
import { useTexts } from '../i18n';
import { TryAgainButton, type FailureProps } from './PartFailure';
import type { SearchMenuPanelProps } from './SearchMenu';
import { useWindowContext } from './WindowContext';
import styles from './SearchMenuFailure.module.css';

const GAP = 6;

/** Under the menu's control, when the menu could not be loaded. */
export function SearchMenuFailure({ anchor, open, onClose, ...failure }: SearchMenuPanelProps & FailureProps) {
  const t = useTexts();
  const { overlays, window } = useWindowContext();
  if (!open) return null;
  // `right` in the style counts from the window's right edge: with a width of 1000 and a control
  // that ends at 900 it is 100.
  const { bottom, right } = anchor.getBoundingClientRect();
  return createPortal(
    <div
      ref={(popup) => popup?.showPopover()}
      popover="auto"
      className={styles.popup}
      style={{ top: bottom + GAP, right: window.innerWidth - right }}
      role="alert"
      onToggle={({ newState }) => newState === 'closed' && onClose()}
    >
      <p>{t('errors.genericError')}</p>
      <TryAgainButton {...failure} />
    </div>,
    overlays,
  );
}
