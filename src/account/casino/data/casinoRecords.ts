/*
 * Turns unknown server data into records whose fields have one known type each. The exported
 * readers accept any value: what is no record or list counts as empty, a field that doesn't fit
 * becomes null or false, and a game or group without an id is dropped. They throw nothing for a
 * single bad entry, so one can't cost the user the whole list. The queries, labels and pictures
 * rely on these shapes and don't check the types again.
 */
import { isRecord, toFiniteNumber, toIdentifier, toList, toText } from '../../../protocol/values';

/** A picture that lies at its own address, or at one of a web site. */
export interface CasinoFile {
  id: string | null;
  url: string | null;
  filename: string | null;
  /**
   * The base that filename is joined to when filename isn't a web address itself.
   */
  website: string | null;
  type: string | null;
}

export interface CasinoTag {
  id: string | null;
  slug: string | null;
  title: string | null;
}

export interface CasinoGame {
  id: string;
  slug: string | null;
  externalId: string | null;
  title: string | null;
  description: string | null;
  image: string | null;
  alternativeImageFile: CasinoFile | null;
  providerId: string | null;
  categoryIds: string[];
  /**
   * With desktopClient, decides under which slug keys the query cache stores the game; with both
   * false it is found by id only.
   */
  mobileClient: boolean;
  desktopClient: boolean;
  demoWorking: boolean;
  status: string | null;
  mainProvider: string | null;
  position: number | null;
  /** The return to player: a share of 1, or a percentage. */
  rtp: number | null;
  /** 1 to 6, or a label. */
  volatility: number | string | null;
  isBonusBuy: boolean;
  isMegaways: boolean;
  tags: CasinoTag[];
}

/** A maker of games, or a kind of games. */
export interface CasinoGroup {
  id: string;
  title: string | null;
  slug: string | null;
  position: number | null;
  imageUrl: string | null;
  iconUrl: string | null;
  iconFile: CasinoFile | null;
  imageFile: CasinoFile | null;
}

export type CasinoProvider = CasinoGroup;
export type CasinoCategory = CasinoGroup;

export interface CasinoGamesPage {
  /** Of all games that match. */
  total: number;
  /**
   * 0 when the answer names none; getNextCasinoGamesPage then counts with the requested size.
   */
  pageSize: number;
  items: CasinoGame[];
}

export interface CasinoLaunchResult {
  /**
   * Null when the answer holds no text here; buildCasinoGameSession then throws and opens no
   * session.
   */
  url: string | null;
  /** The game's own session, not the player's. */
  sessionToken: string | null;
  game: CasinoTag | null;
}

/** Reads what fits of a list; an entry without an id is none. */
export function readCasinoGroups(value: unknown): CasinoGroup[] {
  // flatMap drops an entry for which an empty array is returned and takes a plain object as one
  // element.
  return toList(value).flatMap((entry) => {
    if (!isRecord(entry)) return [];
    const id = toIdentifier(entry.id);
    if (!id) return [];
    return {
      id,
      title: toText(entry.title),
      slug: toText(entry.slug),
      position: toFiniteNumber(entry.position),
      imageUrl: toText(entry.imageUrl),
      iconUrl: toText(entry.iconUrl),
      iconFile: readFile(entry.iconFile),
      imageFile: readFile(entry.imageFile),
    };
  });
}

/**
 * The total stays as the server gave it, even when entries without an id are left out of items.
 */
export function readCasinoGamesPage(value: unknown): CasinoGamesPage {
  const page = isRecord(value) ? value : {};
  return {
    total: toFiniteNumber(page.total) ?? 0,
    pageSize: toFiniteNumber(page.pageSize) ?? 0,
    items: toList(page.items).flatMap(readGame),
  };
}

export function readCasinoLaunch(value: unknown): CasinoLaunchResult {
  const launch = isRecord(value) ? value : {};
  // The token is read like an id, so a number comes out as text.
  return { url: toText(launch.url), sessionToken: toIdentifier(launch.sessionToken), game: readTag(launch.game) };
}

/**
 * Returns a list of one game or none, so that flatMap can filter and convert in one pass. Flags
 * count only when they are exactly true: 'yes' reads as false.
 */
function readGame(game: unknown): CasinoGame[] {
  if (!isRecord(game)) return [];
  const id = toIdentifier(game.id);
  if (!id) return [];
  return [
    {
      id,
      slug: toText(game.slug),
      externalId: toIdentifier(game.externalId),
      title: toText(game.title),
      description: toText(game.description),
      image: toText(game.image),
      alternativeImageFile: readFile(game.alternativeImageFile),
      providerId: toIdentifier(game.providerId),
      categoryIds: toList(game.categoryIds)
        .map(toIdentifier)
        .filter((categoryId) => categoryId !== null),
      mobileClient: game.mobileClient === true,
      desktopClient: game.desktopClient === true,
      demoWorking: game.demoWorking === true,
      status: toText(game.status),
      mainProvider: toText(game.mainProvider),
      position: toFiniteNumber(game.position),
      rtp: toFiniteNumber(game.rtp),
      volatility: toFiniteNumber(game.volatility) ?? toText(game.volatility),
      isBonusBuy: game.isBonusBuy === true,
      isMegaways: game.isMegaways === true,
      tags: toList(game.tags)
        .map(readTag)
        .filter((tag) => tag !== null),
    },
  ];
}

/**
 * Unlike a game, a tag without an id is kept, with null in that field. The launched game is read
 * the same way, so its id may be null too.
 */
function readTag(value: unknown): CasinoTag | null {
  if (!isRecord(value)) return null;
  return { id: toIdentifier(value.id), slug: toText(value.slug), title: toText(value.title) };
}

function readFile(value: unknown): CasinoFile | null {
  if (!isRecord(value)) return null;
  return {
    id: toIdentifier(value.id),
    url: toText(value.url),
    filename: toText(value.filename),
    website: toText(value.website),
    type: toText(value.type),
  };
}
