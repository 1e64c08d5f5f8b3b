import { expect, it } from 'vitest';
import { defaultAvatarForUser } from './defaultAvatarForUser';

// The third name has the lowest hash there is, which has no counterpart above zero.
it.each([
  ['abc', 7],
  [5, 6],
  ['polygenelubricants', 9],
])('%s has the default picture %i', (userId, picture) => {
  expect(defaultAvatarForUser(userId)).toBe(`images/avatar/default-avatar-${picture}.jpg`);
});
