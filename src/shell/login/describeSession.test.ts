/*
 * Checks how a session's address and last activity are worded when details are missing, equal or
 * unreadable.
 */
import { expect, test } from 'vitest';
import { describeActivity, describeAddress } from './describeSession';

test.each([
  [{ ipAddress: '10.0.0.1', forwardedFor: '9.9.9.9' }, '10.0.0.1 (9.9.9.9)'],
  [{ ipAddress: '10.0.0.1', forwardedFor: '10.0.0.1' }, '10.0.0.1'],
  [{ forwardedFor: '9.9.9.9' }, '9.9.9.9'],
  [{}, undefined],
])('the address of %j', (session, address) => {
  expect(describeAddress(session)).toBe(address);
});

test('a time that is no date is shown as it came', () => {
  expect(describeActivity({ lastActivityAt: 'a while ago' })).toBe('a while ago');
  expect(describeActivity({})).toBe('Unknown');
  // The pattern checks the order of the parts and leaves the separators open, which may differ
  // between formats.
  expect(describeActivity({ lastActivityAt: '2026-03-04T05:06:00' })).toMatch(/Mar.*04.*05.*06/);
});
