/*
 * Loads the tournaments that fit a set of variables, asks for them again on a timer and turns the
 * raw items into records. The variables are both the cache key and the request, so callers with
 * equal variables share one answer. The status filter is applied only after the fetch, on the
 * finished records.
 */
import { useQuery, type UseQueryResult } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import { normalizeScheduleItem } from '../record/normalizeTournaments';
import {
  defaultScheduleFilters,
  matchesClientStatusFilter,
  scheduleFiltersToVariables,
  type TournamentScheduleVariables,
} from './scheduleFilters';
import { scheduleKeys } from './scheduleKeys';
import { fetchTournamentScheduleRange } from './scheduleRange';

export const scheduleRefetchIntervalMs = 45_000;

export type TournamentSchedule = UseQueryResult<unknown[]> & { tournaments: TournamentRecord[] };

interface ScheduleOptions {
  filters?: TournamentScheduleVariables;
  /** How old the answer may get, for callers that needn't know at once what has changed. */
  maxAgeMs?: number;
}

/** Every tournament that fits, in the order of their start; without filters, today's. */
export function useTournamentSchedule({ filters, maxAgeMs }: ScheduleOptions = {}): TournamentSchedule {
  const variables = filters ?? scheduleFiltersToVariables(defaultScheduleFilters());
  const query = useQuery({
    queryKey: scheduleKeys.list(variables),
    queryFn: ({ signal }) => fetchTournamentScheduleRange(variables, signal),
    refetchInterval: maxAgeMs ?? scheduleRefetchIntervalMs,
    staleTime: maxAgeMs,
  });
  const { data } = query;
  // Taken out so that the memo depends on this value alone and not on the variables object, which
  // may be a new one on each render.
  const { clientStatusFilter } = variables;
  const tournaments = useMemo(
    () => readScheduleItems(data).filter((record) => matchesClientStatusFilter(record, clientStatusFilter)),
    [data, clientStatusFilter],
  );
  return { ...query, tournaments };
}

/**
 * Items that normalize to null are dropped, so the result can be shorter than the input. Before
 * the first answer the input is undefined and the result empty.
 */
export function readScheduleItems(items: readonly unknown[] | undefined): TournamentRecord[] {
  return (items ?? []).map(normalizeScheduleItem).filter((record) => record !== null);
}
