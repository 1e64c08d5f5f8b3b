import { useEffect } from 'react';
import { useWindowContext } from './WindowContext';

/** For what closes by Escape without being a dialog or a menu of the kit. */
export function useEscapeKey(onEscape: () => void): void {
  const { window } = useWindowContext();
  useEffect(() => {
    // A menu or a dialog that closes by the same key keeps it from coming this far.
    const handleKey = ({ key }: KeyboardEvent): void => {
      if (key === 'Escape') onEscape();
    };
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, [window, onEscape]);
}
