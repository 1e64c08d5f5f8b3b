import { createContext, useContext, useState, type ReactNode } from 'react';
import { ToastQueue } from '../../ui/ToastQueue';
import { ToastView } from '../../ui/ToastView';
import { useAppShell } from '../AppShellContext';
import { VLMToast } from '../notices/VLMToast';

const WindowNoticesContext = createContext<ToastQueue | null>(null);

/** Notices of a popup window's own: what a table says appears where the table is. */
export function WindowNotices({ children }: { children: ReactNode }) {
  const [notices] = useState(() => new ToastQueue());
  return (
    <WindowNoticesContext value={notices}>
      {children}
      <ToastView queue={notices} content={VLMToast} />
    </WindowNoticesContext>
  );
}

/** The notices of the window in which the component is drawn. */
export function useWindowNotices(): ToastQueue {
  const { notices } = useAppShell();
  return useContext(WindowNoticesContext) ?? notices;
}
