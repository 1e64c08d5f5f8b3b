/*
 * Answers HTTP requests through one chain of path checks, in which the first match wins. Routes of
 * the server's own come first, then the client's files, then a page that says nothing was found.
 * The casino and the file server tell by a boolean whether they have answered, and on false the
 * chain goes on. Whatever a handler throws ends in one place, which logs it and closes the answer.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { answerAtCasino } from '../casino/casinoSite';
import { CASINO_PATH } from '../casino/paths';
import { renderPage } from '../ground/page';
import { sendPage } from '../ground/respond';
import { answerOperatorPage, isOperatorPath } from '../operator/operatorPages';
import { getPagePath, PAGES_PATH, type PageName } from '../operator/PageVisits';
import { answerOwnPicture, isOwnPicturePath } from '../people/ownPictures';
import type { PracticeRoom } from '../room/PracticeRoom';
import { sendClientSettings, SETTINGS_PATH } from './clientSettings';
import { answerGraphql } from './graphqlEndpoint';
import { limitConnections } from './limitConnections';
import { getSitePage } from './sitePages';
import { serveFile } from './staticFiles';

/**
 * Not among `pagesOfLinks`, because it redirects without asking for a session.
 */
const REPLAYS_PATH = '/site/replays';
const GRAPHQL_PATH = '/graphql';
const SITE_PATH = '/site';
/** From here a build takes its pictures, and the casino those of its games when there is no build. */
const PICTURES_FOLDER = 'public';

/** Where the client sends players who are to see one of the operator's pages in a window of its own. */
const pagesOfLinks = new Map<string, PageName>([
  [`${SITE_PATH}/account/profile`, 'account'],
  [`${SITE_PATH}/account/payment/deposit`, 'cashier'],
  [`${SITE_PATH}/wheel`, 'wheel'],
]);

/**
 * These pages hold nothing about the visitor, so they are rendered once at loading and sent again
 * and again.
 */
const clientMissingPage = renderPage(
  'The practice server is running',
  'It was started without the client. “npm start” starts both.',
);
const signInPage = renderPage('Sign in first', 'This page is about your account. Open it from the poker client.');
const nothingHerePage = renderPage('There is nothing here', 'The tables are at the start page.');

/** Everything but the sockets: the client's files, GraphQL, and a word about the operator's pages. */
export function createWebServer(room: PracticeRoom, clientFolder: string | undefined): Server {
  // Node does not wait for the promise of `answer`. Without the catch a failing request would be
  // an unhandled rejection, which ends the process by default.
  const server = createServer((request, response) => {
    answer(request, response, room, clientFolder).catch((error: unknown) => {
      console.error(`${request.method} ${request.url} failed:`, error);
      // Once the headers are out the status can't change and `writeHead` would throw, so a
      // half-sent answer is only ended.
      if (!response.headersSent) response.writeHead(500);
      response.end();
    });
  });
  limitConnections(server);
  return server;
}

async function answer(
  request: IncomingMessage,
  response: ServerResponse,
  room: PracticeRoom,
  clientFolder: string | undefined,
): Promise<void> {
  // A target such as `//` or a malformed Host gets its 400 here. Further down `leadToPage` parses
  // the target with no check of its own, and a throw there would become a 500.
  if (!URL.canParse(request.url ?? '/', `http://${request.headers.host}`)) {
    sendPage(response, 400, nothingHerePage);
    return;
  }
  // Routes are compared without query or fragment: `/graphql?a=1` becomes `/graphql`. Percent
  // escapes stay as they were sent.
  const path = (request.url ?? '/').replace(/[?#].*$/, '');
  // The order matters. The links to the operator's pages and the replays lie under `/site`, so
  // they must come before the general `/site` branch, which would answer them with a site page.
  // The check of the method comes after the routes that take a POST, and before the files, which
  // are only read.
  if (path === GRAPHQL_PATH) await answerGraphql(request, response, room);
  else if (isOperatorPath(path)) await answerOperatorPage(request, response, room);
  else if (pagesOfLinks.has(path)) leadToPage(pagesOfLinks.get(path)!, request, response, room);
  else if (path === REPLAYS_PATH) response.writeHead(303, { Location: `${PAGES_PATH}replays` }).end();
  else if (path.startsWith(`${CASINO_PATH}/`) && (await answerAtCasino(request, response, room))) return;
  else if (isOwnPicturePath(path)) answerOwnPicture(path, response, room.pictures);
  else if (path === SITE_PATH || path.startsWith(`${SITE_PATH}/`)) {
    // `/site` gives an empty string here and `/site/news` gives `/news`.
    sendPage(response, 200, getSitePage(path.slice(SITE_PATH.length), room));
  } else if (request.method !== 'GET' && request.method !== 'HEAD') sendPage(response, 405, nothingHerePage);
  else if (path === SETTINGS_PATH) sendClientSettings(response);
  else if (await serveFile(clientFolder ?? PICTURES_FOLDER, path, request, response)) return;
  else if (!clientFolder) sendPage(response, path === '/' ? 200 : 404, clientMissingPage);
  else sendPage(response, 404, nothingHerePage);
}

/** Who comes by a link brings a session along, which must not stay in the address. */
function leadToPage(page: PageName, request: IncomingMessage, response: ServerResponse, room: PracticeRoom): void {
  // The base only makes a relative target parseable, its host is not used. A missing token goes
  // through the same lookup as a wrong one.
  const token = new URL(request.url ?? '', 'http://localhost').searchParams.get('pokerToken') ?? '';
  const signIn = room.signIns.withSessionToken(token);
  // A string in place of a sign-in means that the token was refused, and each kind of refusal gets
  // the same 401.
  if (typeof signIn === 'string') {
    sendPage(response, 401, signInPage);
    return;
  }
  // The new address is made from the visit just opened and leaves the token out. A 303 makes the
  // browser fetch it by GET, whatever the method was.
  response.writeHead(303, { Location: getPagePath(room.operator.visits.open(page, signIn.account.id)) }).end();
}
