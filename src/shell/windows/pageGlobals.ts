import type { DetachedIssue } from './DetachedIssueLog';
import type { DetachedWindowManager } from './DetachedWindowRegistry';
import type { WindowFocusManager } from './WindowFocusManager';

/** What the windows of this page share, and what the desktop window offers each of them. */
declare global {
  interface Window {
    __VLM_DETACHED_WINDOW_MANAGER?: DetachedWindowManager;
    __VLM_WINDOW_FOCUS_MANAGER?: WindowFocusManager;
    __VLM_DETACHED_ISSUES?: DetachedIssue[];
    /** True: every issue of the detached windows is printed. */
    __VLM_POPUP_DEBUG?: unknown;
    vlmDetached?: DetachedDiagnostics;
    /** Absent in a browser. */
    vlm?: DesktopBridge;
  }
}

export interface DesktopBridge {
  registerWindowRoomId?(roomId: string): void;
  focusWindowByRoomId?(roomId: string): void;
}

/** For the console of someone whose windows misbehave. */
export interface DetachedDiagnostics {
  help(): true;
  getIssues(): DetachedIssue[];
  clearIssues(): true;
  dumpIssues(): string;
}
