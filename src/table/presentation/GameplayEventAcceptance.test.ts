import { expect, it } from 'vitest';
import { GameplayEventAcceptance } from './GameplayEventAcceptance';
import { createHandEvents, testHand } from './testing/testHand';

it('lets every event of a hand through once, and in order', () => {
  const acceptance = new GameplayEventAcceptance();
  const event = createHandEvents();
  const [first, second, third] = [1, 2, 3].map(() => event({ kind: 'handEnded' }));
  const ofOtherHand = createHandEvents({ ...testHand, handId: 'h2' })({ kind: 'handEnded' });
  const accept = (...events: (typeof first)[]): boolean[] => events.map((each) => acceptance.accept(each!));

  expect(accept(first, third, second, third, ofOtherHand)).toEqual([true, true, false, false, true]);
  expect(accept({ ...first!, sequence: 9 }, { ...first!, eventId: '', sequence: 9 })).toEqual([false, false]);
  acceptance.reset();
  expect(accept(first)).toEqual([true]);
});

it('remembers the last 200 events', () => {
  const acceptance = new GameplayEventAcceptance();
  const event = createHandEvents();
  const first = event({ kind: 'handEnded' });
  acceptance.accept(first);
  for (let count = 0; count < 200; count += 1) acceptance.accept(event({ kind: 'handEnded' }));
  expect(acceptance.accept({ ...first, sequence: 1000 })).toBe(true);
});
