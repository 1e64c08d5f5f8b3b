/*
 * Checks the helpers shared by the operator's framed pages: which addresses may be framed, which
 * origins belong to the page, the site or the maker, when a visit is renewed, and how messages and
 * lengths are read. The origin tests depend on the settings, which are set anew before each test.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { parseSettings, setSettings } from '../../core/settings';
import {
  buildCashierOriginAllowlist,
  clampLength,
  isMakerSiteOrigin,
  readPageMessage,
  sessionRefreshDelay,
  toPositiveNumber,
  toWebAddress,
} from './operatorPage';

beforeEach(() => {
  // Capital letters are there on purpose, as origins and host names have to match in lower case.
  const settings = {
    serverSocketUrl: '/socket',
    graphqlUrl: '/graphql',
    siteBaseUrl: 'https://www.Site.example:8443/poker',
    makerSiteDomain: 'Maker.example',
  };
  setSettings(parseSettings(settings, 'https://play.example/'));
});

// The address comes back in the URL parser's form, with a lower-case host and a closing slash.
// Relative addresses are refused, even those that name a host.
it.each([
  ['https://Pages.example/chat?id=1', 'https://pages.example/chat?id=1'],
  [' http://127.0.0.1:5000 ', 'http://127.0.0.1:5000/'],
  ['javascript:alert(1)', null],
  [' java\nscript:alert(1)', null],
  ['data:text/html,<script>alert(1)</script>', null],
  ['blob:https://pages.example/1', null],
  ['/chat', null],
  ['//pages.example/chat', null],
  ['', null],
  [undefined, null],
])('takes %j for the web address %j', (address, expected) => {
  expect(toWebAddress(address)).toBe(expected);
});

describe('the origins that may speak', () => {
  it('are the page\'s and the site\'s, each with and without "www."', () => {
    expect([...buildCashierOriginAllowlist('http://127.0.0.1:5000/cashier')]).toEqual([
      'http://127.0.0.1:5000',
      'http://www.127.0.0.1:5000',
      'https://www.site.example:8443',
      'https://site.example:8443',
    ]);
    // The refused address adds nothing, which leaves the site's origin and its twin.
    expect(buildCashierOriginAllowlist('javascript:alert(1)').size).toBe(2);
  });

  // A subdomain counts only behind a dot, so "notmaker.example" fails although it ends in the same
  // letters.
  it.each([
    ['https://maker.example', true],
    ['https://pay.maker.example:444', true],
    ['https://notmaker.example', false],
    ['https://maker.example.evil.test', false],
    ['null', false],
    ['', false],
  ])("are the maker's: %s, %s", (origin, expected) => {
    expect(isMakerSiteOrigin(origin)).toBe(expected);
  });
});

const now = Date.parse('2026-05-01T12:00:00Z');

// From 600 seconds the margin of 30 is taken, leaving 570,000 ms. From 20 seconds that would be
// negative, so the shortest delay of 5,000 applies. A lifetime of 0 counts as not given, and the
// end time is used instead.
it.each([
  [{ ttlSeconds: 600 }, 570_000],
  [{ ttlSeconds: 20 }, 5_000],
  [{ ttlSeconds: 0, expiresAt: '2026-05-01T12:10:00Z' }, 570_000],
  [{ expiresAt: '2026-05-01T11:00:00Z' }, 5_000],
  // Not at once, and then again and again.
  [{ ttlSeconds: 90 * 86_400 }, 2 ** 31 - 1],
  [{ expiresAt: 'soon' }, null],
  [{ expiresAt: null, ttlSeconds: null }, null],
])('renews a visit with %j after %s ms', (visit, delay) => {
  expect(sessionRefreshDelay(visit, now)).toBe(delay);
});

it('reads messages that are records or the JSON of one', () => {
  expect(readPageMessage('{"type":"a"}')).toEqual({ type: 'a' });
  expect(readPageMessage({ type: 'a' })).toEqual({ type: 'a' });
  // Broken JSON, lists, texts and numbers are all no records, whether they arrive parsed or not.
  for (const data of ['{', '[]', '"text"', null, 5, []]) expect(readPageMessage(data)).toBeNull();
});

it('keeps lengths within their range', () => {
  const range = { least: 320, most: 480, usual: 400 };
  // 350.2 is rounded up to 351, 1000 and "100" are moved to the nearest bound, and whatever isn't
  // a positive finite number gives the usual 400.
  const lengths = [350.2, 1000, '100', 0, -5, 'wide', null, Infinity];
  expect(lengths.map((length) => clampLength(toPositiveNumber(length), range))).toEqual([
    351, 480, 320, 400, 400, 400, 400, 400,
  ]);
});
