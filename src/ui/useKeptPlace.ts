import { useLayoutEffect, useRef, type FocusEvent } from 'react';

interface KeptPlace {
  tabIndex: -1;
  onFocus: (event: FocusEvent<HTMLElement>) => void;
  onBlur: () => void;
}

/**
 * For the element around controls that change with a press: if the one that has the focus goes or is switched off, the
 * element takes it, and the next Tab leads on from there.
 */
export function useKeptPlace(): KeptPlace {
  const place = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    if (!place.current) return;
    const { activeElement, body } = place.current.ownerDocument;
    const isLost = activeElement === null || activeElement === body || activeElement.matches(':disabled');
    if (isLost) place.current.focus({ preventScroll: true });
  });
  return {
    tabIndex: -1,
    onFocus: ({ currentTarget }) => (place.current = currentTarget),
    onBlur: () => (place.current = null),
  };
}
