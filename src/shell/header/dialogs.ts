/*
 * Hands lazyDialog a loader for each of the header's dialogs. The dynamic import() keeps their
 * modules out of the header's static imports.
 */
import { lazyDialog } from '../../ui/lazyDialog';

export const AboutModal = lazyDialog(() => import('../../account/dialogs/AboutModal'));
export const AvatarPickerModal = lazyDialog(() => import('../../account/avatars/picker/AvatarPickerModal'));
export const HistoryModal = lazyDialog(() => import('../../account/history/HistoryModal'));
export const Profile = lazyDialog(() => import('../../account/dialogs/Profile'));
export const SettingsModal = lazyDialog(() => import('../../account/dialogs/SettingsModal'));
