import { app } from 'electron';
import { isAppPage } from './addresses';

/** What any page may have, as a casino game that fills the screen. */
const harmless = new Set(['clipboard-sanitized-write', 'fullscreen', 'mediaKeySystem', 'pointerLock', 'screen-wake-lock']);

/**
 * A browser asks its user before a page hears, sees or finds him; this program would allow it without a word. So only
 * the client has all that, and hands on to the operator's pages in its frames what they need.
 */
export function guardPermissions(): void {
  app.on('session-created', (session) => {
    session.setPermissionRequestHandler((contents, permission, answer) => {
      answer(harmless.has(permission) || isAppPage(contents.mainFrame));
    });
  });
}
