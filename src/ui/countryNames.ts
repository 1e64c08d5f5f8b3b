const englishNames = new Intl.DisplayNames(['en'], { type: 'region' });

/** The English name of a country by its two letters; the letters themselves where there is none. */
export function countryNameFor(countryCode: string): string {
  try {
    return englishNames.of(countryCode) ?? countryCode;
  } catch {
    return countryCode;
  }
}
