import { expect, it } from 'vitest';
import type { MessageType } from '../../protocol/envelope';
import type { JsonRecord } from '../../protocol/values';
import { ServerSpelling } from './ServerSpelling';

/** What a server hears in `type` after it has told a lobby so. */
function answer(lobby: JsonRecord, data: JsonRecord, type: MessageType = 'room'): unknown {
  const spelling = new ServerSpelling();
  spelling.unify({ type: 'lobby', event: 'lobbyUpdate', data: structuredClone(lobby) });
  return spelling.restore({ type, event: 'any', data }).data;
}

const numbered = { rooms: [{ roomId: 12, players: [{ userId: 7 }] }], tournaments: [{ gameId: 30 }] };
const mixed = { rooms: [{ roomId: 12 }, { roomId: '13' }], tournaments: [{ gameId: '30', tournamentTemplateId: 7 }] };

it.each<[string, JsonRecord, JsonRecord, MessageType?]>([
  ['numbers', numbered, { roomId: 12, userId: 7 }],
  ['numbers of which it has not spoken', numbered, { roomId: 99, targetUserId: 8 }],
  ['a number beside texts of digits', mixed, { roomId: 12 }],
  ['a text of digits beside numbers', mixed, { roomId: '13' }],
  ['a tournament, whatever its template is', mixed, { gameId: '30' }, 'tournament'],
  ['one of which it has not spoken, too', mixed, { gameId: '7' }, 'tournament'],
  ['a number that some messages write as a text', { rooms: [{ roomId: 12 }, { roomId: '12' }] }, { roomId: 12 }],
  ['the same the other way round', { rooms: [{ roomId: '12' }, { roomId: 12 }] }, { roomId: 12 }],
  ['a number that had another name', { id: 7 }, { userId: 7 }],
  ['a text that only looks like one', numbered, { roomId: '012' }],
  ['what is no id', numbered, { username: '7', password: '12', roomName: '12' }, 'authentication'],
])('a server gets back %s as it has written it', (_, lobby, data, type) => {
  const texts = Object.entries(data).map(([name, value]) => [name, String(value)]);
  expect(answer(lobby, Object.fromEntries(texts) as JsonRecord, type)).toEqual(data);
});

it.each([
  ['joinFailed', 'JoinFailed', { roomId: 12 }],
  ['stateUpdate', 'stateUpdate', { state: { roomId: 12 } }],
  ['joinInClient', 'joinInClient', { roomId: null, roomState: { roomId: 12 } }],
])('%s has this name in the client, and says at its head which table it means', (event, written, data) => {
  const message = { type: 'room', event: written, data };
  new ServerSpelling().unify(message);
  expect(message).toMatchObject({ event, data: { roomId: '12' } });
});

it('a player whose name is a text of digits signs out by it, whatever the others are called', () => {
  const spelling = new ServerSpelling();
  spelling.unify({ type: 'authentication', event: 'loginSuccess', data: { id: '12345' } });
  spelling.unify({ type: 'lobby', event: 'lobbyUpdate', data: structuredClone(numbered) });
  const logout = { type: 'authentication', event: 'logout', data: { userId: '12345' } } as const;
  expect(spelling.restore(logout)).toEqual(logout);
});
