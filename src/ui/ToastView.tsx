import { useLayoutEffect, useRef, type ComponentType, type ReactNode } from 'react';
import { createPortal } from 'react-dom';
import type { Toast, ToastKey, ToastQueue, ToastVariant } from './ToastQueue';
import { usePrefersReducedMotion } from './useMediaQueryMatch';
import { useStore } from './useStore';
import { useWindowContext } from './WindowContext';
import styles from './ToastView.module.css';

/** What the component that draws a notice is given; the place, the way in and the way out are the queue's. */
export interface ToastContentProps {
  id: ToastKey;
  message: ReactNode;
  variant: ToastVariant;
  vlmIcon?: string;
  onClose: () => void;
}

interface ToastViewProps {
  queue: ToastQueue;
  content: ComponentType<ToastContentProps>;
}

/** Shows a queue's notices at the top right of the window, above everything else in it. */
export function ToastView({ queue, content }: ToastViewProps) {
  const { overlays } = useWindowContext();
  const toasts = useStore(queue);
  // An open dialog hides the rest of the page from screen readers, but not what speaks for itself.
  return createPortal(
    <ol className={styles.list} aria-live="polite" data-notices>
      {toasts.map((toast) => (
        <ToastItem key={toast.key} toast={toast} queue={queue} content={content} />
      ))}
    </ol>,
    overlays,
  );
}

function ToastItem({ toast, queue, content: Content }: ToastViewProps & { toast: Toast }) {
  const element = useRef<HTMLLIElement>(null);
  useSmoothMove(element);
  return (
    <li
      ref={element}
      className={styles.item}
      data-leaving={toast.leaving || undefined}
      onPointerEnter={() => queue.hold(toast.key)}
      onPointerLeave={() => queue.release(toast.key)}
      onFocus={() => queue.hold(toast.key)}
      onBlur={() => queue.release(toast.key)}
    >
      <Content
        id={toast.key}
        message={toast.message}
        variant={toast.options.variant ?? 'default'}
        vlmIcon={toast.options.vlmIcon}
        onClose={() => queue.close(toast.key)}
      />
    </li>
  );
}

const MOVE = { duration: 180, easing: 'cubic-bezier(0.2, 0.7, 0.2, 1)' };

/** Slides to a new place in the column instead of jumping there. */
function useSmoothMove(element: React.RefObject<HTMLElement | null>): void {
  const lastTop = useRef<number | null>(null);
  const isStill = usePrefersReducedMotion();
  useLayoutEffect(() => {
    const top = element.current?.offsetTop ?? 0;
    const distance = (lastTop.current ?? top) - top;
    lastTop.current = top;
    if (distance !== 0 && !isStill) {
      element.current?.animate([{ transform: `translateY(${distance}px)` }, { transform: 'none' }], MOVE);
    }
  });
}
