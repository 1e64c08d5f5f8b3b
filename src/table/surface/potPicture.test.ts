import { expect, it } from 'vitest';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import type { RoomPatch } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { describePots, type PotScene } from './potPicture';

const room = JoinedRoomStateFactory.createWithDefaults({
  roomId: 'r1',
  gameId: 'g1',
  type: 'texas',
  stateName: 'preFlop',
  smallBlind: 1,
  bigBlind: 2,
});
const players = [{ currentBet: 1 }, { currentBet: 2 }] as RoomPlayer[];

function draw(patch: RoomPatch, scene: Partial<PotScene> = {}) {
  const table = { ...room, ...patch };
  const desktop = { isUpright: false, isMicroDesktop: false, isReplay: false };
  return describePots({ room: table, pots: table, players, ...desktop, ...scene });
}

const sidePots = [
  { amount: 30, id: 'side-2' },
  { amount: 10, potIndex: 0 },
];

it('lets the blinds stand for the pot until the first bets are in it', () => {
  expect(draw({})).toMatchObject({ mainPot: 3, totalPot: 3 });
  expect(draw({ smallBlind: 0, bigBlind: 0 })).toMatchObject({ mainPot: 0 });
  expect(draw({ stateName: 'flop', visiblePot: 12 })).toMatchObject({ mainPot: 12, totalPot: 15 });
});

it('lays side pots beside the main pot where there is room', () => {
  const pots = { stateName: 'turn', visiblePot: 50, visibleSidePots: sidePots };
  expect(draw(pots)).toMatchObject({ mainPot: 50, totalPot: 90, sidePots: [{ anchorIndex: 1 }, { anchorIndex: 0 }] });
  expect(draw(pots, { isReplay: true }).totalPot).toBe(93);
  expect(draw(pots, { isUpright: true }).sidePots).toEqual([]);
  expect(draw({ ...pots, isTournamentTable: true }).sidePots).toEqual([]);
  const allInOrFold = { type: 'aof', mainPot: 50, sidePots };
  expect(draw(allInOrFold, { isUpright: true })).toMatchObject({ mainPot: 50, totalPot: 90, sidePots: [{}, {}] });
  expect(draw({ ...allInOrFold, isTournamentTable: true }).sidePots).toEqual([]);
  expect(draw(pots, { isMicroDesktop: true })).toMatchObject({ shownPot: 90, sidePots: [] });
});

it('holds only what was swept in, also where a small table shows everything as one pot', () => {
  const small = { isMicroDesktop: true };
  const betting = draw({ stateName: 'flop', visiblePot: 12 }, small);
  const swept = draw({ stateName: 'turn', visiblePot: 15 }, { ...small, players: [] });
  expect([betting, swept]).toMatchObject([
    { mainPot: 12, shownPot: 15 },
    { mainPot: 15, shownPot: 15 },
  ]);
});

it('counts the bets of all-in or fold once: a live pot holds them, a recorded one does not yet', () => {
  expect(draw({ type: 'aof', pot: 3 }).totalPot).toBe(3);
  expect(draw({ type: 'aof', pot: 0 }, { isReplay: true }).totalPot).toBe(3);
});

it('knows a side pot again by who plays for it', () => {
  const routes = [
    { amount: 5, eligiblePlayerIds: ['b', 'a'] },
    { amount: 6, eligiblePlayerIds: ['a', 'b'] },
  ];
  const keysOf = (visibleSidePots: typeof routes) => draw({ visibleSidePots }).sidePots.map(({ key }) => key);
  expect(keysOf(routes)).toEqual(['route:a,b|:0', 'route:a,b|:1']);
});
