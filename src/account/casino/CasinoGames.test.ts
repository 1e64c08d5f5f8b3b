/*
 * Tests the open casino games through the operations of a test handler, with plain objects in
 * place of browser windows. The tests cover games in windows of their own, a reservation whose
 * player changes, a blocked window and games in the main view. They read the results from the
 * model's state, the recorded notices and the fake windows.
 */
import { afterEach, expect, it } from 'vitest';
import { gatherOperations } from '../../core/controller/gatherOperations';
import { noReservedWindow } from '../../core/controller/inertCasino';
import { t } from '../../i18n/textFiles';
import { createTestHandler } from '../../core/testing/createTestHandler';
import type { CasinoGameSession } from '../../core/model/AppState';
import { CasinoGames } from './CasinoGames';
import { casinoLaunchSettings } from './launch/casinoLaunchSettings';

interface FakePopup {
  closed: boolean;
  close(): void;
}

/**
 * Signs a player in and returns the handler along with the means to steer and observe the windows.
 * `popups` holds the latest window for each session, and `released` the titles of the reservations
 * that were given up.
 */
function openCasino() {
  const popups = new Map<string, FakePopup>();
  const released: string[] = [];
  // An object, so that a test can still switch the blocking on after the casino has been created.
  const browser = { blocksPopups: false };
  const client = createTestHandler({
    createCasino: (context) =>
      gatherOperations([
        new CasinoGames(context, {
          openCasinoGameWindow: ({ sessionId }) => {
            if (browser.blocksPopups) return null;
            // Closing just sets the flag, as no event tells the casino about it; it has to look
            // for itself.
            const popup = { closed: false, close: () => void (popup.closed = true) };
            popups.set(sessionId, popup);
            return popup as unknown as Window;
          },
          closeCasinoGameWindow: () => {},
          reserveCasinoGameWindow: (title) => ({ ...noReservedWindow, release: () => void released.push(title) }),
        }),
      ]),
  });
  client.signIn();
  const getOpen = (): string[] => client.model.getState().casinoSessions.map(({ sessionId }) => sessionId);
  const getView = (): [string, string | null] => {
    const { section, singleViewCasinoGameId } = client.model.getState().user;
    return [section, singleViewCasinoGameId];
  };
  return { ...client, browser, popups, released, getOpen, getView };
}

function game(sessionId: string, title = 'Star'): CasinoGameSession {
  return { sessionId, gameId: 'g1', title, url: 'https://games.example/star', openedAt: 1 };
}

// The settings are one object shared by the tests, so the change made by the last one must not
// outlast it.
afterEach(() => void (casinoLaunchSettings.launchInDetachedWindow = true));

it('keeps a game for as long as its window is open, and the view where it was', () => {
  const { environment, getOpen, getView, handler, popups } = openCasino();
  const viewBefore = getView();
  handler.openCasinoGameSession(game('a'));
  handler.openCasinoGameSession(game('b'));
  // The same session again replaces its entry in place, which is why the order stays a, b. It also
  // gets a new window, and the watch over the first one ends.
  handler.openCasinoGameSession(game('a', 'Star again'));
  expect(getOpen()).toEqual(['a', 'b']);
  popups.get('a')!.close();
  // The closed window is noticed at the next check, 500 milliseconds after the last.
  environment.timers.advance(500);
  expect(getOpen()).toEqual(['b']);
  handler.closeCasinoGameSession('b');
  expect(popups.get('b')!.closed).toBe(true);
  expect(getOpen()).toEqual([]);
  expect(getView()).toEqual(viewBefore);
});

it('turns a launch down whose player has gone before it was answered', () => {
  const { handler, model, released, signIn } = openCasino();
  const { id, username } = model.getState().user;
  const ofNorth = handler.reserveCasinoGameWindow('Star');
  expect(ofNorth.isTurnedDown()).toBe(false);
  signIn({ id: 'u2', username: 'south' });
  // One entry: the reservation is released when the player changes, and not again at later changes
  // of the state.
  expect(released).toEqual(['Star']);
  expect(ofNorth.isTurnedDown()).toBe(true);
  signIn({ id, username });
  // The first player's return doesn't revive the reservation, though the id is the same again; a
  // new one is needed.
  expect(ofNorth.isTurnedDown()).toBe(true);
  expect(handler.reserveCasinoGameWindow('Star').isTurnedDown()).toBe(false);
});

it('claims no open game when the browser has blocked its window', () => {
  const { browser, getOpen, handler, notices } = openCasino();
  browser.blocksPopups = true;
  handler.openCasinoGameSession(game('a'));
  // The session is stored only after a window has been obtained, so nothing has to be undone here.
  expect(getOpen()).toEqual([]);
  expect(notices).toEqual([{ message: t('Casino:errors.popupBlocked'), options: { variant: 'error' } }]);
});

it('shows games in the main view when they get no windows', async () => {
  casinoLaunchSettings.launchInDetachedWindow = false;
  const { getOpen, getView, handler } = openCasino();
  for (const id of ['a', 'b', 'c']) {
    handler.openCasinoGameSession(game(id));
    // The view changes once the new game has been drawn.
    await Promise.resolve();
    expect(getView()).toEqual(['casino_game_view', id]);
  }
  // A game that is already open is updated but not brought into view, so c stays.
  handler.openCasinoGameSession(game('b'));
  await Promise.resolve();
  expect(getView()).toEqual(['casino_game_view', 'c']);

  // Closing the game in view leads to the first one left. Of a and b that is a.
  handler.closeCasinoGameSession('c');
  await Promise.resolve();
  expect(getView()).toEqual(['casino_game_view', 'a']);
  // Not in view, so the view stays at a. Closing a then leaves no game, and the casino itself is
  // shown.
  handler.closeCasinoGameSession('b');
  handler.closeCasinoGameSession('a');
  await Promise.resolve();
  expect(getOpen()).toEqual([]);
  expect(getView()[0]).toBe('casino');
});
