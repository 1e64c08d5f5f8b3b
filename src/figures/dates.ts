import { getCurrentLanguage } from '../i18n/textFiles';
import { formatClockTime } from './clock';

/** Everywhere in the client: not every language would choose them by itself. */
const figures = { calendar: 'gregory', numberingSystem: 'latn' } as const;

const formats = new Map<string, Intl.DateTimeFormat>();

/** As the language of the page writes it. `english`: which English, since they differ. */
export function formatDate(date: Date, options: Intl.DateTimeFormatOptions, english = 'en-US'): string {
  const language = getCurrentLanguage();
  const locale = language === 'en' ? english : knownLocale(language);
  const key = locale + JSON.stringify(options);
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale, { ...figures, ...options });
  formats.set(key, format);
  return format.format(date);
}

/** Chrome has no Georgian dates. Those of Britain come closest: the day first, and 24 hours. */
function knownLocale(language: string): string {
  return Intl.DateTimeFormat.supportedLocalesOf(language)[0] ?? 'en-GB';
}

/** "6 Dec, 18:05" */
export function formatDayAndTime(date: Date): string {
  return `${formatDayAndMonth(date)}, ${formatClockTime(date)}`;
}

/** "6 Dec" */
export function formatDayAndMonth(date: Date): string {
  if (getCurrentLanguage() === 'en') return `${date.getDate()} ${formatDate(date, { month: 'short' })}`;
  return formatDate(date, { month: 'short', day: 'numeric' });
}

/** "09:05 PM", or as the language has it. Some browsers put a narrow space in front of AM and PM. */
export function formatTimeOfDay(date: Date): string {
  return formatDate(date, { hour: '2-digit', minute: '2-digit' }).replace(/\s/g, ' ');
}
