import { createInstance, type BackendModule } from 'i18next';
import { use, useSyncExternalStore } from 'react';
import { baseLanguage, chooseLanguage, FALLBACK_LANGUAGE, supportedLanguages } from './languages';
import {
  authenticatedNamespaces,
  componentNamespaces,
  coreNamespaces,
  defaultNS,
  handReplayNamespaces,
  initialNamespaces,
} from './namespaces';
import { followReadingDirection } from './setApart';

const LOCALE_VERSION = '1.61.0-1789729898690';
const STORED_LANGUAGE_KEY = 'i18nextLng';

const isHandReplayPage = document.documentElement.dataset.appEntry === 'hand-replay';

const textFiles: BackendModule = {
  type: 'backend',
  init: () => {},
  read: (language, namespace, done) => {
    fetch(`./locales/${language}/${namespace}.json?v=${LOCALE_VERSION}`)
      .then((response) => {
        if (!response.ok) throw new Error(`No texts of ${namespace} in ${language} (${response.status})`);
        return response.json() as Promise<Record<string, unknown>>;
      })
      .then(
        (texts) => done(null, texts),
        (error: Error) => done(error, null),
      );
  },
};

function storedLanguage(): string | null {
  try {
    return localStorage.getItem(STORED_LANGUAGE_KEY);
  } catch {
    return null;
  }
}

function detectLanguage(): string {
  const pageLanguage = document.documentElement.lang;
  if (isHandReplayPage) return chooseLanguage([pageLanguage, ...navigator.languages]);
  return chooseLanguage([storedLanguage(), ...navigator.languages, pageLanguage]);
}

/** For the next start, and for the browser: it writes capitals, and reads texts aloud, as the language does. */
function keepLanguage(code: string): void {
  followReadingDirection(baseLanguage(code));
  if (isHandReplayPage) return;
  document.documentElement.lang = baseLanguage(code);
  try {
    localStorage.setItem(STORED_LANGUAGE_KEY, code);
  } catch {
    // Without storage the choice lasts as long as the page.
  }
}

export const i18n = createInstance();

interface Namespace {
  loading: Promise<void>;
  isLoaded: boolean;
}

const firstNamespaces = isHandReplayPage ? handReplayNamespaces : initialNamespaces;
/** Those that have been asked for. Kept here, since every drawing wants to know whether its texts are there. */
const namespaces = new Map<string, Namespace>();

/** Resolves when the first texts of the page are there. */
export const i18nInitPromise: Promise<unknown> = i18n
  .use(textFiles)
  .init({
    lng: detectLanguage(),
    fallbackLng: FALLBACK_LANGUAGE,
    supportedLngs: supportedLanguages.map(({ code }) => code),
    nonExplicitSupportedLngs: true,
    load: 'languageOnly',
    defaultNS,
    ns: firstNamespaces,
    interpolation: { escapeValue: false },
  })
  .then(() => {
    keepLanguage(i18n.language);
    for (const name of firstNamespaces) namespaces.set(name, { loading: Promise.resolve(), isLoaded: true });
  });

i18n.on('languageChanged', keepLanguage);

if (!isHandReplayPage) {
  // Another tab of this origin has changed the language.
  window.addEventListener('storage', (event) => {
    if (event.key !== STORED_LANGUAGE_KEY || !event.newValue) return;
    const language = baseLanguage(event.newValue);
    if (language !== getCurrentLanguage()) void i18n.changeLanguage(language);
  });
}

export function getCurrentLanguage(): string {
  return baseLanguage(i18n.language ?? '') || FALLBACK_LANGUAGE;
}

export async function changeLanguage(code: string): Promise<void> {
  await i18n.changeLanguage(code);
}

export function onLanguageChange(listener: (code: string) => void): () => void {
  i18n.on('languageChanged', listener);
  return () => i18n.off('languageChanged', listener);
}

export async function loadNamespaces(names: readonly string[]): Promise<void> {
  await Promise.all(names.map((name) => requestNamespace(name).loading));
}

function requestNamespace(name: string): Namespace {
  const known = namespaces.get(name);
  if (known) return known;
  const namespace: Namespace = {
    loading: i18n.loadNamespaces(name).then(() => {
      namespace.isLoaded = true;
    }),
    isLoaded: false,
  };
  namespaces.set(name, namespace);
  return namespace;
}

export type TextValues = Record<string, unknown>;

/** Tables ask for the same few texts with every event, and looking one up takes longer than drawing it. */
const knownTexts = new Map<string, string>();
for (const change of ['languageChanged', 'loaded']) i18n.on(change, () => knownTexts.clear());
const MOST_KNOWN_TEXTS = 2000;

/**
 * The text of a key such as "GameRoom:pot.main". The values only ever replace placeholders (and `count` picks the
 * plural), so they may come from the server.
 */
export function t(key: string, values?: TextValues): string {
  if (!values) return lookUp(key);
  const text = lookUp(key, typeof values.count === 'number' ? values.count : undefined);
  return text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values[name] ?? ''));
}

/** With its placeholders. */
function lookUp(key: string, count?: number): string {
  const id = count === undefined ? key : `${key} ${count}`;
  const known = knownTexts.get(id);
  if (known !== undefined) return known;
  const text = i18n.t(key, { count, skipInterpolation: true });
  if (knownTexts.size >= MOST_KNOWN_TEXTS) knownTexts.clear();
  knownTexts.set(id, text);
  return text;
}

export function hasText(key: string): boolean {
  return i18n.exists(key);
}

/** For components: waits until the namespaces are loaded, and draws again when the language changes. */
export function useTexts(...names: string[]): typeof t {
  useSyncExternalStore(onLanguageChange, getCurrentLanguage);
  for (const name of names) {
    const { loading, isLoaded } = requestNamespace(name);
    if (!isLoaded) use(loading);
  }
  return t;
}

export {
  authenticatedNamespaces,
  componentNamespaces,
  coreNamespaces,
  defaultNS,
  initialNamespaces,
  supportedLanguages,
};

/** All of it, for callers that fetch the module when they need it. */
export const i18nConfigModule = Object.freeze({
  i18n,
  i18nInitPromise,
  changeLanguage,
  getCurrentLanguage,
  t,
  supportedLanguages,
  defaultNS,
  coreNamespaces,
  componentNamespaces,
  initialNamespaces,
  authenticatedNamespaces,
});
