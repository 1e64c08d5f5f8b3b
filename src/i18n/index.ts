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
import type { TextLookUp, TextValues } from './TextLibrary';
import {
  getCurrentLanguage,
  hasText,
  library,
  loadLanguage,
  loadMissingTexts,
  loadNamespaces,
  lookUps,
  requestNamespace,
  t,
} from './textFiles';

const STORED_LANGUAGE_KEY = 'i18nextLng';

const isHandReplayPage = document.documentElement.dataset.appEntry === 'hand-replay';

function storedLanguage(): string | null {
  try {
    return localStorage.getItem(STORED_LANGUAGE_KEY);
  } catch {
    return null;
  }
}

/** A replay is watched on other sites, too, by people who have chosen nothing here. */
function detectLanguage(): string {
  const chosenLanguage = isHandReplayPage ? null : storedLanguage();
  return chooseLanguage([chosenLanguage, ...navigator.languages, document.documentElement.lang]);
}

/** For the next start, and for the browser: it writes capitals, and reads texts aloud, as the language does. */
function keepLanguage(code: string): void {
  followReadingDirection(baseLanguage(code));
  document.documentElement.lang = baseLanguage(code);
  if (isHandReplayPage) return;
  try {
    localStorage.setItem(STORED_LANGUAGE_KEY, code);
  } catch {
    // Without storage the choice lasts as long as the page.
  }
}

library.language = detectLanguage();
keepLanguage(library.language);

/** Resolves when the first texts of the page are there. The replay page isn't shown without them: there it can fail. */
export const i18nInitPromise: Promise<unknown> = isHandReplayPage
  ? Promise.all([loadNamespaces(handReplayNamespaces), loadWholeLanguage()])
  : loadNamespaces(initialNamespaces);

async function loadWholeLanguage(): Promise<void> {
  await loadLanguage(library.language).catch(() => loadLanguage(FALLBACK_LANGUAGE));
}

if (!isHandReplayPage) {
  // Another tab of this origin has changed the language.
  window.addEventListener('storage', (event) => {
    if (event.key !== STORED_LANGUAGE_KEY || !event.newValue) return;
    const language = baseLanguage(event.newValue);
    if (language === getCurrentLanguage()) return;
    changeLanguage(language).catch((error: unknown) => console.error('Failed to change language:', error));
  });
}

let lastChange = 0;
const languageListeners = new Set<(code: string) => void>();

/** Once its texts are there. If they can't be had, the client goes on in the language that it speaks. */
export async function changeLanguage(code: string): Promise<void> {
  lastChange += 1;
  const change = lastChange;
  await loadLanguage(code);
  if (change !== lastChange) return;
  library.language = code;
  keepLanguage(code);
  for (const listener of languageListeners) listener(code);
  lookUps.renew();
  // Some may have been asked for in the meantime.
  void loadMissingTexts();
}

export function onLanguageChange(listener: (code: string) => void): () => void {
  languageListeners.add(listener);
  return () => languageListeners.delete(listener);
}

export { t, hasText };

/** For components: waits until the namespaces are loaded, and draws again when they change. */
export function useTexts(...names: string[]): TextLookUp {
  const lookUp = useSyncExternalStore(lookUps.subscribe, lookUps.getState);
  for (const name of names) use(requestNamespace(name));
  return lookUp;
}

/** For components whose texts come from functions that look them up with `t`: waits and draws again as `useTexts`. */
export function useLoadedTexts(...names: string[]): void {
  useTexts(...names);
}

export type { TextLookUp, TextValues };

export {
  getCurrentLanguage,
  library as i18n,
  loadNamespaces,
  authenticatedNamespaces,
  componentNamespaces,
  coreNamespaces,
  defaultNS,
  initialNamespaces,
  supportedLanguages,
};

/** All of it, for callers that fetch the module when they need it. */
export const i18nConfigModule = Object.freeze({
  i18n: library,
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
