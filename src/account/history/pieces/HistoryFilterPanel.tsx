/*
 * A form that folds away, with the filters in its body and the buttons to apply and reset in its
 * header. The parent decides whether it is open and holds the filters; the panel only reports
 * toggling, applying and resetting. The body stays mounted while closed and is made inert, so its
 * fields keep their state but can't be reached.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import { useId, useRef, type FormEvent, type ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import styles from './HistoryFilterPanel.module.css';

/** Then the open panel hides the list. */
const isWindowLow = matchMedia('(max-height: 480px)');

interface HistoryFilterPanelProps {
  open: boolean;
  onToggle: () => void;
  onApply: () => void;
  onReset: () => void;
  /** Stays as it is while the panel is closed. */
  children: ReactNode;
}

export function HistoryFilterPanel({ children, onApply, onReset, onToggle, open }: HistoryFilterPanelProps) {
  const t = useTexts('History');
  const bodyId = useId();
  const toggle = useRef<HTMLButtonElement>(null);
  // Without preventDefault the browser would submit the form itself and load a page. Applying
  // comes first and happens at any height; only a low window then folds the panel. The height is
  // looked up on each submit, so a turned phone counts at once.
  const submit = (event: FormEvent): void => {
    event.preventDefault();
    onApply();
    if (!isWindowLow.matches) return;
    // The submit button exists only while the panel is open, so toggling here closes it. That
    // button then disappears, and the focus moves to the toggle, which stays.
    onToggle();
    toggle.current?.focus();
  };
  return (
    // Half a date keeps no other filter from being applied.
    <form noValidate className={styles.panel} data-open={open || undefined} onSubmit={submit}>
      <div className={styles.header}>
        <button
          ref={toggle}
          type="button"
          className={styles.toggle}
          aria-expanded={open}
          aria-controls={bodyId}
          onClick={onToggle}
        >
          <SlidersHorizontal aria-hidden />
          {t('History:filters.title')}
          <ChevronDown aria-hidden className={styles.arrow} />
        </button>
        {open && (
          <div className={styles.actions}>
            {/* The browser empties fields with half a date, of which nobody else knows. */}
            <Button size="small" variant="quiet" type="reset" onClick={onReset}>
              {t('History:filters.reset')}
            </Button>
            <Button size="small" variant="primary" type="submit">
              {t('History:filters.apply')}
            </Button>
          </div>
        )}
      </div>
      <div id={bodyId} className={styles.body} inert={!open}>
        <div className={styles.content}>{children}</div>
      </div>
    </form>
  );
}
