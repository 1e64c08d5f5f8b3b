import { Store } from '../../store/Store';

const inputEvents = ['pointerdown', 'keydown', 'click'] as const;

let playersWindowId: string | null = null;

/** Where the player has last pressed something, by the id of what the window shows. Null: in the main window. */
export function getPlayersWindowId(): string | null {
  return playersWindowId;
}

interface ShownPage {
  /** Of what the window shows. Null: the main one. */
  readonly id: string | null;
  readonly document: Document;
}

/**
 * The windows that are neither minimised nor wholly covered, by the ids of what they show. The last one is before the
 * player, also while he is in another program. None: he sees nothing of this page.
 */
class WindowsInSight extends Store<readonly (string | null)[]> {
  /** In the order in which he has turned to them. */
  private pages: readonly ShownPage[] = [];

  readonly look = (pages = this.pages): void => {
    this.pages = pages;
    const ids = pages.filter(({ document }) => !document.hidden).map(({ id }) => id);
    const isNew = ids.length !== this.state.length || ids.some((id, place) => id !== this.state[place]);
    if (isNew) this.replace(ids);
  };

  readonly add = (page: ShownPage): void => this.look([page, ...this.pages]);

  readonly remove = (page: ShownPage): void => this.look(this.pages.filter((other) => other !== page));

  readonly turnTo = (page: ShownPage): void => this.look([...this.pages.filter((other) => other !== page), page]);
}

export const windowsInSight = new WindowsInSight([]);

/** Returns how the window is left alone again. */
export function followPlayer(target: Window, id: string | null): () => void {
  const { document } = target;
  const page = { id, document };
  const noteFront = (): void => windowsInSight.turnTo(page);
  const notePress = (): void => {
    playersWindowId = id;
    noteFront();
  };
  const look = (): void => windowsInSight.look();
  windowsInSight.add(page);
  // It has the focus already if the player has opened it.
  if (document.hasFocus()) noteFront();
  target.addEventListener('focus', noteFront);
  document.addEventListener('visibilitychange', look);
  for (const type of inputEvents) target.addEventListener(type, notePress, { capture: true });
  return () => {
    target.removeEventListener('focus', noteFront);
    document.removeEventListener('visibilitychange', look);
    for (const type of inputEvents) target.removeEventListener(type, notePress, { capture: true });
    windowsInSight.remove(page);
  };
}
