import type { Timers } from '../../core/environment';
import type { PresentedTable } from './PresentedTable';
import type { TableViewStore } from './TableViewStore';

/** What a table's logic takes from the page, and from the window that shows it. */
export interface TableWindow extends Timers {
  hasFocus(): boolean;
  /** The table's own window; absent in the page's. */
  readonly popup?: Window;
}

/** What the parts of a table's logic share. */
export interface TableContext<Table extends PresentedTable = PresentedTable> {
  readonly store: TableViewStore;
  readonly window: TableWindow;
  /** As the screen shows it now. */
  getProps(): Table;
}
