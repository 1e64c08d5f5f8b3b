import { REST_MS } from '../../ui/restMs';

const inputEvents = ['pointerdown', 'mousedown', 'touchstart', 'click', 'keydown'];

/**
 * The window takes no input until the returned function has said that all is drawn, and it has been seen for a moment:
 * since then, or since it opened, if the player has opened it with a click.
 */
export function restWindow(popup: Window, wasOpenedByPlayer = false): () => void {
  // A button that is pressed now and let go later would still be clicked, if it weren't covered.
  const shield = popup.document.createElement('div');
  shield.style.cssText = 'position: fixed; inset: 0; z-index: 2147483647';
  popup.document.body.append(shield);
  const endSwallowing = swallowInput(popup, inputEvents);
  const end = (): void => {
    shield.remove();
    endSwallowing();
  };
  // A window that can't be seen yet has no frames. It counts their time from its own beginning.
  return () =>
    void popup.requestAnimationFrame((now) => popup.setTimeout(end, REST_MS - (wasOpenedByPlayer ? now : 0)));
}

/** For a window that is about to be raised. One in which the player is already doesn't come over anything. */
export function restWhenRaised(popup: Window, coversOthers: boolean): void {
  if (popup.document.hasFocus()) return;
  const rest = (): void => {
    if (coversOthers) restWindow(popup)();
    // A click that finds it was meant for it. The keys were another's until now.
    else popup.setTimeout(swallowInput(popup, ['keydown']), REST_MS);
  };
  popup.addEventListener('focus', rest, { once: true });
  // Later on it is the player himself who turns to it.
  popup.setTimeout(() => popup.removeEventListener('focus', rest), REST_MS);
}

/** Returns what ends it. */
function swallowInput(popup: Window, types: readonly string[]): () => void {
  const swallow = (event: Event): void => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const type of types) popup.addEventListener(type, swallow, { capture: true, passive: false });
  return () => {
    for (const type of types) popup.removeEventListener(type, swallow, { capture: true });
  };
}
