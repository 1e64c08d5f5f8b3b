/*
 * Picks picture addresses for games and groups, from the most direct field to the last fallback.
 * The resolver joins website and filename where it must, and gives null when the result would
 * depend on the current page's path.
 */
import { isUrl } from '../../../protocol/isUrl';
import type { CasinoFile, CasinoGame, CasinoGroup } from './casinoRecords';

const PLACEHOLDER = './images/animated-icon-slow.svg';
/**
 * Has no g flag, so test keeps no position between calls.
 */
const WEB_ADDRESS = /^https?:\/\//i;

/** The address of a picture, wherever its record says that it lies. */
export function resolveCasinoFileUrl(file: CasinoFile | null | undefined): string | null {
  const url = file?.url?.trim();
  if (url) return url;
  const filename = file?.filename?.trim();
  if (!filename) return null;
  if (WEB_ADDRESS.test(filename)) return raiseToHttps(filename);
  const website = file?.website?.trim();
  if (!website) return filename.startsWith('/') ? filename : null;

  const address = `${website.replace(/\/$/, '')}/${filename.replace(/^\/+/, '')}`;
  if (WEB_ADDRESS.test(address)) return raiseToHttps(address);
  // The desktop program's own scheme leads to no other machine.
  if (address.startsWith('//')) return (location.protocol === 'http:' ? 'http:' : 'https:') + address;
  return address.startsWith('/') ? address : null;
}

export function casinoGameImageUrl(game: CasinoGame | null | undefined): string | null {
  return game?.image || resolveCasinoFileUrl(game?.alternativeImageFile);
}

export function casinoGameCardImageUrl(game: CasinoGame): string {
  return casinoGameImageUrl(game) ?? PLACEHOLDER;
}

/** For the upright cards of the top row. */
export function casinoGameTileImageUrl(game: CasinoGame): string {
  // The alternative picture goes first here, whereas the other cards prefer the game's image.
  return game.alternativeImageFile?.url || casinoGameCardImageUrl(game);
}

export const casinoProviderIconUrl = groupIconUrl;
export const casinoCategoryIconUrl = groupIconUrl;

function groupIconUrl(group: CasinoGroup | undefined): string | null {
  return (
    group?.iconUrl?.trim() ||
    group?.imageUrl?.trim() ||
    resolveCasinoFileUrl(group?.iconFile) ||
    resolveCasinoFileUrl(group?.imageFile)
  );
}

/** A secure page shows no other pictures. */
function raiseToHttps(address: string): string {
  // new URL throws on malformed text, so what isUrl refuses is returned unchanged before that.
  if (location.protocol !== 'https:' || !isUrl(address)) return address;
  const url = new URL(address);
  if (url.protocol === 'http:') url.protocol = 'https:';
  return url.href;
}
