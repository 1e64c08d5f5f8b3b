import type { IncomingMessage, ServerResponse } from 'node:http';
import { execute, GraphQLError, type ExecutionResult } from 'graphql';
import { toRecord, toText, type JsonRecord } from '../../src/protocol/values';
import { casinoResolvers } from '../casino/queries';
import { LARGEST_QUERY_BYTES } from '../ground/limits';
import { readJson } from '../ground/readJson';
import { sendJson, sendJsonText } from '../ground/respond';
import { readServerAddress } from '../ground/serverAddress';
import { historyResolvers } from '../history/queries';
import { takePlannedFault } from '../links/FaultScript';
import { operatorResolvers } from '../operator/queries';
import { nameWholePictures } from '../people/ownPictures';
import type { Asker } from '../room/Asker';
import { debugCardResolvers } from '../room/debugCardQueries';
import type { PracticeRoom } from '../room/PracticeRoom';
import { tournamentResolvers } from '../room/tournaments/queries';
import { readQuery } from './readQuery';
import { schema } from './schema';

const corsHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': 'Authorization, Content-Type',
  'Access-Control-Allow-Methods': 'POST, OPTIONS',
};

const resolvers = {
  ...tournamentResolvers,
  ...historyResolvers,
  ...operatorResolvers,
  ...casinoResolvers,
  ...debugCardResolvers,
} satisfies Record<string, (input: never, asker: Asker) => unknown>;

export async function answerGraphql(
  request: IncomingMessage,
  response: ServerResponse,
  room: PracticeRoom,
): Promise<void> {
  if (request.method === 'OPTIONS') {
    response.writeHead(204, corsHeaders).end();
    return;
  }
  const token = (request.headers.authorization ?? '').replace(/^Bearer /, '');
  const signIn = room.signIns.withSessionToken(token);
  if (typeof signIn === 'string') {
    const error = { message: 'Sign in first.', extensions: { code: 'UNAUTHENTICATED' } };
    sendJson(response, 401, { errors: [error] }, corsHeaders);
    return;
  }
  if (!room.requests.allows(signIn.account.id)) {
    sendJson(
      response,
      429,
      { errors: [{ message: 'Too many requests.', extensions: { code: 'RATE_LIMITED' } }] },
      corsHeaders,
    );
    return;
  }
  const body = await readJson(request, LARGEST_QUERY_BYTES);
  const source = toText(toRecord(body).query);
  if (!source) {
    sendJson(response, 400, { errors: [{ message: 'The request holds no query.' }] }, corsHeaders);
    return;
  }
  const variableValues = toRecord(toRecord(body).variables);
  const asker: Asker = { room, userId: signIn.account.id, origin: readServerAddress(request) };
  const answer = JSON.stringify(await answerQuery(source, variableValues, asker));
  const send = (): void => sendJsonText(response, 200, nameWholePictures(answer, asker.origin), corsHeaders);
  const fault = takePlannedFault(room.faults, readOperationName(source));
  if (fault === 'late') room.clock.setTimeout(send, room.faults.lateMs);
  else if (fault !== 'lose') send();
}

function readOperationName(source: string): string {
  return /^\s*(?:query|mutation)\s+(\w+)/.exec(source)?.[1] ?? '';
}

export async function answerQuery(
  source: string,
  variableValues: JsonRecord,
  contextValue: Asker,
): Promise<ExecutionResult> {
  try {
    return await execute({ schema, document: readQuery(source), variableValues, rootValue: resolvers, contextValue });
  } catch (error) {
    if (error instanceof GraphQLError) return { errors: [error] };
    throw error;
  }
}
