import { Store } from '../../store/Store';

interface ShownPage {
  /** Of what the window shows. Null: the main one. */
  readonly id: string | null;
  readonly document: Document;
}

interface Sight {
  /**
   * The windows that are neither minimised nor wholly covered, by the ids of what they show. The last one is before the
   * player, also while he is in another program. None: he sees nothing of this page.
   */
  readonly ids: readonly (string | null)[];
  /** He is in one of them. Else he may well see none, whatever the browser says: another program can lie over them. */
  readonly hasPlayer: boolean;
}

/**
 * The windows are asked where the player is whenever it matters. Their events alone don't tell: a press inside a frame,
 * such as the chat or a casino game, belongs to the frame, and so does the focus that comes with it.
 */
class WindowsInSight extends Store<Sight> {
  /** In the order in which he has turned to them. */
  private pages: readonly ShownPage[] = [];

  readonly look = (pages = this.pages): Sight => {
    this.pages = pages.toSorted((one, other) => countFocus(one) - countFocus(other));
    const inSight = this.pages.filter(({ document }) => !document.hidden);
    const ids = inSight.map(({ id }) => id);
    const hasPlayer = inSight.some(({ document }) => document.hasFocus());
    const before = this.state;
    const isSame = ids.length === before.ids.length && ids.every((id, place) => id === before.ids[place]);
    if (!isSame || hasPlayer !== before.hasPlayer) this.replace({ ids, hasPlayer });
    return this.state;
  };

  readonly add = (page: ShownPage): void => void this.look([page, ...this.pages]);

  readonly remove = (page: ShownPage): void => void this.look(this.pages.filter((other) => other !== page));

  readonly turnTo = (page: ShownPage): void => void this.look([...this.pages.filter((other) => other !== page), page]);
}

function countFocus({ document }: ShownPage): number {
  return Number(document.hasFocus());
}

export const windowsInSight = new WindowsInSight({ ids: [], hasPlayer: false });

/** Where the player is, by the id of what the window shows. Null: in the main window. */
export function getPlayersWindowId(): string | null {
  return windowsInSight.look().ids.at(-1) ?? null;
}

/** The next window has the focus only a moment after the last one has lost it. */
const TURNING_MS = 50;

/** Returns how the window is left alone again. */
export function followPlayer(target: Window, id: string | null): () => void {
  const { document } = target;
  const page = { id, document };
  const noteFront = (): void => windowsInSight.turnTo(page);
  const look = (): void => void windowsInSight.look();
  const lookSoon = (): void => void setTimeout(look, TURNING_MS);
  windowsInSight.add(page);
  // It has the focus already if the player has opened it.
  if (document.hasFocus()) noteFront();
  target.addEventListener('focus', noteFront);
  target.addEventListener('blur', lookSoon);
  document.addEventListener('visibilitychange', look);
  return () => {
    target.removeEventListener('focus', noteFront);
    target.removeEventListener('blur', lookSoon);
    document.removeEventListener('visibilitychange', look);
    windowsInSight.remove(page);
  };
}
