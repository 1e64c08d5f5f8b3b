import { describe, expect, test } from 'vitest';
import { resolveTableStatus, resolveTournamentPause } from './tableStatus';

const quiet: Parameters<typeof resolveTableStatus>[0] = {
  eliminationNotice: null,
  isTableClosed: false,
  isTournamentStarting: false,
  pause: null,
  pauseSeconds: null,
  gameSeconds: null,
  notification: null,
  reaction: null,
};
const pause = { kind: 'scheduledBreak', endsAt: null } as const;
const notification = { message: 'Blinds go up', type: 'SYSTEM_INFO' };
const lifecycle = { message: 'Paused', type: 'tournament_lifecycle' };
const players = { sourceUsername: 'North', targetUsername: 'East' };
const reaction = { id: '1', ...players, reactionLabel: 'Fish', reactionAssetUrl: '' };

describe('of all that a table could say, it says', () => {
  test.each([
    ['nothing', {}, undefined],
    [
      'how the player came out, even when it is closed',
      { eliminationNotice: 'Rank #4', isTableClosed: true },
      'elimination',
    ],
    ['that it is closed', { isTableClosed: true, notification, pause, gameSeconds: 3 }, 'closed'],
    ['a notice, even in a break', { notification, pause, reaction }, 'notice'],
    ['that there is a break rather than that one has begun', { notification: lifecycle, pause }, 'scheduledBreak'],
    ['that the tournament starts', { isTournamentStarting: true, notification: lifecycle, reaction }, 'starting'],
    ['what a notice says where no break or start is on', { notification: lifecycle }, 'notice'],
    ['who threw what', { reaction, gameSeconds: 3 }, 'reaction'],
    ['when the game starts', { gameSeconds: 3 }, 'gameStarting'],
  ])('%s', (_name, situation, kind) => {
    expect(resolveTableStatus({ ...quiet, ...situation })?.kind).toBe(kind);
  });
});

test.each([
  [true, { addonStatus: 'active', nextAddonEndPause: 'soon' }, 'addonBreak', 'soon'],
  [true, { addonStatus: 'active', scheduledBreakStatus: 'active' }, 'addonBreak', null],
  [true, { addonStatus: 'done', scheduledBreakStatus: 'active' }, 'scheduledBreak', null],
  [true, { addonStatus: 'done' }, undefined, undefined],
  [true, null, undefined, undefined],
  [false, { scheduledBreakStatus: 'active' }, undefined, undefined],
])('paused: %j with %j is %s', (isPaused, information, kind, endsAt) => {
  const found = resolveTournamentPause(isPaused, information);
  expect([found?.kind, found?.endsAt]).toEqual([kind, endsAt]);
});
