const PICTURE_COUNT = 12;

/** The same picture for the same player on every screen. */
export function defaultAvatarForUser(userId: string | number): string {
  const text = String(userId);
  let hash = 0;
  for (let index = 0; index < text.length; index += 1) hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  return `images/avatar/default-avatar-${(Math.abs(hash) % PICTURE_COUNT) + 1}.jpg`;
}
