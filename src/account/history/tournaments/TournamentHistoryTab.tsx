/*
 * Lists the player's tournaments with filters and sorting, and swaps the list for the details of
 * one that is opened. The form holds what is being edited, and `apply` turns it into the filters
 * that, with the sort, make up the query. Loaded items are redacted by the known access before
 * they become rows, so the list works on redacted items only. A click goes through
 * `useTournamentOpening`, which can look at the cached pages or refetch them, and its result lands
 * in `opened`.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useMemo, useState } from 'react';
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import { isTournamentAccessDenied } from '../../../tournaments/access/knowledge/accessDenial';
import { useTournamentAccess } from '../../../tournaments/access/view/useTournamentAccess';
import { tournamentHistoryQuery } from '../data/historyQueries';
import type { TournamentHistoryItem } from '../data/historyRecords';
import {
  latestFirst,
  toggleHistorySort,
  toTournamentHistorySort,
  type HistorySort,
  type TournamentHistoryColumn,
} from '../data/historySort';
import { redactTournamentHistoryItem } from '../data/tournamentHistoryAccess';
import {
  toTournamentHistoryFilters,
  tournamentHistoryFilterDefaults,
  type TournamentHistoryFilterForm,
  type TournamentStatusChoice,
} from '../data/tournamentHistoryFilters';
import { forgetFailure, useHistoryPages } from '../data/useHistoryPages';
import { HistoryControls } from '../pieces/HistoryControls';
import { HistoryFilterChips } from '../pieces/HistoryFilterChips';
import { HistoryFilterPanel } from '../pieces/HistoryFilterPanel';
import { HistoryList } from '../pieces/HistoryList';
import { HistoryMonthHeader } from '../pieces/HistoryMonthHeader';
import { tournamentColumns } from './tournamentColumns';
import { TournamentHistoryFilters } from './TournamentHistoryFilters';
import { TournamentResultDetails } from './TournamentResultDetails';
import { toTournamentRows, type TournamentRow } from './tournamentRows';
import { useTournamentOpening } from './useTournamentOpening';

const statuses: { value: TournamentStatusChoice; textKey: string }[] = [
  { value: 'all', textKey: 'Tournament:filter.all' },
  { value: 'completed', textKey: 'Tournament:status.completed' },
  { value: 'running', textKey: 'Tournament:status.running' },
  { value: 'cancelled', textKey: 'Tournament:status.cancelled' },
];

/** The player's tournaments, and how one of them has ended. */
export function TournamentHistoryTab({ userId }: { userId: string }) {
  const t = useTexts('History', 'Tournament');
  const [form, setForm] = useState(tournamentHistoryFilterDefaults);
  // Apart from `form`, so that typing in the panel doesn't start a query: only `apply` brings the
  // two together.
  const [filters, setFilters] = useState(() => toTournamentHistoryFilters(tournamentHistoryFilterDefaults));
  const [isPanelOpen, setPanelOpen] = useState(false);
  const [sort, setSort] = useState<HistorySort<TournamentHistoryColumn>>(latestFirst);
  const [opened, setOpened] = useState<TournamentHistoryItem | null>(null);
  // Set once the player has sorted or opened something, and passed on as `isReturn`. On the first
  // visit it is false, so the list doesn't draw the focus to itself. A list mounted anew after
  // sorting has lost the pressed button, and then it may.
  const [wasInList, setWasInList] = useState(false);

  const access = useTournamentAccess();
  const queryClient = useQueryClient();
  const query = tournamentHistoryQuery({ userId, filters, ...toTournamentHistorySort(sort) });
  const pages = useHistoryPages(query);
  // Without a known access, `undefined` goes to the redaction, and the item's own flags decide.
  // Month headings are asked for only when sorting by date, in either direction, since any other
  // order would scatter a month over the list.
  const rows = useMemo(() => {
    const items = pages.data?.pages.flatMap((page) => page.items) ?? [];
    const shown = items.map((item) =>
      redactTournamentHistoryItem(item, access?.getKnownAccess(item.tournamentGameId ?? '')),
    );
    return toTournamentRows(shown, sort.column === 'date', t);
  }, [pages.data, access, sort.column, t]);
  // The updater form of `setSort` needs no value from the render, so the empty dependency list is
  // right and `HistoryList` gets the same function each time.
  const sortBy = useCallback((column: TournamentHistoryColumn) => {
    setWasInList(true);
    setSort((last) => toggleHistorySort(last, column));
  }, []);

  const opening = useTournamentOpening({
    userId,
    // Reads the cache at the moment of the call, not the pages this render was made with.
    readPages: () => queryClient.getQueryData(query.queryKey)?.pages ?? [],
    refetchPages: async () => {
      // With `cancelRefetch: false` a fetch already under way is joined, not cancelled and begun
      // again. A failure gives an empty list, even if older pages are still there.
      const { data, isSuccess } = await pages.refetch({ cancelRefetch: false });
      return isSuccess ? data.pages : [];
    },
    onOpen: setOpened,
  });
  // An opening still in progress belongs to the old list, so it is cancelled first.
  // `query.queryKey` is here still the key of the filters on show, as the new ones count from the
  // next render on. Status chips apply at once, and the whole form goes with them, including edits
  // in the panel not yet applied.
  const apply = (next: TournamentHistoryFilterForm): void => {
    opening.cancel();
    forgetFailure(queryClient, query.queryKey);
    setForm(next);
    setFilters(toTournamentHistoryFilters(next));
  };

  // Checked on each render, so details already open close when access turns out to be denied.
  // Setting state while rendering makes React drop this output and render again at once, before
  // the details could appear.
  if (opened && isTournamentAccessDenied(opened, access?.getKnownAccess(opened.tournamentGameId ?? '')))
    setOpened(null);
  else if (opened)
    return <TournamentResultDetails userId={userId} tournament={opened} onBack={() => setOpened(null)} />;
  return (
    <>
      <HistoryControls>
        <HistoryFilterChips
          label={t('Tournament:info.status')}
          choices={withLabels(statuses, t)}
          value={form.status}
          onChange={(status) => apply({ ...form, status })}
        />
        <HistoryFilterPanel
          open={isPanelOpen}
          onToggle={() => setPanelOpen(!isPanelOpen)}
          onApply={() => apply(form)}
          onReset={() => apply(tournamentHistoryFilterDefaults)}
        >
          <TournamentHistoryFilters form={form} onChange={(change) => setForm((last) => ({ ...last, ...change }))} />
        </HistoryFilterPanel>
      </HistoryControls>
      <HistoryList
        // Another list begins at its top.
        key={JSON.stringify(query.queryKey)}
        label={t('Tournament:schedule.title')}
        columns={tournamentColumns}
        rows={rows}
        renderWhole={renderMonth}
        sort={sort}
        onSort={sortBy}
        onOpen={({ tournament }) => {
          setWasInList(true);
          opening.open(tournament);
        }}
        isOpening={opening.isFetching}
        isReturn={wasInList}
        emptyText={t('History:noTournaments')}
        pages={pages}
      />
    </>
  );
}

/**
 * A row without `month` gives `undefined` here, as it is a tournament and not a heading.
 */
const renderMonth = ({ month }: TournamentRow) => month && <HistoryMonthHeader {...month} />;
