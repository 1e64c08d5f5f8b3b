import { t } from '../../i18n/textFiles';

export const AVATAR_MAX_BYTES = 3 * 1024 * 1024;
export const AVATAR_MIME_TYPES = ['image/jpeg', 'image/png', 'image/bmp', 'image/gif'];

/** What is wrong with a file that is to become an avatar; null: nothing. */
export function validateAvatarFile(file: File | null | undefined): string | null {
  if (!file) return t('Avatars:errors.missing');
  if (!AVATAR_MIME_TYPES.includes(file.type)) return t('Avatars:errors.kind');
  return file.size > AVATAR_MAX_BYTES ? t('Avatars:errors.size') : null;
}

/** The file's bytes as text. */
export async function readAsBase64(file: File): Promise<string> {
  const content = await new Promise<string>((resolve) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(String(reader.result).replace(/^.*?,/, '')));
    reader.addEventListener('error', () => resolve(''));
    reader.readAsDataURL(file);
  });
  if (!content) throw new Error(t('Avatars:errors.unreadable'));
  return content;
}
