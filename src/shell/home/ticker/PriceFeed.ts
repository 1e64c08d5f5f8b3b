import { PRICE_TOPIC, readCoinPrice, type Coin, type CoinPrice } from './coinPrices';

const SUBPROTOCOL = 'wamp';
/** The subprotocol's kinds of messages, as far as prices need them. */
const MessageCode = { WELCOME: 0, SUBSCRIBE: 5, UNSUBSCRIBE: 6, EVENT: 8 } as const;

const HEARTBEAT_MS = 10_000;
const RECONNECT_MS = 5_000;

const subscription = JSON.stringify([MessageCode.SUBSCRIBE, PRICE_TOPIC, { match: 'exact' }]);
/** Leaves a topic that nobody has joined: it only keeps the link alive. */
const heartbeat = JSON.stringify([MessageCode.UNSUBSCRIBE, 'ping', {}]);

/** The link to the operator's price feed. It is opened again after every loss, until `close`. */
export class PriceFeed {
  private socket: WebSocket | null = null;
  private heartbeatTimer: ReturnType<typeof setInterval> | undefined;
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly address: string,
    private readonly onPrice: (coin: Coin, price: CoinPrice) => void,
  ) {}

  initWebSocket(): void {
    const socket = this.openSocket();
    if (!socket) return;
    this.socket = socket;
    socket.addEventListener('open', () => {
      if (this.socket !== socket) return;
      socket.send(subscription);
      this.startHeartbeat();
    });
    socket.addEventListener('message', ({ data }) => {
      if (this.socket === socket) this.handleMessage(String(data));
    });
    socket.addEventListener('close', () => {
      if (this.socket !== socket) return;
      clearInterval(this.heartbeatTimer);
      this.reconnectTimer = setTimeout(() => this.initWebSocket(), RECONNECT_MS);
    });
  }

  close(): void {
    clearInterval(this.heartbeatTimer);
    clearTimeout(this.reconnectTimer);
    const { socket } = this;
    // From here on nobody listens to it.
    this.socket = null;
    socket?.close();
  }

  /** A browser refuses an address that its page may not speak to, and will do so again. */
  private openSocket(): WebSocket | null {
    try {
      return new WebSocket(this.address, SUBPROTOCOL);
    } catch (error) {
      console.error('The price feed cannot be opened:', error);
      return null;
    }
  }

  private startHeartbeat(): void {
    const beat = (): void => {
      if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(heartbeat);
      else clearInterval(this.heartbeatTimer);
    };
    clearInterval(this.heartbeatTimer);
    this.heartbeatTimer = setInterval(beat, HEARTBEAT_MS);
    beat();
  }

  private handleMessage(text: string): void {
    let message: unknown;
    try {
      message = JSON.parse(text);
    } catch (error) {
      console.error('Error parsing websocket message:', error);
      return;
    }
    if (!Array.isArray(message)) return;
    const [code, topic, content] = message as unknown[];
    if (code === MessageCode.WELCOME) this.socket?.send(subscription);
    const news = code === MessageCode.EVENT ? readCoinPrice(topic, content) : null;
    if (news) this.onPrice(news.coin, news.price);
  }
}
