import type { Environment } from '../environment';

const PING_INTERVAL_MS = 10_000;
const STALE_THRESHOLD_MS = 30_000;
/** A phone that has just woken up needs a moment to find its network. */
const ANSWER_MS = 4000;

interface Question {
  readonly onAnswer: (isAlive: boolean) => void;
  readonly timer: unknown;
}

/** Pings the server while the link is open, and notices when it has gone silent. */
export class Heartbeat {
  private timer: unknown = null;
  private lastPingAt = 0;
  private lastMessageAt = 0;
  private lastMessageOnOwnClock = 0;
  private question: Question | null = null;

  constructor(
    private readonly environment: Pick<Environment, 'timers' | 'readOwnClock'>,
    private readonly beat: () => void,
    private readonly onSilence: () => void,
  ) {}

  /** Starts afresh: what the server said before does not count. */
  restart(): void {
    this.stop();
    this.hear();
    this.scheduleTick();
  }

  ensureRunning(): void {
    if (this.timer === null) this.restart();
  }

  stop(): void {
    if (this.timer !== null) this.environment.timers.clearTimeout(this.timer);
    this.timer = null;
    this.takeQuestion();
  }

  /** The server has said something. */
  hear(): void {
    this.lastMessageAt = this.environment.timers.now();
    this.lastMessageOnOwnClock = this.environment.readOwnClock();
  }

  /** Finds out at once whether the link lives. Whatever else has been on its way comes before the answer. */
  ask(onAnswer: Question['onAnswer']): void {
    this.takeQuestion();
    this.question = { onAnswer, timer: this.environment.timers.setTimeout(() => this.answer(false), ANSWER_MS) };
    this.beat();
  }

  /** The server has answered a ping. */
  hearAnswer(): void {
    this.hear();
    this.answer(true);
  }

  private answer(isAlive: boolean): void {
    this.takeQuestion()?.onAnswer(isAlive);
  }

  private takeQuestion(): Question | null {
    const { question } = this;
    this.question = null;
    if (question) this.environment.timers.clearTimeout(question.timer);
    return question;
  }

  private scheduleTick(): void {
    this.timer = this.environment.timers.setTimeout(this.tick, PING_INTERVAL_MS);
  }

  private readonly tick = (): void => {
    this.scheduleTick();
    // A hidden tab's timers run once a minute, so silence alone says nothing: a ping must be unanswered too.
    const isPingUnanswered = this.lastMessageAt < this.lastPingAt;
    this.lastPingAt = this.environment.timers.now();
    this.beat();
    if (isPingUnanswered && this.measureSilence() > STALE_THRESHOLD_MS) this.onSilence();
  };

  /** By whichever clock has gone on: the timers' may have slept with the computer, and its own been set back. */
  private measureSilence(): number {
    const { readOwnClock, timers } = this.environment;
    return Math.max(timers.now() - this.lastMessageAt, readOwnClock() - this.lastMessageOnOwnClock);
  }
}
