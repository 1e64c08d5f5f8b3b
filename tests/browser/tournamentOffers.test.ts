/*
 * Seats a player at a tournament table in its own window and lets the scripted server send what a
 * tournament brings: offers of a rebuy, a knockout, the final result. The tests check what he can
 * read and press, and which messages go back to the server. Each one first waits for "$350", the
 * prize pool given in the hook, as the sign that the table has drawn its state before any news
 * arrives.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let scripted: ScriptedTable;
let table: Page;
setStage((stage) => ({ server, context } = stage));

beforeEach(async () => {
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'North', balance: 1000 }),
  );
  server.answerGraphql('TournamentLobbyDetails', () => ({ tournamentLobbyDetails: null }));
  const state = { isTournamentTable: true, tournamentGameId: 't1', prizePool: 350 };
  scripted = new ScriptedTable(server, state);
  table = await scripted.open(context);
});

/**
 * Returns when the table shows that it has noticed the loss, so the presses that follow are made
 * without a link.
 */
async function loseLink(): Promise<void> {
  server.dropLink();
  await table.getByText('Reconnecting automatically').waitFor();
}

test('a rebuy can be accepted until the server has answered, also when the link breaks, and is paid once', async () => {
  await table.getByText('$350').waitFor();
  server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 });
  await table.getByText('Receive 5,000 Chips for $10.00').waitFor();

  await loseLink();
  // Pressed while the link is down, the acceptance reaches the server after the page has
  // reconnected. The double click must count as one.
  await table.getByRole('button', { name: 'Accept' }).dblclick();
  const { data: lost } = await server.expect('tournament/rebuyAccept');
  expect(lost).toMatchObject({ gameId: 't1' });

  await loseLink();
  await table.getByRole('button', { name: 'Accept' }).click();
  const { data: repeated } = await server.expect('tournament/rebuyAccept');
  // The repetition equals the first message in everything, the requestId included, so it can be
  // recognised as the same purchase and not a second one.
  expect(repeated).toEqual(lost);
  server.send('tournament', 'rebuyResult', { gameId: 't1', requestId: String(repeated.requestId), success: true });
  await table.getByRole('dialog').waitFor({ state: 'detached' });
  // One acceptance for each lost link; a double click that counted twice would make it three.
  expect(server.count('tournament/rebuyAccept')).toBe(2);
  expect(server.count('tournament/rebuyDecline')).toBe(0);
});

test('a rebuy that fails is told with its reason, and can be accepted anew', async () => {
  await table.getByText('$350').waitFor();
  server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 });
  const accept = table.getByRole('dialog').getByRole('button', { name: 'Accept' });
  // Chips, though the table doesn't say so.
  await table.getByRole('dialog').getByText('1 / 2', { exact: true }).waitFor();
  await accept.click();
  const { data: refused } = await server.expect('tournament/rebuyAccept');
  const { requestId } = refused as { requestId: string };
  // This refusal names no gameId and says `result` where the success above says `success`, so the
  // page has to understand both forms.
  server.send('tournament', 'rebuyResult', { requestId, result: 'failed', code: 'INSUFFICIENT_FUNDS' });
  await table.getByText('Not enough balance for buyin purchase').waitFor();
  await accept.click();
  const { data: next } = await server.expect('tournament/rebuyAccept');
  // After a refusal the next press is a new purchase and needs a new requestId, unlike the
  // repetition after a lost link, which keeps the old one.
  expect(next.requestId).not.toBe(requestId);
});

test('who is led to his table once more still has his turn', async () => {
  await table.getByText('$350').waitFor();
  scripted.offerTurn([{ type: 'fold', minAmount: 0, maxAmount: 0 }]);
  const fold = table.getByRole('button', { name: 'Fold' });
  await fold.waitFor();
  // He is already at the table, so being led there must not take the offered turn away. The pause
  // lets a late redraw show itself before Fold is pressed.
  scripted.leadToTable();
  scripted.leadToTable();
  await table.waitForTimeout(1000);
  await fold.click();
  expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ turnId: 't1', action: 'fold' });
});

test('a rebuy that is closed without an answer waits at the table and in the room bar, until its time is up', async () => {
  // The time is added to each offer below. Thirty days are 2,592,000,000 ms, more than the
  // 2,147,483,647 ms a browser's timer can hold; a longer delay overflows and fires at once, which
  // would end the offer immediately.
  const offer = { tournamentId: 't1', chips: 5000, price: 10 };
  await table.getByText('$350').waitFor();
  // Longer than a browser's timers can wait.
  server.send('tournament', 'rebuyOffer', { ...offer, secondsToExpire: 30 * 86_400 });
  const dialog = table.getByRole('dialog');
  // It takes no click at first.
  await dialog.getByRole('button', { name: 'Accept' }).click({ trial: true });
  // A click beside the dialog closes it without giving an answer. The trial click before it only
  // waited until the button could be pressed, and accepted nothing.
  await table.mouse.click(20, 400);
  await dialog.waitFor({ state: 'detached' });

  // Nor may the way back into the game lie over the one to the offer.
  scripted.snapshot({ players: [{ ...north, balance: 0, isSitOut: true }, east, south] });
  await table.getByRole('button', { name: 'Rejoin Game' }).waitFor();
  const main = (await table.opener())!;
  // The reminder stands in both windows, but `dialog` belongs to the table: pressed in the main
  // window, it must also bring the offer back there.
  for (const page of [table, main]) {
    await page.getByRole('button', { name: 'You can re-enter the tournament' }).click();
    await dialog.getByRole('button', { name: 'Accept' }).click({ trial: true });
    await table.keyboard.press('Escape');
    await dialog.waitFor({ state: 'detached' });
  }
  // This has to be checked before the short offer below, which ends in a decline.
  expect(server.count('tournament/rebuyDecline')).toBe(0);

  // Nobody touches this offer. When its three seconds are over the page declines by itself, and
  // the dialog and the reminder go.
  server.send('tournament', 'rebuyOffer', { ...offer, secondsToExpire: 3 });
  await dialog.waitFor();
  await server.expect('tournament/rebuyDecline');
  await dialog.waitFor({ state: 'detached' });
  expect(await main.getByRole('button', { name: 'You can re-enter the tournament' }).count()).toBe(0);
});

test('who is knocked out reads his place until he closes it, though his table is closed at once', async () => {
  await table.getByText('$350').waitFor();
  // The elimination is sent just before the snapshot that closes the table, so the notice of his
  // place must outlast that news. "Table is closed" is awaited only after he has closed the
  // notice.
  const status = { userId: 'u1', tournamentGameId: 't1', tournamentName: 'Oak Cup', eliminated: true, position: 12 };
  server.send('room', 'tournamentEliminationStatus', status);
  scripted.snapshot({ isTableClosed: true, players: [] });
  const place = table.getByText('You were eliminated in rank #12 in tournament: Oak Cup.');
  await place.waitFor();
  // Longer than any other notice.
  await table.waitForTimeout(4500);
  expect(await place.isVisible()).toBe(true);
  await table.getByRole('button', { name: 'Close' }).click();
  await table.getByText('Table is closed').waitFor();
});

test('at the end of a satellite everybody reads who has won a ticket, and who money', async () => {
  // Takes the place of the hook's empty answer. The ticket is named only here, by position; the
  // result sent later gives North a prize of 0.
  server.answerGraphql('TournamentLobbyDetails', () => ({
    tournamentLobbyDetails: {
      tournament: { gameId: 't1', name: 'Path', status: 'COMPLETED' },
      ticketPrizes: [{ position: 1, ticketName: 'Summit ticket' }],
    },
  }));
  await table.getByText('$350').waitFor();
  // The result may come some time after the last table is closed.
  scripted.snapshot({ isTableClosed: true });
  await table.getByText('Table is closed').waitFor();
  await table.waitForTimeout(2000);
  server.send('tournament', 'tournamentEnded', {
    roomId: 'r1',
    tournamentGameId: 't1',
    winnerInformation: { username: 'North', prize: 0, chips: 5000 },
    rankingData: [
      { id: 'u1', position: 1, username: 'North', balance: 5000, prize: 0 },
      { id: 'u2', position: 2, username: 'East', balance: 0, prize: 20 },
      { id: 'u3', position: 3, username: 'South', balance: 0, prize: 0 },
    ],
  });
  const dialog = table.getByRole('dialog', { name: 'MTT Winner' });
  await dialog.locator('header').getByText('Summit ticket').waitFor();
  const rows = await dialog.getByRole('row').allInnerTexts();
  // The column heads are cut off, and the last line of each row is its prize. Position 1 shows the
  // ticket in spite of prize 0, East's 20 becomes $20, and South, with neither, gets a dash.
  expect(rows.slice(1).map((row) => row.split('\n').at(-1))).toEqual(['Summit ticket', '$20', '—']);
  // Also in a small window.
  await table.setViewportSize({ width: 400, height: 600 });
  // What the grid holds beyond its visible width; 0 means that no column has to be scrolled to at
  // 400 pixels.
  const hidden = await dialog.getByRole('grid').evaluate((grid) => grid.scrollWidth - grid.clientWidth);
  expect(hidden).toBe(0);
});

test('of ten thousand players only those in sight are drawn, and the keyboard leads to the last', async () => {
  await table.getByText('$350').waitFor();
  // The player is the very last, index 9999 at position 10,000. His id there is p9999, so the data
  // offers only his name to mark him with "(You)".
  const rankingData = Array.from({ length: 10_000 }, (_, index) => ({
    id: `p${index}`,
    position: index + 1,
    username: index === 9999 ? 'North' : `Player ${index + 1}`,
  }));
  server.send('tournament', 'tournamentEnded', { roomId: 'r1', tournamentGameId: 't1', rankingData });
  const rows = table.getByRole('dialog', { name: 'MTT Winner' }).getByRole('row');
  // "Player 1" also matches Player 10 and others, hence first(). The key End has to move through
  // rows that aren't drawn yet.
  await rows.filter({ hasText: 'Player 1' }).first().press('End');
  await rows.filter({ hasText: 'North (You)' }).waitFor();
  expect(await rows.count()).toBeLessThan(50);
});
