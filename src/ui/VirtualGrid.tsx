import { defaultRangeExtractor, useVirtualizer } from '@tanstack/react-virtual';
import ArrowDown from 'lucide-react/icons/arrow-down';
import ArrowUp from 'lucide-react/icons/arrow-up';
import {
  memo,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  type RefObject,
} from 'react';
import { classNames } from './classNames';
import { sortRows, type SortValue } from './sortRows';
import { useRest, useSteadyRows } from './presses';
import styles from './VirtualGrid.module.css';

export interface GridColumn<Row> {
  id: string;
  title: ReactNode;
  /** The title is spoken only, as over a column of buttons. */
  hideTitle?: boolean;
  /** Only the controls of the row that Tab reaches should be reached as well, or Tab would walk through every row. */
  render: (row: Row, isTabStop: boolean) => ReactNode;
  /** Its part of the width beside the other columns' parts. */
  share?: number;
  /** Pixels; the grid scrolls sideways when they don't fit. */
  minWidth?: number;
  align?: 'start' | 'center' | 'end';
  /** A click on the title sorts by it. Absent: the column can't be sorted. */
  sortValue?: (row: Row) => SortValue;
  /** The same in a grid whose owner sorts. */
  isSortable?: boolean;
}

export interface GridSort {
  column: string;
  descending: boolean;
}

export interface VirtualGridProps<Row> {
  label: string;
  /** Made once, outside the component or in a `useMemo`: rows are drawn again when their columns change. */
  columns: readonly GridColumn<Row>[];
  rows: readonly Row[];
  rowKey: (row: Row) => string;
  selectedKey?: string | null;
  /** This row stays at the lower edge while its place is further down. */
  stickyKey?: string;
  /** Without an event when it was chosen with the keyboard. */
  onRowClick?: (row: Row, event?: MouseEvent<HTMLElement>) => void;
  /** Both clicks of it count as clicks too. */
  onRowDoubleClick?: (row: Row) => void;
  rowClass?: (row: Row) => string | undefined;
  /** What takes a row's whole width, such as the heading of those that follow; null for a row of cells. */
  renderWhole?: (row: Row) => ReactNode;
  /** The order at the start; absent: the rows' own. */
  defaultSort?: GridSort;
  /** With these two the owner sorts, and the grid shows and asks. */
  sort?: GridSort;
  onSortChange?: (sort: GridSort) => void;
  /** Pixels. */
  rowHeight?: number;
  rowGap?: number;
  headerHeight?: number;
  /** Shown in the rows' place when there are none. */
  empty?: ReactNode;
  /** The element that scrolls. */
  scrollRef?: RefObject<HTMLDivElement | null>;
  className?: string;
}

/** Around the grid others may count as well, such as the panels of tabs. */
const ROW = '[role="row"][data-index]';

/**
 * A table of any length that builds only the rows in view. Each row element carries its key as `data-id`. The arrow
 * keys, Page Up and Down, Home and End go from row to row; Enter and Space do what a click does. No row changes its place
 * under a hand that is about to click.
 */
export function VirtualGrid<Row>({
  label,
  columns,
  rows,
  rowKey,
  selectedKey = null,
  stickyKey,
  onRowClick,
  onRowDoubleClick,
  rowClass,
  renderWhole,
  defaultSort,
  sort: givenSort,
  onSortChange,
  rowHeight = 49,
  rowGap = 2,
  headerHeight = 30,
  empty,
  scrollRef,
  className,
}: VirtualGridProps<Row>) {
  const ownScrollRef = useRef<HTMLDivElement>(null);
  const scroller = scrollRef ?? ownScrollRef;
  const [ownSort, setOwnSort] = useState(defaultSort);
  const sort = givenSort ?? ownSort;
  const newestRows = useMemo(
    () => (givenSort ? rows : sortByColumn(rows, columns, ownSort)),
    [rows, columns, givenSort, ownSort],
  );
  const { rows: sortedRows, watchHand } = useSteadyRows(newestRows, rowKey, { haveFixedHeight: true });

  // The row that Tab reaches. It stays built while it is out of view, or the keyboard would lose its place.
  const [activeKey, setActiveKey] = useState<string | null>(null);
  const findIndex = (key: string | null | undefined): number =>
    key == null ? -1 : sortedRows.findIndex((row) => rowKey(row) === key);
  const tabStop = Math.max(findIndex(activeKey), 0);
  const indexOfSticky = findIndex(stickyKey);
  // Always the same function for the same rows, or each step of the scrolling would work out all their places anew.
  const getItemKey = useCallback((index: number) => rowKey(sortedRows[index]!), [rowKey, sortedRows]);

  // oxlint-disable-next-line react/incompatible-library -- it asks a compiler to keep away that is not in use here
  const virtualizer = useVirtualizer({
    count: sortedRows.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => rowHeight,
    getItemKey,
    gap: rowGap,
    overscan: 8,
    scrollMargin: headerHeight,
    scrollPaddingStart: headerHeight,
    rangeExtractor: (range) => {
      const kept = [tabStop, indexOfSticky].filter((index) => index >= 0 && index < range.count);
      return [...new Set([...defaultRangeExtractor(range), ...kept])].sort((a, b) => a - b);
    },
  });

  const focus = useKeptFocus(scroller);

  const moveTo = (index: number): void => {
    const next = Math.min(Math.max(index, 0), sortedRows.length - 1);
    const row = sortedRows[next];
    if (!row) return;
    setActiveKey(rowKey(row));
    virtualizer.scrollToIndex(next);
    focus.request(rowKey(row));
  };

  const handleKey = (event: KeyboardEvent<HTMLElement>): void => {
    const element = (event.target as HTMLElement).closest<HTMLElement>(ROW);
    if (!element) return;
    const index = Number(element.dataset.index);
    const pageRows = Math.max(Math.floor((scroller.current?.clientHeight ?? 0) / (rowHeight + rowGap)) - 1, 1);
    const targets = new Map(
      Object.entries({
        ArrowDown: index + 1,
        ArrowUp: index - 1,
        PageDown: index + pageRows,
        PageUp: index - pageRows,
        Home: 0,
        End: sortedRows.length - 1,
      }),
    );
    const target = targets.get(event.key);
    if (target !== undefined) moveTo(target);
    else if ((event.key === 'Enter' || event.key === ' ') && event.target === element) onRowClick?.(sortedRows[index]!);
    else return;
    event.preventDefault();
  };

  const findRow = (event: MouseEvent<HTMLElement>): Row | undefined => {
    const element = (event.target as HTMLElement).closest<HTMLElement>(ROW);
    return element ? sortedRows[Number(element.dataset.index)] : undefined;
  };

  // One handler for all rows keeps them from being drawn again for a new function.
  const handleClick = (event: MouseEvent<HTMLElement>): void => {
    const row = findRow(event);
    if (!row) return;
    setActiveKey(rowKey(row));
    onRowClick?.(row, event);
  };

  const handleDoubleClick = (event: MouseEvent<HTMLElement>): void => {
    const row = findRow(event);
    if (row) onRowDoubleClick?.(row);
  };

  const handleSort = (column: string): void => {
    const next = { column, descending: sort?.column === column && !sort.descending };
    setOwnSort(next);
    onSortChange?.(next);
    // What the player has sorted for stands there.
    scroller.current?.scrollTo({ top: 0 });
  };

  const frame = {
    // Here and not in the style sheet, which a new window gets later than its content: it would build every row.
    contain: 'strict',
    '--grid-columns': columns.map(({ minWidth = 0, share = 1 }) => `minmax(${minWidth}px, ${share}fr)`).join(' '),
    '--grid-min-width': `${columns.reduce((sum, { minWidth = 0 }) => sum + minWidth, 0)}px`,
    '--grid-row-height': `${rowHeight}px`,
    '--grid-header-height': `${headerHeight}px`,
    '--grid-sticky-top': `${Math.max(indexOfSticky, 0) * (rowHeight + rowGap)}px`,
  };

  return (
    <div
      ref={scroller}
      role="grid"
      aria-label={label}
      aria-rowcount={sortedRows.length + 1}
      className={classNames(styles.grid, onRowClick && styles.clickable, className)}
      style={frame}
      onKeyDown={handleKey}
      onClick={handleClick}
      onDoubleClick={handleDoubleClick}
      {...focus.handlers}
    >
      <div role="row" aria-rowindex={1} className={styles.header}>
        {columns.map((column) => (
          <GridHeading key={column.id} column={column} sort={sort} onSort={handleSort} />
        ))}
      </div>
      <div ref={watchHand} role="rowgroup" className={styles.rows} style={{ height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ key, index, start }) => {
          const row = sortedRows[index]!;
          return (
            <GridRow
              key={key}
              row={row}
              id={rowKey(row)}
              index={index}
              top={start - headerHeight}
              columns={columns}
              renderWhole={renderWhole}
              className={rowClass?.(row)}
              isSelected={selectedKey !== null && rowKey(row) === selectedKey}
              isTabStop={index === tabStop}
              isSticky={index === indexOfSticky}
            />
          );
        })}
      </div>
      {sortedRows.length === 0 && empty && <div className={styles.empty}>{empty}</div>}
    </div>
  );
}

function sortByColumn<Row>(
  rows: readonly Row[],
  columns: readonly GridColumn<Row>[],
  sort: GridSort | undefined,
): readonly Row[] {
  const sortValue = columns.find((column) => column.id === sort?.column)?.sortValue;
  return sort && sortValue ? sortRows(rows, sortValue, sort.descending) : rows;
}

interface GridHeadingProps<Row> {
  column: GridColumn<Row>;
  sort: GridSort | undefined;
  onSort: (column: string) => void;
}

function GridHeading<Row>({ column, sort, onSort }: GridHeadingProps<Row>) {
  const isSorted = sort?.column === column.id;
  const Arrow = sort?.descending ? ArrowDown : ArrowUp;
  const order = sort?.descending ? 'descending' : 'ascending';
  return (
    <div
      role="columnheader"
      aria-sort={isSorted ? order : undefined}
      className={styles.heading}
      data-align={column.align}
    >
      {column.sortValue || column.isSortable ? (
        <button type="button" className={styles.sort} onClick={() => onSort(column.id)}>
          {column.title}
          <Arrow aria-hidden className={styles.arrow} data-shown={isSorted || undefined} />
        </button>
      ) : (
        <span className={column.hideTitle ? styles.spoken : undefined}>{column.title}</span>
      )}
    </div>
  );
}

interface GridRowProps<Row> {
  row: Row;
  id: string;
  index: number;
  top: number;
  columns: readonly GridColumn<Row>[];
  renderWhole: ((row: Row) => ReactNode) | undefined;
  className: string | undefined;
  isSelected: boolean;
  isTabStop: boolean;
  isSticky: boolean;
}

const GridRow = memo(function GridRow<Row>({
  row,
  id,
  index,
  top,
  columns,
  renderWhole,
  className,
  isSelected,
  isTabStop,
  isSticky,
}: GridRowProps<Row>) {
  const whole = renderWhole?.(row);
  return (
    <div
      ref={useRest(index)}
      role="row"
      aria-rowindex={index + 2}
      aria-selected={isSelected}
      tabIndex={isTabStop ? 0 : -1}
      data-id={id}
      data-index={index}
      className={classNames(styles.row, isSticky && styles.sticky, className)}
      style={isSticky ? undefined : { transform: `translateY(${top}px)` }}
    >
      {whole ? (
        <div role="gridcell" aria-colspan={columns.length} className={styles.whole}>
          {whole}
        </div>
      ) : (
        columns.map((column) => {
          const content = column.render(row, isTabStop);
          return (
            <div key={column.id} role="gridcell" className={styles.cell} data-align={column.align}>
              {typeof content === 'string' ? <span className={styles.text}>{content}</span> : content}
            </div>
          );
        })
      )}
    </div>
  );
}) as <Row>(props: GridRowProps<Row>) => ReactNode;

/**
 * Rows that change places are taken out of the document and put back, and lose the keyboard's focus on the way. This
 * gives it back, and hands it to a row that has only just been built.
 */
function useKeptFocus(scroller: RefObject<HTMLElement | null>) {
  const focused = useRef<HTMLElement | null>(null);
  const requestedKey = useRef<string | null>(null);

  useLayoutEffect(() => {
    const requested =
      requestedKey.current !== null &&
      scroller.current?.querySelector<HTMLElement>(`[data-id="${CSS.escape(requestedKey.current)}"]`);
    const lost = focused.current?.isConnected && !focused.current.matches(':focus') ? focused.current : null;
    (requested || lost)?.focus({ preventScroll: true });
    if (requested) requestedKey.current = null;
  });

  return {
    request: (key: string): void => {
      requestedKey.current = key;
    },
    handlers: {
      onFocus: (event: FocusEvent<HTMLElement>): void => {
        focused.current = event.target;
      },
      onBlur: (): void => {
        focused.current = null;
      },
    },
  };
}
