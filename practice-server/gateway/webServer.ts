import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { PracticeRoom } from '../PracticeRoom';
import { sendClientSettings, SETTINGS_PATH } from './clientSettings';
import { answerGraphql } from './graphqlEndpoint';
import { renderPage } from './page';
import { PlayMoneyDesk } from './PlayMoneyDesk';
import { getSitePage } from './sitePages';
import { serveFile } from './staticFiles';

const GRAPHQL_PATH = '/graphql';
const SITE_PATH = '/site';
const DEPOSIT_PATH = `${SITE_PATH}/account/payment/deposit`;

const clientMissingPage = renderPage(
  'The practice server is running',
  'It was started without the client. “npm start” starts both.',
);
const nothingHerePage = renderPage('There is nothing here', 'The tables are at the start page.');

/** Everything but the sockets: the client's files, GraphQL, and a word about the operator's pages. */
export function createWebServer(room: PracticeRoom, clientFolder: string | undefined): Server {
  return createServer((request, response) => {
    answer(request, response, room, clientFolder).catch((error: unknown) => {
      console.error(`${request.method} ${request.url} failed:`, error);
      if (!response.headersSent) response.writeHead(500);
      response.end();
    });
  });
}

async function answer(
  request: IncomingMessage,
  response: ServerResponse,
  room: PracticeRoom,
  clientFolder: string | undefined,
): Promise<void> {
  const path = (request.url ?? '/').replace(/[?#].*$/, '');
  if (path === GRAPHQL_PATH) await answerGraphql(request, response, room);
  else if (path === PlayMoneyDesk.path) answerAtPlayMoneyDesk(request, response, room.playMoneyDesk);
  else if (path === DEPOSIT_PATH) leadToPlayMoneyDesk(request, response, room);
  else if (path === SITE_PATH || path.startsWith(`${SITE_PATH}/`)) {
    sendPage(response, 200, getSitePage(path.slice(SITE_PATH.length)));
  }
  else if (request.method !== 'GET' && request.method !== 'HEAD') sendPage(response, 405, nothingHerePage);
  else if (path === SETTINGS_PATH) sendClientSettings(response);
  else if (!clientFolder) sendPage(response, path === '/' ? 200 : 404, clientMissingPage);
  else if (!(await serveFile(clientFolder, path, request, response))) sendPage(response, 404, nothingHerePage);
}

/** Who comes from the buy-in dialog brings a session along, which must not stay in the address. */
function leadToPlayMoneyDesk(request: IncomingMessage, response: ServerResponse, room: PracticeRoom): void {
  const signIn = room.signIns.withSessionToken(readParameter(request, 'pokerToken'));
  const visitId = typeof signIn === 'string' ? '' : room.playMoneyDesk.invite(signIn.account.id);
  response.writeHead(303, { Location: `${PlayMoneyDesk.path}?visit=${encodeURIComponent(visitId)}` }).end();
}

function answerAtPlayMoneyDesk(request: IncomingMessage, response: ServerResponse, desk: PlayMoneyDesk): void {
  const visitId = readParameter(request, 'visit');
  sendPage(response, 200, request.method === 'POST' ? desk.give(visitId) : desk.renderOffer(visitId));
}

function readParameter({ url = '' }: IncomingMessage, name: string): string {
  return new URL(url, 'http://localhost').searchParams.get(name) ?? '';
}

function sendPage(response: ServerResponse, status: number, page: string): void {
  response.writeHead(status, { 'Content-Type': 'text/html; charset=utf-8' }).end(page);
}
