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
export function describeStatus(status: PickerStatus): string {
  const { busyAction, selectedAvatar, currentAvatar, currentAvatarUrl, isCatalogKnown } = status;
  if (busyAction === 'select') return `Applying ${selectedAvatar?.name ?? 'your avatar'}…`;
  if (busyAction === 'upload') return 'Uploading your image…';
  if (selectedAvatar && selectedAvatar !== currentAvatar) return `You will sit down as ${selectedAvatar.name}.`;
  if (currentAvatar) return `${currentAvatar.name} is your avatar right now.`;
  if (!currentAvatarUrl.trim()) return 'You have not chosen an avatar yet.';
  return isCatalogKnown ? 'You are using a custom image.' : '';
}
