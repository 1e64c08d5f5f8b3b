/*
 * Feeds server events to a test handler that has a real tournament desk, and checks where a
 * knocked-out player's place is told: at his table, in a notice that stays in the main window, or
 * nowhere. The scenarios differ mostly in order: whether the word of his place comes before or
 * after he loses the table, reads the place, or is seen with chips again. The shared client is
 * replaced before each test, and the helpers read it when they are called. Expectations look at
 * listKept for the main window and at the room state for the table.
 */
import { QueryClient } from '@tanstack/react-query';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import { isPlaceUnread } from '../../core/rooms/presence';
import { ToastQueue } from '../../ui/ToastQueue';
import { createTournamentDesk } from '../createTournamentDesk';

let client: TestHandler;
const receive = (type: string, event: string, data: unknown): void =>
  client.environment.socket.receive(type, event, data);

/** What stays in the main window until he closes it. */
const listKept = (): string[] => client.notices.filter(({ options }) => options?.persist).map(({ message }) => message);

/**
 * Must run before receive or listKept, since it is what fills client. Signing in is part of it, so
 * a test starts with a player who is already known.
 */
function open(isMobileLayout = false): void {
  client = createTestHandler({
    createTournaments: (context) => createTournamentDesk(context, new QueryClient()),
    isMobileLayout,
  });
  client.signIn();
}

describe('on a telephone the place that a player has not read yet, when his table says something else,', () => {
  beforeEach(() => {
    open(true);
    const roomState = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players: [] };
    receive('room', 'joinInClient', createTableFrame('r1', { roomState }));
    client.handler.setSection('lobby_home');
    const status = { roomId: 'r1', tournamentGameId: 'g', eliminated: true, position: 7, message: 'You are 7th' };
    receive('room', 'tournamentEliminationStatus', status);
    receive('app', 'serverMessage', { message: 'This table is closed.', scope: 'room', roomId: 'r1' });
  });

  it('waits for him at his table', () => {
    // Two messages for the same room have arrived, and the later one may hold pendingNotification.
    // The place may sit in either slot, as long as it has not been lost.
    const { eliminationNotice, pendingNotification } = client.handler.getRoomState('r1')!;
    expect([eliminationNotice, pendingNotification?.message]).toContain('You are 7th');
  });

  it('stays in sight until he closes it when the tournament ends, and its tables go', () => {
    // This event names no room. The game id g is what ties it to table r1, where the place is
    // still unread.
    receive('tournament', 'tournamentEnded', { tournamentGameId: 'g', name: 'Sunday', position: 7 });
    expect(listKept()).toEqual([expect.stringContaining('"position":7')]);
  });
});

describe('the place of a player who is knocked out', () => {
  const me = { userId: 'u1', username: 'north', seatIndex: 0, balance: 9 };
  let version: number;

  // Sends one table frame. The version goes up with each call, so a frame is newer than those
  // before it; beforeEach sets it back to 0. An empty players list means that he has no seat, and
  // [me] that he sits there with 9 chips. Hand, tournament and room stay h1, g and r1 unless a
  // test says otherwise.
  function tell(event: string, players: object[], { handId = 'h1', tournamentGameId = 'g', roomId = 'r1' } = {}): void {
    version += 1;
    const state = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId, players };
    const numbers = { seq: version, stateVersion: version };
    receive('room', event, createTableFrame(roomId, { ...numbers, handId, state, roomState: state }));
  }

  // Names no room, so it can also come when r1 is gone, and has to be matched by its game id.
  const knockOut = (): void =>
    receive('room', 'tournamentEliminationStatus', {
      tournamentGameId: 'g',
      eliminated: true,
      position: 7,
      message: 'You are 7th',
    });
  const closeTable = (): void => receive('room', 'leaveSuccessful', { roomId: 'r1' });

  // The handler is kept and gets a new link. What the table shows afterwards depends on the event
  // that follows: a join, a refusal or nothing.
  function reconnect(): void {
    client.environment.socket.drop();
    client.signIn();
  }

  beforeEach(() => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    open();
    version = 0;
    tell('joinInClient', [me]);
    client.environment.timers.advance(3000);
  });

  // Each case ends with r1 no longer showing tournament g, by another way and with the knock-out
  // before or after the loss. The outcome has to be the same: one kept notice with the server's
  // own words.
  it.each<[string, () => void]>([
    [
      'closed by the server',
      () => {
        knockOut();
        closeTable();
      },
    ],
    [
      'closed after it has shown his chips once more',
      () => {
        knockOut();
        // Still hand h1, the hand in which he went out. Chips in such a late frame must not count
        // as buying back in; a frame of hand h2 does, further down.
        tell('stateUpdate', [me]);
        closeTable();
      },
    ],
    [
      'gone when his link is back',
      () => {
        reconnect();
        knockOut();
        receive('room', 'joinFailed', { roomId: 'r1', code: 'ROOM_NOT_FOUND' });
        client.environment.timers.advance(2000);
      },
    ],
    [
      'gone before the word comes',
      () => {
        reconnect();
        receive('room', 'joinFailed', { roomId: 'r1', code: 'ROOM_NOT_FOUND' });
        client.environment.timers.advance(2000);
        knockOut();
      },
    ],
    [
      'given to the next tournament',
      () => {
        tell('stateUpdate', []);
        knockOut();
        tell('joinInClient', [me], { tournamentGameId: 'g2' });
      },
    ],
    [
      'replaced by one at which he only watches',
      () => {
        tell('stateUpdate', []);
        knockOut();
        tell('joinInClient', [], { roomId: 'r2' });
      },
    ],
  ])('stays in the main window until he closes it, when his table is %s', (_, happen) => {
    happen();
    // Makes sure that the scenario really took the table away. It passes with undefined when r1 is
    // gone and with g2 when the next tournament has it.
    expect(client.handler.getRoomState('r1')?.tournamentGameId).not.toBe('g');
    expect(listKept()).toEqual(['You are 7th']);
  });

  it('is told no more when he has read it, and has closed his table', () => {
    tell('stateUpdate', []);
    knockOut();
    // Clearing pendingNotification stands for the player closing the message at his table. The
    // second knockOut then repeats what he has read, after he has left by his own request.
    client.handler.updateRoomState({ roomId: 'r1', state: { pendingNotification: null } });
    client.handler.requestLeaveRoom('r1');
    knockOut();
    expect(listKept()).toEqual([]);
  });

  it('stays in the main window, too, when he hears only of the end after a lost link', () => {
    reconnect();
    // Table r9 is not one of his, so the place must be found by the game id. The expected text is
    // the translation key followed by its parameters.
    receive('tournament', 'tournamentEnded', { roomId: 'r9', tournamentGameId: 'g', name: 'Sunday', position: 7 });
    expect(listKept()).toEqual(['Notifications:tournament.endedWithPosition {"name":"Sunday","position":7}']);
  });

  it('is read at his table when that still shows his chips after a lost link', () => {
    reconnect();
    knockOut();
    // The table, rejoined in hand h5, still has him with chips, so the knock-out that came first
    // is held back. It shows when an update of that table comes without him.
    tell('joinSuccessful', [me], { handId: 'h5' });
    expect(client.handler.getRoomState('r1')?.tournamentEliminated).toBeFalsy();
    tell('stateUpdate', [], { handId: 'h5' });
    expect(client.handler.getRoomState('r1')?.pendingNotification?.message).toBe('You are 7th');
  });

  // Three signs that he is in again. Closing the table afterwards is the real check: a place still
  // waiting would now move to the main window, as in the cases above.
  it.each<[string, () => void]>([
    [
      'plays the next hand',
      () => {
        knockOut();
        tell('stateUpdate', [me], { handId: 'h2' });
      },
    ],
    [
      'has chips again',
      () => {
        // The hand stays h1 here. What tells of the new chips is the balance, which goes from 0 to
        // 9.
        tell('stateUpdate', [{ ...me, balance: 0 }]);
        knockOut();
        tell('stateUpdate', [me]);
      },
    ],
    [
      'plays at another table',
      () => {
        knockOut();
        tell('joinInClient', [me], { roomId: 'r2' });
      },
    ],
  ])('is no longer told when he has bought back in, and %s', (_, happen) => {
    happen();
    closeTable();
    expect(listKept()).toEqual([]);
  });

  const read = (): void => client.handler.updateRoomState({ roomId: 'r1', state: { pendingNotification: null } });
  const end = (position = 7): void =>
    receive('tournament', 'tournamentEnded', { roomId: 'r9', tournamentGameId: 'g', name: 'Sunday', position });

  // Once read, the place must stay read, whether r1 is still there, closed, or left for another
  // table. The end of the tournament is then told in a passing notice whose position is null,
  // without the place.
  it.each<[string, () => void]>([
    ['watches on', () => {}],
    ['has gone', closeTable],
    ['watches another table', () => tell('joinSuccessful', [], { roomId: 'r2' })],
  ])(
    'is told no more when the server repeats it, or the tournament ends, to a player who has read it and %s',
    (_, go) => {
      tell('stateUpdate', []);
      knockOut();
      read();
      go();
      knockOut();
      expect(client.model.getState().joinedRooms.filter(isPlaceUnread)).toEqual([]);
      end();
      expect(listKept()).toEqual([]);
      expect(client.notices.at(-1)?.message).toBe('Notifications:tournament.ended {"name":"Sunday","position":null}');
    },
  );

  it('is told again when he has bought back in, and is out in the same place', () => {
    tell('stateUpdate', []);
    knockOut();
    read();
    // Hand h2 with him and h3 without him lie between the two knock-outs. That makes the second a
    // new one, although its place and words equal those he has read.
    tell('stateUpdate', [me], { handId: 'h2' });
    tell('stateUpdate', [], { handId: 'h3' });
    knockOut();
    expect(client.handler.getRoomState('r1')?.pendingNotification?.message).toBe('You are 7th');
  });

  it('stays in the main window, once, when he has won while he was away', () => {
    reconnect();
    receive('room', 'joinFailed', { roomId: 'r1', code: 'ROOM_NOT_FOUND' });
    client.environment.timers.advance(2000);
    // The same end comes twice, and must leave one notice.
    for (let times = 0; times < 2; times += 1) end(1);
    expect(listKept()).toEqual(['Notifications:tournament.endedWithPosition {"name":"Sunday","position":1}']);
  });

  it('is told beside the same one in the next tournament of that name', () => {
    const toasts = new ToastQueue();
    closeTable();
    for (const tournamentGameId of ['g', 'g2'])
      receive('tournament', 'tournamentEnded', { tournamentGameId, name: 'Sunday', position: 7 });
    // Both notices have the same text, since name and place are equal and just the game id
    // differs. A real queue is used to show that it doesn't merge them into one.
    for (const { message, options } of client.notices) toasts.enqueue(message, options);
    expect(toasts.getState().filter(({ options }) => options.persist)).toHaveLength(2);
  });

  it('is told once when a notice of the server has said it after a lost link', () => {
    closeTable();
    const notice = { messageKey: 'tournament.eliminated', params: { name: 'Sunday', position: 7 } };
    // The server's notice comes first and carries the game id. The end that follows must add
    // nothing, so the one kept text is that of the notice.
    receive('app', 'serverMessage', { ...notice, tournamentGameId: 'g' });
    end();
    expect(listKept()).toEqual([expect.stringContaining('tournament.eliminated')]);
  });

  const sayInNotice = (position: number | null): void => {
    const notice = { messageKey: 'tournament.eliminated', params: { name: 'Sunday', position } };
    receive('app', 'serverMessage', { ...notice, tournamentGameId: 'g' });
  };
  const refuseTable = (): void => {
    receive('room', 'joinFailed', { roomId: 'r1', code: 'ROOM_NOT_FOUND' });
    client.environment.timers.advance(2000);
  };

  // The last value is the number of kept notices. The place must be told at one spot: 0 kept means
  // one joined room with the place unread, and 1 kept means no such room.
  it.each<[string, () => void, () => void, number]>([
    ['his table still says it', () => tell('stateUpdate', []), () => {}, 0],
    ['his table still says it, and is closed', () => tell('stateUpdate', []), refuseTable, 0],
    ['his table showed his chips to the end', () => {}, refuseTable, 1],
  ])('is told once when a notice repeats it after a lost link, and %s', (_, lose, comeBack, kept) => {
    lose();
    knockOut();
    reconnect();
    sayInNotice(7);
    comeBack();
    expect(listKept()).toHaveLength(kept);
    expect(client.model.getState().joinedRooms.filter(isPlaceUnread)).toHaveLength(1 - kept);
  });

  it('is told in every notice that may say something else than his table', () => {
    tell('stateUpdate', []);
    knockOut();
    read();
    // The 7 equals what he has read at his table and is dropped. The two without a place and the
    // two with 6 are kept, even where they repeat, which makes 4.
    for (const position of [7, null, null, 6, 6]) sayInNotice(position);
    expect(listKept()).toHaveLength(4);
  });

  it.each<[string, () => void]>([
    ['his table', () => tell('stateUpdate', [me], { handId: 'h2' })],
    ['the server', () => receive('room', 'tournamentEliminationStatus', { tournamentGameId: 'g', eliminated: false })],
  ])('is told in a notice, too, when %s has said that he is in again', (_, sayIn) => {
    // He has read place 7, then the table or the server says that he is in again. That must undo
    // the reading, so a notice with the same 7 counts as news.
    tell('stateUpdate', []);
    knockOut();
    read();
    sayIn();
    reconnect();
    sayInNotice(7);
    expect(listKept()).toHaveLength(1);
  });

  it.each([
    ['he has looked elsewhere', false, ['Notifications:tournament.endedWithPosition {"name":"Sunday","position":2}']],
    ['but not what he has seen there, though the server says it again', true, []],
  ])('stays in the main window when the last table has closed: %s', (_, isSeen, kept) => {
    // Hides the outer end. It gives a ranking instead of a position, and the 2 in the expected
    // text comes from the entry of north, the player's own name. That 2 also replaces the 7 of the
    // earlier knock-out.
    const end = (): void => {
      const rankingData = [
        { username: 'east', position: 1 },
        { username: 'north', position: 2 },
      ];
      receive('tournament', 'tournamentEnded', { roomId: 'r1', tournamentGameId: 'g', name: 'Sunday', rankingData });
    };
    knockOut();
    end();
    if (isSeen) {
      // Clearing resultNotice stands for closing the result at the table. The repeated end must
      // not make it unread again.
      client.handler.updateRoomState({ roomId: 'r1', state: { resultNotice: null } });
      end();
    }
    // The client asks to leave by itself within these 25 seconds. The server's answer, closeTable,
    // comes after that request.
    client.environment.timers.advance(25_000);
    expect(client.environment.socket.find('room/leave')).toBeDefined();
    closeTable();
    expect(listKept()).toEqual(kept);
  });
});
