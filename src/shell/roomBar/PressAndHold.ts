import type { Timers } from '../../core/environment';

interface PressAndHoldOptions {
  timers: Timers;
  holdMs: number;
  /** Released before the time was up. */
  onPress: () => void;
  onHold: () => void;
}

/** A button that does one thing when it is pressed and another when it is held. */
export class PressAndHold {
  private timer: unknown = null;
  private isPressed = false;

  constructor(private readonly options: PressAndHoldOptions) {}

  readonly press = (): void => {
    const { timers, holdMs, onHold } = this.options;
    this.cancel();
    this.isPressed = true;
    this.timer = timers.setTimeout(() => {
      this.isPressed = false;
      onHold();
    }, holdMs);
  };

  readonly release = (): void => {
    const wasPressed = this.isPressed;
    this.cancel();
    if (wasPressed) this.options.onPress();
  };

  readonly cancel = (): void => {
    this.options.timers.clearTimeout(this.timer);
    this.isPressed = false;
  };
}
