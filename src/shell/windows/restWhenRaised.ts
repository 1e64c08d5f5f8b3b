import { REST_MS, rest, restKeys } from '../../ui/presses';

/** For a window that is about to be raised. One in which the player is already doesn't come over anything. */
export function restWhenRaised(popup: Window, coversOthers: boolean): void {
  if (popup.document.hasFocus()) return;
  const restRaised = (): void => {
    if (coversOthers) rest(popup.document.documentElement);
    // A click that finds it was meant for it.
    else restKeys(popup);
  };
  popup.addEventListener('focus', restRaised, { once: true });
  // Later on it is the player himself who turns to it.
  setTimeout(() => popup.removeEventListener('focus', restRaised), REST_MS);
}
