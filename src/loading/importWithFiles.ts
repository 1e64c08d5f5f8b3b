import { Arrivals } from './Arrivals';
import { fetchFile } from './fetchFile';

/** Files that are in the browser's store, and style sheets that are in force. */
const arrivals = new Arrivals();
for (const element of document.querySelectorAll<HTMLScriptElement | HTMLLinkElement>('script[src], link[href]')) {
  const address = 'src' in element ? element.src : element.href;
  for (const name of [address, styleOf(address)]) void arrivals.bring(name, () => Promise.resolve());
}

const missingFileListeners = new Set<() => void>();

/** Some code or styles of the client couldn't be had. */
export function onMissingFile(listener: () => void): () => void {
  missingFileListeners.add(listener);
  return () => missingFileListeners.delete(listener);
}

/**
 * Stands behind every `import()` of the built client, with the files that the module needs: its own, those that it
 * imports, and their style sheets. They are fetched first: browsers never ask again for a file that they have once
 * failed to import, so they only get to import what they are sure to find.
 */
export async function importWithFiles<Module>(
  importModule: () => Promise<Module>,
  files: readonly string[] = [],
  importer: string,
): Promise<Module> {
  const addresses = files.map((file) => new URL(file, importer).href);
  try {
    await Promise.all(addresses.map((address) => arrivals.bring(address, () => bringFile(address))));
    // All in one go and in their order, which decides whose rules win.
    const sheets = addresses.filter((address) => address.endsWith('.css'));
    const styles = sheets.map((address) => arrivals.bring(styleOf(address), () => addStyleSheet(address)));
    const [module] = await Promise.all([importModule(), ...styles]);
    return module;
  } catch (error) {
    for (const listener of missingFileListeners) listener();
    throw error;
  }
}

async function bringFile(address: string): Promise<void> {
  if (!(await isKept(address))) await fetchFile(address);
}

/** A worker answers imports with what it keeps, also when the server no longer has the file. */
async function isKept(address: string): Promise<boolean> {
  try {
    return Boolean(navigator.serviceWorker.controller && (await caches.match(address)));
  } catch {
    // There are no workers here, or the page is framed so that it may not even ask.
    return false;
  }
}

function styleOf(address: string): string {
  return `style ${address}`;
}

function addStyleSheet(address: string): Promise<void> {
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.crossOrigin = '';
  link.href = address;
  document.head.append(link);
  return new Promise((resolve, reject) => {
    link.addEventListener('load', () => resolve());
    link.addEventListener('error', () => {
      link.remove();
      reject(new Error(`No styles from ${address}`));
    });
  });
}
