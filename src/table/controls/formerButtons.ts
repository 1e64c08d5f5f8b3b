/** A button that has gone, and what a press of it would have done. */
export interface FormerButton {
  readonly box: DOMRect;
  readonly press: string;
}

/** Without those that are armed, which a press would have taken back, and those that took none. */
export function readPreActions(panel: HTMLElement): FormerButton[] {
  const buttons = panel.querySelectorAll<HTMLElement>('[aria-pressed="false"]:not([data-resting])');
  return [...buttons].map((button) => ({ box: button.getBoundingClientRect(), press: button.dataset.press! }));
}

/** Whether the press comes to the same, for whichever of two buttons it was meant. */
export function isSamePress(former: readonly FormerButton[], { target, clientX, clientY }: MouseEvent): boolean {
  const button = (target as Element).closest<HTMLElement>('[data-press]');
  if (!button) return false;
  const { press } = button.dataset;
  // Where checking is free, the button before was "Check/Fold", and would have checked.
  if (press === 'fold' && button.parentElement!.querySelector('[data-command-type="check"]')) return false;
  return former.some(
    ({ box, press: formerPress }) =>
      formerPress === press &&
      clientX >= box.left &&
      clientX <= box.right &&
      clientY >= box.top &&
      clientY <= box.bottom,
  );
}
