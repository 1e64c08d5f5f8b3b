import { fetchFile, MissingFileError } from '../loading/fetchFile';
import { isUrl } from '../protocol/isUrl';
import { isRecord, toText, type JsonRecord } from '../protocol/values';

/** Where this client finds its servers. Read when the page starts, so that one build runs anywhere. */
export interface ClientSettings {
  serverSocketUrl: string;
  graphqlUrl: string;
  /** The operator's web site, without a slash at the end. */
  siteBaseUrl: string;
  /** The operator's registrable domain: pages of its hosts may speak to the client. */
  makerSiteDomain: string;
  /** In small letters. */
  developerUserNames: string[];
  /** Accounts that open the operator's web site for what others do inside the client. */
  siteOnlyUserNames: string[];
  /** Whether players may talk to each other in the operator's chat. */
  communityChat: boolean;
  /** The feed of coin prices; null where there is none. */
  priceFeedUrl: string | null;
  /** The operator's places at the messaging service; null where there is none. */
  telegramBotUrl: string | null;
  telegramChannelUrl: string | null;
  telegramStickersUrl: string | null;
  /** Accounts that see the lists of tournament tables and of rankings, by their exact names. */
  tournamentDebugAccounts: string[];
  /** For development only: lets a tournament's password travel over plain http. */
  allowInsecureTournamentUnlock: boolean;
  /** For development only: lets the pictures that players can choose come over plain http. */
  allowInsecureAvatars: boolean;
}

const SETTINGS_FILE = './settings.json';

let currentSettings: ClientSettings | null = null;

export function getSettings(): ClientSettings {
  if (!currentSettings) throw new Error('The settings have not been loaded yet.');
  return currentSettings;
}

export function setSettings(settings: ClientSettings): void {
  currentSettings = settings;
}

/** Puts the settings file beside the page in force. Fails with a text that can be shown as it is. */
export async function loadSettings(pageAddress: string = location.href): Promise<ClientSettings> {
  const settings = parseSettings(await fetchSettings(new URL(SETTINGS_FILE, pageAddress).href), pageAddress);
  setSettings(settings);
  return settings;
}

/** Nothing is wrong with the settings: they come with the network, or with the server. */
export class ServerAwayError extends Error {}

async function fetchSettings(address: string): Promise<unknown> {
  const response = await fetchFile(address, 'reload').catch((error: unknown) => {
    const Failure = error instanceof MissingFileError ? Error : ServerAwayError;
    throw new Failure(`The settings could not be loaded from ${address}.`);
  });
  try {
    return await response.json();
  } catch {
    throw new Error(`The settings at ${address} are not valid JSON.`);
  }
}

/** Relative addresses are resolved against the page. */
export function parseSettings(file: unknown, pageAddress: string): ClientSettings {
  if (!isRecord(file)) throw new Error('The settings must be a JSON object.');
  return {
    serverSocketUrl: readServerSocketAddress(file, pageAddress),
    graphqlUrl: readGraphqlAddress(file, pageAddress),
    siteBaseUrl: readSiteAddress(file, pageAddress),
    makerSiteDomain: readText(file, 'makerSiteDomain'),
    developerUserNames: readTexts(file, 'developerUserNames'),
    siteOnlyUserNames: readTexts(file, 'siteOnlyUserNames'),
    communityChat: file.communityChat !== false,
    priceFeedUrl: file.priceFeedUrl == null ? null : readSocketAddress(file, 'priceFeedUrl', pageAddress),
    telegramBotUrl: readOptionalAddress(file, 'telegramBotUrl', pageAddress),
    telegramChannelUrl: readOptionalAddress(file, 'telegramChannelUrl', pageAddress),
    telegramStickersUrl: readOptionalAddress(file, 'telegramStickersUrl', pageAddress),
    tournamentDebugAccounts: readTexts(file, 'tournamentDebugAccounts'),
    allowInsecureTournamentUnlock: file.allowInsecureTournamentUnlock === true,
    allowInsecureAvatars: file.allowInsecureAvatars === true,
  };
}

/** Without a slash at the end. "0.0.0.0" is where a server listens, not where a browser finds it. */
export function normalizeBaseUrl(address: string): string {
  if (!isUrl(address)) return address.replace(/\/$/, '');
  const url = new URL(address);
  if (url.hostname === '0.0.0.0') url.hostname = 'localhost';
  return url.href.replace(/\/$/, '');
}

/** One that the browser refuses to open would look like a server that is away. */
function readServerSocketAddress(file: JsonRecord, pageAddress: string): string {
  const name = 'serverSocketUrl';
  const address = readSocketAddress(file, name, pageAddress);
  if (address.includes('#')) throw new Error(`The setting "${name}" must not have a "#": ${address}`);
  return requireAllowed(name, address, pageAddress);
}

function readGraphqlAddress(file: JsonRecord, pageAddress: string): string {
  const name = 'graphqlUrl';
  const address = readAddress(file, name, pageAddress);
  if (!/^https?:/.test(address)) throw new Error(`The setting "${name}" must begin with "https://": ${address}`);
  return requireAllowed(name, address, pageAddress);
}

/** Links to the site carry the player's session. */
function readSiteAddress(file: JsonRecord, pageAddress: string): string {
  const name = 'siteBaseUrl';
  return requireAllowed(name, normalizeBaseUrl(readAddress(file, name, pageAddress)), pageAddress);
}

/** To what browsers may let a page speak that is served by https: encrypted addresses, and their own computer. */
const ALLOWED_BY_HTTPS = /^(?:https|wss):|^\w+:\/\/(?:localhost|127\.[\d.]+|\[::1\])(?:[:/]|$)/;

function requireAllowed(name: string, address: string, pageAddress: string): string {
  if (pageAddress.startsWith('https:') && !ALLOWED_BY_HTTPS.test(address)) {
    const scheme = address.startsWith('ws') ? 'wss' : 'https';
    throw new Error(
      `The setting "${name}" must begin with "${scheme}://", since the page is served by https: ${address}`,
    );
  }
  return address;
}

function readSocketAddress(file: JsonRecord, name: string, pageAddress: string): string {
  const address = readAddress(file, name, pageAddress).replace(/^http/, 'ws');
  if (!/^wss?:/.test(address)) throw new Error(`The setting "${name}" is not the address of a WebSocket: ${address}`);
  return address;
}

function readOptionalAddress(file: JsonRecord, name: string, pageAddress: string): string | null {
  return file[name] == null ? null : readAddress(file, name, pageAddress);
}

/**
 * Without its scheme, "play.example/socket" would count from the page, and "localhost:5000" have that of "localhost:".
 * "graphql.php" and "v1.2/graphql" do count from there.
 */
const BEGINS_WITH_HOST = /^[\w-]+(?:\.(?!php\b|\d+\/)|:\d)/;

function readAddress(file: JsonRecord, name: string, pageAddress: string): string {
  const address = readText(file, name);
  if (BEGINS_WITH_HOST.test(address) || !isUrl(address, pageAddress)) {
    throw new Error(
      `The setting "${name}" is not an address: ${address} (whole ones begin as "https://", others with "./" or "/")`,
    );
  }
  return new URL(address, pageAddress).href;
}

function readText(file: JsonRecord, name: string): string {
  const text = toText(file[name]);
  if (text === null) throw new Error(`The setting "${name}" is missing or not a text.`);
  return text;
}

/** A list, or one text with commas. */
function readTexts(file: JsonRecord, name: string): string[] {
  const value = file[name] ?? [];
  const texts = typeof value === 'string' ? value.split(',') : value;
  const isTexts = Array.isArray(texts) && texts.every((text) => typeof text === 'string');
  if (!isTexts) throw new Error(`The setting "${name}" is not a list of texts.`);
  return texts.map((text) => text.trim()).filter((text) => text !== '');
}
