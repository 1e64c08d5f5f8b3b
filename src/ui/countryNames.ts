import { getCurrentLanguage } from '../i18n/textFiles';

const names = new Map<string, Intl.DisplayNames>();

/** The name of a country by its two letters, as the player calls it; the letters themselves where there is none. */
export function countryNameFor(countryCode: string): string {
  const language = getCurrentLanguage();
  // Chrome knows no Georgian names, for one: then they are English.
  const inLanguage = names.get(language) ?? new Intl.DisplayNames([language, 'en'], { type: 'region' });
  names.set(language, inLanguage);
  try {
    return inLanguage.of(countryCode) ?? countryCode;
  } catch {
    return countryCode;
  }
}
