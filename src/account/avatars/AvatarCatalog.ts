export interface CatalogAvatar {
  readonly avatarId: string;
  readonly name: string;
  readonly position: number;
  readonly avatarUrl: string;
  readonly groupId: string;
}

export interface AvatarGroup {
  readonly id: string;
  readonly name: string;
  readonly position: number;
  readonly avatars: readonly CatalogAvatar[];
}

/** The pictures that the server offers, in the order in which they are shown. */
export interface AvatarCatalog {
  readonly revision: string;
  readonly groups: readonly AvatarGroup[];
  /** Those of all groups, one group after the other. */
  readonly avatars: readonly CatalogAvatar[];
}

export function findCatalogAvatarById(catalog: AvatarCatalog, avatarId: string): CatalogAvatar | undefined {
  return catalog.avatars.find((avatar) => avatar.avatarId === avatarId);
}

/** The same address can be written in several ways. */
export function findCatalogAvatarByUrl({ avatars }: AvatarCatalog, address: string): CatalogAvatar | undefined {
  const text = address.trim();
  const exact = avatars.find(({ avatarUrl }) => avatarUrl === text);
  if (exact || !URL.canParse(text)) return exact;
  const { href } = new URL(text);
  return avatars.find(({ avatarUrl }) => new URL(avatarUrl).href === href);
}
