import { beforeEach, expect, it } from 'vitest';
import { createLifetimes, type Lifetimes } from '../Lifetimes';
import { AppModel } from '../model/AppModel';
import { TestEnvironment } from '../testing/testEnvironment';
import { KnownNames } from './KnownNames';
import type { SentRequests } from './SentRequests';

let requests: SentRequests;
let lifetimes: Lifetimes;
let environment: TestEnvironment;

beforeEach(() => {
  environment = new TestEnvironment();
  const model = new AppModel();
  lifetimes = createLifetimes(model);
  ({ requests } = new KnownNames(model, environment.timers, lifetimes));
});

/** Sends "room/sit r1 q1": the message, its table or tournament, and its request id. */
function ask(text: string): void {
  const [message = '', place, requestId] = text.split(' ');
  const [type = '', event = ''] = message.split('/');
  requests.noteMessage(type, event, { [type === 'room' ? 'roomId' : 'gameId']: place, requestId });
}

/** Gives the request id of what it answers. */
function hear(message: string, details: object = {}): string | undefined {
  const [type, event] = message.split('/');
  return requests.findRequest(requests.complete(type, event, details))?.requestId;
}

const sit = (roomId: string, requestId: string): void => ask(`room/sit ${roomId} ${requestId}`);
const refuse = (details?: object): string | undefined => hear('room/sitFailed', details);
const grant = (details?: object): string | undefined => hear('room/sitSuccessful', details);

it('an answer belongs to the request that it names, else to the oldest of its kind and place that waits', () => {
  for (const [roomId, id] of ['r1 q1', 'r1 q2', 'r2 q3'].map((text) => text.split(' '))) sit(roomId!, id!);
  expect(hear('room/balanceUpdateFailed', { roomId: 'r1' })).toBeUndefined();
  expect(grant({ roomId: 'r1', requestId: 'q2' })).toBe('q2');
  expect([grant({ roomId: 'r1' }), grant({ roomId: 'r1' }), grant({ roomId: 'r2' })]).toEqual(['q1', undefined, 'q3']);
});

it('what only names a request, and doesn’t answer it, stays as it is', () => {
  sit('r1', 'q1');
  const update = { requestId: 'q1', status: 'cancelled' };
  expect(requests.complete('room', 'quickJoinUpdate', update)).toBe(update);
  expect(grant({ roomId: 'r1' })).toBe('q1');
});

it('without a place it belongs to nobody while requests wait at several', () => {
  sit('r1', 'q1');
  sit('r2', 'q2');
  expect(refuse()).toBeUndefined();
  expect(refuse({ roomId: 'r1' })).toBe('q1');
  expect(refuse()).toBe('q2');
});

it('a question about a seat takes its own refusal from the purchase behind it', () => {
  ask('room/requestSitOptions r1');
  sit('r1', 'q1');
  expect([refuse(), refuse()]).toEqual([undefined, 'q1']);
});

it.each(['sitFailed', 'sitFailedNoMoney'])(
  'what was taken for a refusal may have been another’s: the yes still counts, and the refusal is doubtful (%s)',
  (event) => {
    const isDoubtful = (): boolean => requests.mayBeRepeated(requests.complete('room', event, { roomId: 'r1' }));
    sit('r1', 'q1');
    expect(isDoubtful()).toBe(false);
    requests.noteOutcome('q1', false);
    sit('r1', 'q2');
    expect(isDoubtful()).toBe(true);
    expect(requests.isAnswered('q2')).toBe(false);
    expect(grant({ roomId: 'r1' })).toBe('q2');
    expect(grant({ roomId: 'r1' })).toBeUndefined();
  },
);

it('another’s answer comes once more, and not more often, also to what is asked again under its id', () => {
  const isDoubtful = (): boolean =>
    requests.mayBeRepeated(requests.complete('tournament', 'addonResult', { code: 'NO' }));
  ask('tournament/addonAccept g q1');
  expect(isDoubtful()).toBe(false);
  ask('tournament/addonAccept g q2');
  expect(isDoubtful()).toBe(true);
  ask('tournament/addonAccept g q2');
  expect(isDoubtful()).toBe(false);
  ask('tournament/addonAccept another q3');
  expect(isDoubtful()).toBe(false);
});

it('who asks twice under one id is answered twice, before what he asks for next', () => {
  const register = (id: string): void => ask(`tournament/addPlayer g ${id}`);
  register('q1');
  register('q1');
  register('q2');
  const answers = [1, 2, 3].map(() => hear('tournament/addPlayerResult', { gameId: 'g', success: true }));
  expect(answers).toEqual(['q1', 'q1', 'q2']);
});

it('when its outcome has shown, an answer that hasn’t come within half a minute is lost', () => {
  sit('r1', 'q1');
  requests.noteOutcome('q1', false);
  sit('r1', 'q2');
  environment.timers.advance(30_000);
  expect(refuse({ roomId: 'r1' })).toBe('q2');
});

it('an answer can’t say the opposite of what has shown by itself', () => {
  const buy = (id: string): void => ask(`tournament/addonAccept g ${id}`);
  const hearResult = (result: string): unknown => hear('tournament/addonResult', { tournamentId: 'g', result });
  buy('q1');
  requests.noteOutcome('q1', true);
  buy('q2');
  expect([hearResult('failed'), hearResult('success')]).toEqual(['q2', 'q1']);
});

it('over the next link purchases are answered, and nothing else', () => {
  sit('r1', 'q1');
  ask('room/join r2 q2');
  lifetimes.link.end();
  expect([grant({ roomId: 'r1' }), hear('room/joinSuccessful', { roomId: 'r2' })]).toEqual(['q1', undefined]);
});

it('an answer comes once more when nobody waits for it, and it says the same as the last one', () => {
  const isRepeated = (details: object): boolean =>
    requests.isRepeated(requests.complete('tournament', 'addPlayerResult', { gameId: 'g', ...details }));
  ask('tournament/addPlayer g q1');
  expect([isRepeated({}), isRepeated({ success: true }), isRepeated({})]).toEqual([false, false, true]);
  environment.timers.advance(30_000);
  expect(isRepeated({})).toBe(false);
});

it('a leave is over when he has come back since, until the server puts him out much later', () => {
  const confirmLeave = (): boolean =>
    requests.hasComeBack(requests.complete('room', 'leaveSuccessful', { roomId: 'r1' }));
  ask('room/leave r1');
  ask('room/join r1');
  expect(confirmLeave()).toBe(false);
  // Once more: whoever is at the table now was let in since.
  expect(confirmLeave()).toBe(true);
  ask('room/leave r1');
  requests.noteReturn('r1');
  expect(confirmLeave()).toBe(true);
  environment.timers.advance(60_000);
  expect(confirmLeave()).toBe(false);
});

it('who has stood up and sat down again has left no table to which he could come back', () => {
  ask('room/stand r1');
  requests.noteReturn('r1');
  const isOut = { roomId: 'r1', action: 'leaveRoom' };
  expect(requests.hasComeBack(requests.complete('room', 'leaveSuccessful', isOut))).toBe(false);
});

it('a message that answers something else gets no names from the request that it mentions', () => {
  sit('r1', 'q1');
  const update = { requestId: 'q1', status: 'cancelled', reason: 'notReceived' };
  expect(requests.complete('room', 'quickJoinUpdate', update)).toBe(update);
  expect(refuse({ roomId: 'r1' })).toBe('q1');
});

it('who has given the password gets the yes to what he has asked for since', () => {
  ask('tournament/addPlayer g q1');
  hear('tournament/accessRequired', { gameId: 'g', requestId: 'q1', code: 'PASSWORD_REQUIRED', terminal: false });
  ask('tournament/addPlayer g q2');
  expect(hear('tournament/addPlayerResult', { gameId: 'g', success: true })).toBe('q2');
});
