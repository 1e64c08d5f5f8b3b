import { beforeEach, describe, expect, it } from 'vitest';
import { createTestHandler, type TestHandler } from '../testing/createTestHandler';
import { TestEnvironment } from '../testing/testEnvironment';

let test: TestHandler;

function receive(event: string, data: Record<string, unknown>): void {
  test.environment.socket.receive('authentication', event, data);
}

beforeEach(() => {
  const environment = new TestEnvironment();
  environment.localStorage.setItem('sessionToken', 'S0');
  test = createTestHandler({}, environment);
  test.connection.on.connected = () => test.connection.signInAutomatically();
  test.connection.setupWebSocket();
  test.environment.socket.open();
  receive('loginConflict', {
    conflictId: 'c1',
    user: { id: 'u1', username: 5 },
    existingSessions: [{ deviceLabel: 'Laptop', connectedAt: 12 }, 'nonsense'],
  });
});

const answers = (): string[] => test.environment.socket.events.filter((event) => event.includes('Takeover'));

describe('a login conflict', () => {
  it('is shown with what is text in it', () => {
    expect(test.model.getState().loginConflict).toMatchObject({
      conflictId: 'c1',
      reason: 'same_user_already_connected',
      user: { id: 'u1' },
      existingSessions: [{ deviceLabel: 'Laptop' }],
      isSubmitting: false,
    });
    expect(test.model.getState().loginConflict?.existingSessions[0]).not.toHaveProperty('connectedAt');
  });

  it('takes one answer, and keeps it when the server repeats the question', () => {
    test.handler.confirmLoginTakeover('c1');
    test.handler.confirmLoginTakeover('c1');
    test.handler.cancelLoginTakeover('c1');
    expect(answers()).toEqual(['authentication/confirmLoginTakeover']);

    receive('loginConflict', { conflictId: 'c1' });
    expect(test.model.getState().loginConflict).toMatchObject({ isSubmitting: true, submitAction: 'confirm' });
    receive('loginConflict', { conflictId: 'c2' });
    test.handler.cancelLoginTakeover('c2');
    expect(answers()).toHaveLength(2);
  });

  it('ends with the sign-in after a takeover', () => {
    test.handler.confirmLoginTakeover('c1');
    receive('loginSuccess', { authenticated: true, id: 'u1' });
    expect(test.model.getState().loginConflict).toBeNull();
    expect(test.model.getState().user.authenticated).toBe(true);
    expect(test.connection.credentials.isAutoLoginSuppressed()).toBe(false);
  });

  it('leaves no way to sign in by itself once the player has stepped back', () => {
    test.handler.cancelLoginTakeover('c1');
    expect(test.environment.localStorage.getItem('sessionToken')).toBeNull();
    receive('loginTakeoverCancelled', { conflictId: 'other' });
    expect(test.model.getState().loginConflict).not.toBeNull();

    receive('loginTakeoverCancelled', { conflictId: 'c1' });
    expect(test.model.getState()).toMatchObject({ loginConflict: null, user: { section: 'login' } });
    expect(test.notices).toEqual([
      {
        message: 'Login cancelled. The existing session remains active.',
        options: { variant: 'info', autoHideDuration: 5000 },
      },
    ]);
    expect(test.connection.credentials.canSignInAutomatically()).toBe(false);
  });

  it('expires with a notice and no credential error', () => {
    receive('loginFailed', { reason: 'login_conflict_expired', conflictId: 'c1' });
    test.environment.timers.advance(100);
    expect(test.notices[0]?.message).toBe('Login request expired. Please log in again.');
    expect(test.model.getState().user.hasCredentialError).toBe(false);
  });

  it.each([
    ['under an answer', true],
    ['before an answer, which no other link could take', false],
  ])('expires when the link breaks %s, so that the player can sign in again', (_, isAnswered) => {
    if (isAnswered) test.handler.confirmLoginTakeover('c1');
    test.environment.socket.drop();
    expect(test.model.getState().loginConflict).toBeNull();
    expect(test.notices[0]?.message).toBe('Login request expired. Please log in again.');

    test.environment.timers.advance(2000);
    test.environment.socket.open();
    test.handler.login('north', 'secret');
    expect(test.environment.socket.events).toEqual(['authentication/login']);
  });

  it('holds back a second sign-in while it is open', () => {
    test.handler.login('north', 'secret');
    expect(test.model.getState().loginConflict).not.toBeNull();
  });
});
