/*
 * Looks up a picture in a parsed catalog by its id or its address, and gives undefined if none
 * fits.
 */
import type { AvatarCatalog, CatalogAvatar } from '../../protocol/avatars';
import { isUrl } from '../../protocol/isUrl';

export function findCatalogAvatarById(catalog: AvatarCatalog, avatarId: string): CatalogAvatar | undefined {
  return catalog.avatars.find((avatar) => avatar.avatarId === avatarId);
}

/** The same address can be written in several ways. */
export function findCatalogAvatarByUrl({ avatars }: AvatarCatalog, address: string): CatalogAvatar | undefined {
  const text = address.trim();
  const exact = avatars.find(({ avatarUrl }) => avatarUrl === text);
  if (exact || !isUrl(text)) return exact;
  const { href } = new URL(text);
  return avatars.find(({ avatarUrl }) => new URL(avatarUrl).href === href);
}
