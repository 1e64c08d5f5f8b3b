/*
 * Follows a password-protected tournament from the list through the question for its password to
 * its lobby, and checks that neither the password nor guarded names stay behind in the page. The
 * server's side is held in three variables that the hook resets: `hasAccess` is what its answers
 * report, `answers` queues its verdicts on the next passwords, and `patience` holds a verdict
 * back. An accepted password sets `hasAccess`, and the tests read the outcome from the badge in
 * the list.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { composeText } from './support/composeText';
import { readMemory } from './support/readMemory';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

/**
 * The text has to be unlike anything else in the page, since the tests search messages, storage
 * and memory for it.
 */
const PASSWORD = 'Woodpecker-47';
/** Only players with access may know who takes part. */
const PLAYER = 'Zebedee-the-Quiet';

const now = new Date().toISOString();
const nightVault = {
  id: 'g1',
  gameId: 'g1',
  tournamentId: 't1',
  name: 'Night Vault',
  gameType: 'TEXAS',
  status: 'REGISTRATION',
  maxPlayers: 100,
  registeredPlayerCount: 2,
  buyIn: 10,
  entryFee: 1,
  prizePool: 120,
  startTime: now,
  isRegistrationOpen: true,
  registrationEntryMode: 'CASH_ONLY',
  isPasswordProtected: true,
};

let hasAccess: boolean;
/** With which codes the server answers the next passwords. */
let answers: { code: string; retryAfterMs?: number }[];
/** The server answers a password only then. */
let patience: Promise<void>;

beforeEach(async () => {
  hasAccess = false;
  answers = [];
  patience = Promise.resolve();
  server.settings = { allowInsecureTournamentUnlock: true };
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  // Reads `hasAccess` at the moment of the call. The unlock handler therefore sets it first, so
  // that its answer and later questions about access agree.
  const standing = (gameId: unknown) => ({ gameId, isPasswordProtected: true, hasAccess, isRegistered: false });
  server.answerGraphql('TournamentAccessStatus', ({ gameId }) => ({ tournamentAccessStatus: standing(gameId) }));
  server.answerGraphql('UnlockTournamentAccess', async ({ input }) => {
    await patience;
    const { gameId, requestId } = input as Record<string, string>;
    // With nothing queued a password is accepted, so a test lists only the refusals it wants.
    const answer = answers.shift() ?? { code: 'ACCESS_GRANTED' };
    hasAccess = answer.code === 'ACCESS_GRANTED';
    return { unlockTournamentAccess: { ...standing(gameId), ...answer, requestId, success: hasAccess } };
  });
  server.answerGraphql('TournamentSchedule', () => ({
    tournamentSchedule: {
      items: [{ ...nightVault, hasPasswordAccess: hasAccess }],
      hasNextPage: false,
      nextCursor: null,
    },
  }));
  server.answerGraphql('TournamentLobbyLiveRows', () => ({
    tournamentLobbyLiveRows: {
      serverTime: now,
      items: [{ gameId: 'g1', status: 'REGISTRATION', registeredPlayerCount: 2 }],
    },
  }));
  // These details name PLAYER whatever `hasAccess` says. When a test finds the name gone, the page
  // itself must have dropped it.
  server.answerGraphql('TournamentLobbyDetails', () => ({
    tournamentLobbyDetails: {
      serverTime: now,
      tournament: {
        gameId: 'g1',
        name: 'Night Vault',
        status: 'REGISTRATION',
        isPasswordProtected: true,
        hasPasswordAccess: true,
      },
      live: { isViewerRegistered: false, viewerRoomId: null, status: 'REGISTRATION' },
      rankings: [{ userId: 'u7', username: PLAYER, balance: 1500 }],
    },
  }));
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await page.goto(server.url);
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'Tournament' }).click();
});

/**
 * A function, because `page` is set only when the stage is ready, after this line has run.
 */
const listed = () => page.locator('[data-id="g1"]');
const badge = (text: string) => page.getByRole('img', { name: `Night Vault: ${text}.` });

test('who closes a notice while he writes a password goes on writing', async () => {
  await listed().click();
  const field = page.getByLabel('Password for Night Vault');
  await field.pressSequentially('Wood');
  await page.evaluate(() => window.interactionHandler!.showNotification('Seats are open', { persist: true }, true));
  const notice = page.getByRole('alert').filter({ hasText: 'Seats are open' });
  await notice.getByRole('button', { name: 'close' }).click();
  await notice.waitFor({ state: 'detached' });
  // Typed to whatever has the focus, not to the field by name. The word is complete only if
  // closing the notice gave the focus back, with the caret behind "Wood".
  await page.keyboard.type('pecker');
  expect(await field.inputValue()).toBe('Woodpecker');
});

test('a password in Japanese letters goes out when it is written', async () => {
  await listed().click();
  await page.getByRole('button', { name: 'Show password' }).click();
  const field = page.getByLabel('Password for Night Vault');
  await field.click();
  // Four letters of three bytes each make 12 bytes, well within the limits. The Enter that follows
  // must send the password, not be taken for a part of the composition.
  await composeText(page, 'きつつき');
  expect(await field.inputValue()).toBe('きつつき');
  await field.press('Enter');
  await badge('Password protected · Access granted').waitFor();
});

test('a locked tournament opens with the right password, of which nothing is left in the page', async () => {
  const logged: string[] = [];
  // Collects what the page logs from here on, to be searched for the password at the end.
  page.on('console', (message) => logged.push(message.text()));
  await badge('Password required').waitFor();
  await listed().click();
  const dialog = page.getByRole('dialog', { name: 'Unlock Night Vault' });
  const field = dialog.getByLabel('Password for Night Vault');
  const unlock = dialog.getByRole('button', { name: 'Unlock' });
  await dialog.getByText('0 / 72 UTF-8 bytes (minimum 4)').waitFor();

  // Letters and bytes are not the same.
  await field.fill('äö!');
  // Two umlauts of two bytes each and one sign make 5 bytes, so three letters already pass the
  // minimum of 4.
  await dialog.getByText('5 / 72 UTF-8 bytes').waitFor();
  expect(await unlock.isEnabled()).toBe(true);
  // 72 letters but 73 bytes, one too many. Enter goes round the disabled button, so the form has
  // to refuse by itself and say why.
  await field.fill(`${'x'.repeat(71)}ä`);
  expect(await unlock.isEnabled()).toBe(false);
  await field.press('Enter');
  await dialog.getByText('Password must be 4–72 UTF-8 bytes.').waitFor();

  // Two refusals are queued; the third password finds the queue empty and is accepted.
  answers = [{ code: 'INVALID_PASSWORD' }, { code: 'RATE_LIMITED', retryAfterMs: 4000 }];
  await field.fill('wrong');
  await unlock.click();
  await dialog.getByText('Incorrect password. Please try again.').waitFor();
  // A wrong password isn't left standing in the field either.
  expect(await field.inputValue()).toBe('');

  await field.fill('wrong again');
  await field.press('Enter');
  // The 4000 ms are counted down in seconds, so any number from 4 to 1 may be on the screen when
  // the text is read. Until the count is over the field takes nothing.
  await dialog.getByText(/^Too many attempts\. Try again in [1-4]s\.$/).waitFor();
  expect(await field.isEnabled()).toBe(false);
  await dialog.getByText('Too many attempts').waitFor({ state: 'detached' });

  // The field has the keyboard again without a click.
  await page.keyboard.type(PASSWORD);
  await page.keyboard.press('Enter');
  await dialog.waitFor({ state: 'detached' });
  await page.getByRole('region', { name: 'Tournament Info' }).getByText('Night Vault').waitFor();
  await badge('Password protected · Access granted').waitFor();

  // The password may travel in one GraphQL request, the one that unlocks. The lines below look for
  // it in the server's other messages, the console, both storages and the memory.
  const requests = server.graphqlRequests.filter((request) => JSON.stringify(request).includes(PASSWORD));
  expect(requests).toHaveLength(1);
  expect(server.received.map(({ text }) => text).join()).not.toContain(PASSWORD);
  expect(logged.join()).not.toContain(PASSWORD);
  expect(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))).not.toContain(PASSWORD);
  const memory = await readMemory(page);
  // Shows that the memory was really read; otherwise the missing password would prove nothing.
  expect(memory).toContain('Night Vault');
  expect(memory).not.toContain(PASSWORD);
});

test('the question for a password can be left while the server is silent', async () => {
  let answer = (): void => {};
  // The function given to a promise runs at once, so `answer` already releases the server when the
  // next line is reached. Until it is called, the unlock request stays open.
  patience = new Promise((resolve) => (answer = resolve));
  await badge('Password required').waitFor();
  await listed().click();
  const dialog = page.getByRole('dialog', { name: 'Unlock Night Vault' });
  await dialog.getByLabel('Password for Night Vault').fill(PASSWORD);
  await page.keyboard.press('Enter');
  await dialog.getByText('Unlocking…').waitFor();
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await dialog.waitFor({ state: 'detached' });

  // The verdict comes after the dialog was left. Access counts, as the badge shows, but the
  // tournament must not open by itself; the next click opens it without a question.
  answer();
  await badge('Password protected · Access granted').waitFor();
  const info = page.getByRole('region', { name: 'Tournament Info' });
  expect(await info.getByText('Night Vault').count()).toBe(0);
  await listed().click();
  await info.getByText('Night Vault').waitFor();
});

test('what a player has seen of a tournament is gone from every window when the server refuses him', async () => {
  // Access is given without a password. The badge tells that the page knows of it; before that, a
  // click would lead to the question for the password.
  hasAccess = true;
  await badge('Password protected · Access granted').waitFor();
  const [lobby] = await Promise.all([page.context().waitForEvent('page'), listed().dblclick()]);
  await lobby.getByText(PLAYER).waitFor();
  // The name is shown in the lobby's window but is also found in the memory of the main page, so
  // its absence there after the refusal means something.
  expect(await readMemory(page)).toContain(PLAYER);

  // Set before the refusal is sent, so that a page that asks again is told the same.
  hasAccess = false;
  const refusal = { gameId: 'g1', source: 'loginReconnect', code: 'PASSWORD_REQUIRED', terminal: false };
  server.sendText(JSON.stringify({ type: 'tournament', event: 'accessRequired', data: refusal }));
  await badge('Password required').waitFor();
  await lobby.getByText(PLAYER).waitFor({ state: 'detached' });
  expect(await readMemory(page)).not.toContain(PLAYER);
});

test('a lobby whose tournament has been locked asks for the password itself, and so does the page once it is closed', async () => {
  hasAccess = true;
  await badge('Password protected · Access granted').waitFor();
  const [lobby] = await Promise.all([page.context().waitForEvent('page'), listed().dblclick()]);
  await lobby.getByText(PLAYER).waitFor();
  hasAccess = false;
  const refusal = { gameId: 'g1', source: 'loginReconnect', code: 'PASSWORD_REQUIRED', terminal: false };
  server.sendText(JSON.stringify({ type: 'tournament', event: 'accessRequired', data: refusal }));
  // The lobby has taken in the refusal once the name is gone; only then does Register lead to the
  // question.
  await lobby.getByText(PLAYER).waitFor({ state: 'detached' });

  await lobby.getByRole('button', { name: 'Register' }).click();
  await lobby.getByLabel('Password for Night Vault').waitFor();
  // The question belongs to the window in which Register was pressed, and the main page must not
  // ask as well.
  expect(await page.getByRole('dialog').count()).toBe(0);
  // With runBeforeUnload the page's own handlers run, as when a player closes the window. The
  // question then moves to the main page.
  await lobby.close({ runBeforeUnload: true });
  await page.getByLabel('Password for Night Vault').fill(PASSWORD);
  await page.keyboard.press('Enter');
  // The registration begun in the closed lobby goes on once the password is accepted, without a
  // second press of Register.
  expect((await server.expect('tournament/addPlayer')).data).toMatchObject({ gameId: 'g1' });
});
