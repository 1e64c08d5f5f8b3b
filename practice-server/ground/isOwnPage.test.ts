/*
 * Checks which pages may open a link, by pairs of Origin and Host headers.
 */
import { expect, test } from 'vitest';
import { isOwnPage } from './isOwnPage';

// Loopback names count as one machine at any port. A host that merely begins with such a name does
// not, and `[` makes a Host that can't be parsed, which is refused even without an origin.
test.each([
  [undefined, 'localhost:4600', true],
  ['http://localhost:4600', 'localhost:4600', true],
  ['http://localhost:5173', '127.0.0.1:4610', true],
  ['http://192.168.1.5:4600', '192.168.1.5:4600', true],
  ['https://poker.example', 'poker.example', true],
  ['app://velmora', 'localhost:4600', true],
  ['https://evil.example', 'localhost:4600', false],
  ['http://localhost.evil.example', 'localhost:4600', false],
  ['http://127.0.0.1.evil.example', 'localhost:4600', false],
  ['null', 'localhost:4600', false],
  ['http://localhost:4600', undefined, false],
  [undefined, '[', false],
])('a link from %s to %s: %s', (origin, host, isWelcome) => {
  expect(isOwnPage(origin, host)).toBe(isWelcome);
});
