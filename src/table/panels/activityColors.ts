/*
 * Chooses colours for the rows, actions and names of the log. Rows and actions look theirs up in
 * fixed tables and fall back to a neutral tone; a name's colour is computed from its characters,
 * so nothing has to be stored or shared between logs.
 */
import type { ActivityMessage } from '../../protocol/room';
import { findByName } from '../../protocol/values';
import { normalizeIdentifier } from './activityTexts';

const PLAIN = '#8b8d99';

const templateColors = {
  winners: '#f5c86a',
  finalPot: '#5fd07f',
  balanceUpdate: '#5fd07f',
  excessChipsReturn: '#5fd07f',
  playerJoin: '#7fb3e0',
  playerJoinNextHand: '#7fb3e0',
  playerLeave: '#9a9cab',
  antePosted: '#9a9cab',
  blindPost: '#9a9cab',
  gameStarting: '#82a894',
};

/**
 * The keys are in the form that normalizeIdentifier gives, so PreFlop and preFlop both find
 * pre_flop. A key written otherwise would never match.
 */
const stateColors = {
  dealing: '#82a894',
  pre_flop: '#82a894',
  game_starting: '#82a894',
  flop: '#6fb2d2',
  turn: '#e3b765',
  river: '#b98fd4',
  showdown: '#f0c46a',
  showdown_fold: '#f0c46a',
  hand_complete: '#9a9cab',
  paused: '#c2727c',
  break: '#c2727c',
};

const actionColors = {
  all_in: '#ff9d5c',
  bet: '#e3b765',
  raise: '#e3b765',
  call: '#7fb3e0',
  check: '#82a894',
  fold: '#c2727c',
  ante: '#9a9cab',
  post_big_blind: '#9a9cab',
  post_small_blind: '#9a9cab',
};

/**
 * The position counts: reordering or resizing this list gives players other colours.
 */
const userColors = [
  '#e0c48a',
  '#8fc7e8',
  '#c3a5e8',
  '#8fd8c4',
  '#e8a8c0',
  '#9fb8e8',
  '#e8b894',
  '#d3a8d8',
  '#8fd0d8',
  '#cfd08f',
] as const;

export function activityRowColor({ template, data }: ActivityMessage): string {
  if (template === 'stateChange') return findByName(stateColors, normalizeIdentifier(data?.state)) ?? PLAIN;
  return findByName(templateColors, template) ?? PLAIN;
}

export function activityActionColor(action: unknown): string {
  return findByName(actionColors, normalizeIdentifier(action)) ?? '#b7b9c4';
}

/** Every player has one colour in all logs. */
export function activityUserColor(username: string): string {
  if (!username) return '#e9eaef';
  let hash = 5381;
  // The "| 0" keeps the hash a 32-bit integer, which can turn negative; hence Math.abs below. For
  // abc it ends at 193485963, and the remainder by 10 picks index 3.
  for (let index = 0; index < username.length; index += 1) hash = (hash * 33 + username.charCodeAt(index)) | 0;
  return userColors[Math.abs(hash) % userColors.length]!;
}
