/*
 * Plays at a table in a window of its own while the lobby that opened it is minimised, and checks
 * that clicks, turns, timers and a lost link still work there. The setup logs in, joins a room,
 * waits until the table's window takes clicks, and only then hides the lobby. Conditions are
 * strings of script that run inside a window, while the scripted server and dealer play the other
 * side.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { OrdinaryBrowser, type OrdinaryWindow } from './support/OrdinaryBrowser';
import { ScriptedServer } from './support/ScriptedServer';
import { north, ScriptedTable } from './support/ScriptedTable';

let browser: OrdinaryBrowser;
let server: ScriptedServer;
let dealer: ScriptedTable;
let lobby: OrdinaryWindow;
let table: OrdinaryWindow;

/** The player minimises the lobby, as he does all evening, and plays at a table in a window of its own. */
beforeEach(async () => {
  server = await ScriptedServer.start();
  dealer = new ScriptedTable(server);
  browser = await OrdinaryBrowser.start();
  lobby = await browser.findWindow('about:blank');
  await lobby.open(server.url);
  await lobby.type('#username', 'North');
  await lobby.type('#password', 'secret');
  await lobby.click('Login');
  await lobby.waitFor(`document.querySelector('nav[aria-label="Lobbies"]') !== null`);
  await lobby.run(`interactionHandler.joinRoom('r1')`);
  table = await browser.findWindow('Oak');
  // A window that has just opened takes no click yet.
  await table.waitFor(`!!document.elementFromPoint(300, 300)?.closest('[data-game-room-view-mode]')`);
  await lobby.minimise();
  await lobby.waitFor('document.hidden');
  // Offered only once the lobby is hidden, so that already this first turn has to reach the table
  // past a hidden page.
  offerTurn();
  await table.waitFor(isTurnOffered);
});
afterEach(async () => {
  await browser.close();
  await server.close();
});

const isTurnOffered = `document.body.innerText.includes('Fold')`;

function offerTurn(): void {
  dealer.offerTurn([
    { type: 'fold', minAmount: 0, maxAmount: 0 },
    { type: 'call', minAmount: 2, maxAmount: 2 },
  ]);
}

/**
 * Without a dialog it asks a paragraph outside the document, which has no computed opacity. The
 * condition is then false instead of throwing an error.
 */
const opacityOfDialog = `getComputedStyle(document.querySelector('[role="dialog"]') ?? document.createElement('p')).opacity`;

test('a table asks, answers and plays while the lobby is hidden', async () => {
  await table.click('Stand up from your seat');
  await table.waitFor(`${opacityOfDialog} === '1'`);
  await table.click('Cancel');
  await table.waitFor(`document.querySelector('[role="dialog"]') === null`);
  await table.click('Audio preset');
  await table.waitFor(`document.querySelector('[role^="menuitem"]') !== null`);
  // Sent to the focused element and made to bubble, so that handlers further up hear it too.
  await table.run(
    `document.activeElement.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))`,
  );
  await table.click('Fold');
  await server.expect('room/playerTurnResponse');
});

// Counts on two joins: the one from the setup, and another after the link is back.
test('a table stays where it stands when the link is lost, and is played there when it is back', async () => {
  await server.expect('room/join');
  server.refuseConnections();
  await table.waitFor(`document.body.innerText.includes('Reconnecting automatically')`);
  expect(await table.run(isTurnOffered)).toBe(false);
  server.acceptConnections();
  await server.expect('room/join');
  // The turn offered in the setup went with the link, as the check above shows, so there is
  // nothing to fold until a new one is offered.
  offerTurn();
  await table.click('Fold');
  await server.expect('room/playerTurnResponse');
});

test('time passes in a hidden lobby as it does at its tables', async () => {
  // Ten waits of 20 ms take about 200 ms when timers run freely. At a second for each they would
  // take 10 seconds, twice the limit below.
  const elapsedMs = await lobby.run<number>(`(async () => {
    const start = performance.now();
    for (let step = 0; step < 10; step += 1) await new Promise((resolve) => setTimeout(resolve, 20));
    return performance.now() - start;
  })()`);
  // A hidden page of its own would take a second for each step.
  expect(elapsedMs).toBeLessThan(5000);
});

test('a hidden lobby has the number of its windows in its title, for which browsers spare it', async () => {
  const hasTitle = (title: string) => lobby.waitFor(`document.title === '${title}'`);
  await hasTitle('Velmora Poker (1)');
  await lobby.restore();
  await hasTitle('Velmora Poker');
  await lobby.minimise();
  await hasTitle('Velmora Poker (1)');
  // The lobby is still minimised here, so the number goes because the table was left, not because
  // the lobby can be seen.
  server.send('room', 'leaveSuccessful', { roomId: 'r1' });
  await hasTitle('Velmora Poker');
});

const says = (text: string) => `document.body.innerText.includes('${text}')`;

test('a turn in the minimised lobby is said at the table before the player', async () => {
  dealer.snapshot({ activePlayerId: 'u2' });
  // Keeps the second room from getting a window of its own, so its turn has to be announced at the
  // table that is open.
  await lobby.run('window.open = () => null');
  server.send('room', 'joinInClient', {
    roomId: 'r2',
    gameId: 'g2',
    handId: 'h1',
    stateVersion: 1,
    seq: 1,
    roomState: { name: 'Elm', type: 'texas', players: [north], activePlayerId: 'u1' },
  });
  await table.waitFor(says('Elm: it is your turn'));
});

test('a turn at a minimised table is said in the lobby', async () => {
  // Gives the turn to the other player first, so that the snapshot below brings a new turn for
  // north rather than repeating the one from the setup.
  dealer.snapshot({ activePlayerId: 'u2' });
  await lobby.restore();
  await table.minimise();
  await table.waitFor('document.hidden');
  dealer.snapshot({ activePlayerId: 'u1', currentTurnStartTime: new Date().toISOString() });
  await lobby.waitFor(says('Oak: it is your turn'));
});
