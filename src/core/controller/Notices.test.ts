import { beforeEach, describe, expect, it } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../testing/createTestHandler';
import type { Notice } from './operations';

let test: TestHandler;
beforeEach(() => {
  test = createTestHandler();
  test.signIn();
  test.handler.joinRoom('r1');
  test.handler.handleRoomJoinSuccessful(createTableFrame('r1'));
});

const shown = (): string[] => test.notices.map(({ message }) => message);
const room = (roomId = 'r1') => test.handler.getRoomState(roomId)!;

describe('a server notice', () => {
  it.each([
    { notice: 'Hello', text: 'Hello' },
    { notice: { message: 'a &lt;b&gt; &amp;lt; &quot;c&quot;\\n' }, text: 'a <b> &lt; "c"' },
    { notice: { data: { message: 'inner' } }, text: 'inner' },
    { notice: {}, text: 'Server Message' },
    { notice: null, text: 'Server Message' },
    {
      notice: { messageKey: 'tournament.levelUp', params: { level: 2 } },
      text: 'Notifications:tournament.levelUpNoAnte {"level":2}',
    },
  ])('reads $text', ({ notice, text }) => {
    test.handler.handleServerMessage(notice);
    expect(shown()).toEqual([text]);
  });

  it("falls back to the server's own words, then to the key", () => {
    test = createTestHandler({ texts: { t: (key) => key, hasText: () => false } });
    test.handler.handleServerMessage({ messageKey: 'news', message: 'In words' });
    test.handler.handleServerMessage({ messageKey: 'news' });
    expect(shown()).toEqual(['In words', 'news']);
  });

  it('has its text also before the sign-in', () => {
    test = createTestHandler({ texts: { t: (key) => key, hasText: (key) => key.startsWith('Login:') } });
    test.handler.handleServerMessage({ messageKey: 'refusals.serverFault', message: 'In words' });
    expect(shown()).toEqual(['Login:refusals.serverFault']);
  });

  it('goes to its table where that is joined', () => {
    test.handler.handleServerMessage({ message: 'Break', scope: 'room', roomId: 'r1' });
    expect(room().pendingNotification).toMatchObject({ message: 'Break', type: 'SYSTEM_INFO' });
    expect(shown()).toEqual([]);
    test.handler.handleServerMessage({ message: 'Break', scope: 'room', roomId: 'elsewhere' });
    expect(shown()).toEqual(['Break']);
  });

  it('of an elimination is always shown, until the player closes it', () => {
    test.handler.updateUserSettings({ notificationFrequency: 0 });
    test.handler.handleServerMessage({ message: 'Out', type: 'tournament_eliminated' });
    test.handler.handleServerMessage({ message: 'News', type: 'SYSTEM_INFO' });
    expect(test.notices).toEqual([
      {
        message: 'Out',
        options: expect.objectContaining({ persist: true, preventDuplicate: false, variant: 'default' }),
      },
    ]);
  });
});

it('takes away what it has told one player before another can read it', () => {
  test.handler.setCloseSnackbar((key) => {
    if (key === undefined) test.notices.length = 0;
  });
  test.handler.handleServerMessage({ message: 'Out', type: 'tournament_eliminated' });
  const { id } = test.model.getState().user;
  test.handler.resetState();
  test.signIn({ id });
  expect(shown()).toEqual(['Out']);
  test.handler.resetState();
  test.signIn({ id: 'another' });
  expect(shown()).toEqual([]);
});

it.each([
  { id: 'u1', read: ['Out'] },
  { id: 'another', read: [] },
])('lets $id read $read of what u1 had not closed when the page started anew', ({ id, read }) => {
  const { environment } = test;
  test.handler.resetState();
  test = createTestHandler({}, environment);
  test.handler.setCloseSnackbar(() => void (test.notices.length = 0));
  test.handler.showNotification('Out');
  test.signIn({ id });
  expect(shown()).toEqual(read);
});

it('lets as many ordinary notices through as the player wants', () => {
  test.handler.updateUserSettings({ notificationFrequency: 0.5 });
  test.handler.showNotification('first');
  test.environment.timers.advance(1_199_999);
  test.handler.showNotification('too early');
  test.handler.showNotification('forced', {}, true);
  test.environment.timers.advance(1);
  test.handler.showNotification('in time');
  expect(shown()).toEqual(['first', 'forced', 'in time']);
});

describe('of his tables, two in windows of their own and "main" in the main one,', () => {
  beforeEach(() => {
    for (const roomId of ['r2', 'main']) test.handler.handleRoomJoinSuccessful(createTableFrame(roomId));
    test.windows.add('r2');
    test.handler.setSection('poker_single_room_view:main');
  });

  it.each<[Omit<Notice, 'message'>, string[], boolean]>([
    [{}, [], true],
    [{ roomId: 'r1' }, ['r1'], true],
    [{ roomId: 'main' }, [], true],
    [{ roomId: 'r1', scope: 'room' }, ['r1'], false],
    [{ roomId: 'main', scope: 'room' }, ['main'], false],
    [{ roomId: 'gone', scope: 'room' }, [], true],
    [{ urgency: 'urgent' }, ['r1', 'r2'], true],
    [{ urgency: 'urgent', roomId: 'r1' }, ['r2'], true],
    [{ urgency: 'urgent', roomId: 'main' }, ['r1', 'r2'], false],
  ])('%o is said at %j, in the main window: %s', (notice, tables, isInMainWindow) => {
    test.handler.tell({ message: 'Hello', ...notice });
    const telling = ['r1', 'r2', 'main'].filter((roomId) => room(roomId).pendingNotification?.message === 'Hello');
    expect(telling).toEqual(tables);
    expect(shown()).toEqual(isInMainWindow ? ['Hello'] : []);
  });

  it('one that goes says why in its window, and closes it', () => {
    test.handler.tell({ message: 'Closed', roomId: 'r1', scope: 'room', isLastWord: true });
    expect([...test.windows]).toEqual(['r2']);
    expect(shown()).toEqual([]);
  });

  it('one whose window he has closed leaves it to the main one to tell him his place', () => {
    test.handler.updateUserSettings({ notificationFrequency: 0 });
    test.handler.handleServerMessage({ message: 'Out', type: 'TOURNAMENT_ELIMINATED', scope: 'room', roomId: 'r1' });
    expect(shown()).toEqual([]);
    for (let times = 0; times < 2; times += 1) test.handler.speakForTable('r1');
    expect(test.notices).toMatchObject([{ message: 'Out', options: { persist: true } }]);
  });
});
