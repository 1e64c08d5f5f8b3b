/**
 * Lists the languages on offer and settles which one a visitor gets. Codes are compared by the
 * part before the hyphen, so a regional code counts as supported when its base language is in the
 * list. A choice goes through the candidates in order, and English stands in when none fits.
 */
export interface SupportedLanguage {
  /**
   * Without a region: `isSupportedLanguage` compares it with a shortened code, so an entry "pt-BR"
   * would never equal "pt".
   */
  code: string;
  /** In the language itself. */
  name: string;
  /** Country code of the flag beside it. */
  flag: string;
}

/** In the order in which the language menu lists them. */
export const supportedLanguages: readonly SupportedLanguage[] = [
  { code: 'ar', name: 'العربية', flag: 'SA' },
  { code: 'bn', name: 'বাংলা', flag: 'BD' },
  { code: 'de', name: 'Deutsch', flag: 'DE' },
  { code: 'en', name: 'English', flag: 'GB' },
  { code: 'es', name: 'Español', flag: 'ES' },
  { code: 'fil', name: 'Filipino', flag: 'PH' },
  { code: 'fr', name: 'Français', flag: 'FR' },
  { code: 'hi', name: 'हिन्दी', flag: 'IN' },
  { code: 'hr', name: 'Hrvatski', flag: 'HR' },
  { code: 'id', name: 'Bahasa Indonesia', flag: 'ID' },
  { code: 'it', name: 'Italiano', flag: 'IT' },
  { code: 'ka', name: 'ქართული', flag: 'GE' },
  { code: 'ja', name: '日本語', flag: 'JP' },
  { code: 'ko', name: '한국어', flag: 'KR' },
  { code: 'ms', name: 'Bahasa Melayu', flag: 'MY' },
  { code: 'pl', name: 'Polski', flag: 'PL' },
  { code: 'pt', name: 'Português', flag: 'BR' },
  { code: 'th', name: 'ไทย', flag: 'TH' },
  { code: 'tr', name: 'Türkçe', flag: 'TR' },
  { code: 'uk', name: 'Українська', flag: 'UA' },
  { code: 'vi', name: 'Tiếng Việt', flag: 'VN' },
  { code: 'zh', name: '中文', flag: 'CN' },
];

export const FALLBACK_LANGUAGE = 'en';

/** "pt-BR" is Portuguese. */
export function baseLanguage(code: string): string {
  return code.split('-')[0] ?? '';
}

export function isSupportedLanguage(code: string): boolean {
  return supportedLanguages.some((language) => language.code === baseLanguage(code));
}

/** The first candidate that the client speaks, else English. */
export function chooseLanguage(candidates: readonly (string | null | undefined)[]): string {
  // Null and empty candidates are passed over. The winner keeps its region: from null, "xx" and
  // "pt-BR" comes "pt-BR", not "pt".
  return candidates.find((code) => code && isSupportedLanguage(code)) ?? FALLBACK_LANGUAGE;
}
