import type { Environment, KeyValueStorage, Socket, SocketListener } from './environment';
import { readOwnClock, serverClock } from './ServerClock';
import { createUuidV4 } from './uuid';

/** A page's own timer that is set for longer goes off at once. Those of the core go off after so long. */
export const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** The page itself. A browser may refuse the storages altogether, so they are looked up at each call. */
export function createBrowserEnvironment(page: Window & typeof globalThis): Environment {
  return {
    timers: {
      now: () => page.performance.now(),
      setTimeout: (callback, delayMs) => page.setTimeout(callback, Math.min(delayMs, LONGEST_TIMER_MS)),
      clearTimeout: (timer) => page.clearTimeout(timer as number | undefined),
    },
    serverClock,
    readOwnClock,
    localStorage: lookedUp(() => page.localStorage),
    sessionStorage: lookedUp(() => page.sessionStorage),
    address: {
      get: () => page.location.href,
      replace: (address) => page.history.replaceState(page.history.state, page.document.title, address),
    },
    network: {
      isOnline: () => page.navigator.onLine !== false,
      watch: (onOnline, onOffline) => {
        page.addEventListener('online', onOnline);
        page.addEventListener('offline', onOffline);
        return () => {
          page.removeEventListener('online', onOnline);
          page.removeEventListener('offline', onOffline);
        };
      },
    },
    isReload: isReload(page),
    openSocket: (url, listener) => openSocket(new page.WebSocket(url), listener),
    random: () => Math.random(),
    createUuid: () => createUuidV4(page.crypto),
  };
}

/** Also when the browser had unloaded the page to save memory, and loads it again now that the player is back. */
function isReload({ document, performance }: Window): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return navigation?.type === 'reload' || ('wasDiscarded' in document && document.wasDiscarded === true);
}

function openSocket(socket: WebSocket, listener: SocketListener): Socket {
  socket.addEventListener('open', () => listener.opened());
  socket.addEventListener('message', ({ data }) => listener.received(data));
  socket.addEventListener('close', () => listener.closed());
  socket.addEventListener('error', (error) => listener.failed(error));
  return socket;
}

function lookedUp(getStorage: () => Storage): KeyValueStorage {
  return {
    getItem: (key) => getStorage().getItem(key),
    setItem: (key, value) => getStorage().setItem(key, value),
    removeItem: (key) => getStorage().removeItem(key),
  };
}
