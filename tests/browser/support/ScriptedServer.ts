import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';
import { WebSocketServer, type WebSocket } from 'ws';
import { PING_FRAME, PONG_FRAME } from '../../../src/protocol/envelope';
import type { ClientMessages, ServerMessages } from '../../../src/protocol/messages';
import type { LaterBuild } from './LaterBuild';
import { serveBuiltFile } from './staticFiles';

export interface ClientFrame {
  type: string;
  event: string;
  data: Record<string, unknown>;
  roomID?: string;
  /** The text as the client wrote it. */
  text: string;
  /** Which of the page's connections carried it, from 1. */
  connection: number;
}

export type FrameName = {
  [T in keyof ClientMessages & string]: `${T}/${keyof ClientMessages[T] & string}`;
}[keyof ClientMessages & string];

type Answer = (frame: ClientFrame) => void;
/**
 * "missing": not found; "page": the start page comes in its place, to be kept; "half": so much of it, also to be kept;
 * "silent": asked for, and never answered.
 */
type FileFault = 'missing' | 'page' | 'half' | 'silent';
/** A promise holds the answer back; an `Error` refuses, with its message as the code. */
type GraphqlAnswer = (variables: Record<string, unknown>) => unknown;

const EXPECT_TIMEOUT_MS = 30_000;

/**
 * A server that says what a test tells it to say: the built client over HTTP, a real WebSocket and a real GraphQL
 * endpoint.
 *
 *   const server = await ScriptedServer.start();
 *   server.answer('authentication/login', () => server.send('authentication', 'loginSuccess', { ... }));
 *   await page.goto(server.url);
 *   const sit = await server.expect('room/sit');
 *   server.dropLink();
 */
export class ScriptedServer {
  readonly received: ClientFrame[] = [];
  readonly graphqlRequests: { query: string; variables: Record<string, unknown>; token: string }[] = [];
  /** Laid over the settings that the built client ships with. */
  settings: Record<string, unknown> = {};
  /** Served in place of the one in dist/. */
  laterBuild: LaterBuild | null = null;
  /** By which browsers ask for the start page again. Builds whose pages have the same size and time share it. */
  pageMark: string | null = null;
  /** Whether browsers may keep the start page, as they do when a server says nothing about it. */
  isPageKept = false;
  pings = 0;

  private readonly fileFaults = new Map<string, FileFault>();
  private readonly answers = new Map<string, Answer>();
  private readonly graphqlAnswers = new Map<string, GraphqlAnswer>();
  private readonly waiting: { name: string; resolve: (frame: ClientFrame) => void }[] = [];
  /** For each message, how far `expect` has read. */
  private readonly taken = new Map<string, number>();
  private readonly sockets = new Set<Socket>();
  private socket: WebSocket | null = null;
  private connections = 0;
  private refusing = false;

  private constructor(private readonly http: Server) {
    const webSockets = new WebSocketServer({ noServer: true });
    http.on('request', (request, response) => void this.handleRequest(request, response));
    http.on('connection', (socket) => {
      this.sockets.add(socket);
      socket.on('close', () => this.sockets.delete(socket));
    });
    http.on('upgrade', (request, socket, head) => {
      if (this.refusing) {
        socket.destroy();
        return;
      }
      webSockets.handleUpgrade(request, socket, head, (webSocket) => this.accept(webSocket));
    });
    this.answerGraphql('DebugCardAccessStatus', () => ({
      debugCardAccessStatus: { eligible: false, enabled: false },
    }));
  }

  static async start(): Promise<ScriptedServer> {
    const http = createServer();
    await new Promise<void>((resolve) => http.listen(0, '127.0.0.1', resolve));
    return new ScriptedServer(http);
  }

  get url(): string {
    return `http://127.0.0.1:${(this.http.address() as AddressInfo).port}/`;
  }

  /** What to do whenever the client sends this message. */
  answer(name: FrameName, answer: Answer): void {
    this.answers.set(name, answer);
  }

  answerGraphql(operation: string, answer: GraphqlAnswer): void {
    this.graphqlAnswers.set(operation, answer);
  }

  send<T extends keyof ServerMessages & string, E extends keyof ServerMessages[T] & string>(
    type: T,
    event: E,
    data: ServerMessages[T][E],
  ): void {
    this.sendText(JSON.stringify({ type, event, data }));
  }

  /** For frames that no honest server would send, for repeats and for any order. */
  sendText(text: string): void {
    this.socket?.send(text);
  }

  /** From now on no file whose path holds this text can be had, until `mendFiles`. */
  breakFiles(part: string, fault: FileFault = 'missing'): void {
    this.fileFaults.set(part, fault);
  }

  mendFiles(): void {
    this.fileFaults.clear();
  }

  /** The next such message that is not yet taken, also one that has already come. */
  expect(name: FrameName, timeoutMs = EXPECT_TIMEOUT_MS): Promise<ClientFrame> {
    const from = this.taken.get(name) ?? 0;
    const come = this.received.findIndex((frame, index) => index >= from && frameName(frame) === name);
    if (come >= 0) {
      this.taken.set(name, come + 1);
      return Promise.resolve(this.received[come]!);
    }
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => {
        const seen = this.received.map(frameName).join(', ');
        reject(new Error(`The client did not send ${name} within ${timeoutMs} ms. It sent: ${seen}`));
      }, timeoutMs);
      this.waiting.push({
        name,
        resolve: (frame) => {
          clearTimeout(timer);
          this.taken.set(name, this.received.length);
          resolve(frame);
        },
      });
    });
  }

  count(name: FrameName): number {
    return this.received.filter((frame) => frameName(frame) === name).length;
  }

  /** So that the next test can count anew on the same link. What it answers stays. */
  forget(): void {
    this.received.length = 0;
    this.graphqlRequests.length = 0;
    this.taken.clear();
  }

  dropLink(): void {
    this.socket?.terminate();
    this.socket = null;
  }

  /** The link dies, and neither side hears of it. */
  swallowLink(): void {
    this.socket?.pause();
    this.socket = null;
  }

  /** From now on every new connection fails, until `acceptConnections`. */
  refuseConnections(): void {
    this.refusing = true;
    this.dropLink();
  }

  acceptConnections(): void {
    this.refusing = false;
  }

  async close(): Promise<void> {
    this.dropLink();
    for (const socket of this.sockets) socket.destroy();
    await new Promise((resolve) => this.http.close(resolve));
  }

  private accept(webSocket: WebSocket): void {
    this.connections += 1;
    const connection = this.connections;
    this.socket = webSocket;
    webSocket.on('error', () => {});
    webSocket.on('message', (content) => {
      const text = String(content);
      if (text === PING_FRAME) {
        this.pings += 1;
        webSocket.send(PONG_FRAME);
        return;
      }
      const envelope = JSON.parse(text) as Omit<ClientFrame, 'text' | 'connection'>;
      this.take({ ...envelope, data: envelope.data ?? {}, text, connection });
    });
  }

  private take(frame: ClientFrame): void {
    this.received.push(frame);
    const name = frameName(frame);
    const waiting = this.waiting.findIndex((entry) => entry.name === name);
    if (waiting >= 0) this.waiting.splice(waiting, 1)[0]!.resolve(frame);
    this.answers.get(name)?.(frame);
  }

  private async handleRequest(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const path = new URL(request.url ?? '/', this.url).pathname;
    if (path === '/settings.json') {
      const shipped = JSON.parse(await readFile('dist/settings.json', 'utf8')) as Record<string, unknown>;
      response.writeHead(200, { 'Content-Type': 'application/json' });
      response.end(JSON.stringify({ ...shipped, ...this.settings }));
      return;
    }
    if (path === '/graphql') {
      await this.handleGraphql(request, response);
      return;
    }
    const fault = [...this.fileFaults].find(([part]) => path.includes(part))?.[1];
    if (fault === 'missing') response.writeHead(404).end();
    if (fault === 'page') {
      response.writeHead(200, { 'Content-Type': 'text/html', 'Cache-Control': 'max-age=86400' }).end('<!doctype html>');
    }
    if (fault === 'half') {
      const content = await readFile(`dist${path}`);
      const headers = { 'Content-Type': 'text/javascript', 'Cache-Control': 'max-age=31536000, immutable' };
      response.writeHead(200, headers).end(content.subarray(0, content.length / 2));
    }
    if (path === '/' && this.pageMark) {
      response.setHeader('ETag', this.pageMark);
      if (request.headers['if-none-match'] === this.pageMark) {
        response.writeHead(304).end();
        return;
      }
    }
    if (path === '/' && this.isPageKept) response.setHeader('Cache-Control', 'max-age=86400');
    if (!fault) await serveBuiltFile(path, response, this.laterBuild);
  }

  private async handleGraphql(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part as Buffer);
    const body = JSON.parse(Buffer.concat(parts).toString() || '{}') as {
      query?: string;
      variables?: Record<string, unknown>;
    };
    const query = body.query ?? '';
    const variables = body.variables ?? {};
    const token = (request.headers.authorization ?? '').replace(/^Bearer /, '');
    this.graphqlRequests.push({ query, variables, token });

    const operation = /(?:query|mutation)\s+(\w+)/.exec(query)?.[1] ?? '';
    const answer = this.graphqlAnswers.get(operation);
    const data = answer ? await answer(variables) : new Error(`This test has no answer to ${operation}`);
    const result =
      data instanceof Error ? { errors: [{ message: data.message, extensions: { code: data.message } }] } : { data };
    response.writeHead(200, { 'Content-Type': 'application/json' });
    response.end(JSON.stringify(result));
  }
}

function frameName(frame: ClientFrame): string {
  return `${frame.type}/${frame.event}`;
}
