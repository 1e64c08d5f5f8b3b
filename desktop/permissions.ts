import {
  app,
  BrowserWindow,
  dialog,
  type MediaAccessPermissionRequest,
  type PermissionRequest,
  type WebContents,
} from 'electron';
import { isAppAddress, isSurelyAppPage, isWebAddress } from './addresses';
import { getTexts, type TextKey } from './texts';

const NO = 0;
const YES = 1;

/** What any page may have, as a casino game that fills the screen. */
const harmless = new Set([
  'clipboard-sanitized-write',
  'fullscreen',
  'mediaKeySystem',
  'pointerLock',
  'screen-wake-lock',
  'storage-access',
]);

/**
 * What the operator's pages in the client's frames may have if the player agrees, and how he is asked: the chat takes
 * spoken messages.
 */
const questions = new Map<string, TextKey>([
  ['microphone', 'allowMicrophone'],
  ['clipboard-read', 'allowClipboard'],
]);

type Request = PermissionRequest & Pick<MediaAccessPermissionRequest, 'mediaTypes' | 'securityOrigin'>;

/** By the host that asked and its wish. Each is asked about once, so that no page can press the player for a yes. */
const answers = new Map<string, Promise<boolean>>();
const granted = new Set<string>();

/**
 * A browser asks its user before a page hears, sees or finds him; this program would allow it without a word. So only
 * the client has all that, and what else its frames show has to ask.
 */
export function guardPermissions(): void {
  app.on('session-created', (session) => {
    session.setPermissionRequestHandler((contents, permission, answer, details) => {
      void decide(contents, permission, details as Request).then(answer);
    });
    session.setPermissionCheckHandler((_contents, permission, origin, { mediaType, securityOrigin }) => {
      const asker = securityOrigin ?? origin;
      const wish = nameWish(permission, mediaType ? [mediaType] : []);
      return harmless.has(permission) || isAppAddress(asker) || granted.has(nameAnswer(asker, wish));
    });
  });
}

async function decide(contents: WebContents, permission: string, request: Request): Promise<boolean> {
  if (harmless.has(permission)) return true;
  const asker = findAsker(contents, request);
  if (isAppAddress(asker)) return true;
  const wish = nameWish(permission, request.mediaTypes);
  const question = questions.get(wish);
  if (!question || !isWebAddress(asker) || !isSurelyAppPage(contents.mainFrame)) return false;

  const name = nameAnswer(asker, wish);
  const answer = answers.get(name) ?? askPlayer(contents, asker, question);
  answers.set(name, answer);
  if (await answer) granted.add(name);
  return answer;
}

/** The address of the page that asks. An empty window has that of the page that has opened it. */
function findAsker({ mainFrame }: WebContents, { isMainFrame, requestingUrl, securityOrigin }: Request): string {
  return securityOrigin ?? (isMainFrame ? mainFrame.origin : requestingUrl);
}

/** Sound and picture are one permission. */
function nameWish(permission: string, mediaTypes: string[] = []): string {
  return permission === 'media' && mediaTypes.join() === 'audio' ? 'microphone' : permission;
}

function nameAnswer(asker: string, wish: string): string {
  return `${URL.canParse(asker) ? new URL(asker).origin : asker} ${wish}`;
}

async function askPlayer(contents: WebContents, asker: string, question: TextKey): Promise<boolean> {
  const window = BrowserWindow.fromWebContents(contents);
  if (!window) return false;
  const t = getTexts();
  const { response } = await dialog.showMessageBox(window, {
    type: 'question',
    message: t(question, { host: new URL(asker).host }),
    detail: t('answerHolds'),
    buttons: [t('no'), t('yes')],
    defaultId: NO,
    cancelId: NO,
  });
  return response === YES;
}
