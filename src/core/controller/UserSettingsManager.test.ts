/*
 * Drives the settings through a complete test handler with a fake socket and fake timers, and
 * checks what is sent, heard and shown. The sound mock and the `language` variable stand for the
 * page, and both are set back before each test. Time moves only by `advance`, so the waits of 500
 * ms for a volume and 100 ms for a correction can be checked exactly. The cases cover saving,
 * refusing and confirming changes, then what survives a lost link, a change of player and a new
 * sign-in.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTestHandler, type TestHandler } from '../testing/createTestHandler';

const sound = { setSoundVolume: vi.fn(), setSoundMuted: vi.fn() };
let language: string;
let test: TestHandler;

beforeEach(() => {
  vi.clearAllMocks();
  // Refused settings are logged as errors, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  language = 'en';
  test = createTestHandler({
    sound,
    language: {
      getCurrentLanguage: () => language,
      changeLanguage: async (code) => {
        language = code;
      },
      isSupportedLanguage: (code) => ['en', 'de', 'fr'].includes(code),
    },
  });
});
afterEach(() => vi.restoreAllMocks());

const saved = (): unknown[] =>
  test.environment.socket.messages.filter(({ event }) => event === 'updateUserSettings').map(({ data }) => data);

describe('a change of the settings', () => {
  beforeEach(() => test.signIn());

  it('saves a volume once it rests, and together with the next other change', () => {
    test.handler.updateUserSettingsSilent({ clientVolume: 0.32 });
    test.environment.timers.advance(300);
    // Starts the wait of 500 ms again, so 0.32 is never sent. After 499 ms nothing has gone out,
    // and one more brings 0.45, rounded to 0.5.
    test.handler.updateUserSettingsSilent({ clientVolume: 0.45 });
    test.environment.timers.advance(499);
    expect(saved()).toEqual([]);
    test.environment.timers.advance(1);
    expect(saved()).toEqual([{ clientVolume: 0.5 }]);
    expect(sound.setSoundVolume).toHaveBeenLastCalledWith(0.5);

    test.handler.updateUserSettingsSilent({ clientVolume: 0 });
    test.handler.updateUserSettingsSilent({ language: 'de' });
    // Long enough for the volume's own timer, had the language's message not cancelled it: a
    // second message would show up here.
    test.environment.timers.advance(1000);
    expect(saved()).toEqual([{ clientVolume: 0.5 }, { clientVolume: 0, language: 'de' }]);
    expect(sound.setSoundMuted).toHaveBeenLastCalledWith(true);
    expect(language).toBe('de');
  });

  it.each([
    ['clientVolume', 1.1],
    ['clientVolume', '0.5'],
    ['language', 'xx'],
    ['constructor', 1],
  ])('refuses %s = %s', (key, value) => {
    // Without a wait, a value that slipped through would be in the socket's messages by the time
    // they are checked.
    test.handler.userSettingsManager.updateSetting(key, value, { immediate: true });
    test.handler.updateUserSettings({ [key]: value });
    expect(saved()).toEqual([]);
  });

  it.each([
    { keysChanged: ['clientVolume'], isNoticed: false },
    { keysChanged: ['notificationFrequency'], isNoticed: true },
    { keysChanged: [], isNoticed: true },
  ])('is confirmed with a notice where the player would not feel it: $keysChanged', ({ keysChanged, isNoticed }) => {
    const pokerUserSettings = { clientVolume: 0.2, notificationFrequency: 1, language: 'fr' };
    // No update was sent before, so nothing is unconfirmed and the server's values hold, its
    // language included.
    test.environment.socket.receive('player', 'userSettingsUpdated', { success: true, pokerUserSettings, keysChanged });
    expect(test.notices).toHaveLength(isNoticed ? 1 : 0);
    expect(test.model.getState().user.pokerUserSettings).toEqual(pokerUserSettings);
    expect(language).toBe('fr');
  });
});

describe('a muted client stays muted', () => {
  const confirm = (clientVolume: number): void => {
    const update = { success: true, pokerUserSettings: { clientVolume }, keysChanged: ['clientVolume'] };
    test.environment.socket.receive('player', 'userSettingsUpdated', update);
  };
  // Without any call this is undefined, which matches neither true nor false, so silence can't
  // pass for a result.
  const isMuted = (): unknown => sound.setSoundMuted.mock.lastCall?.[0];

  beforeEach(() => {
    test.signIn({ pokerUserSettings: { clientVolume: 0.7 } });
    // Both changes are sent at once, which leaves two updates unanswered when each test begins.
    test.handler.updateUserSettings({ clientVolume: 0.3 });
    test.handler.updateUserSettings({ clientVolume: 0 });
  });

  it('while the server still confirms what was set before', () => {
    // Answers the first of two updates. The volume of 0 is still unconfirmed and wins over the
    // 0.3; after the second answer nothing is, so 0.5 gets through.
    confirm(0.3);
    expect(isMuted()).toBe(true);
    confirm(0);
    confirm(0.5);
    expect(isMuted()).toBe(false);
  });

  it.each([
    ['says nothing of it', undefined],
    ['has not heard of it', { clientVolume: 0.7 }],
  ])('after a lost link, when the server %s', (_how, pokerUserSettings) => {
    test.environment.socket.drop();
    test.environment.timers.advance(2000);
    test.signIn({ pokerUserSettings });
    expect(isMuted()).toBe(true);
    test.environment.timers.advance(100);
    // Neither change was answered, but only the latest volume is sent again.
    expect(saved()).toEqual([{ clientVolume: 0 }]);
  });

  it('but for another player', () => {
    test.environment.socket.drop();
    test.environment.timers.advance(2000);
    test.signIn({ id: 'u9', pokerUserSettings: { clientVolume: 0.7 } });
    expect(isMuted()).toBe(false);
  });
});

it('leaves nothing of the former player’s settings to who brings none', () => {
  test.signIn({ pokerUserSettings: { notificationFrequency: 0 } });
  // The volume is still waiting to be saved when the session ends, so both the mute and the
  // message have to be dropped.
  test.handler.updateUserSettingsSilent({ clientVolume: 0 });
  test.environment.socket.receive('authentication', 'tokenExpired');
  test.environment.socket.receive('authentication', 'loginSuccess', { authenticated: true, id: 'u9' });
  test.environment.timers.advance(1000);
  expect(sound.setSoundVolume).toHaveBeenLastCalledWith(0.7);
  expect(sound.setSoundMuted).toHaveBeenLastCalledWith(false);
  expect(saved()).toEqual([]);
  // Shows that the former player's notification frequency of 0 no longer holds notices back.
  test.handler.handleServerMessage('Good evening');
  expect(test.notices).toHaveLength(1);
});

it('keeps the language that the player sees at sign-in, and tells the server', () => {
  language = 'de';
  test.signIn({ pokerUserSettings: { clientVolume: 0.3, language: 'fr' } });
  expect(sound.setSoundVolume).toHaveBeenLastCalledWith(0.3);
  // The volume agrees with the server's, so the correction carries the language alone.
  test.environment.timers.advance(100);
  expect(language).toBe('de');
  expect(saved()).toEqual([{ language: 'de' }]);
});
