/** So long a click may take, or a key, that was meant for the window over which this one has come. */
const REST_MS = 500;

const inputEvents = ['pointerdown', 'mousedown', 'touchstart', 'click', 'keydown'] as const;

/** The window takes no input until the returned function has said that all is drawn, and it has been seen for a moment. */
export function restWindow(popup: Window): () => void {
  const { document } = popup;
  // A button that is pressed now and let go later would still be clicked, if it weren't covered.
  const shield = document.createElement('div');
  shield.style.cssText = 'position: fixed; inset: 0; z-index: 2147483647';
  document.body.append(shield);
  const swallow = (event: Event): void => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const type of inputEvents) popup.addEventListener(type, swallow, { capture: true, passive: false });

  const end = (): void => {
    shield.remove();
    for (const type of inputEvents) popup.removeEventListener(type, swallow, { capture: true });
  };
  // A window that can't be seen yet has no frames.
  return () => void popup.requestAnimationFrame(() => popup.setTimeout(end, REST_MS));
}

/** For a window that is about to be raised. One in which the player is already doesn't come over anything. */
export function restWhenRaised(popup: Window): void {
  if (popup.document.hasFocus()) return;
  const rest = (): void => restWindow(popup)();
  popup.addEventListener('focus', rest, { once: true });
  // Later on it is the player himself who turns to it.
  popup.setTimeout(() => popup.removeEventListener('focus', rest), REST_MS);
}
