import { expect, it } from 'vitest';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { getSeatStatus } from './seatStatus';

const cards = ['AS', 'KD'];

function sit(player: Partial<RoomPlayer>, room: Partial<IJoinedRoomState> = {}): IJoinedRoomState {
  const me = { userId: 'u1', username: 'north', seatIndex: 0, balance: 100, ...player };
  return { ...JoinedRoomStateFactory.createWithDefaults({ roomId: 'a', gameId: 'g' }), players: [me], ...room };
}

it.each([
  ['cards come before everything else', sit({ cards, isSitOut: true }), { kind: 'cards', cards }],
  ['waits for the big blind', sit({}, { playersWaitingForBB: ['u1'] }), { kind: 'paused', reason: 'Waiting BB' }],
  ['has lost the link', sit({ isDisconnected: true, isSitOut: true }), { kind: 'paused', reason: 'Disconnected' }],
  ['sits out a tournament', sit({ isTournamentSitOut: true }), { kind: 'paused', reason: 'Sitting out' }],
  ['sits and has folded', sit({ cards: [] }), { kind: 'seated' }],
  ['has only reserved a seat', sit({ cards, seatPending: true }), { kind: 'watching' }],
])('%s', (_name, room, status) => {
  expect(getSeatStatus(room, 'u1')).toEqual(status);
});
