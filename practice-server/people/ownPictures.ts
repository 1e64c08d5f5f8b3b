import type { ServerResponse } from 'node:http';
import type { PictureStore } from '../accounts/PictureStore';
import { getContentType } from './pictureTypes';

/** From the page on, as accounts keep it. */
export const OWN_PICTURES = './site/pictures/';
const PICTURES_PATH = OWN_PICTURES.slice(1);

/** Of a player's own picture; undefined for one of the house's. */
export function getOwnPictureName(avatarUrl: string): string | undefined {
  return avatarUrl.startsWith(OWN_PICTURES) ? avatarUrl.slice(OWN_PICTURES.length) : undefined;
}

/**
 * What is told to a client, with players' own pictures under their whole addresses: the desktop program's pages don't lie
 * here. Those of the house come with the client.
 */
export function nameWholePictures(json: string, serverAddress: string): string {
  return json.replaceAll(`"${OWN_PICTURES}`, () => `"${new URL(OWN_PICTURES, serverAddress).href}`);
}

export function isOwnPicturePath(path: string): boolean {
  return path.startsWith(PICTURES_PATH);
}

/** Sends a picture that a player has brought along, as nothing but a picture. */
export function answerOwnPicture(path: string, response: ServerResponse, pictures: PictureStore): void {
  const name = path.slice(PICTURES_PATH.length);
  const type = getContentType(name);
  const content = type && pictures.read(name);
  if (!content) {
    response.writeHead(404).end();
    return;
  }
  response.writeHead(200, {
    'Content-Type': type,
    'Content-Length': content.length,
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'; sandbox",
    // Each has a name of its own, which no other picture will ever have.
    'Cache-Control': 'public, max-age=31536000, immutable',
  });
  response.end(content);
}
