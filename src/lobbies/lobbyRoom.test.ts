import { describe, expect, it } from 'vitest';
import type { LobbyRoom } from '../protocol/lobby';
import type { IJoinedRoomState } from '../core/model/IJoinedRoomState';
import { findLobbyRoomByElement } from './CashLobbyRoomVisibility';
import { getCryptoIcon } from './lobbyAssets';
import { selectLobbyRooms, type LobbyList } from './lobbyRoom';
import { formatRowAnte, formatRowBlinds, formatRowBuyIn, formatRowSeats, getRowState } from './mobileRow';
import { getRoomSeatSpots, isPlaying, listFreeSeats } from './roomSeats';
import {
  describeAnte,
  describeBlinds,
  describeBuyInRange,
  describeFixedBuyIn,
  describePanelStakes,
  describeTournamentBuyIn,
  describeTournamentStakes,
} from './roomStakes';
import { formatSeatCount, getCardSeatColor, getSeatState } from './seatState';

function createRoom(changes: Partial<LobbyRoom> = {}): LobbyRoom {
  return {
    roomId: 'a',
    name: 'Oak',
    type: 'texas',
    currency: 'USD',
    currencyType: 'fiat',
    smallBlind: 0.5,
    bigBlind: 1,
    minBuyIn: 20,
    maxBuyIn: 1000,
    playerSatCount: 2,
    minPlayers: 2,
    maxPlayers: 6,
    players: [],
    isActive: true,
    ...changes,
  };
}

describe('lists of rooms', () => {
  const rooms = [
    createRoom({ roomId: 'texas-2' }),
    createRoom({ roomId: 'texas-5', playerSatCount: 5 }),
    createRoom({ roomId: 'texas-2b' }),
    createRoom({ roomId: 'pool', seatingMode: 'pool' }),
    createRoom({ roomId: 'no-pool', seatingMode: 'Pool', playerSatCount: 1 }),
    createRoom({ roomId: 'coin', type: 'aof', currencyType: 'crypto' }),
    createRoom({ roomId: 'dollar', type: 'aof' }),
    createRoom({ roomId: 'final', type: 'omaha', isTournamentTable: true, tournamentId: 'x', seatingMode: 'pool' }),
  ];

  it.each<[LobbyList, 'desktop' | 'mobile', string[]]>([
    ['cash', 'desktop', ['texas-5', 'texas-2', 'texas-2b', 'no-pool']],
    ['cash', 'mobile', ['texas-2', 'texas-5', 'texas-2b', 'no-pool']],
    ['aof', 'desktop', ['coin', 'dollar']],
    ['aof', 'mobile', ['dollar', 'coin']],
    ['crypto', 'desktop', ['coin']],
    ['tournamentTables', 'desktop', ['final']],
  ])('%s on %s', (list, layout, expected) => {
    expect(selectLobbyRooms(rooms, list, layout).map((room) => room.roomId)).toEqual(expected);
  });

  it('finds the room of a row by the id that the row bears', () => {
    const cell = { closest: () => ({ getAttribute: () => '12' }) };
    const room = createRoom({ roomId: 12 as unknown as string });
    expect(findLobbyRoomByElement(cell, [room])).toBe(room);
    expect(findLobbyRoomByElement({ closest: () => null }, [room])).toBeUndefined();
    expect(findLobbyRoomByElement(globalThis, [room])).toBeUndefined();
  });
});

describe('seats', () => {
  it.each([
    [2, 3, 'needsPlayers', '#FFC100'],
    [6, 2, 'full', '#FF004D'],
    [7, 2, 'open', '#FF004D'],
    [4, 2, 'open', '#179F55'],
  ])('%i of 6, %i needed: %s', (playerSatCount, minPlayers, name, cardColor) => {
    const room = createRoom({ playerSatCount, minPlayers });
    expect(getSeatState(room)).toMatchObject({ name, count: minPlayers });
    expect(getCardSeatColor(room)).toBe(cardColor);
  });

  it('never counts more players than there are seats', () => {
    const players = Array.from({ length: 7 }, () => ({}) as LobbyRoom['players'][number]);
    expect(formatSeatCount({ players, maxPlayers: 6 })).toBe('6 / 6');
  });
});

describe('the players at a table', () => {
  const seat = (seatIndex: number, isSitOut = false): LobbyRoom['players'][number] => ({
    userId: `p${seatIndex}`,
    username: '',
    avatarUrl: '',
    seatIndex,
    isSitOut,
  });

  it.each([
    [2, [1, 3, 4, 5]],
    [6, []],
    [7, []],
    [1, [1, 3, 4, 5, undefined]],
  ])('leave free seats when the server counts %i', (playerSatCount, freeSeats) => {
    expect(listFreeSeats(createRoom({ playerSatCount, players: [seat(0), seat(2)] }))).toEqual(freeSeats);
  });

  it.each([
    ['texas', 2, [0], 2, [1]],
    ['texas', 9, [0], 6, [1, 2, 3, 4, 5]],
    ['texas', 9, [0, 1, 6, 7, 8], 6, [2, 3, 4, 5]],
    ['aof', 9, [0], 3, [1, 2]],
  ])('leave free only seats that are drawn: %s, for %i', (type, maxPlayers, taken, drawnSeats, freeSeats) => {
    const room = createRoom({
      type,
      maxPlayers,
      playerSatCount: taken.length,
      players: taken.map((index) => seat(index)),
    });
    expect(getRoomSeatSpots(room)).toHaveLength(drawnSeats);
    expect(listFreeSeats(room)).toEqual(freeSeats);
  });

  it.each([
    [
      [false, true, true],
      [false, false, false],
    ],
    [
      [false, false, true],
      [true, true, false],
    ],
  ])('who sit out (%o) play: %o', (sitOut, playing) => {
    const players = sitOut.map((isSitOut, index) => seat(index, isSitOut));
    expect(players.map((player) => isPlaying(createRoom({ players }), player))).toEqual(playing);
  });
});

describe('money', () => {
  it('is described as each list needs it', () => {
    const holdem = createRoom();
    const dollars = createRoom({ type: 'aof', ante: 0.1 });
    const coins = createRoom({ type: 'aof', ante: 0.25, maxBuyIn: 2.5, currency: 'USDT', currencyType: 'crypto' });
    expect([describeBlinds(holdem), describeBuyInRange(holdem)]).toEqual([
      { text: '$0.5 / $1' },
      { text: '$20 / $1,000' },
    ]);
    const inCoins = createRoom({ smallBlind: 0.001, bigBlind: 0.002, currency: 'SOL', currencyType: 'crypto' });
    expect(describeBlinds(inCoins)).toEqual({ text: '0.001 / 0.002', coin: 'SOL' });
    expect([describeAnte(dollars, 'Ante'), describeFixedBuyIn(dollars)]).toEqual([
      { text: 'Ante: $0.1' },
      { text: '$1,000' },
    ]);
    expect([describeAnte(coins, 'Ante'), describeFixedBuyIn(coins)]).toEqual([
      { text: 'Ante: 0.25', coin: 'USDT' },
      { text: '2.50', coin: 'USDT' },
    ]);
    expect([describePanelStakes(holdem), describePanelStakes(coins)]).toEqual(['$0.50/$1', '0.25']);
    expect(describeTournamentStakes(holdem, 'Ante')).toEqual({ text: '$0.50 / $1' });
    expect(describeTournamentBuyIn(createRoom({ type: 'omaha' }))).toBeNull();
  });

  it('shows the icons of known coins', () => {
    expect(getCryptoIcon('USDT')).toBe('crypto/usdt.svg');
    expect(getCryptoIcon('btc')).toBeUndefined();
  });
});

describe('a row on a telephone', () => {
  const own = { userId: 'u1', username: 'north', avatarUrl: '', seatIndex: 0, isSitOut: false };
  const joined = [{ roomId: 'a' }] as IJoinedRoomState[];

  it.each<[string, Partial<LobbyRoom>, IJoinedRoomState[], number?]>([
    ['seated', { players: [own] }, joined],
    ['observing', {}, joined],
    ['needsPlayers', { minPlayers: 4, playerSatCount: 3 }, [], 1],
    ['full', { playerSatCount: 6 }, []],
    ['open', {}, []],
  ])('says that the table is %s', (name, changes, joinedRooms, count) => {
    expect(getRowState(createRoom(changes), 'u1', joinedRooms)).toMatchObject({ name, ...(count && { count }) });
  });

  it('writes money and seats short', () => {
    const highStakes = createRoom({ smallBlind: 500, bigBlind: 1000, minBuyIn: 20_000, maxBuyIn: 100_000 });
    expect([formatRowBlinds(highStakes), formatRowBuyIn(highStakes)]).toEqual(['$500/$1K', '$20K / $100K']);
    const allInOrFold = createRoom({ type: 'aof', ante: 0.25, maxBuyIn: 1500, playerSatCount: 7 });
    expect([formatRowAnte(allInOrFold), formatRowBuyIn(allInOrFold)]).toEqual(['$0.25', '$1.50K']);
    expect(formatRowSeats(allInOrFold)).toBe('6/6');
  });
});
