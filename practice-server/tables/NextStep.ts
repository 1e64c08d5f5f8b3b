import type { Clock } from '../ground/clock';

/** The one thing for which a table waits: a player, a pause, the next hand. */
export class NextStep {
  private timer: unknown = null;

  constructor(
    private readonly clock: Clock,
    private readonly speed: number,
    private readonly onError: (error: unknown) => void,
  ) {}

  /** In place of the last step that was still to come. */
  after(delayMs: number, step: () => void): void {
    this.afterFullTime(Math.round(delayMs / this.speed), step);
  }

  /** For people, who think no faster at a faster table. */
  afterFullTime(delayMs: number, step: () => void): void {
    this.cancel();
    this.timer = this.clock.setTimeout(() => {
      this.timer = null;
      this.run(step);
    }, delayMs);
  }

  /** A failing step must not leave its table stuck. */
  run(step: () => void): void {
    try {
      step();
    } catch (error) {
      this.onError(error);
    }
  }

  cancel(): void {
    if (this.timer !== null) this.clock.clearTimeout(this.timer);
    this.timer = null;
  }
}
