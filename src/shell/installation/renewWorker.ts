/** Then something is wrong with the new worker, or with the files that it needs. */
const PATIENCE_MS = 30_000;

/**
 * Before a reload: lets the worker fetch the new build. If it can't, it goes, and the page comes from the server, or the
 * player would get the old build for ever.
 */
export async function renewWorker(bringsNewBuild: () => Promise<boolean>): Promise<void> {
  // Some browsers have workers, and refuse to speak of them.
  const registration = await navigator.serviceWorker?.getRegistration().catch(() => undefined);
  if (!registration) return;
  await Promise.race([installNext(registration), new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))]);
  if (!(await bringsNewBuild())) await registration.unregister();
}

async function installNext(registration: ServiceWorkerRegistration): Promise<void> {
  await registration.update().catch(() => {});
  const next = registration.installing ?? registration.waiting;
  if (!next) return;
  await new Promise<void>((resolve) => {
    next.addEventListener('statechange', () => {
      if (next.state === 'activated' || next.state === 'redundant') resolve();
    });
  });
}
