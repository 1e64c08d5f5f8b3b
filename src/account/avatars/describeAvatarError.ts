import type { TextLookUp } from '../../i18n';

/** By the messages of the client's own errors. */
const textKeys = new Map([
  ['Could not load the avatar catalog.', 'Avatars:errors.catalog'],
  ['Could not update your avatar. Please try again.', 'Avatars:errors.select'],
  ['Could not upload your avatar. Please try again.', 'Avatars:errors.upload'],
  ['Only jpg, png, bmp and gif avatar images are allowed.', 'Avatars:errors.kind'],
  ['Avatar file exceeds 3 Megabytes.', 'Avatars:errors.size'],
  ['Avatar file could not be read.', 'Avatars:errors.unreadable'],
  ['Not connected to poker server.', 'Avatars:errors.notConnected'],
  ['Avatar catalog request timed out.', 'Avatars:errors.catalogLate'],
  ['Avatar selection timed out.', 'Avatars:errors.selectionLate'],
  ['Avatar upload timed out.', 'Avatars:errors.uploadLate'],
  ['Avatar selection failed.', 'Avatars:errors.selectionFailed'],
  ['Avatar upload failed.', 'Avatars:errors.uploadFailed'],
  ['Avatar request was cancelled because the connection closed.', 'Avatars:errors.linkLost'],
]);

/** In the player's language, unless the server has said what is wrong: then in its words. */
export function describeAvatarError(message: string, t: TextLookUp): string {
  const textKey = textKeys.get(message);
  const text = textKey && t(textKey);
  // A key says nothing to anybody: it stands there until the texts have come.
  return text && text !== textKey ? text : message;
}
