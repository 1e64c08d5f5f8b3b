import { handReplayLimits } from '../document/handReplayLimits';

const LONE_SURROGATE = /\p{Surrogate}/gu;
const REPLACEMENT = '\uFFFD';
const SHORTEST_CUT = 150;
const CLAUSES_LENGTH = 220;
const NAMES_IN_FULL = 4;
const NAMES_OF_MANY = 3;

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

export function formatNarrationNameList(names: readonly string[]): string {
  if (names.length === 0) return 'the table';
  if (names.length <= 2) return names.join(' and ');
  if (names.length <= NAMES_IN_FULL) return `${names.slice(0, -1).join(', ')}, and ${names.at(-1)}`;
  return `${names.slice(0, NAMES_OF_MANY).join(', ')}, and ${names.length - NAMES_OF_MANY} others`;
}

/** As many clauses as fit, the first in any case, and how many more there are of what each is about. */
export function joinNarrationClauses(clauses: readonly string[], noun: string, limit = CLAUSES_LENGTH): string {
  const [first = '', ...others] = clauses;
  let line = first;
  let taken = 1;
  for (const clause of others) {
    const longer = `${line}; ${clause}`;
    if (longer.length > limit) break;
    line = longer;
    taken += 1;
  }
  const left = clauses.length - taken;
  return left > 0 ? `${line}; and ${left} more ${noun}${left === 1 ? '' : 's'}` : line;
}
