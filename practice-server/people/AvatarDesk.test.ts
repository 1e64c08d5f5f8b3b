/*
 * Fills the house with own pictures up to the limit and checks whose picture gives way to one
 * more. The clock is moved by hand, which settles who was seen last and when.
 */
import { expect, test } from 'vitest';
import { MOST_PICTURES_KEPT } from '../ground/limits';
import { Evening, type Guest } from '../testing/Evening';
import { getOwnPictureName } from './ownPictures';

const PIXEL = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

function upload(guest: Guest): void {
  guest.say('player/updateAvatar', { requestId: 'new', filename: 'x', mimeType: 'image/gif', contentBase64: PIXEL });
}

test('when there is no room for more pictures, the one goes whose owner was away longest', () => {
  const evening = new Evening();
  const { clock, room } = evening;
  const [ann, bob, cy] = ['Ann', 'Bob', 'Cy'].map((name) => {
    const guest = evening.invite(name);
    upload(guest);
    clock.advance(1_000);
    return guest;
  }) as [Guest, Guest, Guest];
  // Bob and Cy leave at the same moment, but Bob comes back once and leaves again later. That
  // makes Cy the one longest away, while Ann never leaves.
  bob.link.closed();
  cy.link.closed();
  clock.advance(1_000);
  const returned = evening.connect();
  returned.say('authentication/loginWithToken', { token: bob.last('authentication/loginSuccess').sessionToken });
  returned.link.closed();
  clock.advance(1_000);
  // Three guests have uploaded already, so these bring the total to exactly MOST_PICTURES_KEPT.
  // Their sessions begin after Cy left.
  const others = Array.from({ length: MOST_PICTURES_KEPT - 3 }, (_, index) => ({
    ...room.book.get(ann.userId),
    id: `u-${index}`,
    username: `Guest ${index}`,
    avatarUrl: `./site/pictures/${index}.gif`,
    sessions: [{ tokenHash: '', createdAt: clock.now() }],
  }));
  room.book.save(...others);

  upload(evening.invite('Dan'));
  const listOwners = (): string[] =>
    room.book.all.filter(({ avatarUrl }) => getOwnPictureName(avatarUrl)).map(({ username }) => username);
  expect(listOwners().filter((name) => !name.startsWith('Guest'))).toEqual(['Ann', 'Bob', 'Dan']);
  // Still at the limit: Dan's picture came in and just one went.
  expect(listOwners()).toHaveLength(MOST_PICTURES_KEPT);
});
