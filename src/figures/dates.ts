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
  const isGeorgian = language === 'ka' && locale !== language;
  return isGeorgian ? format.formatToParts(date).map(toGeorgian).join('') : format.format(date);
}

/** Chrome has no Georgian dates. Those of Britain come closest: the day first, and 24 hours. */
function knownLocale(language: string): string {
  return Intl.DateTimeFormat.supportedLocalesOf(language)[0] ?? 'en-GB';
}

const georgianMonths = new Map([
  ['Jan', 'იანვარი'],
  ['Feb', 'თებერვალი'],
  ['Mar', 'მარტი'],
  ['Apr', 'აპრილი'],
  ['May', 'მაისი'],
  ['Jun', 'ივნისი'],
  ['Jul', 'ივლისი'],
  ['Aug', 'აგვისტო'],
  ['Sep', 'სექტემბერი'],
  ['Oct', 'ოქტომბერი'],
  ['Nov', 'ნოემბერი'],
  ['Dec', 'დეკემბერი'],
]);
/** "Sept" is the longest of the short English ones. In Georgian they have three letters. */
const SHORT_MONTH = 4;

function toGeorgian({ type, value }: Intl.DateTimeFormatPart): string {
  const month = type === 'month' && georgianMonths.get(value.slice(0, 3));
  if (!month) return value;
  return value.length > SHORT_MONTH ? month : month.slice(0, 3);
}

/** "6 Dec, 18:05". What stands between the two, and which comes first, is the language's own. */
export function formatDayAndTime(date: Date): string {
  if (getCurrentLanguage() === 'en') return `${formatDayAndMonth(date)}, ${formatClockTime(date)}`;
  return formatDate(date, { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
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
