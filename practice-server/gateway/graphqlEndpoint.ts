import type { IncomingMessage, ServerResponse } from 'node:http';
import { graphql, GraphQLError } from 'graphql';
import { toRecord, toText } from '../../src/protocol/values';
import type { SignIns } from '../accounts/SignIns';
import { schema } from './schema';

const LARGEST_REQUEST_BYTES = 1_000_000;

const corsHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': 'Authorization, Content-Type',
  'Access-Control-Allow-Methods': 'POST, OPTIONS',
};

/** Nobody sees hidden cards here. */
const noDebugCards = { eligible: false, enabled: false };

const resolvers = {
  debugCardAccessStatus: () => noDebugCards,
  disableDebugCardAccess: () => noDebugCards,
  enableDebugCardAccess: () => {
    throw new GraphQLError('This account can\'t see hidden cards.', {
      extensions: { code: 'DEBUG_CARD_ACCESS_DENIED' },
    });
  },
};

export async function answerGraphql(request: IncomingMessage, response: ServerResponse, signIns: SignIns): Promise<void> {
  if (request.method === 'OPTIONS') {
    response.writeHead(204, corsHeaders).end();
    return;
  }
  const token = (request.headers.authorization ?? '').replace(/^Bearer /, '');
  if (typeof signIns.withSessionToken(token) === 'string') {
    const error = { message: 'Sign in first.', extensions: { code: 'UNAUTHENTICATED' } };
    respond(response, 401, { errors: [error] });
    return;
  }
  const body = await readBody(request);
  const source = toText(toRecord(body).query);
  if (!source) {
    respond(response, 400, { errors: [{ message: 'The request holds no query.' }] });
    return;
  }
  const variableValues = toRecord(toRecord(body).variables);
  respond(response, 200, await graphql({ schema, source, variableValues, rootValue: resolvers }));
}

function respond(response: ServerResponse, status: number, body: unknown): void {
  response.writeHead(status, { ...corsHeaders, 'Content-Type': 'application/json; charset=utf-8' });
  response.end(JSON.stringify(body));
}

/** Null when it is too long or no JSON. */
async function readBody(request: IncomingMessage): Promise<unknown> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request) {
    size += (part as Buffer).length;
    if (size > LARGEST_REQUEST_BYTES) return null;
    parts.push(part as Buffer);
  }
  try {
    return JSON.parse(Buffer.concat(parts).toString());
  } catch {
    return null;
  }
}
