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
