import { useState } from 'react';
import {
  defaultScheduleFilters,
  isOpenOrCurrentPreset,
  scheduleFiltersToVariables,
  toScheduleDateKey,
  type TournamentScheduleFilters,
  type TournamentScheduleVariables,
} from './scheduleFilters';

interface ScheduleFilterState {
  filters: TournamentScheduleFilters;
  setFilters: (filters: TournamentScheduleFilters) => void;
  /** What they ask of the server. */
  variables: TournamentScheduleVariables;
  isToday: boolean;
}

/** A list of what is on today goes over to the new day at midnight. */
export function useScheduleFilters(now: number): ScheduleFilterState {
  const today = toScheduleDateKey(new Date(now));
  const [filters, setFilters] = useState(() => defaultScheduleFilters(new Date(now)));
  const [lastDay, setLastDay] = useState(today);
  if (lastDay !== today) {
    setLastDay(today);
    if (isOpenOrCurrentPreset(filters.preset) && filters.date === lastDay) setFilters({ ...filters, date: today });
  }
  return { filters, setFilters, variables: scheduleFiltersToVariables(filters), isToday: filters.date === today };
}
