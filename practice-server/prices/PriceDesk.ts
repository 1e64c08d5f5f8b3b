/*
 * Sends coin prices over WebSockets to readers that subscribe. A socket is let in by origin and
 * number of readers, greeted, and given the latest quotes when it first subscribes. From then on
 * one timer, shared by all readers, moves one coin at a time after a random pause and passes the
 * new quote on. The map of readers governs that timer: the first entry starts it, the removal of
 * the last stops it. The WebSocket server opens no port itself, so its owner has to hand it the
 * upgrade requests.
 */
import type { IncomingMessage } from 'node:http';
import { WebSocket, WebSocketServer } from 'ws';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { isOwnPage } from '../ground/isOwnPage';
import { FRAMES, LONGEST_FRAME, MOST_LINKS, MOST_WAITING_BYTES } from '../ground/limits';
import type { Random } from '../poker/random';
import { CoinMarket } from './CoinMarket';

export const PRICES_PATH = '/websocket/';

const SUBPROTOCOL = 'wamp';
const MessageCode = { WELCOME: 0, SUBSCRIBE: 5, EVENT: 8 } as const;
const TOPIC = 'crypto-exchange';

/**
 * The order counts: a new subscriber hears of BTC first, then ETH.
 */
const usualPrices = { BTC: 64_000, ETH: 3_150 };
/** Between two quotes of one coin or the other. */
const SHORTEST_PAUSE_MS = 500;
const LONGEST_PAUSE_MS = 2_500;
/** Readers speak up every ten seconds. */
const SILENCE_LIMIT_MS = 45_000;

interface Reader {
  isSubscribed: boolean;
  lastHeardAt: number;
}

/** Tells whoever asks what coins cost. Nothing moves while nobody looks. */
export class PriceDesk {
  readonly server: WebSocketServer;
  private readonly markets: readonly (readonly [string, CoinMarket])[];
  /** Of each address. */
  private readonly frames: Brake;
  private readonly readers = new Map<WebSocket, Reader>();
  private timer: unknown = null;

  constructor(
    private readonly clock: Clock,
    private readonly random: Random,
  ) {
    this.frames = new Brake(clock, FRAMES);
    this.markets = Object.entries(usualPrices).map(([coin, value]) => [coin, new CoinMarket(value, random)]);
    this.server = new WebSocketServer({
      noServer: true,
      maxPayload: LONGEST_FRAME,
      handleProtocols: (protocols) => (protocols.has(SUBPROTOCOL) ? SUBPROTOCOL : false),
      // The newcomer isn't in the map yet, so "less than" admits exactly MOST_LINKS readers.
      verifyClient: ({ req }: { req: IncomingMessage }) =>
        isOwnPage(req.headers.origin, req.headers.host) && this.readers.size < MOST_LINKS,
    });
    this.server.on('connection', (socket, request) => this.welcome(socket, request));
  }

  private welcome(socket: WebSocket, { socket: { remoteAddress = '' } }: IncomingMessage): void {
    const reader: Reader = { isSubscribed: false, lastHeardAt: this.clock.now() };
    this.readers.set(socket, reader);
    socket.on('message', (content) => {
      // Noted before the content is looked at, so even an unreadable frame is a sign of life.
      reader.lastHeardAt = this.clock.now();
      // Counted by address, so several sockets from one address share an allowance.
      if (!this.frames.allows(remoteAddress)) {
        socket.terminate();
        return;
      }
      if (reader.isSubscribed || !isSubscription(String(content))) return;
      reader.isSubscribed = true;
      for (const [coin, market] of this.markets) send(socket, describeQuote(coin, market));
    });
    socket.on('close', () => {
      this.readers.delete(socket);
      // Sockets that are terminated leave by this way too, so the map needs no other cleaning.
      if (this.readers.size === 0) this.clock.clearTimeout(this.timer);
    });
    // What is wrong with a socket closes it, and that is all that matters here.
    socket.on('error', () => {});
    send(socket, [MessageCode.WELCOME, 'session']);
    // A timer for each reader would start several chains of quotes, of which only the latest could
    // be cleared.
    if (this.readers.size === 1) this.waitForQuote();
  }

  private waitForQuote(): void {
    // A throw of 0.5 gives 1,500 ms.
    const pauseMs = SHORTEST_PAUSE_MS + this.random() * (LONGEST_PAUSE_MS - SHORTEST_PAUSE_MS);
    this.timer = this.clock.setTimeout(() => this.quote(), pauseMs);
  }

  private quote(): void {
    const [coin, market] = this.markets[Math.floor(this.random() * this.markets.length)]!;
    market.move();
    // Looked at only when a quote is due, so a silent reader may stay one pause longer than the
    // limit.
    const silentSince = this.clock.now() - SILENCE_LIMIT_MS;
    for (const [socket, { isSubscribed, lastHeardAt }] of this.readers) {
      // Also ends readers that take in less than they are sent, before their backlog grows
      // further.
      if (lastHeardAt < silentSince || socket.bufferedAmount > MOST_WAITING_BYTES) socket.terminate();
      else if (isSubscribed) send(socket, describeQuote(coin, market));
    }
    this.waitForQuote();
  }
}

function isSubscription(text: string): boolean {
  try {
    const message: unknown = JSON.parse(text);
    return Array.isArray(message) && message[0] === MessageCode.SUBSCRIBE && message[1] === TOPIC;
  } catch {
    return false;
  }
}

function describeQuote(coin: string, { quote }: CoinMarket): unknown[] {
  const data = {
    exchangeCurrency: coin,
    exchangeBaseCurrency: 'USD',
    value: String(quote.value),
    valueChange: quote.change,
  };
  return [MessageCode.EVENT, TOPIC, { data }];
}

function send(socket: WebSocket, message: readonly unknown[]): void {
  // A closing socket stays in the map until its close event.
  if (socket.readyState === WebSocket.OPEN) socket.send(JSON.stringify(message));
}
