import { useAppState, useInteractionHandler } from '../AppShellContext';
import { AboutModal, AccountProfileModal, AvatarPickerEntry, HistoryModal, Profile, SettingsModal } from './dialogs';

export type AccountDialog = 'avatar' | 'account' | 'history' | 'settings' | 'about';

/** The dialog that the account menu has opened, and the profile, which others may open, too. */
export function AccountDialogs({ dialog, onClose }: { dialog: AccountDialog | null; onClose: () => void }) {
  const { handleAvatarUpdate, toggleProfileModal } = useInteractionHandler();
  const isProfileOpen = useAppState(({ user }) => user.isProfileOpen);
  const userId = useAppState(({ user }) => user.id);
  return (
    <>
      {dialog === 'avatar' && <AvatarPickerEntry onClose={onClose} />}
      {dialog === 'account' && <AccountProfileModal open onClose={onClose} onAvatarUpdated={handleAvatarUpdate} />}
      {dialog === 'history' && <HistoryModal userId={userId} onClose={onClose} />}
      {dialog === 'settings' && <SettingsModal onClose={onClose} />}
      {dialog === 'about' && <AboutModal onClose={onClose} />}
      {isProfileOpen && <Profile onClose={toggleProfileModal} />}
    </>
  );
}
