/*
 * Lets one guest send thirty chat messages in a row: the other hears only as many as the limit
 * allows, the sender is told to slow down, and once the period has passed her next message gets
 * through.
 */
import { expect, test } from 'vitest';
import { CHAT_MESSAGES } from '../ground/limits';
import { Evening } from '../testing/Evening';

test('nobody talks the others down', () => {
  const evening = new Evening();
  const [ann, bob] = [evening.invite('Ann'), evening.invite('Bob')];
  bob.say('lobby/join', { type: 'normal' });
  for (let count = 0; count < 30; count += 1) ann.say('lobby/chatMessage', `Look at me ${count}`);
  expect(bob.all('lobby/chatMessage')).toHaveLength(CHAT_MESSAGES.most);
  expect(ann.last('app/serverMessage')).toMatchObject({ message: expect.stringMatching('Slowly') });
  evening.clock.advance(CHAT_MESSAGES.perMs);
  ann.say('lobby/chatMessage', 'Sorry');
  expect(bob.last('lobby/chatMessage')).toEqual({ message: 'Sorry', user: 'Ann' });
});
