/*
 * Runs validateHandReplay against one stored hand and variations of it. The tests fix what its
 * result promises beyond the rules for single fields: a frozen copy, a limit counted in bytes, a
 * cap on the errors told, and an ordinary refusal where reading the value throws.
 */
import { expect, test, vi } from 'vitest';
import { changeReplay } from '../testing/changeReplay';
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

test('a document may weigh a megabyte, and not a byte more', () => {
  const withFiller = (filler: string) => changeReplay({ extensions: { 'com.example': filler } });
  const spareBytes = 1_048_576 - new TextEncoder().encode(JSON.stringify(withFiller(''))).length;
  // The é is one character but two bytes in UTF-8, hence the minus 2. A limit that counted
  // characters would come out lower than one that counts bytes, and would let the longer filler
  // below pass.
  const filler = `é${'-'.repeat(spareBytes - 2)}`;

  expect(validateHandReplay(withFiller(filler)).ok).toBe(true);
  expect(validateHandReplay(withFiller(`${filler}-`))).toEqual({
    ok: false,
    errors: [{ path: '$', code: 'payload-too-large', message: 'Replay JSON exceeds 1048576 bytes' }],
  });
});

test('of many faults the first 64 are told', () => {
  const surprises = Object.fromEntries(Array.from({ length: 70 }, (_, index) => [`surprise${index}`, null]));
  const validation = validateHandReplay({ ...kingsOnTheRiver, ...surprises });
  if (validation.ok) expect.fail('It was accepted.');
  expect(validation.errors).toHaveLength(64);
  expect(validation.errors[0]?.path).toBe('$.surprise0');
});

test('a timeline without end is not read to its end', () => {
  const timeline: unknown[] = Array.from({ length: 1000 }, () => null);
  const readLast = vi.fn();
  // The getter stands at the last of 1000 places, so the spy tells whether the validator read that
  // far.
  Object.defineProperty(timeline, 999, { get: readLast });
  expect(validateHandReplay(changeReplay({ timeline })).ok).toBe(false);
  expect(readLast).not.toHaveBeenCalled();
});

test('a value that fails while it is read is refused like any other', () => {
  const players = [{}, {}];
  // Errors gathered before the throw stay in the collector, so the expected one may have others
  // beside it; hence arrayContaining.
  Object.defineProperty(players, 1, {
    get() {
      throw new Error('Not to be had');
    },
  });
  expect(validateHandReplay(changeReplay({ players }))).toMatchObject({
    ok: false,
    errors: expect.arrayContaining([
      { path: '$', code: 'invalid-type', message: 'Replay value could not be inspected safely' },
    ]),
  });
});
