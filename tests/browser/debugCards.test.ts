/*
 * Checks who gets to see other players' cards and when these vanish again, against a server whose
 * answers are scripted per test. `beforeEach` scripts the answers, signs North in and waits until
 * the client has asked for the access and switched it off. From there `showAllCards` opens two
 * table windows and turns the access on, and `expectCovered` proves that the cards have gone from
 * the windows and from the main page's model. `operations` gives the order of the access requests,
 * and `holdAnswer` keeps one of them pending, so that a test can look at the time in between.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { PlayerTurnRecord, RoomServerState } from '../../src/protocol/room';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
// The variables are filled by this callback, so the helpers below read them when they are called
// and not when they are defined.
setStage((stage) => ({ server, context, page } = stage));

const on = { eligible: true, enabled: true };
const off = { eligible: true, enabled: false };
const inTheHand = { isPlayingCurrentGame: true, isActiveInCurrentGame: true, balance: 100, currentBet: 0 };
const hand = { gameId: 'g1', handId: 'h1' };
/** As the server shows a table to an account that sees all cards. */
const players = [
  { userId: 'u1', username: 'North', seatIndex: 0, cards: ['AS', 'KD'], ...inTheHand },
  { userId: 'u2', username: 'East', seatIndex: 2, cards: ['7C', '2H'], ...inTheHand },
];
/**
 * Goes both into a whole room state and into the state of a `playerTurn` message, as cards can
 * reach the client by either way.
 */
const debugCards = { players, debugCommunityCards: ['AH', 'KH', 'QH', 'JH', 'TH'], debugHandRankings: [] };
/**
 * `communityCards` is empty while the debug field names five cards, so a card like QH can come
 * from the debug data alone.
 */
const openTable: RoomServerState = {
  type: 'texas',
  currency: 'USD',
  currencyType: 'fiat',
  smallBlind: 1,
  bigBlind: 2,
  maxPlayers: 6,
  stateName: 'preFlop',
  roundName: 'preFlop',
  communityCards: [],
  playerSeatIndex: 0,
  ...debugCards,
};
/**
 * East folds here, which gives the results of the last hand a losing row to show.
 */
const lastTurn: PlayerTurnRecord = {
  time: '10:00',
  roundName: 'preFlop',
  userId: 'u2',
  username: 'East',
  selectedAction: { action: 'fold', amount: 0 },
  playerBalances: [{ userId: 'u2', username: 'East', amount: 100 }],
  playerCurrentBets: [],
};

let version = 0;
function describeTable(roomId: string, state: RoomServerState) {
  // Rises with each description and is not reset between tests, so a later state carries a higher
  // number than the ones before it.
  version += 1;
  const numbers = { stateVersion: version, seq: version, lastAppliedGameplaySequence: 0 };
  return { ...hand, ...numbers, roomId, name: roomId, type: 'texas', state };
}

/**
 * Picks the first word containing `DebugCardAccess` from each query, in the order of sending. A
 * query without one yields an empty list, which `flatMap` drops. The tests cut off with `slice`
 * what the sign-in has already sent.
 */
const operations = () => server.graphqlRequests.flatMap(({ query }) => /\w*DebugCardAccess\w*/.exec(query)?.[0] ?? []);
const dialog = () => page.getByRole('dialog');
const password = () => dialog().getByLabel('Password');
const cardsOfEast = (target: Page) => target.locator('[data-player-cards-player-id="u2"]');
const futureBoard = (target: Page) => target.getByLabel('Future board');

/** Returns what answers at last. */
function holdAnswer(operation: string): (data: object) => void {
  // Set only when the request arrives, which is why a wrapper is returned and not `answer` itself.
  // Calling the wrapper before the request has come would throw, so wait for the operation first.
  let answer: (data: object) => void;
  server.answerGraphql(operation, () => new Promise((resolve) => (answer = resolve)));
  return (data) => answer(data);
}

async function signIn(): Promise<void> {
  await page.fill('#username', 'north');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
}

async function openSettings(): Promise<void> {
  await page.getByRole('button', { name: 'User avatar' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Settings' }).press('Enter');
}

async function enable(typed = 'secret'): Promise<void> {
  await password().fill(typed);
  await dialog().getByRole('button', { name: 'Enable' }).click();
}

async function openTableWindow(roomId: string): Promise<Page> {
  const opening = context.waitForEvent('page');
  // The scripted lobby has no rooms to click on, so the table is joined through the page's own
  // handler.
  await page.evaluate((id) => window.interactionHandler!.joinRoom(id), roomId);
  const popup = await opening;
  await cardsOfEast(popup).waitFor();
  return popup;
}

/** Two tables, each in its own window, at which the player sees everything. */
async function showAllCards(): Promise<Page[]> {
  server.answerGraphql('EnableDebugCardAccess', () => ({ enableDebugCardAccess: on }));
  // The tables are opened before the access is on, so the cards have to appear in windows that are
  // already there.
  const popups = [await openTableWindow('r1'), await openTableWindow('r2')];
  await openSettings();
  await enable();
  await dialog().getByText('Enabled').waitFor();
  await page.keyboard.press('Escape');

  // Enabling the access uncovers nothing by itself: the button is still unpressed and there is no
  // future board.
  const show = popups[0]!.getByRole('button', { name: 'Show cards' });
  expect(await show.getAttribute('aria-pressed')).toBe('false');
  expect(await futureBoard(popups[0]!).count()).toBe(0);
  await show.click();
  // The button was pressed in the first window alone, yet both must show the cards.
  for (const popup of popups) {
    await futureBoard(popup).waitFor();
    await popup.getByRole('button', { name: 'Hide cards' }).waitFor();
    expect(await cardsOfEast(popup).getAttribute('aria-label')).toBe('7 of clubs, 2 of hearts');
  }
  return popups;
}

async function expectCovered(popups: Page[]): Promise<void> {
  for (const popup of popups) {
    // This waits for the board to go, while the label after it is read just once; the two are
    // expected to change together.
    await futureBoard(popup).waitFor({ state: 'detached' });
    expect(await cardsOfEast(popup).getAttribute('aria-label')).not.toContain('clubs');
  }
  // Being hidden is not enough, the cards must have left the model as well. 7C belongs to East and
  // QH to the debug board alone, whereas North's own AS and KD may stay.
  const rooms = await page.evaluate(() => JSON.stringify(window.interactionHandler!.model.getState().joinedRooms));
  expect(rooms).not.toContain('7C');
  expect(rooms).not.toContain('QH');
}

beforeEach(async () => {
  // Settings and answers have to be in place before `goto`, since the page asks for them as it
  // loads and signs in.
  server.settings = { developerUserNames: ['north'] };
  server.answer('authentication/login', () =>
    server.send('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u1',
      username: 'North',
      balance: 1000,
      sessionToken: 'S1',
    }),
  );
  // Answers a page that comes back with its token, as happens after `dropLink`.
  server.answer('authentication/loginWithToken', () => {
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'North', balance: 1000 });
  });
  server.answer('lobby/join', () =>
    server.send('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [] } }),
  );
  // Echoes the room that was asked for, so that one answer serves both r1 and r2.
  server.answer('room/join', ({ data }) => {
    server.send('room', 'joinSuccessful', describeTable(String(data.roomId), openTable));
  });
  // The server reports the access as enabled, and still the client must switch it off after the
  // sign-in; the order expected below shows this.
  server.answerGraphql('DebugCardAccessStatus', () => ({ debugCardAccessStatus: on }));
  server.answerGraphql('DisableDebugCardAccess', () => ({ disableDebugCardAccess: off }));
  await page.goto(server.url);
  await signIn();
  await expect.poll(operations).toEqual(['DebugCardAccessStatus', 'DisableDebugCardAccess']);
  // A table that is joined before the answer has come loses its cards to it.
  const getPhase = () =>
    page.evaluate(() => window.interactionHandler!.debugCardAccessController.getSnapshot().master.phase);
  await expect.poll(getPhase).toBe('ready');
});

test('debug cards are off after a sign-in and come with the password alone', async () => {
  await openSettings();
  // A refusal and a failure are told apart: this error empties the field without an alert, the
  // `DOWN` further on brings a message.
  server.answerGraphql('EnableDebugCardAccess', () => new Error('DEBUG_CARD_ACCESS_DENIED'));
  await enable(' pa ss ');
  // The spaces must arrive untouched, and the variables hold the password and nothing else.
  await expect
    .poll(() => server.graphqlRequests.map(({ variables }) => variables))
    .toContainEqual({ password: ' pa ss ' });
  // The field opens again once the refusal has been dealt with. Counting alerts before that could
  // find none merely because it was too early.
  await expect.poll(() => password().isEnabled()).toBe(true);
  expect(await password().inputValue()).toBe('');
  expect(await dialog().getByRole('alert').count()).toBe(0);

  server.answerGraphql('EnableDebugCardAccess', () => new Error('DOWN'));
  await enable();
  await dialog().getByText('Debug card access is unavailable.').waitFor();

  server.answerGraphql('EnableDebugCardAccess', () => ({ enableDebugCardAccess: on }));
  await enable();
  await dialog().getByText('Enabled').waitFor();
  expect(await dialog().getByRole('alert').count()).toBe(0);
  await dialog().getByRole('button', { name: 'Disable' }).click();
  await password().waitFor();
});

test('an answer that comes after the link was lost enables nothing', async () => {
  const answer = holdAnswer('EnableDebugCardAccess');
  await openSettings();
  await enable();
  await expect.poll(operations).toContain('EnableDebugCardAccess');
  server.dropLink();
  await server.expect('authentication/loginWithToken');
  answer({ enableDebugCardAccess: on });

  // The first three are the two of the sign-in and the held `EnableDebugCardAccess`. The new link
  // must bring the sign-in's pair again, and the late answer must not undo it.
  await expect.poll(() => operations().slice(3)).toEqual(['DebugCardAccessStatus', 'DisableDebugCardAccess']);
  await openSettings();
  await password().waitFor();
  expect(await dialog().getByText('Enabled').count()).toBe(0);
});

test('all cards leave every table at once when the access ends, and stay away', async () => {
  const popups = await showAllCards();
  const winners = [{ userId: 'u1', wonAmount: 3 }];
  // North is the winner, so East's row is the one marked as lost, and it lists his cards.
  server.send('room', 'stateUpdate', describeTable('r2', { ...openTable, winners, playerTurnHistory: [lastTurn] }));
  await popups[1]!.getByRole('button', { name: 'Results of the last hand' }).click();
  const resultOfEast = popups[1]!.locator('tr[data-result="lost"]');
  await resultOfEast.getByTitle('7C').waitFor();
  const panel = popups[0]!.getByRole('dialog', { name: 'Debug Panel' });
  await popups[0]!.getByRole('button', { name: 'Debug Info' }).click();
  // A paused panel keeps an old state of the table, one more place from which the cards have to be
  // taken.
  await panel.getByRole('button', { name: 'Pause' }).click();
  await panel.getByText('Cards: 7C,2H').waitFor();

  // With the answer held back, the checks that follow show that the cards go at once and not when
  // the server agrees.
  const answer = holdAnswer('DisableDebugCardAccess');
  await openSettings();
  await dialog().getByRole('button', { name: 'Disable' }).click();
  await expectCovered(popups);
  expect(await resultOfEast.getByTitle('7C').count()).toBe(0);
  expect(await panel.innerText()).not.toContain('7C');
  // The player's own cards remain.
  expect(await panel.innerText()).toContain('AS,KD');

  // The server learns of it a moment later.
  server.send('room', 'stateUpdate', describeTable('r1', openTable));
  // Still carries all cards, as does the update before it. The client has to strip them from both
  // kinds of message while the access is ending.
  server.send('room', 'playerTurn', {
    ...hand,
    roomId: 'r2',
    turnId: 't1',
    actionRequestId: 'a1',
    playerId: 'u1',
    availableActions: [
      { type: 'fold', minAmount: 0, maxAmount: 0 },
      { type: 'check', minAmount: 0, maxAmount: 0 },
    ],
    state: { ...hand, ...debugCards, roomId: 'r2', stateVersion: version },
  });
  const getTurn = () => page.evaluate(() => window.interactionHandler!.getRoomState('r2')?.turnId);
  // Once the turn's id is in the model the message has been taken in, so the next check does not
  // pass just for being early.
  await expect.poll(getTurn).toBe('t1');
  await expectCovered(popups);
  answer({ disableDebugCardAccess: off });
  await password().waitFor();
  await expectCovered(popups);
});

test('signing out switches them off while the server still knows the player', async () => {
  const popups = await showAllCards();
  const answer = holdAnswer('DisableDebugCardAccess');
  await page.getByRole('button', { name: 'User avatar' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Logout' }).press('Enter');
  await expect.poll(() => operations().at(-1)).toBe('DisableDebugCardAccess');
  await expectCovered(popups);
  // The logout has to wait for the held answer, because after it the server would no longer accept
  // the request as this player's.
  expect(server.count('authentication/logout')).toBe(0);

  answer({ disableDebugCardAccess: off });
  await server.expect('authentication/logout');
  await page.locator('#username').waitFor();
});

test('only a page that is signed in switches them off when the player goes elsewhere', async () => {
  // The stray page shares the context's storage and so tries the token, but gets no answer and
  // stays signed out.
  server.answer('authentication/loginWithToken', () => {});
  const stray = await context.newPage();
  await stray.goto(server.url);
  await server.expect('authentication/loginWithToken');
  await stray.close();
  server.answerGraphql('EnableDebugCardAccess', () => ({ enableDebugCardAccess: on }));
  await openSettings();
  await enable();
  await dialog().getByText('Enabled').waitFor();
  // After the two of the sign-in there is just the enabling, so closing the stray page has sent
  // nothing.
  expect(operations().slice(2)).toEqual(['EnableDebugCardAccess']);
  // Not by closing it: a busy page gets only half a second for its last words then.
  await page.goto(`${server.url}images/favicon.svg`);
  await expect.poll(() => operations().slice(3)).toEqual(['DisableDebugCardAccess']);
});
