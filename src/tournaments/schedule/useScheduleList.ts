import { useMemo, useState } from 'react';
import { formatDate } from '../../figures/dates';
import { getCurrentLanguage, useTexts } from '../../i18n';
import type { TournamentRecord, TournamentTicket } from '../../protocol/tournament';
import { mergeLiveRowsIntoSchedule } from '../record/mergeTournaments';
import { eligibleTicketsForTournament } from '../record/tickets';
import { useKnownRegistrations, withKnownRegistration } from '../registration/knownRegistrations';
import {
  addDaysToDateKey,
  defaultScheduleFilters,
  isOpenOrCurrentPreset,
  isRangeScheduleQuery,
  readDateKey,
  type TournamentScheduleFilters,
} from './scheduleFilters';
import {
  dateSegmentLabel,
  findScheduleAnchorIndex,
  scheduleSegmentSize,
  segmentLabel,
  sliceScheduleSegment,
  type ScheduleSegment,
} from './scheduleSegments';
import { useNow } from './secondClock';
import { useFilteredTournaments } from './useFilteredTournaments';
import { liveRowItems, liveRowsRequestFor, useLobbyLiveRows } from './useLobbyPolls';
import { useScheduleFilters } from './useScheduleFilters';
import { useStableList } from './useStableList';

/** Past any end: there the last part of a list begins. */
const LAST_SEGMENT = Number.MAX_SAFE_INTEGER;

/** Where the part in view begins: at a tournament, and when the list no longer has that, at its old place. */
interface RequestedStart {
  index: number;
  gameId?: string;
}

export interface ScheduleListOptions {
  tickets: readonly TournamentTicket[];
  /** Always the same function for the same order. */
  sort: (tournaments: readonly TournamentRecord[], now: number) => TournamentRecord[];
  /** The order depends on the time of day as well. */
  sortsByClock?: boolean;
  /** The order is by start, earliest first. Then the list opens at what is still to come. */
  isInTimeOrder?: boolean;
  /** The player has asked for other rows. */
  onOtherRows?: () => void;
}

export interface SchedulePager {
  label: string;
  canGoBack: boolean;
  canGoOn: boolean;
  /** At the first part of a day: to the day before. */
  goBack: () => void;
  goOn: () => void;
}

export interface ScheduleList {
  now: number;
  filters: TournamentScheduleFilters;
  changeFilters: (filters: TournamentScheduleFilters) => void;
  /** All but the ticket. */
  resetFilters: () => void;
  selectedTicketId: string;
  selectTicket: (ticketId: string) => void;
  /** Back to where the list opens. */
  resetSegment: () => void;
  /** All that fit, in order, as the schedule has them. */
  tournaments: readonly TournamentRecord[];
  /** The part in view, with the counters of this moment. */
  rows: readonly TournamentRecord[];
  pager: SchedulePager;
  /** "1-20 of 250 tournaments" */
  countText: string;
  /** There is nothing to show yet. */
  isLoading: boolean;
  isFetching: boolean;
  /** The schedule couldn't be had. */
  hasFailed: boolean;
  tryAgain: () => void;
}

/** What the schedules of desktop and telephone have in common: filters, paging, and the rows in view, live. */
export function useScheduleList({
  tickets,
  sort,
  sortsByClock = false,
  isInTimeOrder = true,
  onOtherRows,
}: ScheduleListOptions): ScheduleList {
  const t = useTexts('Tournament');
  const now = useNow();
  const { filters, isToday, setFilters, variables } = useScheduleFilters(now);
  const [requestedStart, setRequestedStart] = useState<RequestedStart | null>(null);
  const startAt = (start: RequestedStart | null): void => {
    setRequestedStart(start);
    onOtherRows?.();
  };
  const schedule = useFilteredTournaments(filters, variables);
  const [selectedTicket, selectTicket] = useTicketFilter(tickets);

  const admitted = useMemo(
    () =>
      selectedTicket
        ? schedule.tournaments.filter((other) => eligibleTicketsForTournament([selectedTicket], other).length > 0)
        : schedule.tournaments,
    [schedule.tournaments, selectedTicket],
  );
  const sortTime = sortsByClock ? now : 0;
  const tournaments = useStableList(useMemo(() => sort(admitted, sortTime), [sort, admitted, sortTime]));
  const opensAtPresent = isInTimeOrder && isToday && isOpenOrCurrentPreset(filters.preset);
  const firstStart = opensAtPresent ? findScheduleAnchorIndex(tournaments, now) : 0;
  const start = requestedStart ? findRequestedStart(tournaments, requestedStart) : firstStart;
  const segment = sliceScheduleSegment(tournaments, start);
  const liveRows = useLiveSegment(segment);

  const changeFilters = (next: TournamentScheduleFilters): void => {
    setFilters(next);
    startAt(null);
  };
  const goTo = (index: number, date = filters.date): void => {
    // Others drop out of the list, and no row may slip from under a thumb that is about to register.
    const gameId = isInTimeOrder && date === filters.date ? tournaments[index]?.gameId : undefined;
    startAt({ index, gameId });
    if (!isRange) setFilters({ ...filters, date, preset: 'CUSTOM' });
  };
  const isRange = isRangeScheduleQuery(filters);
  const { endItemNumber, startIndex, startItemNumber, totalItems } = segment;
  const hasBefore = startIndex > 0;
  const hasMore = endItemNumber < totalItems;

  return {
    now,
    filters,
    changeFilters,
    resetFilters: () => changeFilters(defaultScheduleFilters()),
    selectedTicketId: selectedTicket?._id ?? '',
    selectTicket: (ticketId) => {
      selectTicket(ticketId);
      startAt(null);
    },
    resetSegment: () => startAt(null),
    tournaments,
    rows: useStableList(useMemo(() => sort(liveRows, sortTime), [sort, liveRows, sortTime])),
    pager: {
      label: isRange ? segmentLabel(segment) : dateSegmentLabel(describeDay(filters.date), segment),
      canGoBack: !schedule.isFetching && (hasBefore || !isRange),
      canGoOn: !schedule.isFetching && (hasMore || !isRange),
      goBack: () =>
        hasBefore
          ? goTo(Math.max(0, startIndex - scheduleSegmentSize))
          : goTo(LAST_SEGMENT, addDaysToDateKey(filters.date, -1)),
      goOn: () => (hasMore ? goTo(endItemNumber) : goTo(0, addDaysToDateKey(filters.date, 1))),
    },
    countText: schedule.isFetching
      ? t('Tournament:schedule.refreshing')
      : t('Tournament:schedule.range', { from: startItemNumber, to: endItemNumber, total: totalItems }),
    isLoading: schedule.isLoading,
    isFetching: schedule.isFetching,
    hasFailed: schedule.hasFailed,
    tryAgain: schedule.tryAgain,
  };
}

/** "2026-12-06", or as another language has it. */
function describeDay(key: string): string {
  const day = readDateKey(key);
  if (!day || getCurrentLanguage() === 'en') return key;
  return formatDate(day, { year: 'numeric', month: '2-digit', day: '2-digit' });
}

function findRequestedStart(tournaments: readonly TournamentRecord[], { gameId, index }: RequestedStart): number {
  const current = gameId ? tournaments.findIndex((other) => other.gameId === gameId) : -1;
  return current < 0 ? index : current;
}

/** A ticket that has been used, has expired or has gone is no longer chosen. */
function useTicketFilter(
  tickets: readonly TournamentTicket[],
): [ticket: TournamentTicket | null, select: (ticketId: string) => void] {
  const [ticketId, setTicketId] = useState('');
  const ticket = tickets.find(({ _id, expired, used }) => _id === ticketId && !used && !expired) ?? null;
  if (ticketId !== '' && !ticket) setTicketId('');
  return [ticket, setTicketId];
}

/** Only the part in view is asked after. */
function useLiveSegment(segment: ScheduleSegment): readonly TournamentRecord[] {
  const items = useStableList(segment.items);
  const request = useMemo(() => liveRowsRequestFor(items), [items]);
  const { data, isFetched } = useLobbyLiveRows(request);
  const registrations = useKnownRegistrations();
  return useMemo(() => {
    const rows = mergeLiveRowsIntoSchedule(items, liveRowItems(request, data));
    return rows.map((row) => withKnownRegistration(row, registrations, isFetched));
  }, [items, request, data, isFetched, registrations]);
}
