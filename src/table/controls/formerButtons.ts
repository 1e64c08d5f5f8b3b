/** A button that has gone, and what a press of it would have come to. */
export interface FormerButton {
  readonly box: DOMRect;
  readonly meaning: string;
}

/** Without those that are armed, which a press would have taken back, and those that took none. */
export function readPreActions(panel: HTMLElement): FormerButton[] {
  const buttons = panel.querySelectorAll<HTMLElement>('[aria-pressed="false"]:not([data-resting])');
  return [...buttons].map((button) => ({ box: button.getBoundingClientRect(), meaning: getMeaning(button) }));
}

/** Whether the press comes to the same, for whichever of two buttons it was meant. */
export function isSamePress(former: readonly FormerButton[], { target, clientX, clientY }: MouseEvent): boolean {
  const button = (target as Element).closest<HTMLElement>('[data-command-type]');
  if (!button) return false;
  const meaning = getMeaning(button);
  // Where checking is free, the button before was "Check/Fold", and would have checked.
  if (meaning === 'fold' && button.parentElement!.querySelector('[data-command-type="check"]')) return false;
  return former.some(
    ({ box, meaning: formerMeaning }) =>
      formerMeaning === meaning &&
      clientX >= box.left &&
      clientX <= box.right &&
      clientY >= box.top &&
      clientY <= box.bottom,
  );
}

function getMeaning({ dataset, children }: HTMLElement): string {
  const [, amount] = children;
  return [dataset.commandType, amount?.textContent].filter(Boolean).join(' ');
}
