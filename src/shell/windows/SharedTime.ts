/** What a window gives of its time: the page itself, or a popup window that it draws into. */
export interface TimeSource {
  setTimeout(callback: () => void, delayMs?: number): number;
  clearTimeout(timer: number): void;
  requestAnimationFrame(callback: () => void): number;
  cancelAnimationFrame(frame: number): void;
}

type Withdraw = () => void;
/** Asks one window. */
type Ask = (source: TimeSource, answer: () => void) => Withdraw;

interface OpenRequest {
  readonly ask: Ask;
  readonly answer: () => void;
  readonly withdrawals: Map<TimeSource, Withdraw>;
}

/** Far from the numbers that the page has given itself, for timers that are older than this. */
const FIRST_ID = 1_000_000_000;

/**
 * The page draws into windows of their own, and is often hidden behind them. Browsers give a hidden page no animation
 * frames, and let its timers run once a second, after some minutes once a minute: the tables' dialogs would never
 * open, and their hands stand still. So each of the page's requests goes to all of its windows, and the first that
 * answers serves it.
 */
export class SharedTime {
  private readonly sources = new Set<TimeSource>();
  private readonly requests = new Map<number, OpenRequest>();
  private lastId = FIRST_ID;

  constructor(
    page: TimeSource,
    private readonly now: () => number,
  ) {
    this.sources.add(page);
  }

  /** Another window, which is also asked for what the page waits for already. Returns how it leaves again. */
  readonly join = (source: TimeSource): (() => void) => {
    this.sources.add(source);
    for (const request of this.requests.values()) put(request, source);
    return () => {
      this.sources.delete(source);
      // A request may be open for an hour, and would keep the window in memory for as long.
      for (const { withdrawals } of this.requests.values()) {
        withdrawals.get(source)?.();
        withdrawals.delete(source);
      }
    };
  };

  readonly requestAnimationFrame = (callback: (time: number) => void): number => {
    const askForFrame: Ask = (source, answer) => {
      const frame = source.requestAnimationFrame(answer);
      return () => source.cancelAnimationFrame(frame);
    };
    // Each window counts its time from its own beginning, so that of another would be no use here.
    return this.request(this.nextId(), askForFrame, () => callback(this.now()));
  };

  readonly setTimeout = <Values extends unknown[]>(
    callback: (...values: Values) => void,
    delayMs = 0,
    ...values: Values
  ): number => this.request(this.nextId(), this.until(this.now() + delayMs), () => callback(...values));

  readonly setInterval = <Values extends unknown[]>(
    callback: (...values: Values) => void,
    intervalMs = 0,
    ...values: Values
  ): number => {
    const id = this.nextId();
    const waitFor = (dueAt: number): void => {
      this.request(id, this.until(dueAt), () => {
        waitFor(Math.max(dueAt, this.now() - intervalMs) + intervalMs);
        callback(...values);
      });
    };
    waitFor(this.now() + intervalMs);
    return id;
  };

  /** Whether it was a request of these: an older one belongs to the page alone. */
  readonly cancel = (id: number | undefined): boolean => {
    const request = this.requests.get(id!);
    if (!request) return false;
    this.requests.delete(id!);
    for (const withdraw of request.withdrawals.values()) withdraw();
    return true;
  };

  private request(id: number, ask: Ask, run: () => void): number {
    const answer = (): void => {
      if (this.cancel(id)) run();
    };
    const request = { ask, answer, withdrawals: new Map() };
    this.requests.set(id, request);
    for (const source of this.sources) put(request, source);
    return id;
  }

  private until(dueAt: number): Ask {
    return (source, answer) => {
      const timer = source.setTimeout(answer, Math.max(0, Math.round(dueAt - this.now())));
      return () => source.clearTimeout(timer);
    };
  }

  private nextId(): number {
    this.lastId += 1;
    return this.lastId;
  }
}

function put({ ask, answer, withdrawals }: OpenRequest, source: TimeSource): void {
  withdrawals.set(source, ask(source, answer));
}
