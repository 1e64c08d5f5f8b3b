/*
 * Two fixed tables, one of the statuses to filter by and one of the ready-made filters with their
 * icons. They hold text keys instead of finished texts, so the preset bar can put in the labels of
 * the current language each time it draws.
 */
import CirclePlay from 'lucide-react/icons/circle-play';
import Satellite from 'lucide-react/icons/satellite';
import Star from 'lucide-react/icons/star';
import Ticket from 'lucide-react/icons/ticket';
import Zap from 'lucide-react/icons/zap';
import type { ComponentType, SVGProps } from 'react';
import type { SchedulePreset, ScheduleStatusFilter } from '../scheduleFilters';

interface StatusOption {
  value: ScheduleStatusFilter;
  textKey: string;
}

interface PresetOption {
  value: SchedulePreset;
  textKey: string;
  Icon: ComponentType<SVGProps<SVGSVGElement>>;
}

/**
 * The type catches a misspelt value but not one that was left out: a new status has to be added
 * here by hand.
 */
export const scheduleStatusOptions: readonly StatusOption[] = [
  { value: 'ALL', textKey: 'Tournament:schedule.allStatuses' },
  { value: 'REGISTRATION', textKey: 'Tournament:status.registration' },
  { value: 'LATE_REGISTRATION', textKey: 'Tournament:schedule.lateRegistration' },
  { value: 'RUNNING', textKey: 'Tournament:status.running' },
  { value: 'PAUSED', textKey: 'Tournament:filter.paused' },
  { value: 'COMPLETED', textKey: 'Tournament:status.completed' },
  { value: 'CANCELLED', textKey: 'Tournament:status.cancelled' },
];

/**
 * The order here is the order of the buttons in the preset bar. It also uses value as the React
 * key, so no value may stand here twice.
 */
export const schedulePresetOptions: readonly PresetOption[] = [
  { value: 'CURRENT', textKey: 'Tournament:schedule.presets.current', Icon: Zap },
  { value: 'OPEN', textKey: 'Tournament:schedule.presets.open', Icon: CirclePlay },
  { value: 'UPCOMING_SATELLITES', textKey: 'Tournament:schedule.presets.satellites', Icon: Satellite },
  { value: 'UPCOMING_TICKET_ENTRY', textKey: 'Tournament:schedule.presets.ticketEntry', Icon: Ticket },
  { value: 'EVENTS', textKey: 'Tournament:schedule.presets.events', Icon: Star },
];
