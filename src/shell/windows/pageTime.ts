/**
 * The main page draws every table, also those in popup windows, and is often hidden behind them. Browsers give a hidden
 * page no frames and few timers, so it takes both from whichever of its windows is seen. In the browser tests no window
 * is ever hidden, except with `support/OrdinaryBrowser`.
 */
import { OwnWindowResizeObserver } from './OwnWindowResizeObserver';
import { SharedTime, type TimeSource } from './SharedTime';

const { setTimeout, clearTimeout, clearInterval, requestAnimationFrame, cancelAnimationFrame } = window;

const ownTime: TimeSource = {
  setTimeout: setTimeout.bind(window),
  clearTimeout: clearTimeout.bind(window),
  requestAnimationFrame: requestAnimationFrame.bind(window),
  cancelAnimationFrame: cancelAnimationFrame.bind(window),
};

/** The time of this page and of the windows that it draws into. */
export const pageTime = new SharedTime(ownTime, () => performance.now());

/** Libraries, that of the dialogs and menus among them, know only the page's own functions. So these are replaced. */
export function sharePageTime(): void {
  Object.assign(window, {
    setTimeout: pageTime.setTimeout,
    setInterval: pageTime.setInterval,
    clearTimeout: (id?: number) => void (pageTime.cancel(id) || clearTimeout.call(window, id)),
    clearInterval: (id?: number) => void (pageTime.cancel(id) || clearInterval.call(window, id)),
    cancelAnimationFrame: (id: number) => void (pageTime.cancel(id) || cancelAnimationFrame.call(window, id)),
    ResizeObserver: OwnWindowResizeObserver,
  });
  Object.defineProperty(window, 'requestAnimationFrame', {
    configurable: true,
    get: () => pageTime.requestAnimationFrame,
    // Who replaces it, perhaps to see what happens without frames, means those of this window alone.
    set(replacement: TimeSource['requestAnimationFrame']) {
      ownTime.requestAnimationFrame = replacement;
    },
  });
}
