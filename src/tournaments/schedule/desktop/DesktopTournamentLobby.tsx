/*
 * Joins the schedule's list, its order and the selection into one screen. useScheduleList gives
 * the rows, sorted by the function made here; a click on a row marks it and asks for its
 * selection, and the details panel follows once that is granted. The order is held here and not in
 * the list, so each change of filters goes through this component, which decides whether the order
 * survives it. Both the grid's marks and the panel's buttons depend on the player's id.
 */
import { useCallback, useMemo, useRef, useState, type MouseEvent } from 'react';
import type { TournamentOperations } from '../../../core/controller/operations';
import type { UserState } from '../../../core/model/AppState';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { classNames } from '../../../ui/classNames';
import { TooltipArea } from '../../../ui/TooltipArea';
import { VirtualGrid, type GridSort } from '../../../ui/VirtualGrid';
import { isKnownTournamentLocked } from '../../access/knowledge/accessDenial';
import { redactProtectedTournamentData } from '../../access/redaction/redactTournament';
import { useTournamentAccess } from '../../access/view/useTournamentAccess';
import { useTournamentLobbyWindows } from '../../lobby/windows/useTournamentLobbyWindows';
import { isFinishedTournamentStatus, isUserRegisteredForTournament } from '../../record/registration';
import { keyOfTournament } from '../../record/tournamentNames';
import { useRegistrationActions } from '../../registration/useRegistrationActions';
import type { TournamentScheduleFilters } from '../scheduleFilters';
import { EmptySchedule, LoadingSchedule } from '../SchedulePlaceholders';
import { useScheduleList } from '../useScheduleList';
import { useTournamentSelection } from '../useTournamentSelection';
import styles from './DesktopTournamentLobby.module.css';
import { ScheduleDetailsPanel } from './ScheduleDetailsPanel';
import { scheduleGridColumns } from './scheduleGridColumns';
import { defaultScheduleSort, isDefaultScheduleSort, sortScheduleTournaments } from './scheduleSort';
import { ScheduleToolbar } from './ScheduleToolbar';
import { useRowInView } from './useRowInView';

interface DesktopTournamentLobbyProps {
  userState: Pick<UserState, 'id' | 'tickets'>;
  interactionHandler: TournamentOperations;
}

/** The tournaments of a day, or those to come, and beside them the one that is selected. */
export default function DesktopTournamentLobby({ userState, interactionHandler }: DesktopTournamentLobbyProps) {
  const t = useTexts('Tournament');
  const { id: userId, tickets } = userState;
  const access = useTournamentAccess();
  const { openTournamentLobby } = useTournamentLobbyWindows();
  const actions = useRegistrationActions(interactionHandler);
  const selection = useTournamentSelection(interactionHandler, userId);

  const [order, setOrder] = useState(defaultScheduleSort);
  // Keeps its identity until the order or the player changes, so that the list can tell a new
  // sorting from a mere redraw.
  const sort = useCallback(
    (tournaments: readonly TournamentRecord[], now: number) => sortScheduleTournaments(tournaments, order, now, userId),
    [order, userId],
  );
  // Empty while the loading placeholder stands in for the grid, hence the optional call when the
  // list asks for a scroll to the top.
  const grid = useRef<HTMLDivElement>(null);
  const list = useScheduleList({
    tickets,
    sort,
    sortsByClock: order.column === 'status',
    isInTimeOrder: isDefaultScheduleSort(order),
    onOtherRows: () => grid.current?.scrollTo({ top: 0 }),
  });
  const columns = useMemo(() => scheduleGridColumns(userId, t), [userId, t]);

  // Two rows are followed, since they can differ for a while: `clicked` is marked in the grid at
  // once, `selected` is what the panel shows and changes only when the selection calls back.
  const [clicked, setClicked] = useRowInView(list.rows);
  const [selected, setSelected] = useRowInView(list.rows);
  const shown = useMemo(() => {
    // Only a definite false hides anything. While access is unknown, or there is no access object,
    // the row is shown as it came.
    if (!selected || access?.getKnownAccess(selected.gameId) !== false) return selected;
    const isKnownProtected = access.getKnownProtection(selected.gameId) === true;
    return redactProtectedTournamentData(selected, selected.gameId, isKnownProtected);
  }, [selected, access]);

  const handleClick = (row: TournamentRecord, event?: MouseEvent): void => {
    // A double click sends clicks with detail 1 and 2 before its own event. Without this check the
    // second would ask for the selection again, just as the lobby opens. A call without an event
    // counts as a single click.
    if (event && event.detail > 1) return;
    setClicked(row.gameId);
    // The row's id is kept, not the row, so that the panel gets the row's newer data when the list
    // is refreshed.
    selection.select(row, () => setSelected(row.gameId));
  };

  const openLobby = (tournament: TournamentRecord): void => {
    openTournamentLobby({ tournamentGameId: tournament.gameId, initialTournament: tournament });
  };

  const handleDoubleClick = (row: TournamentRecord): void => {
    // What is known of access is laid over the row for the check. A locked tournament doesn't open
    // by double click; the first click has still asked for its selection.
    const knownAccess = access?.getKnownAccess(row.gameId);
    if (!isKnownTournamentLocked({ ...row, knownAccess })) openLobby(row);
  };

  const changeOrder = (next: GridSort): void => {
    // A place in the old order means nothing in the new one, so the segment is reset along with
    // it.
    setOrder(next);
    list.resetSegment();
  };

  /** A preset is a list by time; who only narrows the list keeps his order. */
  const changeFilters = (filters: TournamentScheduleFilters): void => {
    // With "CUSTOM" an order by another column stays; any other preset puts the default one back
    // before the list changes.
    if (filters.preset !== 'CUSTOM') setOrder(defaultScheduleSort);
    list.changeFilters(filters);
  };

  const reset = (): void => {
    setOrder(defaultScheduleSort);
    list.resetFilters();
  };

  return (
    <div className={styles.schedule}>
      <div className={styles.list}>
        <ScheduleToolbar list={list} tickets={tickets} onChange={changeFilters} onReset={reset} />
        {list.isLoading ? (
          <LoadingSchedule />
        ) : (
          <TooltipArea className={styles.grid}>
            <VirtualGrid
              label={t('Tournament:schedule.title')}
              columns={columns}
              rows={list.rows}
              rowKey={keyOfTournament}
              rowHeight={50}
              rowGap={4}
              scrollRef={grid}
              selectedKey={clicked && keyOfTournament(clicked)}
              onRowClick={handleClick}
              onRowDoubleClick={handleDoubleClick}
              rowClass={(row) => getRowClass(row, userId)}
              sort={order}
              onSortChange={changeOrder}
              empty={<EmptySchedule {...list} />}
            />
          </TooltipArea>
        )}
      </div>
      <ScheduleDetailsPanel
        tournament={shown}
        now={list.now}
        user={userState}
        actions={actions}
        openLobby={openLobby}
      />
    </div>
  );
}

/**
 * The two marks don't exclude each other: a finished tournament that the player was in gets both.
 */
function getRowClass(row: TournamentRecord, userId: string): string {
  const isRegistered = isUserRegisteredForTournament(row, userId);
  return classNames(isRegistered && styles.registered, isFinishedTournamentStatus(row.status) && styles.over);
}
