import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { PracticeRoom } from '../PracticeRoom';
import { answerGraphql } from './graphqlEndpoint';
import { renderPage } from './page';
import { PlayMoneyDesk } from './PlayMoneyDesk';
import { serveFile } from './staticFiles';

const GRAPHQL_PATH = '/graphql';
const SITE_PATH = '/site';

const operatorsPage = renderPage(
  'Not part of practice',
  'This link leads to the operator’s own site: its cashier, its promotions, its help. The practice server has none of ' +
    'them. It deals cards for play money on your machine, and that is all it does. You can close this page.',
);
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
  else if (path === SITE_PATH || path.startsWith(`${SITE_PATH}/`)) sendPage(response, 200, operatorsPage);
  else if (request.method !== 'GET' && request.method !== 'HEAD') sendPage(response, 405, nothingHerePage);
  else if (!clientFolder) sendPage(response, path === '/' ? 200 : 404, clientMissingPage);
  else if (!(await serveFile(clientFolder, path, request, response))) sendPage(response, 404, nothingHerePage);
}

function answerAtPlayMoneyDesk(request: IncomingMessage, response: ServerResponse, desk: PlayMoneyDesk): void {
  const visitId = new URL(request.url ?? '', 'http://localhost').searchParams.get('visit') ?? '';
  sendPage(response, 200, request.method === 'POST' ? desk.give(visitId) : desk.renderOffer(visitId));
}

function sendPage(response: ServerResponse, status: number, page: string): void {
  response.writeHead(status, { 'Content-Type': 'text/html; charset=utf-8' }).end(page);
}
