import { Arrivals } from '../loading/Arrivals';
import { fetchFile } from '../loading/fetchFile';
import { settled } from '../loading/settled';
import { Store } from '../store/Store';
import { baseLanguage, FALLBACK_LANGUAGE } from './languages';
import { signedInNamespaces, signedInTexts } from './namespaces';
import { TextLibrary, type TextLookUp } from './TextLibrary';
import { textVersions } from './textVersions';

/** Until texts that could not be had are asked for again. */
const RETRY_MS = 10_000;

export const library = new TextLibrary();

/** For plain functions that build texts. They also run where there is no page. */
export const { t, hasText } = library;

/** Those that have been asked for. Each settles when its texts are there, or what stands in for them. */
const namespaces = new Map<string, Promise<void>>();
const files = new Arrivals();

export function getCurrentLanguage(): string {
  return baseLanguage(library.language);
}

export function requestNamespace(name: string): Promise<void> {
  const known = namespaces.get(name);
  if (known) return known;
  const loading = loadNamespace(name).then(() => {
    namespaces.set(name, settled);
  });
  namespaces.set(name, loading);
  return loading;
}

export async function loadNamespaces(names: readonly string[]): Promise<void> {
  await Promise.all(names.map(requestNamespace));
}

/** All that is in use by now. Fails when a part of it can't be had. */
export async function loadLanguage(code: string): Promise<void> {
  await Promise.all([...namespaces.keys()].map((name) => loadFile(code, name)));
}

/** In the current language, and in English for what that doesn't say. */
async function loadNamespace(name: string): Promise<void> {
  const languages = [...new Set([getCurrentLanguage(), FALLBACK_LANGUAGE])];
  const loads = await Promise.allSettled(languages.map((language) => loadFile(language, name)));
  const isMissing = loads.some(({ status }) => status === 'rejected');
  if (isMissing) retryTimer ??= setTimeout(() => void loadMissingTexts(), RETRY_MS);
}

let retryTimer: ReturnType<typeof setTimeout> | null = null;

export async function loadMissingTexts(): Promise<void> {
  retryTimer = null;
  await Promise.all([...namespaces.keys()].map(loadNamespace));
}

function loadFile(code: string, namespace: string): Promise<unknown> {
  const language = baseLanguage(code);
  const file = findFile(namespace);
  const address = `./locales/${language}/${file}.json?v=${textVersions.get(file) ?? ''}`;
  return files.bring(address, async () => {
    const content: unknown = await (await fetchFile(address)).json();
    const texts = Object.entries(file === namespace ? { [namespace]: content } : Object(content));
    for (const [name, part] of texts) library.add(language, name, part);
    const isSpoken = language === getCurrentLanguage() || language === FALLBACK_LANGUAGE;
    if (isSpoken && texts.some(([name]) => namespaces.get(name) === settled)) lookUps.renew();
  });
}

/** Only a build puts texts together. */
function findFile(namespace: string): string {
  return textVersions.has(signedInTexts) && signedInNamespaces.includes(namespace) ? signedInTexts : namespace;
}

/** Holds another function whenever texts may read otherwise than before, so that what is made with it is made anew. */
class TextLookUps extends Store<TextLookUp> {
  renew(): void {
    this.replace((key, values) => library.t(key, values));
  }
}

export const lookUps = new TextLookUps(library.t);
