/**
 * A page that has slept, as on a phone in a pocket, asks at once whether its link lives, and opens another one if no
 * answer comes. Until it knows, and after every lost link until a table is back, no turn is offered there: it may be
 * over. What the player had chosen for his turn beforehand is taken back then: the server may have heard otherwise.
 */
import { Stopwatch, type Clocks } from './Stopwatch';

const LOOK_MS = 1000;
/** The timers of a busy page are late, too, and so are those of a hidden one. */
const SHORTEST_SLEEP_MS = 5000;

/** Notices when the page goes on after a sleep: browsers stop what is out of sight, and a computer everything. */
export class SleepWatch {
  private readonly sinceLook: Stopwatch;
  private timer: unknown;

  constructor(
    private readonly clocks: Clocks,
    private readonly onWaking: () => void,
  ) {
    this.sinceLook = new Stopwatch(clocks);
    this.lookLater();
  }

  stop(): void {
    this.clocks.timers.clearTimeout(this.timer);
  }

  private lookLater(): void {
    this.timer = this.clocks.timers.setTimeout(this.look, LOOK_MS);
  }

  private readonly look = (): void => {
    const sleptMs = this.sinceLook.getMs() - LOOK_MS;
    this.sinceLook.restart();
    this.lookLater();
    if (sleptMs >= SHORTEST_SLEEP_MS) this.onWaking();
  };
}
