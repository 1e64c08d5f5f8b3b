/*
 * Tests reading a catalog and the talk with the server about it. The first part feeds plain
 * objects to the parser and checks order, limits and refusals. The second drives a protocol object
 * whose `send` only records messages, while the tests play the server by calling its handlers.
 * Time is faked, and the record, the connection and the protocol are set anew before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AvatarCatalogProtocol } from './AvatarCatalogProtocol';
import { findCatalogAvatarByUrl } from './findCatalogAvatar';
import { parseAvatarCatalog } from './parseAvatarCatalog';

const rule = { allowInsecure: false };
const avatar = (avatarId: string, change = {}) => ({
  avatarId,
  name: avatarId,
  position: 0,
  avatarUrl: `https://pictures.test/${avatarId}.png`,
  ...change,
});
const group = (id: string, avatars: unknown[], change = {}) => ({ id, name: id, position: 0, avatars, ...change });
const catalogOf = (...groups: unknown[]) => ({ revision: '1', groups });
const many = <T>(count: number, create: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => create(i));

test('a catalog is put in order, and equal positions stay as they came', () => {
  const groups = [
    group('b', [avatar('late', { position: 2 }), avatar('early', { position: 1 }), avatar('also', { position: 1 })]),
    group('a', [avatar('first')]),
  ];
  // Both groups have position 0, so "b" stays first. Inside it "early" and "also" share position 1
  // and keep their order before "late" with 2.
  const catalog = parseAvatarCatalog(catalogOf(...groups), rule);
  expect(catalog.avatars.map(({ avatarId }) => avatarId)).toEqual(['early', 'also', 'late', 'first']);
  // Surrounding spaces, capitals in the scheme and the default port 443 make no difference. The
  // group's ID isn't in the input: the parser adds it.
  expect(findCatalogAvatarByUrl(catalog, ' HTTPS://pictures.test:443/late.png ')?.groupId).toBe('b');
  expect(findCatalogAvatarByUrl(catalog, './late.png')).toBeUndefined();
});

// 64 groups and 500 avatars are the limits themselves; the refusals below begin at 65 and 501.
test('the largest catalog is taken', () => {
  const groups = many(64, (index) => group(`g${index}`, index === 0 ? many(500, (place) => avatar(`a${place}`)) : []));
  expect(parseAvatarCatalog(catalogOf(...groups), rule).avatars).toHaveLength(500);
});

// Each row gives a part of the expected message. The 501 entries are empty objects, so their
// number must be refused before their fields are read.
test.each<[string, unknown]>([
  ['avatar catalog must be an object.', []],
  ['revision must be a string.', { groups: [] }],
  ['groups must be a bounded array.', catalogOf(...many(65, (index) => group(`g${index}`, [])))],
  ['Duplicate group ID: a.', catalogOf(group('a', []), group('a', []))],
  ['groups[0].avatars must be an array.', catalogOf({ ...group('a', []), avatars: null })],
  [
    'Avatar catalog exceeds the maximum entry count.',
    catalogOf(
      group(
        'a',
        many(501, () => ({})),
      ),
    ),
  ],
  ['Duplicate avatar ID: x.', catalogOf(group('a', [avatar('x')]), group('b', [avatar('x')]))],
  ['groups[0].avatars[0].name must not contain surrounding', catalogOf(group('a', [avatar('x', { name: ' x' })]))],
  ['groups[0].avatars[0].name has an invalid length.', catalogOf(group('a', [avatar('x', { name: '  ' })]))],
  ['groups[0].position must be a non-negative safe integer.', catalogOf(group('a', [], { position: -1 }))],
  ['avatarUrl must be an absolute HTTPS URL.', catalogOf(group('a', [avatar('x', { avatarUrl: './x.png' })]))],
  ['avatarUrl must be a credential-free HTTPS URL.', catalogOf(group('a', [avatar('x', { avatarUrl: 'http://x/y' })]))],
  ['a credential-free HTTPS URL.', catalogOf(group('a', [avatar('x', { avatarUrl: 'https://me@x.test/' })]))],
])('refused as a whole: %s', (message, catalog) => {
  expect(() => parseAvatarCatalog(catalog, rule)).toThrow(message);
});

const sent: [event: string, data: Record<string, unknown>][] = [];
let isConnected = true;
let protocol: AvatarCatalogProtocol;

beforeEach(() => {
  // Must come before the protocol is created: it is handed `setTimeout` and `Date.now` as they are
  // at that moment, and would otherwise keep the real ones.
  vi.useFakeTimers();
  sent.length = 0;
  isConnected = true;
  protocol = new AvatarCatalogProtocol({
    ...rule,
    timers: { now: Date.now, setTimeout, clearTimeout: (timer) => clearTimeout(timer as never) },
    serverClock: Date,
    // `push` returns the new length, so a recorded message answers true. Without a connection
    // nothing is recorded and the answer is false.
    send: (event, data) => isConnected && sent.push([event, data]) > 0,
  });
});
afterEach(() => void vi.useRealTimers());

async function loadCatalog(): Promise<void> {
  // The question goes first, since a catalog that nobody asked for is ignored. The cache must be
  // empty here, or no question is sent.
  const answer = protocol.requestCatalog();
  protocol.handleCatalog(catalogOf(group('a', [avatar('fox')])));
  await answer;
}

test('one question serves all who ask, and its answer is kept', async () => {
  // Nobody has asked yet, so this catalog must not be kept.
  protocol.handleCatalog(catalogOf());
  expect(protocol.getCachedCatalog()).toBeNull();
  const answers = Promise.all([protocol.requestCatalog(), protocol.refreshCatalog()]);
  protocol.handleCatalog(catalogOf(group('a', [avatar('fox')])));
  const [catalog] = await answers;
  // The very same object comes from the cache, which is why only one message has been sent in the
  // end.
  expect(await protocol.requestCatalog()).toBe(catalog);
  expect(sent).toEqual([['requestAvatarCatalog', {}]]);
});

test('a choice is settled by its own answer only', async () => {
  await loadCatalog();
  const choice = protocol.selectAvatar('fox');
  const [event, { requestId }] = sent.at(-1)!;
  // "s0" is the session's number, still 0 because nothing has been reset.
  expect([event, String(requestId).startsWith('avatar-select-s0-')]).toEqual(['selectPredefinedAvatar', true]);
  expect(protocol.handleAvatarUpdate({ requestId: 'other', avatarUrl: 'https://x.test/a' })).toBe(false);
  // The ID is right, but the space before the address makes the message invalid: the choice goes
  // on waiting.
  expect(protocol.handleAvatarUpdate({ requestId, avatarUrl: ' https://x.test/a' })).toBe(false);
  expect(protocol.handleAvatarUpdate({ requestId, avatarUrl: 'https://x.test/a' })).toBe(true);
  await expect(choice).resolves.toBeUndefined();
});

test('what goes wrong reaches whoever waits', async () => {
  await loadCatalog();
  await expect(protocol.selectAvatar('wolf')).rejects.toThrow('Select an avatar from the current server catalog.');

  const refused = protocol.selectAvatar('fox');
  const { requestId } = sent.at(-1)![1];
  // The code would drop the catalog, but the ID belongs to no choice made here, so the catalog
  // stays.
  protocol.handleAvatarUpdateFailure({ requestId: 'other', code: 'STALE_AVATAR_CATALOG' });
  expect(protocol.getCachedCatalog()).not.toBeNull();
  // Now the ID fits: the choice fails with the trimmed text, and the catalog is dropped.
  protocol.handleAvatarUpdateFailure({ requestId, code: 'STALE_AVATAR_CATALOG', error: ' Gone ' });
  await expect(refused).rejects.toThrow(/^Gone$/);
  expect(protocol.getCachedCatalog()).toBeNull();

  // The refusal above emptied the cache, and without a catalog no avatar can be chosen.
  await loadCatalog();
  const unanswered = protocol.selectAvatar('fox');
  // Exactly the time that the protocol waits for an answer.
  vi.advanceTimersByTime(15_000);
  await expect(unanswered).rejects.toThrow('Avatar selection timed out.');

  // `refreshCatalog` asks again although a catalog is cached, and the choice can still use the
  // cached one meanwhile.
  const interrupted = [protocol.refreshCatalog(), protocol.selectAvatar('fox')];
  protocol.reset('The link is gone.');
  for (const request of interrupted) await expect(request).rejects.toThrow('The link is gone.');
  // The reset has emptied the cache too, so this request has to be sent, and fails at once instead
  // of after the timeout.
  isConnected = false;
  await expect(protocol.requestCatalog()).rejects.toThrow('Not connected to poker server.');
});
