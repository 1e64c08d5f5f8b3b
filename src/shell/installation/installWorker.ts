/** So that the next visit starts at once, and also without a network. Browsers that have no workers go on as ever. */
export function installWorker(siteBaseUrl: string): void {
  const isWebPage = /^https?:$/.test(location.protocol);
  if (!import.meta.env.PROD || !isWebPage || !('serviceWorker' in navigator)) return;
  const address = getWorkerAddress(siteBaseUrl);
  const { controller } = navigator.serviceWorker;
  // The browser itself looks for newer ones. Asked again, it would also keep one that is about to go.
  if (controller?.scriptURL === address) return;
  const install = (): void => {
    navigator.serviceWorker.register(address).catch(() => {});
  };
  // The page comes first.
  if (document.readyState === 'complete') install();
  else window.addEventListener('load', install, { once: true });
  if (!controller) navigator.serviceWorker.addEventListener('controllerchange', askAgain, { once: true });
}

/** The worker leaves the operator's pages alone, if they lie where it would answer for them. */
function getWorkerAddress(siteBaseUrl: string): string {
  const site = new URL(`${siteBaseUrl}/`);
  const address = new URL('./sw.js', location.href);
  if (site.href.startsWith(new URL('./', address).href)) address.searchParams.set('site', site.pathname);
  return address.href;
}

/** Texts and pictures that came before there was a worker to keep them. They lie in the browser's store by now. */
function askAgain(): void {
  for (const { name, initiatorType } of performance.getEntriesByType('resource') as PerformanceResourceTiming[]) {
    const { origin, pathname } = new URL(name);
    if (origin !== location.origin) continue;
    if (pathname.includes('/locales/')) void fetch(name).catch(() => {});
    if (initiatorType === 'img') new Image().src = name;
  }
}
