/*
 * Draws history rows in a virtual grid and asks for further pages as the end of the scroll area
 * comes near. The state of the query decides first what is shown: loading, failure, emptiness or
 * the grid. Column descriptions become grid columns whose titles carry the sort buttons, while
 * sorting and opening are left to the caller's callbacks. One ref to the scrolling element serves
 * both the paging check and the effect that gives the keyboard focus back.
 */
import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useEffect, useMemo, useRef, type ReactNode } from 'react';
import { useTexts, type TextLookUp } from '../../../i18n';
import { classNames } from '../../../ui/classNames';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { VirtualGrid, type GridColumn } from '../../../ui/VirtualGrid';
import type { HistorySort } from '../data/historySort';
import { HistoryColumnLabel, HistorySortHeader } from './HistorySortHeader';
import { HistoryEmptyState, HistoryErrorState, HistoryLoadingMore, HistoryLoadingState } from './HistoryStates';
import styles from './HistoryList.module.css';

/** When so little is left below the visible part, the next page is asked for. */
const HISTORY_NEXT_PAGE_DISTANCE_PX = 200;

/**
 * Settled once, when the module loads.
 */
const ROW_HEIGHT_PX = isMobileLayout ? 52 : 42;

export interface HistoryRow {
  /** Its place in the list: pages may overlap, and not everything has an id. */
  key: string;
  isShaded: boolean;
  /**
   * When false, a click on the row does nothing and the row gets the style `still`.
   */
  canOpen: boolean;
}

export interface HistoryListColumn<Row, SortColumn extends string> extends Pick<
  GridColumn<Row>,
  'render' | 'share' | 'minWidth' | 'align'
> {
  /**
   * A column with the id 'id' gets a plain label in place of a sort button.
   */
  id: SortColumn | 'id';
  textKey: string;
  desktopOnly?: boolean;
}

interface HistoryListProps<Row extends HistoryRow, SortColumn extends string> {
  label: string;
  columns: readonly HistoryListColumn<Row, SortColumn>[];
  rows: readonly Row[];
  renderWhole?: (row: Row) => ReactNode;
  sort: HistorySort<SortColumn>;
  /** Always the same function. */
  onSort: (column: SortColumn) => void;
  onOpen: (row: Row) => void;
  /** What the player has opened is on its way. */
  isOpening?: boolean;
  /** The player comes back to the list: so does the keyboard. */
  isReturn: boolean;
  emptyText: string;
  pages: Pick<
    UseInfiniteQueryResult,
    'isPending' | 'isError' | 'isFetching' | 'isFetchingNextPage' | 'hasNextPage' | 'fetchNextPage'
  >;
}

/** A list of any length, fetched page by page as the player comes to its end. */
export function HistoryList<Row extends HistoryRow, SortColumn extends string>({
  columns,
  emptyText,
  isOpening = false,
  isReturn,
  label,
  onOpen,
  onSort,
  pages,
  renderWhole,
  rows,
  sort,
}: HistoryListProps<Row, SortColumn>) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const scroller = useRef<HTMLDivElement>(null);
  // Rebuilt only when one of these changes, which is why `onSort` has to keep its identity between
  // renders.
  const gridColumns = useMemo(() => toGridColumns(columns, sort, onSort, t), [columns, sort, onSort, t]);

  // Runs on scrolling and after each render. With 1000 px of content, 350 px visible and 500 px
  // scrolled away, 150 px are left and the next page is fetched; at 450 px scrolled, exactly 200
  // are left and nothing happens yet.
  const fetchMore = (): void => {
    const { current: area } = scroller;
    // `isFetching` also covers a refetch of the pages already loaded, which `fetchNextPage` would
    // by default cancel.
    if (!area || !pages.hasNextPage || pages.isFetching) return;
    const distance = area.scrollHeight - area.scrollTop - area.clientHeight;
    if (distance < HISTORY_NEXT_PAGE_DISTANCE_PX) void pages.fetchNextPage();
  };
  // A page may not fill the list, and then there is nothing to scroll.
  useEffect(fetchMore);

  const isListed = !pages.isPending && !pages.isError;
  useEffect(() => {
    const { current: area } = scroller;
    // When the focused element is removed, the focus falls back to the body, which contains the
    // list. A focus elsewhere, such as in a filter field, contains no list and is left alone.
    const isFocusLost = area && document.activeElement?.contains(area);
    if (isListed && isReturn && isFocusLost) area.querySelector<HTMLElement>('[aria-sort] button')?.focus();
  }, [isListed, isReturn]);

  if (pages.isPending) return <HistoryLoadingState />;
  if (pages.isError) return <HistoryErrorState />;
  // An empty page with more to come still draws the grid, since `fetchMore` gives up without a
  // scroller.
  if (rows.length === 0 && !pages.hasNextPage) return <HistoryEmptyState message={emptyText} />;
  return (
    <div className={styles.list} onScrollCapture={fetchMore}>
      <VirtualGrid
        label={label}
        className={classNames(styles.grid, isMobileLayout && styles.mobile)}
        columns={gridColumns}
        rows={rows}
        rowKey={getKey}
        rowClass={classOfRow}
        renderWhole={renderWhole}
        rowHeight={ROW_HEIGHT_PX}
        rowGap={0}
        headerHeight={34}
        sort={{ column: sort.column, descending: sort.direction === 'desc' }}
        onRowClick={(row) => row.canOpen && onOpen(row)}
        scrollRef={scroller}
      />
      {(isOpening || pages.isFetchingNextPage) && <HistoryLoadingMore isOpening={isOpening} />}
    </div>
  );
}

/**
 * Outside the component, as is `classOfRow`, so that the grid receives the same function on each
 * render.
 */
const getKey = (row: HistoryRow): string => row.key;

function classOfRow({ canOpen, isShaded }: HistoryRow): string {
  return classNames(styles.row, isShaded && styles.shaded, !canOpen && styles.still);
}

/**
 * The arrows are part of the titles, so a new sort needs new columns.
 */
function toGridColumns<Row, SortColumn extends string>(
  columns: readonly HistoryListColumn<Row, SortColumn>[],
  sort: HistorySort<SortColumn>,
  onSort: (column: SortColumn) => void,
  t: TextLookUp,
): GridColumn<Row>[] {
  const shown = columns.filter(({ desktopOnly }) => !(desktopOnly && isMobileLayout));
  return shown.map(({ id, textKey, ...column }) => ({
    ...column,
    id,
    title:
      id === 'id' ? (
        <HistoryColumnLabel label={t(textKey)} />
      ) : (
        <HistorySortHeader
          label={t(textKey)}
          active={sort.column === id}
          direction={sort.direction}
          onClick={() => onSort(id as SortColumn)}
        />
      ),
  }));
}
