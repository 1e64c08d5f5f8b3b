import type { CatalogAvatar } from '../../../protocol/avatars';
import type { AvatarAction } from './useAvatarChange';

interface PickerStatus {
  busyAction: AvatarAction | null;
  selectedAvatar: CatalogAvatar | undefined;
  currentAvatar: CatalogAvatar | undefined;
  currentAvatarUrl: string;
}

/** Where the player stands, in one line. */
export function describeStatus({ busyAction, selectedAvatar, currentAvatar, currentAvatarUrl }: PickerStatus): string {
  if (busyAction === 'select') return `Applying ${selectedAvatar?.name ?? 'your avatar'}…`;
  if (busyAction === 'upload') return 'Uploading your image…';
  if (selectedAvatar && selectedAvatar !== currentAvatar) return `You will sit down as ${selectedAvatar.name}.`;
  if (currentAvatar) return `${currentAvatar.name} is your avatar right now.`;
  return currentAvatarUrl.trim() ? 'You are using a custom image.' : 'You have not chosen an avatar yet.';
}
