import { useEffect, useState, type ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { copyStyleSheets } from '../copyStyleSheets';
import { WindowProvider } from '../WindowContext';

interface SamplePopupProps {
  window: Window;
  onClose: () => void;
  children: ReactNode;
}

export function SamplePopup({ window: popup, onClose, children }: SamplePopupProps) {
  const [isStyled, setStyled] = useState(false);

  useEffect(() => {
    const copy = copyStyleSheets(document, popup.document);
    void copy.whenStyled().then(() => setStyled(true));
    popup.addEventListener('pagehide', onClose);
    return () => {
      popup.removeEventListener('pagehide', onClose);
      copy.stop();
    };
  }, [popup, onClose]);

  if (!isStyled) return null;
  return createPortal(<WindowProvider window={popup}>{children}</WindowProvider>, popup.document.body);
}
