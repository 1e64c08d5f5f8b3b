import CirclePlay from 'lucide-react/icons/circle-play';
import Satellite from 'lucide-react/icons/satellite';
import Star from 'lucide-react/icons/star';
import Ticket from 'lucide-react/icons/ticket';
import Zap from 'lucide-react/icons/zap';
import type { ComponentType, SVGProps } from 'react';
import type { SchedulePreset, ScheduleStatusFilter } from '../scheduleFilters';

interface StatusOption {
  value: ScheduleStatusFilter;
  label: string;
}

interface PresetOption {
  value: SchedulePreset;
  label: string;
  Icon: ComponentType<SVGProps<SVGSVGElement>>;
}

export const scheduleStatusOptions: readonly StatusOption[] = [
  { value: 'ALL', label: 'All statuses' },
  { value: 'REGISTRATION', label: 'Registration' },
  { value: 'LATE_REGISTRATION', label: 'Late registration' },
  { value: 'RUNNING', label: 'Running' },
  { value: 'PAUSED', label: 'Paused' },
  { value: 'COMPLETED', label: 'Completed' },
  { value: 'CANCELLED', label: 'Cancelled' },
];

export const schedulePresetOptions: readonly PresetOption[] = [
  { value: 'CURRENT', label: 'Current', Icon: Zap },
  { value: 'OPEN', label: 'Open', Icon: CirclePlay },
  { value: 'UPCOMING_SATELLITES', label: 'Satellites', Icon: Satellite },
  { value: 'UPCOMING_TICKET_ENTRY', label: 'Ticket Entry', Icon: Ticket },
  { value: 'EVENTS', label: 'Events', Icon: Star },
];
