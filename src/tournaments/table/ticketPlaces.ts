import type { TextLookUp } from '../../i18n';
import { getCurrentLanguage } from '../../i18n/textFiles';

const MOST_RUNS = 3;

/** 1st, 2nd, 3rd, 11th, 21st; other languages say the number. */
export function formatOrdinalPlace(place: number): string {
  if (getCurrentLanguage() !== 'en') return String(place);
  const isTeen = place % 100 >= 11 && place % 100 <= 13;
  const ending = isTeen ? undefined : ['', 'st', 'nd', 'rd'][place % 10];
  return `${place}${ending || 'th'}`;
}

/** "1st–3rd, 5th places" of ascending places. */
export function formatPlaceRanges(places: readonly number[], t: TextLookUp): string {
  const runs: { first: number; last: number }[] = [];
  for (const place of places) {
    const run = runs.at(-1);
    if (run && place === run.last + 1) run.last = place;
    else runs.push({ first: place, last: place });
  }
  const texts = runs.map(({ first, last }) =>
    first === last ? formatOrdinalPlace(first) : `${formatOrdinalPlace(first)}–${formatOrdinalPlace(last)}`,
  );
  const shown = texts.slice(0, MOST_RUNS).join(', ');
  if (runs.length > MOST_RUNS) {
    return t('Tournament:tickets.morePlaces', { places: shown, count: runs.length - MOST_RUNS });
  }
  return t('Tournament:tickets.places', { places: shown, count: places.length });
}
