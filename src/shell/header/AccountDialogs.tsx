/*
 * Turns the account menu's choice into a dialog. The caller's value selects at most one of avatar,
 * history, settings and about, with null for none; the profile follows isProfileOpen in the app
 * state instead and can be mounted beside them. The dialogs get their data from the app state and
 * their operations from the interaction handler.
 */
import { isUrl } from '../../protocol/isUrl';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { CLIENT_VERSION } from '../version';
import { AboutModal, AvatarPickerModal, HistoryModal, Profile, SettingsModal } from './dialogs';

export type AccountDialog = 'avatar' | 'history' | 'settings' | 'about';

/** The dialog that the account menu has opened, and the profile, which others may open, too. */
export function AccountDialogs({ dialog, onClose }: { dialog: AccountDialog | null; onClose: () => void }) {
  // toggleProfileModal is the profile's onClose, because that dialog's opening is kept in the app
  // state and the caller's onClose wouldn't touch it.
  const { toggleProfileModal, updateUserSettings, userSettingsManager } = useInteractionHandler();
  const user = useAppState(({ user }) => user);
  return (
    <>
      {dialog === 'avatar' && <AvatarPicker onClose={onClose} />}
      {dialog === 'history' && <HistoryModal userId={user.id} onClose={onClose} />}
      {dialog === 'settings' && (
        <SettingsModal
          savedSettings={user.pokerUserSettings}
          userSettingsManager={userSettingsManager}
          updateUserSettings={updateUserSettings}
          onClose={onClose}
        />
      )}
      {dialog === 'about' && <AboutModal version={CLIENT_VERSION} onClose={onClose} />}
      {user.isProfileOpen && <Profile user={user} onClose={toggleProfileModal} />}
    </>
  );
}

/**
 * A component of its own, so that name and picture are read only while the picker is open.
 */
function AvatarPicker({ onClose }: { onClose: () => void }) {
  const username = useAppState(({ user }) => user.username);
  const avatarUrl = useAppState(({ user }) => user.avatarUrl);
  const { requestAvatarCatalog, refreshAvatarCatalog, selectPredefinedAvatar, uploadAvatar } = useInteractionHandler();
  return (
    <AvatarPickerModal
      open
      onClose={onClose}
      username={username}
      currentAvatarUrl={toFullAddress(avatarUrl)}
      requestAvatarCatalog={requestAvatarCatalog}
      refreshAvatarCatalog={refreshAvatarCatalog}
      selectPredefinedAvatar={selectPredefinedAvatar}
      uploadAvatar={uploadAvatar}
    />
  );
}

/** A server may name a picture from the page on; the catalog has whole addresses. */
function toFullAddress(avatarUrl: string): string {
  // If the page's base path is /app/ and isUrl accepts "images/a.png", the result is the page's
  // origin followed by /app/images/a.png. An empty address comes back empty, since resolving it
  // would give the address of the page itself. What isUrl refuses also comes back unchanged, so
  // new URL isn't tried on it.
  return avatarUrl && isUrl(avatarUrl, document.baseURI) ? new URL(avatarUrl, document.baseURI).href : avatarUrl;
}
