import { lazyDialog } from '../../../ui/lazyDialog';

export const AboutModal = lazyDialog(() => import('./AboutModal'));
export const AccountProfileModal = lazyDialog(() => import('../../../account/pages/AccountProfileModal'));
export const DepositCashierModal = lazyDialog(() => import('../../../account/pages/DepositCashierModal'));
export const HistoryModal = lazyDialog(() => import('../../../account/history/HistoryModal'));
export const Profile = lazyDialog(() => import('./Profile'));
export const SettingsModal = lazyDialog(() => import('./SettingsModal'));

// Their features are still to come.
export const AvatarPickerEntry = lazyDialog(async () => ({ default: (await import('./standIns')).AvatarStandIn }));
