/*
 * Picks the status line of the picker. The order of the checks is the order of precedence: a
 * running change, then a choice not yet applied, then the current picture.
 */
import type { TextLookUp } from '../../../i18n';
import type { CatalogAvatar } from '../../../protocol/avatars';
import type { AvatarAction } from './useAvatarChange';

interface PickerStatus {
  busyAction: AvatarAction | null;
  selectedAvatar: CatalogAvatar | undefined;
  currentAvatar: CatalogAvatar | undefined;
  currentAvatarUrl: string;
  /** Without the catalog nobody can say which character the player is. */
  isCatalogKnown: boolean;
}

/** Where the player stands, in one line. */
export function describeStatus(status: PickerStatus, t: TextLookUp): string {
  const { busyAction, selectedAvatar, currentAvatar, currentAvatarUrl, isCatalogKnown } = status;
  if (busyAction === 'select') {
    // Can happen during a selection when the address of the current picture has already changed:
    // the catalog is loading again, and the picker has no selected character meanwhile.
    if (!selectedAvatar) return t('Avatars:status.applyingOwn');
    return t('Avatars:status.applying', { name: selectedAvatar.name });
  }
  if (busyAction === 'upload') return t('Avatars:status.uploading');
  if (selectedAvatar && selectedAvatar !== currentAvatar) {
    return t('Avatars:status.chosen', { name: selectedAvatar.name });
  }
  if (currentAvatar) return t('Avatars:status.current', { name: currentAvatar.name });
  // A blank address needs no catalog to be understood, so this is said even while it is loading.
  if (!currentAvatarUrl.trim()) return t('Avatars:status.none');
  // Says nothing rather than calling a picture the player's own while it may still turn out to be
  // a character.
  return isCatalogKnown ? t('Avatars:status.custom') : '';
}
