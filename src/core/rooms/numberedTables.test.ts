/*
 * Plays one exchange with a server whose ids are numbers: lobby, join, snapshot, turn and action.
 * The record and the handler's callers deal in texts, while outgoing messages must carry the
 * numbers again.
 */
import { expect, it } from 'vitest';
import { createTestHandler } from '../testing/createTestHandler';
import { playerTurn, snapshot } from './testing/tableFrames';

const hand = { roomId: 12, gameId: 30, handId: 400 };
const players = [
  { userId: 7, username: 'north', seatIndex: 0, balance: 1000, cards: ['AS', 'KD'] },
  { userId: 8, username: 'east', seatIndex: 1, balance: 1000, cards: null },
];

it('a server that numbers all things is understood, and gets its numbers back', () => {
  const { environment, handler, signIn } = createTestHandler();
  signIn({ id: 7 });
  const { socket } = environment;
  socket.receive('lobby', 'lobbyUpdate', { rooms: [{ roomId: 12, name: 'Oak', type: 'texas', players }] });
  handler.joinRoom('12');
  expect(socket.find('room/join')?.data).toMatchObject({ roomId: 12 });

  // The tournamentId of 0 means no tournament, as isTournamentTable shows below.
  const state = { players, dealerId: 8, activePlayerId: 7, topUpNextHandPlayers: [7], tournamentId: 0 };
  socket.receive('room', 'joinSuccessful', snapshot(hand, state));
  expect(handler.getRoomState('12')).toMatchObject({
    gameId: '30',
    handId: '400',
    dealerId: '8',
    activePlayerId: '7',
    topUpNextHandPlayers: ['7'],
    isTournamentTable: false,
  });

  // A turnId of 0 is a real id and has to come back in the answer, not be taken for a missing one.
  socket.receive('room', 'playerTurn', playerTurn({ ...hand, turnId: 0, actionRequestId: 5, playerId: 7 }));
  handler.sendAction('12', 'call', 20, '7');
  expect(socket.find('room/playerTurnResponse')).toMatchObject({
    data: { ...hand, turnId: 0, actionRequestId: 5, userId: 7, action: 'call', amount: 20 },
    roomID: 12,
  });
});
