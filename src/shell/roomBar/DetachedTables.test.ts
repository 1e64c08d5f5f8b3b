import { beforeEach, describe, expect, it } from 'vitest';
import { readSectionRequest, singleRoomSection } from '../../core/model/AppSection';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import { FakeTimers } from '../../core/testing/FakeTimers';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { DetachedTables, type DetachedTablesView, type TablePlace } from './DetachedTables';

/** A page with a room bar: what it asks for happens, and it is drawn until nothing changes any more. */
class Page {
  readonly left: string[] = [];
  readonly raised: string[] = [];
  readonly rested: string[] = [];
  readonly reserved: string[] = [];
  readonly issues: string[] = [];
  readonly said: string[] = [];
  readonly timers = new FakeTimers();
  readonly closedWindows = new Set<string>();
  /** Tables whose windows lie beside the one in front. */
  readonly besides = new Set<string>();
  readonly covered = new Set<string>();
  isWriting = false;
  /** Firefox does so unless the player has just clicked in the main window. */
  ignoresRaising = false;
  readonly tables: DetachedTables;
  view: DetachedTablesView = {
    userId: 'u1',
    joinedRooms: [],
    singleViewRoomId: null,
    section: 'lobby_home',
    frontWindowId: null,
    isAway: false,
    roomTransfer: null,
    setSection: (value) => {
      const { section, singleViewRoomId = this.view.singleViewRoomId } = readSectionRequest(value);
      this.view = { ...this.view, section, singleViewRoomId };
    },
    leaveRoom: (roomId) => void this.left.push(roomId),
    bringToMainView: (roomId) => this.view.setSection(singleRoomSection(roomId)),
    releaseTable: (released) => {
      const release = (room: IJoinedRoomState) => (room.roomId === released ? { ...room, isHeldBack: false } : room);
      this.view = { ...this.view, joinedRooms: this.view.joinedRooms.map(release) };
    },
    speakForTable: (room) => void this.said.push(room.pendingNotification!.message),
    onDetachedRoomsChange: () => {},
  };

  constructor(isMobileLayout = false) {
    this.tables = new DetachedTables({
      isMobileLayout,
      timers: this.timers,
      windows: {
        reserveDetachedWindow: (roomId) => {
          this.reserved.push(roomId);
          return true;
        },
        focusWindow: (roomId) => {
          if (this.closedWindows.has(roomId)) return false;
          this.raised.push(roomId);
          this.raiseWindow(roomId);
          return true;
        },
        focusPage: () => this.raiseWindow(null),
        isHidden: (roomId) =>
          this.view.frontWindowId !== (this.detached.includes(roomId) ? roomId : null) && !this.besides.has(roomId),
        isCovered: (roomId) => this.covered.has(roomId),
        uncover: (roomId) => this.covered.delete(roomId),
        isWriting: () => this.isWriting,
        restWhenRaised: (roomId) => this.rested.push(roomId),
        logDetachedIssue: (event, { roomId }) => this.issues.push(`${event} ${roomId}`),
      },
    });
  }

  get state() {
    const { tables, unseenRoomId } = this.tables.getState();
    return {
      popupBlockedRooms: new Set(this.listTables('blocked')),
      closedWindowRooms: new Set(this.listTables('closed')),
      windowNumbers: new Map([...tables].map(([roomId, { windowNumber }]) => [roomId, windowNumber])),
      unseenRoomId,
    };
  }

  get detached(): string[] {
    return this.listTables('ownWindow');
  }

  /** The table before the player. */
  get front(): string | null {
    return this.view.frontWindowId ?? this.shown;
  }

  /** The table in the main window. */
  get shown(): string | null {
    return this.view.section === 'poker_single_room_view' ? this.view.singleViewRoomId : null;
  }

  draw(change: Partial<DetachedTablesView> = {}): void {
    this.view = { ...this.view, ...change };
    let before;
    do {
      before = [this.view, this.tables.getState()];
      this.tables.follow(this.view);
    } while (before[0] !== this.view || before[1] !== this.tables.getState());
  }

  /** Joins the tables and reports their windows as drawn. */
  play(...joinedRooms: IJoinedRoomState[]): void {
    this.draw({ joinedRooms });
    for (const roomId of this.detached) this.tables.handleDetachedWindowReady(roomId);
    this.draw();
  }

  /** The player turns to the table's window, or to the main one, or away from them all. */
  turnTo(frontWindowId: DetachedTablesView['frontWindowId']): void {
    this.draw({ frontWindowId, isAway: frontWindowId === undefined });
  }

  /** The player turns to another program, beside which he could still see the window that he had before him. */
  goElsewhere(): void {
    this.draw({ isAway: true });
  }

  private listTables(place: TablePlace): string[] {
    return [...this.tables.getState().tables].filter(([, shown]) => shown.place === place).map(([roomId]) => roomId);
  }

  private raiseWindow(id: string | null): void {
    if (!this.ignoresRaising) this.view = { ...this.view, frontWindowId: id };
  }
}

const me = { userId: 'u1', username: 'north', seatIndex: 0, balance: 100 };

function table(roomId: string, fields: Partial<IJoinedRoomState> = {}): IJoinedRoomState {
  return { ...JoinedRoomStateFactory.createWithDefaults({ roomId, gameId: 'g1' }), joinSource: 'lobby', ...fields };
}

const seat = { players: [me], playerSeatIndex: 0 };
const tournament = { isTournamentTable: true, tournamentId: 't1' };
const turn = { ...seat, activePlayerId: 'u1' };

describe('tables with windows of their own', () => {
  let page: Page;
  beforeEach(() => {
    page = new Page();
  });

  it('gives every joined table a window, and takes it back when the table is left', () => {
    page.play(table('a'), table('b'));
    expect(page.detached).toEqual(['a', 'b']);
    page.play(table('b'));
    expect(page.detached).toEqual(['b']);
  });

  it('leaves no window to the tables of a mobile device', () => {
    page = new Page(true);
    page.play(table('a'));
    expect(page.detached).toEqual([]);
    expect(page.tables.isShownDetached('a')).toBe(false);
  });

  it.each([
    ['a cash table is left', { ...seat }, 'left'],
    ['a tournament goes on in the main window', { ...tournament, ...seat }, 'shown'],
    ['a tournament that the player is out of is left', { ...tournament, ...seat, tournamentEliminated: true }, 'left'],
    ['a tournament that the player only watches is left', tournament, 'left'],
    ['a tournament that has ended is left', { ...tournament, ...seat, tournamentEndedInfo: {} }, 'left'],
  ])('when the player closes the window: %s', (_name, fields, outcome) => {
    page.play(table('a', fields));
    page.tables.handleDetachedWindowClose('a');
    page.draw();
    expect(page.detached).toEqual([]);
    expect(page.left).toEqual(outcome === 'left' ? ['a'] : []);
    expect(page.shown).toBe(outcome === 'shown' ? 'a' : null);
  });

  it.each([
    ['its window', false, ['b'], null],
    ['the main window', true, [], 'b'],
  ])(
    'lets a tournament’s table that was played in %s be followed by the next there',
    (_name, isClosed, detached, shown) => {
      page.play(table('a', { ...tournament, ...seat }));
      if (isClosed) page.tables.handleDetachedWindowClose('a');
      page.draw();
      page.draw({
        joinedRooms: [table('b', { ...tournament, ...seat })],
        singleViewRoomId: isClosed ? 'b' : null,
        roomTransfer: { from: 'a', to: 'b' },
      });
      page.draw({ roomTransfer: null });
      expect(page.detached).toEqual(detached);
      expect(page.shown).toBe(shown);
    },
  );

  it('says in the main window what a table has to say whose window the player has closed', () => {
    const pendingNotification = { message: 'You will leave the table', type: 'SYSTEM_MESSAGE', timestamp: 1 };
    page.play(table('a', { ...seat, pendingNotification }));
    expect(page.said).toEqual([]);
    page.tables.handleDetachedWindowClose('a');
    page.tables.follow(page.view);
    expect(page.said).toEqual(['You will leave the table']);
  });

  it('starts afresh with a table that is joined again after its window was closed', () => {
    page.play(table('a'));
    page.tables.handleDetachedWindowClose('a');
    page.draw();
    expect(page.state.closedWindowRooms.has('a')).toBe(true);
    page.play();
    page.play(table('a'));
    expect(page.detached).toEqual(['a']);
    expect(page.state.closedWindowRooms.size).toBe(0);
  });

  it('shows a table in the main window when its popup is blocked, until the player detaches it', () => {
    page.draw({ joinedRooms: [table('a')] });
    page.tables.handleDetachedPopupBlocked('a');
    page.draw();
    expect(page.shown).toBe('a');
    expect(page.detached).toEqual([]);
    expect(page.state.popupBlockedRooms.has('a')).toBe(true);
    expect(page.issues).toEqual(['fallback_to_main_view a']);

    page.tables.toggleDetachedRoom('a');
    page.draw();
    expect(page.reserved).toEqual(['a']);
    expect(page.detached).toEqual(['a']);
    expect(page.state.popupBlockedRooms.size).toBe(0);
    expect(page.view.section).toBe('lobby_home');
  });

  it('gives up on a table that never comes to the main window', () => {
    page.draw({ joinedRooms: [table('a')] });
    page.view = { ...page.view, joinedRooms: [] };
    page.tables.follow(page.view);
    page.tables.handleDetachedPopupBlocked('a');
    page.draw();
    page.timers.advance(5000);
    expect(page.issues).toContain('fallback_timeout a');
    page.draw({ joinedRooms: [table('a')] });
    expect(page.shown).toBeNull();
  });

  it('lets the next table in the main window take the place of one that is detached', () => {
    page.draw({ joinedRooms: [table('c'), table('a'), table('b')] });
    page.tables.handleDetachedPopupBlocked('b');
    page.draw();
    page.tables.handleDetachedPopupBlocked('a');
    page.draw();
    expect(page.shown).toBe('a');
    page.tables.toggleDetachedRoom('a');
    page.draw();
    expect(page.shown).toBe('b');
  });

  it('opens a new window for a table whose window can no longer be raised', () => {
    page.play(table('a'));
    page.closedWindows.add('a');
    page.tables.selectRoom('a');
    page.draw();
    expect(page.issues).toEqual(['focus_failed a']);
    expect(page.detached).toEqual(['a']);
    expect(page.state.windowNumbers.get('a')).toBe(1);
  });

  it('moves the window along with a player whom the tournament moves', () => {
    page.play(table('a', tournament));
    page.draw({ roomTransfer: { from: 'a', to: 'b' } });
    page.draw({ joinedRooms: [table('b', tournament)] });
    expect(page.detached).toEqual(['b']);
  });

  it.each([
    [[table('a')], 'poker_single_room_view'],
    [[], 'lobby_poker_aof'],
    [[table('a'), table('b')], 'poker_grid_room_view'],
  ])('finds another place for the grid view', (joinedRooms, section) => {
    page.draw({ joinedRooms, section: 'poker_grid_room_view' });
    expect(page.view.section).toBe(section);
  });
});

describe('the table at which the player has to act', () => {
  const roomIds = ['a', 'b', 'c', 'd'];

  /** Which tables wait, or where the player goes by himself, and the table that he then has before him. */
  const evenings: [name: string, steps: string[]][] = [
    [
      'comes when he has acted, however often it has come before',
      ['a → a', 'a b → a', 'b → b', 'b a → b', 'a → a', 'a b → a', 'b → b'],
    ],
    ['is the one whose time ends first', ['b → b', 'b d → b', 'b d a → b', 'd a c → d', 'a c → a', 'c → c']],
    [
      'is not forced on him when he has gone away from it, until his next turn there',
      ['a → a', 'to the lobby → none', 'a b → b', 'a → b', 'nothing → b', 'a → a'],
    ],
    ['comes back when he has gone to act at another one first', ['a → a', 'a b → a', 'to b → b', 'a → a']],
    [
      'comes back when he has only pressed something at another one, and has acted since',
      ['b → b', 'a → a', 'to b → b', 'a c → c', 'a → a', 'to b → b', 'a b → b', 'a → a'],
    ],
  ];

  describe.each([
    ['in one window', true],
    ['in windows of their own', false],
  ])('%s', (_name, isMobileLayout) => {
    it.each(evenings)('%s', (_evening, steps) => {
      const page = new Page(isMobileLayout);
      const turnStarts = new Map<string, string>();
      const wait = (waiting: readonly string[]): void => {
        const startTime = new Date(page.timers.now()).toISOString();
        for (const roomId of roomIds) {
          if (!waiting.includes(roomId)) turnStarts.delete(roomId);
          else if (!turnStarts.has(roomId)) turnStarts.set(roomId, startTime);
        }
        const describeTurn = (roomId: string): Partial<IJoinedRoomState> =>
          turnStarts.has(roomId) ? { ...turn, turnTime: 20, currentTurnStartTime: turnStarts.get(roomId) } : seat;
        page.play(...roomIds.map((roomId) => table(roomId, describeTurn(roomId))));
      };
      const goTo = (place: string): void => {
        if (place === 'the lobby') page.tables.goToLobby();
        else page.tables.selectRoom(place);
        page.turnTo(page.detached.includes(place) ? place : null);
      };

      wait([]);
      page.turnTo(null);
      const seen = steps.map((step) => {
        const [happens = ''] = step.split(' → ');
        page.timers.advance(1000);
        const place = happens.split('to ')[1];
        if (place) goTo(place);
        else wait(happens.split(' '));
        return `${happens} → ${page.front ?? 'none'}`;
      });
      expect(seen).toEqual(steps);
    });
  });
});

describe('raising the table at which the player has to act', () => {
  let page: Page;
  beforeEach(() => {
    page = new Page();
    page.play(table('a'), table('b'), table('c'));
  });

  it('lets its window rest, which comes by itself', () => {
    page.play(table('a', turn), table('b', turn), table('c'));
    page.play(table('a'), table('b', turn), table('c'));
    expect(page.raised).toEqual(['a', 'b']);
    expect(page.rested).toEqual(page.raised);
  });

  it('raises nothing while the player has to act in the main window', () => {
    page.tables.handleDetachedPopupBlocked('c');
    page.draw();
    page.play(table('a', turn), table('b'), table('c', turn));
    expect(page.raised).toEqual([]);
    page.play(table('a', turn), table('b'), table('c'));
    expect(page.raised).toEqual(['a']);
  });

  it('lets the player go to the lobby from a table that waits for him', () => {
    const telephone = new Page(true);
    telephone.draw({ joinedRooms: [table('a', turn)], section: 'poker_single_room_view', singleViewRoomId: 'a' });
    telephone.tables.goToLobby();
    telephone.draw();
    expect(telephone.shown).toBe(null);
  });

  const command = { userId: 'u1', gameId: 'g1', handId: 'h1', turnId: 't1', actionRequestId: 'a1', actions: [] };
  it.each([
    ['has chosen ahead', { autoActionRoundName: 'flop' }, true],
    ['has let a turn run out', { players: [{ ...me, hasTimedOutThisGame: true }] }, true],
    ['is leaving', { players: [{ ...me, willSitOutNextGame: true }] }, true],
    ['sits out', { players: [{ ...me, isTournamentSitOut: true }] }, false],
  ])('raises none where the server acts for a player who %s, until it asks him', (_name, standing, isAsked) => {
    const waiting = { ...turn, ...standing };
    page.play(table('a', waiting), table('b'), table('c'));
    expect(page.raised).toEqual([]);
    page.play(table('a', { ...waiting, availableActions: command }), table('b'), table('c'));
    expect(page.raised).toEqual(isAsked ? ['a'] : []);
  });

  it('does not wait for a table whose window was closed in the middle of a hand, nor bring it back', () => {
    page.tables.handleDetachedWindowClose('c');
    page.draw({ singleViewRoomId: 'c' });
    page.play(table('a'), table('b'), table('c', turn));
    expect([page.raised, page.shown]).toEqual([[], null]);
    page.play(table('a', turn), table('b'), table('c', turn));
    expect([page.raised, page.shown]).toEqual([['a'], null]);
  });

  it('also raises the table that was opened last', () => {
    page.draw({ singleViewRoomId: 'b' });
    page.play(table('a'), table('b', turn), table('c'));
    expect(page.raised).toEqual(['b']);
  });

  it('raises nothing when it is switched off, and only says where it is', () => {
    page.tables.toggleAutoFocus();
    page.play(table('a', turn), table('b'), table('c'));
    expect([page.raised, page.state.unseenRoomId]).toEqual([[], 'a']);
  });

  it('leads back to the table over which the window of a new one has opened', () => {
    page.play(table('a', turn), table('b'), table('c'));
    page.draw({ joinedRooms: [table('a', turn), table('d')] });
    page.turnTo('d');
    page.tables.handleDetachedWindowReady('d');
    expect(page.front).toBe('a');
  });

  it('brings the main window to the front for a table in it', () => {
    page.tables.handleDetachedPopupBlocked('c');
    page.draw();
    page.turnTo('a');
    page.play(table('a'), table('b'), table('c', turn));
    expect(page.front).toBe('c');
  });

  it('says where it is while the player presses something at another table', () => {
    page.turnTo('b');
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(1000);
    page.turnTo('b');
    expect([page.front, page.state.unseenRoomId]).toEqual(['b', 'a']);
    page.tables.selectRoom('a');
    page.draw();
    expect([page.front, page.state.unseenRoomId]).toEqual(['a', null]);
  });

  it('says where it is when its window, which lay beside the one in front, is minimised', () => {
    page.ignoresRaising = true;
    page.besides.add('a');
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(500);
    expect(page.state.unseenRoomId).toBeNull();
    page.besides.clear();
    page.draw();
    expect(page.state.unseenRoomId).toBe('a');
  });

  it('names the one that he doesn’t see, though the time of one that he sees ends first', () => {
    page.ignoresRaising = true;
    page.besides.add('a');
    page.play(table('a', { ...turn, turnTime: 5 }), table('b', turn), table('c'));
    page.timers.advance(500);
    page.timers.advance(500);
    expect(page.state.unseenRoomId).toBe('b');
  });

  it('says where it is when the player comes back to another window than the one that he had in front', () => {
    page.ignoresRaising = true;
    page.turnTo('a');
    page.turnTo(undefined);
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(1000);
    page.turnTo(null);
    expect(page.state.unseenRoomId).toBe('a');
  });

  it('comes to who turns to the lobby after his turn has begun while he is in another program', () => {
    page.turnTo('a');
    page.goElsewhere();
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(5000);
    expect(page.raised).toEqual([]);
    page.turnTo(null);
    expect(page.front).toBe('a');
  });

  it('is only named once he has come back to it, and gone on to the lobby', () => {
    page.turnTo('a');
    page.goElsewhere();
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(5000);
    page.turnTo('a');
    page.timers.advance(1000);
    page.turnTo(null);
    expect([page.front, page.state.unseenRoomId]).toEqual([null, 'a']);
  });

  it.each([
    ['by itself', false],
    ['only for his click', true],
  ])(
    'says in the lobby where it is when he has left it for that, and its window had come %s',
    (_name, ignoresRaising) => {
      page.ignoresRaising = ignoresRaising;
      page.play(table('a', turn), table('b'), table('c'));
      page.timers.advance(800);
      page.turnTo('a');
      page.timers.advance(800);
      page.turnTo(null);
      page.timers.advance(1000);
      page.draw();
      expect([page.front, page.state.unseenRoomId]).toEqual([null, 'a']);
      page.play(table('a'), table('b'), table('c'));
      expect(page.state.unseenRoomId).toBeNull();
    },
  );

  it.each([
    ['its own window', false],
    ['the main window', true],
  ])('is only named when a press that was on its way takes him from it at once, in %s', (_name, isBlocked) => {
    if (isBlocked) page.tables.handleDetachedPopupBlocked('a');
    page.draw();
    page.turnTo(null);
    page.play(table('a', turn), table('b'), table('c'));
    expect(page.front).toBe('a');
    page.tables.goToLobby();
    page.turnTo(null);
    expect([page.front, page.state.unseenRoomId]).toEqual([null, 'a']);
  });

  it.each([
    ['is only named where it would take what he writes away', 'lobby_home', [null, 'a']],
    ['comes where that stays', 'casino_game_view', ['a', null]],
  ])('%s', (_name, section, seen) => {
    page.tables.handleDetachedPopupBlocked('a');
    page.draw();
    page.draw({ section });
    page.isWriting = true;
    page.play(table('a', turn), table('b'), table('c'));
    page.isWriting = false;
    page.draw();
    expect([page.front, page.state.unseenRoomId]).toEqual(seen);
  });

  it('is named while he decides at another table, and still when one has come since', () => {
    page.ignoresRaising = true;
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(500);
    page.ignoresRaising = false;
    page.tables.selectRoom('b');
    page.draw();
    expect([page.front, page.state.unseenRoomId]).toEqual(['b', 'a']);
    page.play(table('a', turn), table('b', turn), table('c'));
    expect([page.front, page.state.unseenRoomId]).toEqual(['b', 'a']);
  });

  it.each([
    ['in one window', true],
    ['in windows of their own', false],
  ])('names none while he decides, %s, unless the time there ends first', (_name, isMobileLayout) => {
    page = new Page(isMobileLayout);
    const [early, late] = [0, 5].map((second) => {
      const currentTurnStartTime = new Date(second * 1000).toISOString();
      return { ...turn, turnTime: 20, currentTurnStartTime };
    });
    page.play(table('a', early), table('b'), table('c'));
    page.timers.advance(500);
    page.play(table('a', early), table('b', late), table('c'));
    expect([page.front, page.state.unseenRoomId]).toEqual(['a', null]);
    page.tables.selectRoom('b');
    page.draw();
    expect([page.front, page.state.unseenRoomId]).toEqual(['b', 'a']);
  });

  it('raises nothing over the table at which he decides while he looks at another program', () => {
    page.turnTo('a');
    page.play(table('a', turn), table('b'), table('c'));
    page.timers.advance(1000);
    page.turnTo(undefined);
    page.play(table('a', turn), table('b', turn), table('c'));
    expect(page.raised).toEqual([]);
  });

  it('says where it is when the browser raises no window, and opens a new one for the player’s click', () => {
    page.ignoresRaising = true;
    page.turnTo('b');
    page.play(table('a', turn), table('b'), table('c'));
    expect(page.state.unseenRoomId).toBeNull();
    page.timers.advance(500);
    page.play(table('a', turn), table('b', turn), table('c'));
    expect([page.front, page.state.unseenRoomId]).toEqual(['b', 'a']);

    page.tables.selectRoom('a');
    expect(page.reserved).toEqual([]);
    page.timers.advance(500);
    expect(page.reserved).toEqual(['a']);
    expect(page.state.windowNumbers.get('a')).toBe(1);
    page.play(table('a', turn), table('b'), table('c'));
    page.turnTo('a');
    expect(page.state.unseenRoomId).toBeNull();
  });
});

describe.each([
  ['in one window', true],
  ['in windows of their own', false],
])('a table at which he has to act under a dialog, %s', (_name, isMobileLayout) => {
  const waitUntil = (second: number) => ({
    ...turn,
    turnTime: second,
    currentTurnStartTime: new Date(0).toISOString(),
  });
  let page: Page;
  beforeEach(() => {
    page = new Page(isMobileLayout);
    page.play(table('a', waitUntil(20)), table('b', seat));
    page.covered.add('a');
    page.draw();
  });

  it('is named, and only a press on its name closes the dialog', () => {
    page.tables.selectRoom('a');
    page.draw();
    expect([page.covered.has('a'), page.state.unseenRoomId]).toEqual([true, 'a']);
    page.tables.selectRoom('a', {} as Window);
    page.draw();
    expect([page.covered.has('a'), page.state.unseenRoomId]).toEqual([false, null]);
  });

  it.each([
    ['later', 30, 'a'],
    ['sooner', 10, 'b'],
  ])('stays before him when he has to act at another one whose time ends %s', (_end, second, named) => {
    page.play(table('a', waitUntil(20)), table('b', waitUntil(second)));
    expect([page.front, page.state.unseenRoomId]).toEqual(['a', named]);
  });
});

describe('a table that was held back while the player decided at another one', () => {
  const heldBack = { ...seat, isHeldBack: true };
  let page: Page;
  beforeEach(() => {
    page = new Page(true);
    page.draw({ section: 'poker_single_room_view', singleViewRoomId: 'a' });
    page.play(table('a', turn), table('b', heldBack));
    expect(page.shown).toBe('a');
  });

  it.each([
    ['when he has acted', [table('a', seat), table('b', heldBack)], 'b'],
    ['when the other one is gone', [table('b', heldBack)], 'b'],
    ['the last of several', [table('a', seat), table('b', heldBack), table('c', heldBack)], 'c'],
    [
      'where his turn is, before the others',
      [table('a', seat), table('b', { ...heldBack, ...turn }), table('c', heldBack)],
      'b',
    ],
    ['after a table that waits for him, too', [table('a', seat), table('c', turn), table('b', heldBack)], 'c'],
  ])('comes %s', (_name, joinedRooms, shown) => {
    page.play(...joinedRooms);
    expect(page.shown).toBe(shown);
  });

  it('comes when nothing waits any more', () => {
    page.play(table('a', seat), table('b', heldBack), table('c', turn));
    expect(page.shown).toBe('c');
    page.play(table('a', turn), table('b', heldBack), table('c', turn));
    page.play(table('a', turn), table('b', heldBack), table('c', seat));
    expect(page.shown).toBe('a');
    page.play(table('a', seat), table('b', heldBack), table('c', seat));
    expect(page.shown).toBe('b');
  });

  it('comes once', () => {
    page.play(table('a', seat), table('b', heldBack));
    page.tables.goToLobby();
    page.draw({ section: 'lobby_home' });
    expect(page.shown).toBe(null);
  });

  it('also comes when tables aren’t raised by themselves', () => {
    page.tables.toggleAutoFocus();
    page.play(table('a', seat), table('b', { ...heldBack, ...turn }));
    expect(page.shown).toBe('b');
  });

  it('doesn’t come when the player has opened a window for it, and closed that', () => {
    page = new Page();
    page.play(table('a', seat), table('b', seat));
    for (const blocked of ['b', 'a']) page.tables.handleDetachedPopupBlocked(blocked);
    page.play(table('a', turn), table('b', heldBack));
    expect(page.shown).toBe('a');
    page.tables.toggleDetachedRoom('b');
    page.draw();
    page.tables.handleDetachedWindowClose('b');
    page.play(table('a', seat), ...page.view.joinedRooms.slice(1));
    expect([page.left, page.shown]).toEqual([['b'], 'a']);
  });
});
