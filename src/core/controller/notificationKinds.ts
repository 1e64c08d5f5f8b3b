import { findByName, toText } from '../../protocol/values';
import type { NotificationOptions, NotificationVariant } from './operations';

interface NotificationKind {
  variant: NotificationVariant;
  /** The picture's name; without one the toast draws the icon of its variant. */
  picture?: string;
}

const systemInfo: NotificationKind = { variant: 'info' };

const kinds = {
  SYSTEM_INFO: systemInfo,
  SYSTEM_SUCCESS: { variant: 'success' },
  SYSTEM_ERROR: { variant: 'error' },
  TOURNAMENT_WIN: { variant: 'default', picture: 'trophy' },
  TOURNAMENT_ELIMINATED: { variant: 'default', picture: 'eliminated' },
  TOURNAMENT_SUCCESS: { variant: 'default', picture: 'success' },
  TOURNAMENT_STARTED: { variant: 'default', picture: 'trophy' },
  TOURNAMENT_FINISHED: { variant: 'default', picture: 'trophy' },
  TOURNAMENT_PAUSED: { variant: 'default', picture: 'pause' },
  TOURNAMENT_RESUMED: { variant: 'default', picture: 'resume' },
  TOURNAMENT_BLIND_CHANGE: { variant: 'default', picture: 'blinds' },
  TOURNAMENT_INFO: { variant: 'default', picture: 'info' },
  TOURNAMENT_LIFECYCLE: { variant: 'default', picture: 'info' },
} satisfies Record<string, NotificationKind>;

const NOTICE_DURATION_MS = 5000;

export function getVariantForType(type: string): NotificationVariant {
  return kindOf(type).variant;
}

export function getTypeForVariant(variant?: NotificationVariant): string {
  if (variant === 'error' || variant === 'warning') return 'SYSTEM_ERROR';
  return variant === 'success' ? 'SYSTEM_SUCCESS' : 'SYSTEM_INFO';
}

/** Undefined where the icon of the variant serves. */
export function getIconForType(type: string): string | undefined {
  const { picture } = kindOf(type);
  return picture && `./images/notification/tournament-${picture}.svg`;
}

/** How a server's notice is shown. */
export function getSnackbarOptions(notice: { type?: unknown }): NotificationOptions {
  const type = toText(notice.type)?.toUpperCase() ?? 'SYSTEM_INFO';
  return {
    variant: getVariantForType(type),
    autoHideDuration: NOTICE_DURATION_MS,
    persist: false,
    preventDuplicate: true,
    vlmIcon: getIconForType(type),
  };
}

function kindOf(type: string): NotificationKind {
  return findByName(kinds, type) ?? systemInfo;
}
