import { t } from '../../i18n/textFiles';
import { handReplayLimits } from '../document/handReplayLimits';

const LONE_SURROGATE = /\p{Surrogate}/gu;
const REPLACEMENT = '\uFFFD';
const SHORTEST_CUT = 150;
const CLAUSES_LENGTH = 220;
const NAMES_IN_FULL = 4;
const NAMES_OF_MANY = 3;

/** Also behind the mark that ends what is set apart. */
const SENTENCE_END = /[.!?…。！？।؟]\u2069?$/;

const moreKeys = {
  player: 'Narration:lists.morePlayers',
  pot: 'Narration:lists.morePots',
  winner: 'Narration:lists.moreWinners',
};

/** One line, with nothing in it that can't be shown. */
export function sanitizeNarrationText(text: string): string {
  return text
    .replace(LONE_SURROGATE, REPLACEMENT)
    .replace(/\p{Control}/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}

/** At most as long as a comment may be, and cut between two words where that leaves enough of it. */
export function truncateNarrationText(text: string): string {
  const longest = handReplayLimits.maxTimelineCommentLength;
  if (text.length <= longest) return text;
  const start = text.slice(0, longest - 1).replace(/[\uD800-\uDBFF]$/, '');
  const lastSpace = start.lastIndexOf(' ');
  return `${start.slice(0, lastSpace > SHORTEST_CUT ? lastSpace : undefined).trimEnd()}…`;
}

/** Leaves out the middle of a long name: both its ends tell it from others. */
export function elideNarrationText(text: string, limit: number): string {
  if (text.length <= limit) return text;
  const room = limit - 1;
  const startLength = Math.ceil(room * 0.6);
  const end = text.slice(text.length - (room - startLength));
  return `${text.slice(0, startLength)}…${end}`.replace(LONE_SURROGATE, REPLACEMENT);
}

/** Sentences end with a full stop, unless they already end in some other way. */
export function stopNarrationLine(line: string): string {
  return SENTENCE_END.test(line) ? line : t('Narration:line.stopped', { line });
}

export function openNarrationLine(opener: string, line: string): string {
  return t('Narration:line.afterOpener', { opener, line });
}

/** One after the other, with what the language puts between them. */
export function joinNarrationParts(parts: readonly string[], joint: 'comma' | 'two' | 'clauses'): string {
  const [first = '', ...others] = parts;
  return others.reduce((line, next) => {
    const places = { names: line, first: line, clauses: line, next, last: next };
    return t(`Narration:lists.${joint}`, places);
  }, first);
}

export function formatNarrationNameList(names: readonly string[], mostInFull = NAMES_IN_FULL): string {
  if (names.length === 0) return t('Narration:lists.nobody');
  if (names.length <= 2) return joinNarrationParts(names, 'two');
  const shown = names.length <= mostInFull ? names.length - 1 : NAMES_OF_MANY;
  const left = names.length - shown;
  const last = left === 1 ? names.at(-1) : t('Narration:lists.others', { count: left });
  return t('Narration:lists.last', { names: joinNarrationParts(names.slice(0, shown), 'comma'), last });
}

/** As many clauses as fit, the first in any case, and how many more there are of what each is about. */
export function joinNarrationClauses(
  clauses: readonly string[],
  noun: keyof typeof moreKeys,
  limit = CLAUSES_LENGTH,
): string {
  let taken = clauses.length;
  let line = joinNarrationParts(clauses, 'clauses');
  while (taken > 1 && line.length > limit) {
    taken -= 1;
    line = joinNarrationParts(clauses.slice(0, taken), 'clauses');
  }
  const left = clauses.length - taken;
  return left > 0 ? t(moreKeys[noun], { clauses: line, count: left }) : line;
}
