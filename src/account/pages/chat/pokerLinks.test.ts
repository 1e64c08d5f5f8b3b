/*
 * Checks what passes between the client's own data and the chat's page: the catalog of tables and
 * tournaments, the cleaning of link items, casino links and whole messages. Each test hands plain
 * values to a parser or builder and compares the result, with no frame or connection involved.
 */
import { expect, it } from 'vitest';
import type { LobbyRoom } from '../../../protocol/lobby';
import type { TournamentRecord } from '../../../protocol/tournament';
import { buildPokerLinkCatalog } from './buildPokerLinkCatalog';
import { parseCasinoLinkAction, parseChatMessage } from './chatMessages';
import { normalizePokerLinkItems } from './pokerLinks';

/**
 * The one table that can be linked. The variants below copy it and change what matters to their
 * case.
 */
const room = {
  roomId: 'r1',
  name: 'Oak',
  type: 'texas',
  currency: 'USD',
  smallBlind: 0.5,
  bigBlind: 1,
  players: [{}, {}, {}],
  maxPlayers: 6,
  isActive: true,
} as unknown as LobbyRoom;

it('offers tables that players can sit down at, and tournaments that aren’t over', () => {
  // Only the first two are expected back. The second has no name, blinds or players, so its id,
  // its ante and a count of 0 stand in. Each of the other five differs from the first in one
  // respect that keeps it out.
  const rooms = [
    room,
    { ...room, roomId: 'r2', name: '', type: 'AOF', smallBlind: 0, bigBlind: 0, ante: 0.25, players: undefined },
    { ...room, seatingMode: 'pool' },
    { ...room, isTableClosed: true },
    { ...room, isActive: false },
    { ...room, tournamentId: 't1' },
    { ...room, type: 'constructor' },
  ] as unknown as LobbyRoom[];
  const tournaments = [
    { gameId: 'g1', name: '', status: 'registration', buyIn: 0, isPasswordProtected: true, hasPasswordAccess: false },
    { gameId: 'g2', name: 'Over', status: 'completed' },
  ] as unknown as TournamentRecord[];
  expect(buildPokerLinkCatalog(rooms, tournaments)).toEqual({
    cashTables: [
      { id: 'r1', name: 'Oak', meta: "Hold'em · 0.5 / 1 USD · 3/6 players" },
      { id: 'r2', name: 'r2', meta: 'AOF · 0.25 USD · 0/6 players' },
    ],
    tournaments: [
      { id: 'g1', name: 'g1', meta: 'Registration · $0', isPasswordProtected: true, hasPasswordAccess: false },
    ],
  });
});

it('posts no more than the page can take, and nothing without a name', () => {
  const items = Array.from({ length: 300 }, (_, index) => ({ id: `${index}`, name: 'Oak' }));
  // The four unusable entries in front don't count towards the limit: of 304 entries, 250 good
  // ones are kept.
  expect(normalizePokerLinkItems([{ id: 'a' }, { id: ' ', name: 'Oak' }, null, 'x', ...items])).toHaveLength(250);
  // A number as detail and a word as flag are left out rather than converted. toEqual also passes
  // over properties that are undefined.
  expect(normalizePokerLinkItems([{ id: ' a ', name: ' Oak ', meta: 5, isPasswordProtected: 'no' }])).toEqual([
    { id: 'a', name: 'Oak' },
  ]);
  // Having a length doesn't make an object a list.
  expect(normalizePokerLinkItems({ length: 1 })).toEqual([]);
});

it.each([
  [
    { type: 'game', slug: ' a ', demo: 'yes' },
    { type: 'game', slug: 'a', image: null },
  ],
  [
    { type: 'game', slug: 'a', title: 'A', demo: false },
    { type: 'game', slug: 'a', title: 'A', image: null, demo: false },
  ],
  [{ type: 'game', id: 'a' }, null],
  [
    { type: 'provider', slug: 'a' },
    { type: 'provider', slug: 'a' },
  ],
  [
    { type: 'provider', id: 3 },
    { type: 'provider', id: '3' },
  ],
  [{ type: 'category', id: ' ' }, null],
  [{ type: 'page', slug: 'a' }, null],
  ['game', null],
])('reads %j as the casino link %j', (value, action) => {
  expect(parseCasinoLinkAction(value)).toEqual(action);
});

it('reads the messages that it knows', () => {
  const message = { type: 'vlm.chat.resize', width: '350.2', height: -1, chatSessionId: '', roomId: 5 };
  expect(parseChatMessage(JSON.stringify(message))).toMatchObject({ width: 350.2, chatSessionId: null, roomId: '5' });
  expect(parseChatMessage(message)?.height).toBeUndefined();
  // "constructor" is a name that plain objects inherit, so a careless lookup by type would find
  // it.
  for (const type of ['vlm.chat.other', 'constructor', undefined]) expect(parseChatMessage({ type })).toBeNull();
});
