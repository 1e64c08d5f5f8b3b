/*
 * Shows either the list of cash hands with its filters or one hand opened from it. The filters
 * exist twice: as the form being edited and as the set last applied, and only the latter enters
 * the query. Applied filters and sort make up the query, its pages are joined into rows, and
 * opening a row puts the details in place of the list until the player goes back.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useMemo, useState } from 'react';
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import {
  cashHistoryFilterDefaults,
  chooseGameType,
  toCashHistoryFilters,
  type CashGameTypeChoice,
  type CashHistoryFilterForm,
} from '../data/cashHistoryFilters';
import { cashHistoryQuery } from '../data/historyQueries';
import type { CashHandHistoryItem } from '../data/historyRecords';
import {
  latestFirst,
  toCashHistorySort,
  toggleHistorySort,
  type CashHistoryColumn,
  type HistorySort,
} from '../data/historySort';
import { forgetFailure, useHistoryPages } from '../data/useHistoryPages';
import { HistoryControls } from '../pieces/HistoryControls';
import { HistoryFilterChips } from '../pieces/HistoryFilterChips';
import { HistoryFilterPanel } from '../pieces/HistoryFilterPanel';
import { HistoryList } from '../pieces/HistoryList';
import { CashHandDetailsView } from './CashHandDetailsView';
import { cashHandColumns, toCashHandRows } from './cashHandColumns';
import { CashHistoryFilters } from './CashHistoryFilters';

const games: { value: CashGameTypeChoice; textKey: string }[] = [
  { value: 'all', textKey: 'History:games.all' },
  { value: 'texas', textKey: 'History:games.texas' },
  { value: 'aof', textKey: 'History:games.aof' },
];

/** The player's hands at cash tables, and one of them in full. */
export function CashHistoryTab({ userId }: { userId: string }) {
  const t = useTexts('History', 'Tournament');
  // Edits in the panel land here and leave the list alone until they are applied.
  const [form, setForm] = useState(cashHistoryFilterDefaults);
  const [filters, setFilters] = useState(() => toCashHistoryFilters(cashHistoryFilterDefaults));
  const [isPanelOpen, setPanelOpen] = useState(false);
  const [sort, setSort] = useState<HistorySort<CashHistoryColumn>>(latestFirst);
  const [openHand, setOpenHand] = useState<CashHandHistoryItem | null>(null);
  // Becomes true with the first sorting or opening and is not reset. Both make the list mount
  // anew, once by its changed key and once after the details, and isReturn tells it so.
  const [wasInList, setWasInList] = useState(false);

  const queryClient = useQueryClient();
  const query = cashHistoryQuery({ userId, filters, ...toCashHistorySort(sort) });
  const pages = useHistoryPages(query);
  // Follows the pages alone, so typing in a filter does not build the rows again.
  const rows = useMemo(() => toCashHandRows(pages.data?.pages.flatMap(({ items }) => items) ?? []), [pages.data]);
  // Works from the last sort that React hands it, so it needs no dependencies and stays the same
  // function for the list.
  const sortBy = useCallback((column: CashHistoryColumn) => {
    setWasInList(true);
    setSort((last) => toggleHistorySort(last, column));
  }, []);

  // Merges into the latest form, so two changes in a row do not undo each other. Its fixed
  // identity is what lets the memoised filters skip drawing.
  const edit = useCallback((change: Partial<CashHistoryFilterForm>) => setForm((last) => ({ ...last, ...change })), []);
  // Takes the form as an argument, since one just set could not be read back before the next
  // render. A chip starts from the edited form, and a reset passes the defaults.
  const apply = (next: CashHistoryFilterForm): void => {
    // Meant for the list now in view, hence the key of the present query. Applying the same
    // filters again can leave that key unchanged, and then the new state alone would ask for
    // nothing.
    forgetFailure(queryClient, query.queryKey);
    setForm(next);
    setFilters(toCashHistoryFilters(next));
  };

  // Stands after the hooks, which React must meet in the same order each time. Filters and sort
  // live on in this component meanwhile, so going back finds them as they were.
  if (openHand) return <CashHandDetailsView userId={userId} summary={openHand} onBack={() => setOpenHand(null)} />;
  return (
    <>
      <HistoryControls>
        <HistoryFilterChips
          label={t('Tournament:columns.game')}
          choices={withLabels(games, t)}
          value={form.gameType}
          onChange={(gameType) => apply(chooseGameType(form, gameType))}
        />
        <HistoryFilterPanel
          open={isPanelOpen}
          onToggle={() => setPanelOpen(!isPanelOpen)}
          onApply={() => apply(form)}
          onReset={() => apply(cashHistoryFilterDefaults)}
        >
          <CashHistoryFilters form={form} onChange={edit} />
        </HistoryFilterPanel>
      </HistoryControls>
      <HistoryList
        // Another list begins at its top.
        key={JSON.stringify(query.queryKey)}
        label={t('History:cashHands')}
        columns={cashHandColumns}
        rows={rows}
        sort={sort}
        onSort={sortBy}
        onOpen={({ hand }) => {
          setWasInList(true);
          setOpenHand(hand);
        }}
        isReturn={wasInList}
        emptyText={t('History:noHands')}
        pages={pages}
      />
    </>
  );
}
