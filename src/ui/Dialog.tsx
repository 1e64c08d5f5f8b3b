import { Dialog as BaseDialog } from '@base-ui/react/dialog';
import X from 'lucide-react/icons/x';
import { useEffect, useEffectEvent, useRef, type ReactNode, type Ref, type RefObject } from 'react';
import { useTexts } from '../i18n';
import { classNames } from './classNames';
import { IconButton } from './IconButton';
import { openDialogs } from './openDialogs';
import { useRest } from './presses';
import { useWindowContext } from './WindowContext';
import styles from './Dialog.module.css';

export interface DialogProps {
  open: boolean;
  /** The player wants it closed: by Escape, a press beside it or its close button. */
  onClose: () => void;
  title: ReactNode;
  /** The title, a plain text, names the dialog but is not drawn, nor is the bar with the close button. */
  hideTitle?: boolean;
  description?: ReactNode;
  children?: ReactNode;
  /** Buttons along the lower edge, the main one last. */
  actions?: ReactNode;
  /** 400, 560 and 840 pixels wide; `className` can give any other measure. */
  size?: 'small' | 'medium' | 'large';
  /** False: only its own buttons close it. */
  dismissible?: boolean;
  closeLabel?: string;
  /** Where the keyboard goes first; absent: the first control of the content, or else of the actions. */
  initialFocus?: RefObject<HTMLElement | null>;
  /** Where the keyboard goes on when what has opened the dialog is gone by then. */
  findNextFocus?: () => HTMLElement | null;
  /** False: neither takes nor holds the keyboard, as a page in a frame needs it. */
  modal?: boolean;
  /** What it asks, where it comes by itself or may ask something else: no press that was meant for others answers it. */
  unaskedQuestion?: string;
  /** What lies behind is not darkened. */
  clearBackdrop?: boolean;
  className?: string;
  ref?: Ref<HTMLDivElement>;
}

export function Dialog({
  open,
  onClose,
  title,
  hideTitle = false,
  description,
  children,
  actions,
  size = 'small',
  dismissible = true,
  closeLabel,
  initialFocus,
  findNextFocus,
  modal = true,
  unaskedQuestion,
  clearBackdrop = false,
  className,
  ref,
}: DialogProps) {
  const t = useTexts();
  const { overlays } = useWindowContext();
  const viewport = useRest(unaskedQuestion, { comesUnasked: unaskedQuestion !== undefined });
  const body = useRef<HTMLDivElement>(null);
  const footer = useRef<HTMLElement>(null);
  const opener = useRef<Element>(null);
  const isResting = (): boolean => body.current?.closest('[data-resting]') != null;
  const closeFromOutside = useEffectEvent(() => {
    if (!isResting()) onClose();
  });
  useEffect(() => {
    if (open && dismissible) return openDialogs.add({ page: overlays.ownerDocument, close: () => closeFromOutside() });
  }, [open, dismissible, overlays]);
  const findFirstChoice = (): HTMLElement | null => {
    opener.current = overlays.ownerDocument.activeElement;
    // Not the cross, though it comes first: Enter would throw the dialog away.
    return initialFocus?.current ?? findControl(body.current) ?? findControl(footer.current);
  };
  /** The library alone would lead to whatever had the focus some time before. From a menu's entry that is its button. */
  const findWayBack = (): HTMLElement | boolean => {
    const { activeElement, body: page } = overlays.ownerDocument;
    const isElsewhere = activeElement !== page && !body.current?.parentElement?.contains(activeElement);
    const isGone = opener.current?.isConnected === false && !opener.current.closest('[role="menu"]');
    if (isElsewhere) return false;
    return isGone ? (findNextFocus?.() ?? false) : true;
  };
  const close = (next: boolean, details: BaseDialog.Root.ChangeEventDetails): void => {
    if (next) return;
    const { event, reason } = details;
    const isMeantForOthers = reason === 'focus-out' || (reason === 'outside-press' && isAtNotice(event.target));
    // This key closes the dialog from wherever the keyboard is, also while the dialog rests.
    if (isMeantForOthers || (reason === 'escape-key' && (!dismissible || isResting()))) details.cancel();
    else onClose();
  };
  return (
    <BaseDialog.Root open={open} onOpenChange={close} modal={modal} disablePointerDismissal={!dismissible}>
      <BaseDialog.Portal container={overlays}>
        {!clearBackdrop && <BaseDialog.Backdrop className={styles.backdrop} />}
        <BaseDialog.Viewport ref={viewport} className={styles.viewport}>
          <BaseDialog.Popup
            ref={ref}
            className={classNames(styles.popup, styles[size], className)}
            initialFocus={modal && findFirstChoice}
            finalFocus={modal && findWayBack}
            aria-label={hideTitle && typeof title === 'string' ? title : undefined}
          >
            {!hideTitle && (
              <header className={styles.head}>
                <BaseDialog.Title className={styles.title}>{title}</BaseDialog.Title>
                {dismissible && (
                  <BaseDialog.Close
                    render={
                      <IconButton label={closeLabel ?? t('actions.close')} size="small">
                        <X />
                      </IconButton>
                    }
                  />
                )}
              </header>
            )}
            <div ref={body} className={styles.body}>
              {description && (
                <BaseDialog.Description className={styles.description}>{description}</BaseDialog.Description>
              )}
              {children}
            </div>
            {actions && (
              <footer ref={footer} className={styles.actions}>
                {actions}
              </footer>
            )}
          </BaseDialog.Popup>
        </BaseDialog.Viewport>
      </BaseDialog.Portal>
    </BaseDialog.Root>
  );
}

/** Notices lie over every dialog. Who closes one may be paying in the dialog. */
function isAtNotice(target: EventTarget | null): boolean {
  return Boolean((target as Element | null)?.closest?.('[data-notices]'));
}

const CONTROLS = 'a[href], button:enabled, input:enabled, select:enabled, textarea:enabled, [tabindex="0"]';

function findControl(part: HTMLElement | null): HTMLElement | null {
  return part?.querySelector<HTMLElement>(CONTROLS) ?? null;
}
