import { Stopwatch, type Clocks } from './Stopwatch';

const PING_INTERVAL_MS = 10_000;
const STALE_THRESHOLD_MS = 30_000;
/** A phone that has just woken up needs a moment to find its network. */
const ANSWER_MS = 4000;
/** Some word follows each press at a table, also over a slow link. */
const WORD_MS = 3000;

interface Question {
  readonly onAnswer: (isAlive: boolean) => void;
  readonly timer: unknown;
}

/** Pings the server while the link is open, and notices when it has gone silent. */
export class Heartbeat {
  private timer: unknown = null;
  private isPingUnanswered = false;
  /** Each ping has an answer of its own. */
  private answersToCome = 0;
  private question: Question | null = null;
  /** Runs while the player waits for what comes of a press. */
  private wordTimer: unknown = null;
  private readonly silence: Stopwatch;

  constructor(
    private readonly clocks: Clocks,
    private readonly beat: () => void,
    private readonly onSilence: () => void,
  ) {
    this.silence = new Stopwatch(clocks);
  }

  /** Starts afresh: what the server said before does not count. */
  restart(): void {
    this.stop();
    this.hear();
    this.answersToCome = 0;
    this.scheduleTick();
  }

  ensureRunning(): void {
    if (this.timer === null) this.restart();
  }

  stop(): void {
    if (this.timer !== null) this.clocks.timers.clearTimeout(this.timer);
    this.timer = null;
    this.takeQuestion();
    this.stopWaiting();
  }

  /** The server has said something. */
  hear(): void {
    this.isPingUnanswered = false;
    this.silence.restart();
    this.stopWaiting();
  }

  /** The player has acted, and his turn runs out. A link that stays silent, also when it is asked, is given up soon. */
  expectWord(): void {
    const { timers } = this.clocks;
    this.wordTimer ??= timers.setTimeout(() => {
      this.wordTimer = timers.setTimeout(this.onSilence, ANSWER_MS);
      this.ping();
    }, WORD_MS);
  }

  /** Finds out at once whether the link lives. Whatever else has been on its way comes before the last answer. */
  ask(onAnswer: Question['onAnswer']): void {
    this.takeQuestion();
    this.question = { onAnswer, timer: this.clocks.timers.setTimeout(() => this.answer(false), ANSWER_MS) };
    this.ping();
  }

  /** The server has answered a ping. */
  hearAnswer(): void {
    this.hear();
    this.answersToCome = Math.max(0, this.answersToCome - 1);
    if (this.answersToCome === 0) this.answer(true);
  }

  private ping(): void {
    this.answersToCome += 1;
    this.beat();
  }

  private answer(isAlive: boolean): void {
    this.takeQuestion()?.onAnswer(isAlive);
  }

  private takeQuestion(): Question | null {
    const { question } = this;
    this.question = null;
    if (question) this.clocks.timers.clearTimeout(question.timer);
    return question;
  }

  private stopWaiting(): void {
    if (this.wordTimer !== null) this.clocks.timers.clearTimeout(this.wordTimer);
    this.wordTimer = null;
  }

  private scheduleTick(): void {
    this.timer = this.clocks.timers.setTimeout(this.tick, PING_INTERVAL_MS);
  }

  private readonly tick = (): void => {
    this.scheduleTick();
    // A hidden tab's timers run once a minute, so silence alone says nothing: a ping must be unanswered too.
    const isDead = this.isPingUnanswered && this.silence.getMs() > STALE_THRESHOLD_MS;
    this.isPingUnanswered = true;
    this.ping();
    if (isDead) this.onSilence();
  };
}
