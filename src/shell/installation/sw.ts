/**
 * The worker of the installed page, built by itself into sw.js. It keeps what the start page needs ahead of time, and
 * lazily loaded scripts, texts and pictures as they come. So the page starts at once, also without a network, for which
 * it then waits. The build puts a hash of each text and of each picture of a look into its address
 * (`scripts/lib/fileVersions.ts`), so that players fetch just what has changed.
 *
 * It answers every address below the page with the client, but for the replays, the way back from the cashier and the
 * operator's site (`siteBaseUrl`). Whenever it sends the page that it keeps, it asks the server for its own: if that is
 * another, and all there, the worker goes and the page starts anew from the server. So no build, however broken, keeps
 * a player from the next. It also goes when the browser has thrown away some of the files that it kept.
 */
import { cacheNames, clientsClaim, type WorkboxPlugin } from 'workbox-core';
import { ExpirationPlugin } from 'workbox-expiration';
import {
  addPlugins,
  addRoute,
  cleanupOutdatedCaches,
  createHandlerBoundToURL,
  getCacheKeyForURL,
  matchPrecache,
  precache,
  type PrecacheEntry,
} from 'workbox-precaching';
import { registerRoute } from 'workbox-routing';
import { CacheFirst } from 'workbox-strategies';
import { isFileItself } from '../../loading/fetchFile';
import { isAtOperator, leadsToClient, type Surroundings } from './navigations';
import { fetchServedBuild, findBuild } from './servedBuild';

interface WorkerScope {
  /** The build puts its files in this place. */
  __WB_MANIFEST: PrecacheEntry[];
  location: Location;
  registration: ServiceWorkerRegistration;
  skipWaiting(): Promise<void>;
  addEventListener(type: 'fetch', listener: (event: WorkerEvent) => void): void;
}
interface WorkerEvent {
  request: Request;
  waitUntil(work: Promise<unknown>): void;
}
declare const self: WorkerScope;

interface RuntimeCache {
  name: string;
  holds(request: Request, url: URL): boolean;
  maxEntries: number;
  maxAgeDays: number;
}

const DAY_SECONDS = 86_400;

/** The first that holds a request answers it. */
const runtimeCaches: RuntimeCache[] = [
  {
    name: 'lazy-route-chunks',
    holds: ({ destination }, { pathname }) => destination === 'script' && pathname.includes('/assets/lazy/'),
    maxEntries: 100,
    maxAgeDays: 365,
  },
  {
    name: 'i18n-translations',
    holds: (_, { pathname, searchParams }) =>
      pathname.includes('/locales/') && pathname.endsWith('.json') && searchParams.has('v'),
    maxEntries: 100,
    maxAgeDays: 365,
  },
  {
    name: 'game-room-appearance-assets',
    holds: ({ destination }, { searchParams }) => destination === 'image' && searchParams.has('appearance-rev'),
    maxEntries: 800,
    maxAgeDays: 30,
  },
  { name: 'image-assets', holds: ({ destination }) => destination === 'image', maxEntries: 800, maxAgeDays: 14 },
];

/**
 * What a server sends in place of a file would stay there for good. The browser may have kept it by itself, and is made to
 * ask again.
 */
const keepOnlyFiles: WorkboxPlugin = {
  fetchDidSucceed: async ({ request, response }) =>
    isFileItself(request.url, response) ? response : fetch(request, { cache: 'reload' }),
  cacheWillUpdate: async ({ request, response }) => {
    const isWhole = response.status === 200 || response.type === 'opaque';
    return isWhole && isFileItself(request.url, response) ? response : null;
  },
};

// Whatever the server has by now must reach the player, even if the kept page can't start and no worker comes after this
// one. This stands before the routes: what they answer isn't passed on.
self.addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.waitUntil(leaveWhenReplaced().catch(() => {}));
});

void self.skipWaiting();
clientsClaim();
addPlugins([keepOnlyFiles]);
const startFiles = self.__WB_MANIFEST;
precache(startFiles);
cleanupOutdatedCaches();

const start = new URL(self.registration.scope);
const surroundings: Surroundings = {
  startPage: start.pathname,
  site: new URL(self.location.href).searchParams.get('site'),
};
// Who asks past all that is kept, as a page does before it starts anew: what is kept may be why.
registerRoute(
  ({ request }) => request.cache === 'reload',
  async ({ request }) => {
    const response = await fetch(request);
    if (response.ok && (await caches.match(request))) await forget(request);
    return response;
  },
);
const leadsHere = ({ request, url }: { request: Request; url: URL }): boolean =>
  request.mode === 'navigate' && leadsToClient(url, surroundings);
const sendStartPage = createHandlerBoundToURL('index.html');
// Before the kept files, of which the start page is one.
registerRoute(
  (asked) => leadsHere(asked) && asked.url.pathname === start.pathname,
  async (options) => {
    if (await isAllKept()) return sendStartPage(options);
    await self.registration.unregister();
    return fetch(options.request);
  },
);
addRoute();
// The page finds its files from where it lies, not from any address below.
registerRoute(leadsHere, async ({ url }) => Response.redirect(start.href + url.search));

for (const { name, holds, maxEntries, maxAgeDays } of runtimeCaches) {
  const expiration = new ExpirationPlugin({
    maxEntries,
    maxAgeSeconds: maxAgeDays * DAY_SECONDS,
    purgeOnQuotaError: true,
  });
  registerRoute(
    ({ request, url }) => holds(request, url) && !isAtOperator(new URL(request.referrer, url), surroundings),
    new CacheFirst({ cacheName: name, plugins: [keepOnlyFiles, expiration] }),
  );
}

/**
 * The page stays empty when the browser has thrown away some of its files, and no worker gets them again once it is
 * installed. So this one goes, and the next visit brings another.
 */
async function isAllKept(): Promise<boolean> {
  const cache = await caches.open(cacheNames.precache);
  const kept = new Set((await cache.keys()).map(({ url }) => url));
  return startFiles.every(({ url }) => kept.has(getCacheKeyForURL(url) ?? ''));
}

async function forget(request: Request): Promise<void> {
  for (const name of await caches.keys()) await (await caches.open(name)).delete(request);
}

async function leaveWhenReplaced(): Promise<void> {
  const page = await matchPrecache('index.html');
  const ownBuild = findBuild((await page?.text()) ?? '');
  if ((await fetchServedBuild(ownBuild)) !== ownBuild) await self.registration.unregister();
}
