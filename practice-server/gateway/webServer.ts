import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { SignIns } from '../accounts/SignIns';
import { answerGraphql } from './graphqlEndpoint';
import { renderPage } from './page';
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
export function createWebServer(signIns: SignIns, clientFolder: string | undefined): Server {
  return createServer((request, response) => {
    answer(request, response, signIns, clientFolder).catch((error: unknown) => {
      console.error(`${request.method} ${request.url} failed:`, error);
      if (!response.headersSent) response.writeHead(500);
      response.end();
    });
  });
}

async function answer(
  request: IncomingMessage,
  response: ServerResponse,
  signIns: SignIns,
  clientFolder: string | undefined,
): Promise<void> {
  const path = (request.url ?? '/').replace(/[?#].*$/, '');
  if (path === GRAPHQL_PATH) await answerGraphql(request, response, signIns);
  else if (path === SITE_PATH || path.startsWith(`${SITE_PATH}/`)) sendPage(response, 200, operatorsPage);
  else if (request.method !== 'GET' && request.method !== 'HEAD') sendPage(response, 405, nothingHerePage);
  else if (!clientFolder) sendPage(response, path === '/' ? 200 : 404, clientMissingPage);
  else if (!(await serveFile(clientFolder, path, request, response))) sendPage(response, 404, nothingHerePage);
}

function sendPage(response: ServerResponse, status: number, page: string): void {
  response.writeHead(status, { 'Content-Type': 'text/html; charset=utf-8' }).end(page);
}
