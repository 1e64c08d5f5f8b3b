/*
 * Checks the server's answers about topping up and sitting out, and merges them into four lists of
 * user ids. The merge starts from copies of the room's lists, applies the player's own choices,
 * then replaces each list that the server states. The caller gets new arrays and learns whether
 * anything was said at all.
 */
import type { RoomPatch } from '../model/IJoinedRoomState';
import { isRecord, toRecord, toText, type JsonRecord } from '../../protocol/values';

/** Who tops up or sits out when, as lists of user ids on a table's record. */
export const tablePreferencePlayerLists = [
  'topUpNextHandPlayers',
  'topUpAllHandsPlayers',
  'willSitOutNextHandPlayers',
  'willSitOutNextBbPlayers',
] as const;
type ListName = (typeof tablePreferencePlayerLists)[number];
export type PreferenceLists = Record<ListName, string[]>;

export interface MergedPreferences {
  lists: PreferenceLists;
  /** False when neither the preferences nor the state said anything. */
  isApplied: boolean;
}

/** All-in-or-fold tables have no big blind to wait for, and their answers don't speak of it. */
export function isTopUpPreferenceState(value: unknown, isAllInOrFold: boolean): value is JsonRecord {
  // A topUpMode of null is a valid answer, meaning no topping up; an undefined one fails.
  if (!isRecord(value) || !isTopUpMode(value.topUpMode) || typeof value.sitOutNextHand !== 'boolean') return false;
  return isAllInOrFold || typeof value.sitOutNextBb === 'boolean';
}

export function isTablePreferencePlayerLists(value: unknown, isAllInOrFold: boolean): value is JsonRecord {
  // Cuts off the last name, so the big blind list has to stay at the end of the tuple.
  const names = isAllInOrFold ? tablePreferencePlayerLists.slice(0, -1) : tablePreferencePlayerLists;
  const isListOfTexts = (list: unknown): boolean =>
    Array.isArray(list) && list.every((entry) => toText(entry) !== null);
  return isRecord(value) && names.every((name) => isListOfTexts(value[name]));
}

/** Lays the player's own preferences over the table's lists, and then the server's lists over both. */
export function mergeTablePreferenceCollections(
  room: Pick<RoomPatch, ListName>,
  userId: string,
  preferences: unknown,
  state: unknown,
): MergedPreferences {
  // toUserIds builds a new array each time, so the push below doesn't alter the room's own list.
  const lists = Object.fromEntries(
    tablePreferencePlayerLists.map((name) => [name, toUserIds(room[name])]),
  ) as PreferenceLists;

  // Without a user id there is nobody to add or remove, and only the server's lists can count.
  const choices = userId ? readChoices(toRecord(preferences)) : [];
  for (const [name, isChosen] of choices) {
    if (!isChosen) lists[name] = lists[name].filter((id) => id !== userId);
    else if (!lists[name].includes(userId)) lists[name].push(userId);
  }
  const authority = toRecord(state);
  // A list counts as stated if it is an array, even an empty one, which then clears it. Names left
  // out keep the merged value.
  const stated = tablePreferencePlayerLists.filter((name) => Array.isArray(authority[name]));
  for (const name of stated) lists[name] = toUserIds(authority[name]);
  return { lists, isApplied: choices.length + stated.length > 0 };
}

function readChoices({ topUpMode, sitOutNextHand, sitOutNextBb }: JsonRecord): [ListName, boolean][] {
  const choices: [ListName, boolean][] = [];
  if (isTopUpMode(topUpMode)) {
    // Both lists get a choice for each valid mode, which keeps them exclusive: 'always' adds the
    // player to the second and removes him from the first, null removes him from both.
    choices.push(['topUpNextHandPlayers', topUpMode === 'nextHand']);
    choices.push(['topUpAllHandsPlayers', topUpMode === 'always']);
  }
  if (typeof sitOutNextHand === 'boolean') choices.push(['willSitOutNextHandPlayers', sitOutNextHand]);
  if (typeof sitOutNextBb === 'boolean') choices.push(['willSitOutNextBbPlayers', sitOutNextBb]);
  return choices;
}

function isTopUpMode(value: unknown): boolean {
  return value === 'nextHand' || value === 'always' || value === null;
}

function toUserIds(value: unknown): string[] {
  const isCollection = Array.isArray(value) || value instanceof Set;
  // Accepts an array or a Set, drops duplicates and unreadable ids, and keeps the order of first
  // appearance. Anything else gives an empty list.
  return isCollection ? [...new Set<unknown>(value)].filter((id): id is string => toText(id) !== null) : [];
}
