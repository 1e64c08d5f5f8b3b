/*
 * Keeps the latest answer to one request and tells its listeners of each change. start() asks at
 * once, then on a timer, on focus, on becoming visible and on the refresh event; all of these end
 * in refetch(), which first aborts the reading under way. Once a reading settles, its abort signal
 * decides whether the outcome may still be written. A start() with a request needs a stop() before
 * the next one, since nothing else takes the timer and the event listeners away.
 */
import { traceTournamentLobby } from '../record/lobbyDiagnostics';
import { POLLING_REFRESH_EVENT } from './scheduleKeys';

export const lobbyPollIntervalMs = 5000;
/** An answer that takes longer is no longer waited for. */
const MAX_WAIT_MS = 3 * lobbyPollIntervalMs;

export interface LobbyPollState<Answer> {
  readonly data: Answer | null;
  /** Nothing is there yet. */
  readonly isLoading: boolean;
  /**
   * True in later readings too, while `isLoading` is true only in one that began by dropping the
   * data.
   */
  readonly isFetching: boolean;
  readonly error: unknown;
}

export interface LobbyPollKind<Request, Answer> {
  /** In the console's traces: "lobby-details". */
  tag: string;
  read(request: Request, signal: AbortSignal): Promise<Answer>;
  /** Equal keys are the same question. */
  keyOf(request: Request): string;
  trace(request: Request, answer: Answer): void;
}

const idle = { data: null, isLoading: false, isFetching: false, error: null };

/**
 * Asks one question again and again while somebody can see the answer. A newer question silences the older one, so
 * that the state never belongs to another tournament.
 */
export class LobbyPoll<Request, Answer> {
  private state: LobbyPollState<Answer> = idle;
  private request: Request | null = null;
  private reading: AbortController | null = null;
  /**
   * Goes into the traces only. An outdated answer is told by its abort signal, not by this number.
   */
  private sequence = 0;
  private askedAt = 0;
  private timer: ReturnType<typeof setInterval> | undefined;
  private readonly kind: LobbyPollKind<Request, Answer>;
  private readonly listeners = new Set<() => void>();

  constructor(kind: LobbyPollKind<Request, Answer>) {
    this.kind = kind;
  }

  readonly getState = (): LobbyPollState<Answer> => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  start(request: Request | null): void {
    this.request = request;
    // Up to its first await this runs at once, so listeners hear of the loading state, or of the
    // idle one for null, before start() returns.
    void this.refetch({ resetData: true });
    if (!request) return;
    this.timer = setInterval(this.readWhenDue, lobbyPollIntervalMs);
    document.addEventListener('visibilitychange', this.readIfVisible);
    window.addEventListener('focus', this.readIfVisible);
    window.addEventListener(POLLING_REFRESH_EVENT, this.readAgain);
  }

  stop(): void {
    clearInterval(this.timer);
    document.removeEventListener('visibilitychange', this.readIfVisible);
    window.removeEventListener('focus', this.readIfVisible);
    window.removeEventListener(POLLING_REFRESH_EVENT, this.readAgain);
    this.silence();
  }

  readonly refetch = async ({ resetData = false } = {}): Promise<void> => {
    const { kind, request } = this;
    this.silence();
    if (request === null) {
      this.change(idle);
      return;
    }
    const reading = (this.reading = new AbortController());
    this.askedAt = Date.now();
    const trace = { request, requestKey: kind.keyOf(request), sequence: this.sequence };
    // A refresh leaves the old data on view while it reads. A new request begins with null, or the
    // answer to another question would stand under it.
    this.change({ data: resetData ? null : this.state.data, isLoading: resetData, isFetching: true, error: null });
    traceTournamentLobby(`${kind.tag}-request`, trace);
    try {
      const data = await kind.read(request, reading.signal);
      // read() may pay no heed to the signal and answer all the same; such an answer is dropped
      // here.
      if (reading.signal.aborted) return;
      kind.trace(request, data);
      this.change({ ...idle, data });
    } catch (error) {
      if (reading.signal.aborted) return;
      const message = error instanceof Error ? error.message : String(error);
      traceTournamentLobby(`${kind.tag}-error`, { ...trace, error: message });
      // A failure takes the earlier data away as well, and the timer goes on asking.
      this.change({ ...idle, error });
    }
  };

  /** On a slow link each question would silence the one before, and none would ever be answered. */
  private readonly readWhenDue = (): void => {
    // A question asked at 0 is left alone by the ticks at 5000 and 10000 and replaced by the one
    // at 15000, if the page is visible.
    const isPatient = this.state.isFetching && Date.now() - this.askedAt < MAX_WAIT_MS;
    if (!isPatient) this.readIfVisible();
  };

  /**
   * Asks even while the page is hidden, which the refresh event makes use of.
   */
  private readonly readAgain = (): void => void this.refetch();

  private readonly readIfVisible = (): void => {
    if (document.visibilityState === 'visible') this.readAgain();
  };

  private silence(): void {
    this.sequence += 1;
    this.reading?.abort();
    this.reading = null;
  }

  private change(state: LobbyPollState<Answer>): void {
    this.state = state;
    for (const listener of this.listeners) listener();
  }
}
