/*
 * Drives the log of sent requests on top of an app model and its lifetimes: `ask` sends a message
 * out, `hear` passes an answer in and gives the id of the request that it was matched to. Each
 * test starts with a new model and a new log, so nothing waits over from the one before. Most
 * tests ask for several things first, and then tell by the ids in which order the answers use them
 * up.
 */
import { beforeEach, expect, it } from 'vitest';
import type { TournamentRecord } from '../../protocol/tournament';
import { createLifetimes, type Lifetimes } from '../Lifetimes';
import { AppModel } from '../model/AppModel';
import { KnownNames } from './KnownNames';
import type { SentRequests } from './SentRequests';

let requests: SentRequests;
let lifetimes: Lifetimes;
let model: AppModel;

beforeEach(() => {
  model = new AppModel();
  lifetimes = createLifetimes(model);
  ({ requests } = new KnownNames(model, lifetimes));
});

/** Sends "room/sit r1 q1": the message, its table or tournament, and its request id. */
function ask(text: string): void {
  // Without a third word the request has no id, and can be matched only by kind and place.
  const [message = '', place, requestId] = text.split(' ');
  const [type = '', event = ''] = message.split('/');
  requests.noteMessage(type, event, { [type === 'room' ? 'roomId' : 'gameId']: place, requestId });
}

/** Gives the request id of what it answers. */
function hear(message: string, details: object = {}): string | undefined {
  const [type, event] = message.split('/');
  // The lookup goes by the object that `complete` returns, so passing `details` itself would find
  // nothing.
  return requests.findRequest(requests.complete(type, event, details))?.requestId;
}

const register = (gameId: string, requestId: string): void => ask(`tournament/addPlayer ${gameId} ${requestId}`);
const answer = (details?: object): string | undefined => hear('tournament/addPlayerResult', details);

it('an answer belongs to the request that it names, else to the oldest of its kind and place that waits', () => {
  for (const [gameId, id] of ['a q1', 'a q2', 'b q3'].map((text) => text.split(' '))) register(gameId!, id!);
  expect(hear('tournament/addonResult', { tournamentId: 'a' })).toBeUndefined();
  expect(answer({ gameId: 'a', requestId: 'q2', success: true })).toBe('q2');
  // q2 has had its answer by name. So the first refusal at a goes to q1, and the second finds
  // nobody waiting.
  const refusals = ['a', 'a', 'b'].map((gameId) => answer({ gameId, success: false }));
  expect(refusals).toEqual(['q1', undefined, 'q3']);
});

it('what only names a request, and doesn’t answer it, stays as it is', () => {
  ask('room/sit r1 q1');
  const update = { requestId: 'q1', status: 'cancelled' };
  expect(requests.complete('room', 'quickJoinUpdate', update)).toBe(update);
});

it('without a place it belongs to the oldest, but of several tables nobody can tell which is refused', () => {
  for (const [gameId, id] of ['a q1', 'b q2', 'b q3'].map((text) => text.split(' '))) register(gameId!, id!);
  // The named b takes q2. Then q1 and q3 wait, and the two answers without a place take them in
  // the order of sending.
  expect([answer({ gameId: 'b' }), answer(), answer()]).toEqual(['q2', 'q1', 'q3']);
  for (const roomId of ['r1', 'r2']) ask(`room/join ${roomId} ${roomId}`);
  expect(hear('room/rejoinFailed', { message: 'gone' })).toBeUndefined();
});

it.each([
  ['buys in two tournaments', 'tournament/addonResult', { result: 'success' }],
  ['is refused', 'tournament/error', { message: 'Too late' }],
])('one that goes by a tournament’s second id finds its own, also of a series, when he %s', (_, message, details) => {
  const series = ['a', 'b', 'c'].map((gameId) => ({ gameId, tournamentId: gameId === 'c' ? 't' : 'series' }));
  model.setState({ lobbyTournament: { tournaments: series as TournamentRecord[], chatMessages: [] } });
  // The request for c goes out first, so going by age alone would give c1 to the answer about the
  // series.
  for (const gameId of ['c', 'b']) ask(`tournament/addonAccept ${gameId} ${gameId}1`);
  expect(hear(message, { tournamentId: 'series', ...details })).toBe('b1');
  expect(hear(message, { tournamentId: 't', ...details })).toBe('c1');
});

it('who asks twice under one id is answered twice, before what he asks for next', () => {
  // Sending q1 again replaces its entry and raises its awaited answers to 2, still ahead of q2.
  for (const id of ['q1', 'q1', 'q2']) register('g', id);
  const results = [1, 2, 3].map(() =>
    requests.complete('tournament', 'addPlayerResult', { gameId: 'g', success: true }),
  );
  expect(results.map((result) => requests.findRequest(result)?.requestId)).toEqual(['q1', 'q1', 'q2']);
  expect(results.map((result) => requests.isRepeated(result))).toEqual([false, true, false]);
});

it('an answer over the next link belongs to what was asked there, and only then to a purchase of before', () => {
  register('g', 'q1');
  ask('room/join r1 q2');
  lifetimes.link.end();
  register('g', 'q3');
  // q3 went out on the present link and comes first, though q1 is older. The third answer finds
  // nobody.
  expect([1, 2, 3].map(() => answer({ gameId: 'g', success: true }))).toEqual(['q3', 'q1', undefined]);
  expect(hear('room/joinSuccessful', { roomId: 'r1' })).toBeUndefined();
});

it('what has come about by itself is answered in its turn, but not refused', () => {
  const buy = (id: string): void => ask(`tournament/addonAccept g ${id}`);
  const hearResult = (result: string): unknown => hear('tournament/addonResult', { tournamentId: 'g', result });
  buy('q1');
  requests.settle(({ gameId }) => gameId === 'g');
  for (const id of ['q2', 'q3']) buy(id);
  // The settled q1 is passed over by the refusal, which goes to q2. It is still the oldest for the
  // first success.
  expect(['failed', 'success', 'success'].map(hearResult)).toEqual(['q2', 'q1', 'q3']);
});

it('one that is named comes before all that may be meant', () => {
  for (const gameId of ['a', 'b']) ask(`tournament/addonAccept ${gameId} ${gameId}1`);
  requests.settle(({ gameId }) => gameId === 'a');
  expect(hear('tournament/addonResult', { tournamentId: 'a', result: 'success' })).toBe('a1');
});

it('the last word about leaving ends every leave before it, and what he has asked for since holds', () => {
  const listSince = (): string[] => requests.endLeaves('r1', 'final').map(({ kind }) => kind);
  for (const message of ['leave', 'leave', 'leave', 'stand', 'join', 'sit']) ask(`room/${message} r1`);
  // The stand is dropped from the list as well, since it counts as a leave.
  expect(listSince()).toEqual(['room/join', 'room/sit']);
  // He had left twice, and has yet to hear that he is back.
  expect(listSince()).toEqual(['room/join', 'room/sit']);
  hear('room/joinSuccessful', { roomId: 'r1' });
  // He is put out by the server itself.
  expect(listSince()).toEqual([]);
  ask('room/leave r1');
  // The new leave is now the last one, and nothing was asked for after it.
  expect(listSince()).toEqual([]);
});
