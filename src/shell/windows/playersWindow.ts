import { Store } from '../../store/Store';

const inputEvents = ['pointerdown', 'keydown', 'click'] as const;

let playersWindowId: string | null = null;

/** Where the player has last pressed something, by the id of what the window shows. Null: in the main window. */
export function getPlayersWindowId(): string | null {
  return playersWindowId;
}

class FrontWindow extends Store<string | null> {
  readonly set = (id: string | null): void => {
    if (id !== this.state) this.replace(id);
  };
}

/** The window before the player, also while he is in another program: by the id of what it shows. Null: the main one. */
export const frontWindow = new FrontWindow(null);

/** Returns how the window is left alone again. */
export function followPlayer(target: Window, id: string | null): () => void {
  const noteFront = (): void => frontWindow.set(id);
  const notePress = (): void => {
    playersWindowId = id;
    noteFront();
  };
  // It has the focus already if the player has opened it.
  if (target.document.hasFocus()) noteFront();
  target.addEventListener('focus', noteFront);
  for (const type of inputEvents) target.addEventListener(type, notePress, { capture: true });
  return () => {
    target.removeEventListener('focus', noteFront);
    for (const type of inputEvents) target.removeEventListener(type, notePress, { capture: true });
    if (frontWindow.getState() === id) frontWindow.set(null);
  };
}
