/*
 * Runs Avatars in a client with a fake socket, hand-driven timers and a stubbed FileReader, and
 * checks what the player gets to see: the pictures in the model and the notices. Each test begins
 * signed in as u1, with the picture 'old' and one joined table. Requests go out through the
 * client's handler, the server's answers come in through the socket, and the promise and the list
 * of notices are compared afterwards. A choice and an upload share one group of tests, because
 * both have to settle by the same rules.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { gatherOperations } from '../../core/controller/gatherOperations';
import { parseSettings, setSettings } from '../../core/settings';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import type { FakeSocket } from '../../core/testing/FakeSocket';
import { AVATAR_MAX_BYTES } from './avatarFile';
import { Avatars } from './Avatars';

/** As much of the browser's as the client needs. */
class Reader extends EventTarget {
  result = '';

  /**
   * The result becomes, say, 'data:image/png;base64,QUJD', of which readAsBase64 keeps what
   * follows the comma: 'QUJD'. The event comes in a microtask, after this call has returned.
   */
  readAsDataURL(file: File): void {
    this.result = `data:${file.type};base64,QUJD`;
    queueMicrotask(() => this.dispatchEvent(new Event('load')));
  }
}

let client: TestHandler;
let socket: FakeSocket;

// The settings have to stand before the client is made, since the constructor of Avatars reads
// them.
beforeEach(() => {
  vi.stubGlobal('FileReader', Reader);
  const addresses = { serverSocketUrl: 'wss://a.test', graphqlUrl: 'https://a.test', siteBaseUrl: 'https://a.test' };
  setSettings(parseSettings({ ...addresses, makerSiteDomain: 'a.test' }, 'https://a.test/'));
  client = createTestHandler({ createAvatars: (context) => gatherOperations([new Avatars(context)]) });
  socket = client.signIn({ avatarUrl: 'old' });
  socket.receive('room', 'joinSuccessful', createTableFrame('r1'));
});
afterEach(() => void vi.unstubAllGlobals());

/**
 * A plain object under a cast: a size at the limit costs no memory, and only the fields that the
 * upload reads are there.
 */
const file = (type: string, size = 3): File => ({ name: 'me', type, size }) as File;
/**
 * A real timer, not one of the client's: by the time it fires, the microtasks of the stubbed
 * reader have run and the message has been handed over.
 */
const letFileBeRead = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));
const getNotices = (): string[] => client.notices.map(({ message }) => message);
/**
 * The player's own picture comes first, then those at the first table in the order of its players.
 */
const getFaces = (): (string | undefined)[] => {
  const { joinedRooms, user } = client.model.getState();
  return [user.avatarUrl, ...joinedRooms[0]!.players.map(({ avatarUrl }) => avatarUrl)];
};

// An update without a userId counts as the player's own, and the address is trimmed. A blank
// address changes nothing.
test.each([
  ['of the player', { avatarUrl: ' new ' }, ['new', 'new', undefined]],
  ['of somebody else', { avatarUrl: 'new', userId: 'u2' }, ['old', undefined, 'new']],
  ['that is none', { avatarUrl: ' ', userId: 'u1' }, ['old', undefined, undefined]],
])('a new picture %s is shown wherever its owner is, without a word', (_whose, update, faces) => {
  socket.receive('player', 'avatarUpdate', update);
  expect(getFaces()).toEqual(faces);
  expect(getNotices()).toEqual([]);
});

test.each([
  ['image/webp', 3, 'Only jpg, png, bmp and gif avatar images are allowed.'],
  ['image/png', AVATAR_MAX_BYTES + 1, 'Avatar file exceeds 3 Megabytes.'],
])('%s of %i bytes is refused before it is sent', async (type, size, reason) => {
  await expect(client.handler.uploadAvatar(file(type, size))).rejects.toThrow(reason);
  expect(getNotices()).toEqual([reason]);
});

// The file has exactly the largest size allowed, 3,145,728 bytes, and passes. The 5 seconds of the
// break stay below the 15 that an upload waits. The second, identical answer finds no request
// under its id any more, so it adds no second notice.
test('an upload waits out a short break of the link, and ends with one word of its own', async () => {
  socket.drop();
  const upload = client.handler.uploadAvatar(file('image/jpeg', AVATAR_MAX_BYTES));
  await letFileBeRead();
  client.environment.timers.advance(5_000);
  const next = client.environment.socket;
  next.open();
  const sent = next.messages.find(({ event }) => event === 'updateAvatar');
  expect(sent?.data).toMatchObject({ filename: 'me', mimeType: 'image/jpeg', contentBase64: 'QUJD' });
  const { requestId } = sent!.data as { requestId: string };
  next.receive('player', 'avatarUpdate', { requestId, userId: 'u1', avatarUrl: 'new' });
  await upload;
  next.receive('player', 'avatarUpdate', { requestId, userId: 'u1', avatarUrl: 'new' });
  expect(getNotices()).toEqual(['Notifications:settings.updatedSuccessfully']);
});

const catalog = {
  revision: '1',
  groups: [
    {
      id: 'g',
      name: 'Animals',
      position: 0,
      avatars: [{ avatarId: 'owl', name: 'Owl', position: 0, avatarUrl: 'https://pictures.test/owl.png' }],
    },
  ],
};

/**
 * The unsettled promise travels inside an object. Returned bare from an async function it would be
 * waited for, and the test could never send the answer.
 */
async function chooseOwl(): Promise<{ requestId: string; change: Promise<void> }> {
  const offered = client.handler.requestAvatarCatalog();
  socket.receive('player', 'avatarCatalog', catalog);
  await offered;
  const change = client.handler.selectPredefinedAvatar('owl');
  return { ...(socket.find('player/selectPredefinedAvatar')!.data as { requestId: string }), change };
}

/**
 * The message exists only after the file has been read, hence the wait before looking for its
 * requestId.
 */
async function upload(): Promise<{ requestId: string; change: Promise<void> }> {
  const change = client.handler.uploadAvatar(file('image/png'));
  await letFileBeRead();
  return { ...(socket.find('player/updateAvatar')!.data as { requestId: string }), change };
}

describe.each([
  ['choice', chooseOwl],
  ['upload', upload],
])('a %s of the player’s', (_kind, begin) => {
  test.each([
    ['by both names', { userId: 'u1' }],
    ['by its request alone', {}],
    ['without a name', { requestId: undefined }],
  ])('is settled %s', async (_how, names) => {
    const { requestId, change } = await begin();
    socket.receive('player', 'avatarUpdate', { requestId, ...names, avatarUrl: 'https://pictures.test/owl.png' });
    await change;
    expect(getNotices()).toEqual(['Notifications:settings.updatedSuccessfully']);
  });

  test('is refused once, also without a name', async () => {
    const { change } = await begin();
    socket.receive('player', 'avatarUpdateFailed', { message: 'Not this one' });
    await expect(change).rejects.toThrow('Not this one');
    expect(getNotices()).toEqual(['Not this one']);
  });

  // The address is the very one that was chosen, yet it belongs to u2, so the request must go on
  // to its time limit.
  test('waits on while somebody else gets a picture', async () => {
    const { change } = await begin();
    socket.receive('player', 'avatarUpdate', { userId: 'u2', avatarUrl: 'https://pictures.test/owl.png' });
    expect(getNotices()).toEqual([]);
    client.environment.timers.advance(15_000);
    await expect(change).rejects.toThrow('timed out');
  });
});

// Neither refusal finds a request that waits. The first is shown, trimmed; the second carries the
// prefix of a choice and is passed over in silence.
test('an upload that nobody answers is given up, and a late refusal still has its say', async () => {
  const upload = client.handler.uploadAvatar(file('image/gif'));
  client.environment.timers.advance(15_000);
  await expect(upload).rejects.toThrow('Avatar upload timed out.');
  socket.receive('player', 'avatarUpdateFailed', { requestId: 'avatar-1', message: ' Too late ' });
  socket.receive('player', 'avatarUpdateFailed', { requestId: 'avatar-select-s1-1-1', message: 'Of another session' });
  expect(getNotices()).toEqual(['Avatar upload timed out.', 'Too late']);
});
