import type { ServerEnvelope } from '../../protocol/envelope';
import type { Timers } from '../environment';

/** How long the client waits for an answer without which it can't go on. */
export const ANSWER_MS = 15_000;

/** What the server was last asked about the session. It may never answer, and nobody may wait for that. */
export class SignInQuestion {
  /** Null when no answer is due. */
  asked: ServerEnvelope | null = null;

  private timer: unknown = null;
  private silences = 0;

  constructor(
    private readonly timers: Timers,
    /** `silences`: how many questions in a row had no answer in time. */
    private readonly onSilence: (silences: number) => void,
  ) {}

  ask(question: ServerEnvelope): void {
    this.drop();
    this.asked = question;
    this.timer = this.timers.setTimeout(() => {
      this.silences += 1;
      this.onSilence(this.silences);
    }, ANSWER_MS);
  }

  /** The server has answered. */
  settle(): void {
    this.silences = 0;
    this.drop();
  }

  /** No answer can come any more. */
  drop(): void {
    this.timers.clearTimeout(this.timer);
    this.asked = null;
  }
}
