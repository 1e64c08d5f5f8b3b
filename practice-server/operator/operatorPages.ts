/*
 * Answers the HTTP requests for the operator's pages. The path is split into a page and an action:
 * without an action the bare page is sent, and with one the visit in the query must be valid for
 * that page. The chat's events then become a stream that stays open, while other actions are
 * looked up in the operator and performed for the visit's player. What a desk refuses reaches the
 * page as a 409 with its message.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { findByName } from '../../src/protocol/values';
import { LARGEST_WISH_BYTES, MOST_CHAT_WINDOWS, MOST_WAITING_BYTES } from '../ground/limits';
import { readJson } from '../ground/readJson';
import { sendJson, sendPage, sendPageFile } from '../ground/respond';
import { readServerAddress } from '../ground/serverAddress';
import type { ChatListener } from './CommunityChat';
import type { OperatorRoom } from './OperatorRoom';
import { PageRefusal } from './pageActions';
import { pageFiles } from './pageFiles';
import { PAGES_PATH, pageNames, VISIT_PARAMETER, type PageName, type PageVisit } from './PageVisits';
import { GUEST_ID } from './ReplayDesk';

type Visitor = Pick<PageVisit, 'page' | 'userId'>;

const titles: Record<PageName, string> = {
  account: 'My Account',
  cashier: 'Cashier',
  chat: 'Community chat',
  replays: 'Hand replays',
  wheel: 'Prize wheel',
};

/** Also of what players write there, nothing can run as a script. */
const contentSecurityPolicy =
  "default-src 'self'; style-src 'self' 'unsafe-inline'; img-src 'self' data: https: http:; base-uri 'none'; form-action 'self'";

export function isOperatorPath(path: string): boolean {
  return path.startsWith(PAGES_PATH);
}

/**
 * The operator's pages, at /site/pages/:
 *
 *   GET  chat?visit=...          the page
 *   GET  files/chat.js           what it is made of
 *   GET  chat/events?visit=...   what is said, as it is said
 *   POST chat/say?visit=...      something that the visitor wants
 *
 * The sample replays need no visit.
 */
export async function answerOperatorPage(
  request: IncomingMessage,
  response: ServerResponse,
  room: OperatorRoom,
): Promise<void> {
  // The host is there only because URL can’t parse a bare path; nothing but path and query is read
  // from it.
  const url = new URL(request.url ?? '', 'http://localhost');
  // From /site/pages/chat/say come chat and say; what follows a further slash is ignored.
  const [first = '', action = ''] = url.pathname.slice(PAGES_PATH.length).split('/');
  if (first === 'files') {
    await sendPageFile(response, pageFiles.find(action));
    return;
  }
  const page = pageNames.find((name) => name === first);
  if (!page) {
    sendJson(response, 404, { error: 'There is no such page.' });
    return;
  }
  // Sent without asking for the visit, because the bare page holds nothing of a player. The visit
  // is checked once the page asks for an action.
  if (!action) {
    sendPage(response, 200, renderPage(page), { 'Content-Security-Policy': contentSecurityPolicy });
    return;
  }
  const visitId = url.searchParams.get(VISIT_PARAMETER) ?? '';
  // Only a request for the replays without a visit makes a guest. A visit id that is wrong or has
  // expired gets a 401 there, too.
  const isGuest = page === 'replays' && visitId === '';
  const visit = isGuest ? { page, userId: GUEST_ID } : room.operator.visits.find(page, visitId);
  if (!visit) sendJson(response, 401, { error: 'This visit is over.' });
  else if (page === 'chat' && action === 'events') streamChat(request, response, room, visit);
  else await act(request, response, room, visit, action);
}

async function act(
  request: IncomingMessage,
  response: ServerResponse,
  room: OperatorRoom,
  { page, userId }: Visitor,
  action: string,
): Promise<void> {
  // Finds only names that the page's actions really have, so an inherited one such as constructor
  // ends in a 404.
  const perform = findByName(room.operator.actions[page], action);
  if (!perform || request.method !== 'POST') {
    sendJson(response, 404, { error: 'The page can’t ask for this.' });
    return;
  }
  try {
    // Asked before the body is read, so a request over the limit is turned away early. Where there
    // is no user id, the network address is counted instead.
    if (!room.requests.allows(userId || (request.socket.remoteAddress ?? '')))
      throw new PageRefusal('That was too much at once. Try again in a moment.');
    const wish = await readJson(request, LARGEST_WISH_BYTES);
    sendJson(response, 200, perform(userId, wish, `${readServerAddress(request)}/`));
  } catch (error) {
    // Only refusals are meant for the visitor. Other errors go on to the caller, so their text is
    // not sent from here.
    if (!(error instanceof PageRefusal)) throw error;
    sendJson(response, 409, { error: error.message });
  }
}

function streamChat(request: IncomingMessage, response: ServerResponse, room: OperatorRoom, { userId }: Visitor): void {
  const { chat } = room.operator;
  // Has to come before the head is written, because the status can’t change after that.
  if (chat.countWindows(userId) >= MOST_CHAT_WINDOWS) {
    sendJson(response, 429, { error: 'The chat is open in too many windows.' });
    return;
  }
  response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
  const tell = (event: string, id: number | null, data: unknown): void => {
    // A browser that does not keep up lets unsent bytes pile up in memory. Past the limit its
    // connection is cut, which also ends the listening through the close event.
    if (response.writableLength > MOST_WAITING_BYTES) response.destroy();
    else response.write(`${id === null ? '' : `id: ${id}\n`}event: ${event}\ndata: ${JSON.stringify(data)}\n\n`);
  };
  const listener: ChatListener = {
    userId,
    onMessage: (message) => tell('message', message.id, message),
    // Carries no id, so the last one that the browser remembers stays that of a message.
    onCrowd: (playerCount) => tell('crowd', null, { playerCount }),
  };
  // A browser that reconnects sends the id it saw last. Without that header the number is NaN,
  // which becomes 0 and brings all kept messages.
  const stop = chat.listen(listener, Number(request.headers['last-event-id']) || 0);
  // Without this a closed window would still count towards the crowd and the player's limit of
  // windows.
  response.on('close', stop);
}

/**
 * The files are linked relative to the page: from /site/pages/chat the browser asks for
 * /site/pages/files/chat.js. The page's name comes from the fixed list, so nothing of the request
 * gets into the HTML.
 */
function renderPage(page: PageName): string {
  return `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${titles[page]}</title>
    <link rel="icon" href="/images/favicon.svg" />
    <link rel="stylesheet" href="files/style.css" />
    <script type="module" src="files/${page}.js"></script>
  </head>
  <body data-page="${page}"></body>
</html>
`;
}
