import { Suspense, useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { getCurrentLanguage, t, useLoadedTexts } from '../../i18n';
import { WindowProvider } from '../../ui/WindowContext';
import { PopupWindow } from './PopupWindow';

interface WindowPortalProps {
  children: ReactNode;
  title?: string;
  /** What stands in the window's frame. Absent: the title behind the house's name. */
  formatTitle?: (title: string) => string;
  /** Pixels, of a window that is opened anew. */
  width?: number;
  height?: number;
  loadingLabel?: string;
  /** The player has closed the window. */
  onClose?: () => void;
  onPopupBlocked?: () => void;
  /** The window stands, and its content is drawn. */
  onReady?: () => void;
  /** The id under which the window has been reserved, and by which it is found and raised. */
  roomId?: string;
  /** Whether the layouts of the tables' windows move this one too. */
  tileable?: boolean;
}

/**
 * Draws its children in a popup window of their own. They stay part of this page, its state and its one thread. The
 * window opens when this component first appears and closes with it, so it must not be mounted twice.
 */
export function WindowPortal({
  children,
  title = 'Poker Room',
  formatTitle,
  width = 1024,
  height = 640,
  loadingLabel = t('RoomInformation:loadingRoom'),
  onClose,
  onPopupBlocked,
  onReady,
  roomId,
  tileable = true,
}: WindowPortalProps) {
  const [popup, setPopup] = useState<PopupWindow | null>(null);

  const reportClosed = useEffectEvent(() => onClose?.());
  const open = useEffectEvent(() =>
    PopupWindow.open({ roomId, title, formatTitle, width, height, loadingLabel, onClosed: reportClosed }),
  );
  const reportBlocked = useEffectEvent(() => onPopupBlocked?.());
  const reportReady = useEffectEvent(() => onReady?.());

  // No layout effect: those also end while something around this component waits for its code.
  useEffect(() => {
    let opened: PopupWindow | null = null;
    // In a task of its own: while a window is being opened, Firefox runs others, in which React would draw once more.
    const timer = setTimeout(() => {
      opened = open();
      setPopup(opened);
      if (!opened) reportBlocked();
    });
    return () => {
      clearTimeout(timer);
      opened?.close();
    };
  }, []);

  useLoadedTexts();
  const language = getCurrentLanguage();
  useEffect(() => popup?.setLanguage(language), [popup, language]);

  useEffect(() => popup?.register(title, tileable), [popup, title, tileable]);

  useEffect(() => {
    if (popup) reportReady();
  }, [popup]);

  if (!popup) return null;
  return createPortal(
    <WindowProvider window={popup.window}>
      <Suspense fallback={null}>
        {children}
        <AfterDrawing run={popup.uncover} />
      </Suspense>
    </WindowProvider>,
    popup.root,
  );
}

/** Runs when everything beside it has been loaded and drawn. */
function AfterDrawing({ run }: { run: () => void }) {
  useEffect(run, [run]);
  return null;
}
