import { expect, test } from 'vitest';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { validateHandReplay } from './validateHandReplay';

test('an accepted document is a copy that neither its sender nor its readers can change', () => {
  const sent = structuredClone(kingsOnTheRiver);
  const validation = validateHandReplay(sent);
  sent.timeline[5]!.state.players[0]!.stack = '1000000';

  if (!validation.ok) expect.fail(JSON.stringify(validation.errors));
  expect(validation.value).toEqual(kingsOnTheRiver);
  expect(() => Object.assign(validation.value.timeline[5]!.state.players[0]!, { stack: '1000000' })).toThrow(TypeError);
});
