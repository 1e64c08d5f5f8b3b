import { lazyDialog } from '../../../ui/lazyDialog';

export const AboutModal = lazyDialog(() => import('./AboutModal'));
export const DepositCashierModal = lazyDialog(() => import('./DepositCashierModal'));
export const HistoryModal = lazyDialog(() => import('../../../account/history/HistoryModal'));
export const Profile = lazyDialog(() => import('./Profile'));
export const SettingsModal = lazyDialog(() => import('./SettingsModal'));

// Their features are still to come.
export const AccountProfileModal = lazyDialog(async () => ({ default: (await import('./standIns')).AccountStandIn }));
export const AvatarPickerEntry = lazyDialog(async () => ({ default: (await import('./standIns')).AvatarStandIn }));
