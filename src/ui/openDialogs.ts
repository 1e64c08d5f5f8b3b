import { Store } from '../store/Store';

interface OpenDialog {
  readonly page: Document;
  readonly close: () => void;
}

/** The dialogs that the player may close at any time, in all windows. Each hides what lies under it. */
class OpenDialogs extends Store<readonly OpenDialog[]> {
  readonly add = (dialog: OpenDialog): (() => void) => {
    this.replace([...this.state, dialog]);
    return () => this.replace(this.state.filter((other) => other !== dialog));
  };

  readonly cover = (covered: Document): boolean => this.state.some(({ page }) => page === covered);

  readonly closeOver = (covered: Document): void => {
    for (const { page, close } of this.state) if (page === covered) close();
  };
}

export const openDialogs = new OpenDialogs([]);
