import { Arrivals } from './Arrivals';
import { fetchFile } from './fetchFile';

/** Files that are in the browser's store, and style sheets that are in force. */
const arrivals = new Arrivals();
for (const element of document.querySelectorAll<HTMLScriptElement | HTMLLinkElement>('script[src], link[href]')) {
  const address = 'src' in element ? element.src : element.href;
  for (const name of [address, styleOf(address)]) void arrivals.bring(name, () => Promise.resolve());
}

/** With true: the browser has them whole by now, for the next page. */
type MissingFileListener = (isMended: boolean) => void;
const missingFileListeners = new Set<MissingFileListener>();

/** Some code or styles of the client couldn't be had. */
export function onMissingFile(listener: MissingFileListener): () => void {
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
  let isMended = false;
  const mend = async (error: unknown): Promise<never> => {
    // Whatever else a whole script throws, another copy would throw as well.
    if (error instanceof SyntaxError) isMended = (await Promise.all(addresses.map(bringRest))).includes(true);
    throw error;
  };
  try {
    await Promise.all(addresses.map((address) => arrivals.bring(address, () => bringFile(address))));
    // All in one go and in their order, which decides whose rules win.
    const sheets = addresses.filter((address) => address.endsWith('.css'));
    const styles = sheets.map((address) => arrivals.bring(styleOf(address), () => addStyleSheet(address)));
    const [module] = await Promise.all([importModule().then(requireExports).catch(mend), ...styles]);
    return module;
  } catch (error) {
    for (const listener of missingFileListeners) listener(isMended);
    throw error;
  }
}

/** Half a script may be sound, but its exports stand at its end. Where only one is asked for, it is undefined. */
function requireExports<Module>(module: Module): Module {
  if (Object.keys(module ?? {}).length === 0) throw new SyntaxError('Only a part of a script has come');
  return module;
}

/** Answers how large it is. */
async function bringFile(address: string): Promise<number> {
  return getSize((await findKept(address)) ?? (await fetchFile(address)));
}

/**
 * Who comes while a build is being copied to its server gets half a file, which browsers keep for long. Answers whether
 * there was more of it.
 */
async function bringRest(address: string): Promise<boolean> {
  const size = await arrivals.bring(address, () => bringFile(address));
  // What the page itself names, that looks after.
  return size !== undefined && size !== (await getSize(await fetchFile(address, 'reload')));
}

async function getSize(response: Response): Promise<number> {
  return (await response.blob()).size;
}

/** A worker answers imports with what it keeps, also when the server no longer has the file. */
async function findKept(address: string): Promise<Response | undefined> {
  try {
    return navigator.serviceWorker.controller ? await caches.match(address) : undefined;
  } catch {
    // There are no workers here, or the page is framed so that it may not even ask.
    return undefined;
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
