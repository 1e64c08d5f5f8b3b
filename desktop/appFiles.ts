import { net, protocol } from 'electron';
import { realpathSync, statSync } from 'node:fs';
import { join, resolve, sep } from 'node:path';
import { pathToFileURL } from 'node:url';
import { isAppAddress } from './addresses';
import { APP_PROTOCOL, BUILD_DIR } from './settings';

const START_PAGE = join(BUILD_DIR, 'index.html');

/** Before the program is ready: pages of the scheme are to be as good as those of a web site. */
export function grantAppProtocol(): void {
  const privileges = { standard: true, secure: true, supportFetchAPI: true, corsEnabled: true, stream: true };
  protocol.registerSchemesAsPrivileged([{ scheme: APP_PROTOCOL, privileges }]);
}

export function registerAppProtocol(): void {
  protocol.handle(APP_PROTOCOL, ({ headers, url }) => {
    const file = getAppProtocolFilePath(url);
    if (!file) return new Response('Not found', { status: 404 });
    // A video asks for a piece of its file, and takes what comes for that piece.
    const range = new Headers(headers).get('Range');
    return net.fetch(pathToFileURL(file).href, range ? { headers: { Range: range } } : {});
  });
}

/**
 * The client's file at this address. What is no file is one of the client's own routes and leads to the start page.
 * Null for whatever lies elsewhere.
 */
export function getAppProtocolFilePath(url: string): string | null {
  const path = isAppAddress(url) ? decodePath(new URL(url).pathname) : null;
  if (path === null) return null;
  const file = resolve(BUILD_DIR, path);
  // Before anything is asked of the disk: on Windows a path may name another machine.
  if (file !== BUILD_DIR && !isBelow(BUILD_DIR, file)) return null;
  if (!isFile(file)) return START_PAGE;
  const leadsOut = !isBelow(realpathSync(BUILD_DIR), realpathSync(file));
  return leadsOut ? null : file;
}

/** From the build's folder on. Null when it can't be read. */
function decodePath(path: string): string | null {
  try {
    return decodeURIComponent(path).replaceAll('\\', '/').replace(/^\/+/, '');
  } catch {
    return null;
  }
}

function isBelow(folder: string, file: string): boolean {
  return file.startsWith(folder + sep);
}

function isFile(file: string): boolean {
  try {
    return statSync(file).isFile();
  } catch {
    return false;
  }
}
