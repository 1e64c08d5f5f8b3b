import type { Timers } from '../../core/environment';

interface PendingAnswerOptions {
  timeoutMs: number;
  timeoutMessage: string;
  /** Called once, before whoever waits hears of it. */
  onSettled: () => void;
}

/** An answer of the server's that somebody waits for, but not for ever. */
export class PendingAnswer<Answer> {
  readonly promise: Promise<Answer>;
  private settle: { resolve: (answer: Answer) => void; reject: (error: Error) => void } | null = null;
  private readonly timer: unknown;

  constructor(
    private readonly timers: Timers,
    private readonly options: PendingAnswerOptions,
  ) {
    this.promise = new Promise<Answer>((resolve, reject) => {
      this.settle = { resolve, reject };
    });
    this.timer = timers.setTimeout(() => this.reject(options.timeoutMessage), options.timeoutMs);
  }

  resolve(answer: Answer): void {
    this.finish()?.resolve(answer);
  }

  reject(reason: string | Error): void {
    this.finish()?.reject(typeof reason === 'string' ? new Error(reason) : reason);
  }

  private finish() {
    const { settle } = this;
    if (!settle) return null;
    this.settle = null;
    this.timers.clearTimeout(this.timer);
    this.options.onSettled();
    return settle;
  }
}

/** The request that an answer names. One without a name can only mean the only one that waits. */
export function findRequest<Answer>(
  requests: ReadonlyMap<string, PendingAnswer<Answer>>,
  requestId: unknown,
): PendingAnswer<Answer> | undefined {
  if (typeof requestId === 'string') return requests.get(requestId);
  return requestId == null && requests.size === 1 ? [...requests.values()][0] : undefined;
}
