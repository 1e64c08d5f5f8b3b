/*
 * Drives `PriceFeed` through a fake WebSocket and fake timers, so that no network or real waiting
 * is involved. Before each test a feed is opened on a fake socket, and its callback writes into
 * `prices`. The tests then speak for the server through `latest()` and look at what was sent or
 * stored.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { CoinPrice } from './coinPrices';
import { PriceFeed } from './PriceFeed';

/**
 * Compared as text, so the order of the elements and the lack of spaces count as well.
 */
const SUBSCRIPTION = '[5,"crypto-exchange",{"match":"exact"}]';
const HEARTBEAT = '[6,"ping",{}]';

class FakeSocket extends EventTarget {
  /**
   * The feed compares `readyState` with `WebSocket.OPEN`, which is read from this class once it is
   * stubbed. Without it no heartbeat would be sent.
   */
  static readonly OPEN = 1;
  static opened: FakeSocket[] = [];
  readonly sent: string[] = [];
  readyState = 0;

  constructor(
    readonly address: string,
    readonly protocol: string,
  ) {
    super();
    FakeSocket.opened.push(this);
  }

  send(text: string): void {
    this.sent.push(text);
  }

  open(): void {
    this.readyState = 1;
    this.dispatchEvent(new Event('open'));
  }

  /**
   * A string goes out as it is, so that a test can send text that isn't JSON.
   */
  say(message: unknown): void {
    const data = typeof message === 'string' ? message : JSON.stringify(message);
    this.dispatchEvent(new MessageEvent('message', { data }));
  }

  /**
   * Fires its event at once, where a browser does so later. `PriceFeed.close` lets go of its
   * socket first, so the event then starts no reconnect.
   */
  close(): void {
    this.readyState = 3;
    this.dispatchEvent(new Event('close'));
  }
}

let prices: Record<string, CoinPrice>;
let feed: PriceFeed;
const latest = (): FakeSocket => FakeSocket.opened.at(-1)!;

// The timers and the socket class must be replaced before the feed is opened, since it uses both
// from then on.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  FakeSocket.opened = [];
  prices = {};
  feed = new PriceFeed('wss://site.example/websocket/', (coin, price) => void (prices[coin] = price));
  feed.initWebSocket();
  latest().open();
});
afterEach(() => {
  feed.close();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const quote = (data: object, topic = 'crypto-exchange'): unknown => [
  8,
  topic,
  { data: { exchangeCurrency: 'BTC', exchangeBaseCurrency: 'USD', value: '640', valueChange: 0, ...data } },
];

it('subscribes, also when the server welcomes it, and keeps the link alive', () => {
  const { address, protocol, sent } = latest();
  expect([address, protocol]).toEqual(['wss://site.example/websocket/', 'wamp']);
  expect(sent).toEqual([SUBSCRIPTION, HEARTBEAT]);
  latest().say([0, 'session', 'more']);
  vi.advanceTimersByTime(20_000);
  // One subscription comes from the opening and one from the welcome. The first heartbeat goes out
  // at once, the other two after 10 and 20 seconds.
  expect(sent).toEqual([SUBSCRIPTION, HEARTBEAT, SUBSCRIPTION, HEARTBEAT, HEARTBEAT]);
});

// Parsing stops where the number ends, so '64000.5 and more' gives 64000.5. A change of 'none'
// gives NaN, which isn't at least zero and so counts as 'down'.
it.each([
  [
    { value: 640, valueChange: -0.5 },
    { price: '$640.00', delta: 'down' },
  ],
  [
    { value: '64000.5 and more', valueChange: '0' },
    { price: '$64,000.50', delta: 'up' },
  ],
  [
    { value: '0.125', valueChange: 'none' },
    { price: '$0.13', delta: 'down' },
  ],
])('reads %o', (data, price) => {
  latest().say(quote(data));
  expect(prices).toEqual({ BTC: price });
});

it('keeps the price that it has when it hears anything else', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  latest().say(quote({}));
  const others = [
    quote({ value: 'soon' }),
    quote({ value: null }),
    quote({ value: '1e999' }),
    quote({ value: 1, exchangeBaseCurrency: 'EUR' }),
    quote({ value: 1, exchangeCurrency: 'constructor' }),
    quote({ value: 1 }, 'crypto-exchange-2'),
    [8, 'crypto-exchange', null],
    { 0: 8 },
    null,
    'no JSON',
  ];
  for (const message of others) latest().say(message);
  expect(prices).toEqual({ BTC: { price: '$640.00', delta: 'up' } });
  // Just 'no JSON' fails to parse and is logged. The others parse and are dropped silently, such
  // as '1e999', which becomes Infinity.
  expect(console.error).toHaveBeenCalledOnce();
});

it('comes back five seconds after every loss, and never after its end', () => {
  latest().close();
  vi.advanceTimersByTime(4_999);
  expect(FakeSocket.opened).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(FakeSocket.opened).toHaveLength(2);
  latest().close();
  vi.advanceTimersByTime(5_000);
  latest().open();
  expect(latest().sent).toEqual([SUBSCRIPTION, HEARTBEAT]);

  const last = latest();
  last.close();
  // The loss just before has started a reconnect timer, which this must clear: the count stays at
  // three, the first socket and two reconnects. The quote that follows reaches a socket that the
  // feed has let go of.
  feed.close();
  last.say(quote({}));
  vi.advanceTimersByTime(60_000);
  expect(FakeSocket.opened).toHaveLength(3);
  expect(prices).toEqual({});
});
