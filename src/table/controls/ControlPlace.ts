import { rest } from '../../ui/presses';

interface PreAction {
  /** What a press of it does; null while it is armed, since a press would take it back. */
  readonly press: string | null;
  readonly since: number;
}

/** Where one set of controls follows another. Those that come where nothing stood needn't rest. */
export class ControlPlace {
  private standing = 0;
  private leftAt = -Infinity;
  private arrivedAt = -Infinity;
  private preActions: readonly PreAction[] = [];

  /** The controls have come, or offer something else than before. Returns how they go. */
  take(controls: HTMLElement): () => void {
    const { preActions } = this;
    this.arrivedAt = this.standing > 0 ? performance.now() : this.leftAt;
    // Who folds as soon as it is his turn needn't wait.
    rest(controls, this.arrivedAt, (press) => findSamePress(preActions, controls, press)?.since);
    this.preActions = [];
    this.standing += 1;
    return () => {
      this.standing -= 1;
      this.leftAt = performance.now();
    };
  }

  /** What a press of each pre-action does that stands there now, from left to right. */
  notePreActions(presses: readonly (string | null)[]): void {
    this.preActions = presses.map((press, column) => {
      const before = this.preActions[column];
      if (before?.press === press) return before;
      return { press, since: before ? performance.now() : this.arrivedAt };
    });
  }
}

/** The pre-action that stood where the press falls now, if it did the same. All panels are equally wide. */
function findSamePress(
  preActions: readonly PreAction[],
  panel: HTMLElement,
  { target, clientX }: Event & { clientX?: number },
): PreAction | undefined {
  const button = (target as Element).closest<HTMLElement>('[data-press]');
  // Where checking is free, the button before was "Check/Fold", and would have checked.
  if (!button || (button.dataset.press === 'fold' && panel.querySelector('[data-press="check"]'))) return undefined;
  const { left, width } = panel.getBoundingClientRect();
  const before = preActions[Math.floor(((clientX! - left) / width) * preActions.length)];
  return before?.press === button.dataset.press ? before : undefined;
}
