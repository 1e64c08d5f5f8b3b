/*
 * Compares the labels made from typical user agents, and expects null where no mark is known.
 */
import { expect, test } from 'vitest';
import { describeDevice } from './describeDevice';

const webKit = 'AppleWebKit/537.36 (KHTML, like Gecko)';

// Edge also names Chrome and Safari, and Android also names Linux, so these cases fail when the
// marks are tried in another order.
test.each([
  [`Mozilla/5.0 (X11; Linux x86_64) ${webKit} Chrome/140.0.0.0 Safari/537.36`, 'Chrome on Linux'],
  [
    `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${webKit} Chrome/140.0.0.0 Safari/537.36 Edg/140.0.0.0`,
    'Edge on Windows',
  ],
  [`Mozilla/5.0 (Linux; Android 10; K) ${webKit} Chrome/140.0.0.0 Mobile Safari/537.36`, 'Chrome on Android'],
  [
    `Mozilla/5.0 (iPhone; CPU iPhone OS 18_5 like Mac OS X) ${webKit} Version/18.5 Mobile Safari/604.1`,
    'Safari on iPhone',
  ],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10.15; rv:142.0) Gecko/20100101 Firefox/142.0', 'Firefox on Mac'],
  ['a tool', null],
])('%s', (userAgent, label) => {
  expect(describeDevice(userAgent)).toBe(label);
});
