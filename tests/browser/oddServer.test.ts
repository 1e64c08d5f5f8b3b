/*
 * Feeds the client data that a well-behaved server would not send: words that name inherited
 * properties, amounts as texts, records with null or missing fields, and a very long list. Most of
 * it goes through a ScriptedTable or straight over the scripted server's link. The tests then look
 * for the content that should still appear, and several also for the absence of the general error
 * text.
 */
import type { BrowserContext } from 'playwright-core';
import { expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
setStage((stage) => ({ server, context } = stage));

// A plain object answers to these names without having them itself: ({})['constructor'] is a
// function, not undefined. A lookup by a server's word that only tests for undefined would take it
// for a known entry.
test.each(['constructor', 'toString', 'valueOf', '__proto__'])(
  'a table plays on where a server says "%s", which every record knows',
  async (word) => {
    const table = new ScriptedTable(server, { type: word, gameType: word });
    const page = await table.open(context);
    await page.getByRole('button', { name: 'Game Info' }).click();
    const actions = [{ type: word, minAmount: 2, maxAmount: 2 }];
    server.send('room', 'activityMessage', {
      roomId: 'r1',
      message: { template: word, data: { state: word, reason: word } },
    });
    table.event('playerAction', { actorUserId: 'u3', action: word, amount: 2 });
    table.offerTurn(actions);
    // The odd word is tried in two known kinds of game first and then as the kind of game itself.
    for (const type of ['texas', 'aof', word]) {
      const players = [
        { ...north, potentialActions: actions },
        { ...south, position: word },
      ];
      const names = { type, gameType: type, stateName: word, roundName: word, stakeLevel: word, currencyType: word };
      table.startHand(`hand of ${type}`, { ...names, players, pot: 2, mainPot: 2, sidePots: [] });
      table.event('playerAction', { actorUserId: 'u3', action: word, amount: 2 });
      table.offerTurn(actions);
    }
    const scope = { scope: 'room', roomId: 'r1' } as const;
    server.send('app', 'message', { ...scope, messageKey: word, type: word, message: 'The last word' });
    // This message was sent after all the others, so once it is shown the check for the error text
    // isn't made too early.
    await page.getByText('The last word').waitFor();
    expect(await page.getByText('Something went wrong').count()).toBe(0);
    await page.getByRole('group', { name: /North/ }).waitFor();
  },
);

test('a table shows amounts that come as texts', async () => {
  const table = new ScriptedTable(server);
  const page = await table.open(context);
  // The type asks for numbers, so texts get past the compiler only through the cast.
  const amounts = { balance: '150.5', currentBet: '12' } as unknown as Pick<typeof east, 'balance' | 'currentBet'>;
  table.snapshot({ players: [north, { ...east, ...amounts }, south] });
  await page.getByRole('group', { name: /East.*\$150\.50.*\$12/ }).waitFor();
});

test('a table that could not be drawn comes back with the next that the server says of it', async () => {
  const table = new ScriptedTable(server);
  const page = await table.open(context);
  const lobby = (await page.opener())!;
  // The amounts are broken in the lobby's window, yet it is the table's window that fails: the
  // table is drawn with the opener's Intl.
  await lobby.evaluate(() => {
    const { prototype } = Intl.NumberFormat;
    const format = Object.getOwnPropertyDescriptor(prototype, 'format')!;
    const fail = (): never => {
      throw new Error('This amount can not be written.');
    };
    // The format property is a getter on the prototype, so the failure is put in as a getter too.
    // It must stay configurable, or the later defineProperty that restores it would throw.
    Object.defineProperty(prototype, 'format', { configurable: true, get: fail });
    // The saved descriptor exists only inside the page, so a later evaluate can't reach it. An
    // event lets the test call for the repair from outside.
    addEventListener('mend', () => Object.defineProperty(prototype, 'format', format));
  });
  table.snapshot({ players: [north, { ...east, balance: 150 }, south] });
  await page.getByText('Something went wrong').waitFor();
  await lobby.evaluate(() => dispatchEvent(new Event('mend')));
  // Nothing is reloaded in between: this snapshot alone has to bring the table back, and the $140
  // shows that it is the new state and not the old.
  table.snapshot({ players: [north, { ...east, balance: 140 }, south] });
  await page.getByRole('group', { name: /East.*\$140/ }).waitFor();
  expect(await page.getByText('Something went wrong').count()).toBe(0);
});

const tersePlayers = [null, { userId: 'u2' }, { userId: 'u3', username: null }];
/**
 * Between them the three records use different fields for the id and the name, and hold null,
 * wrong types or nothing at all where values are expected.
 */
const terseTournaments = [
  { tournamentGameId: 't1', tournamentName: 'Noon', playerList: tersePlayers, registeredPlayers: tersePlayers },
  { gameId: 't2', name: 'Dusk', status: null, buyIn: null, entryFee: null, playerList: null, maxPlayers: null },
  { tournamentId: 3, templateName: 7, startTime: 'soon', buyIn: 'little', rankings: [null], activeRooms: [null, 5] },
];

test.each([
  ['computer', {}],
  ['telephone', { ...telephone, viewport: { width: 390, height: 800 } }],
])('the home on a %s shows what a server says of tournaments, and nothing else', async (_device, device) => {
  // The device is spread last, so the telephone's viewport of 390 by 800 replaces the wide one.
  const home = await context.browser()!.newContext({ viewport: { width: 1400, height: 800 }, ...device });
  // A promise that never settles keeps the schedule query pending, so it can neither supply
  // tournaments nor fail during the test.
  server.answerGraphql('TournamentSchedule', () => new Promise(() => {}));
  const page = await new ScriptedTable(server).signIn(home);
  await server.expect('lobby/join');
  const lists = { upcomingTournaments: terseTournaments, registeredTournaments: terseTournaments.slice(1) };
  server.sendText(JSON.stringify({ type: 'lobby', event: 'lobbyUpdate', data: { type: 'home', ...lists } }));
  for (const name of ['Noon', 'Dusk']) await page.getByRole('button', { name }).first().waitFor();
  const text = await page.locator('body').innerText();
  // These are the traces that missing or wrongly typed values leave when they are written out as
  // text.
  expect(text).not.toMatch(/NaN|undefined|null|\[object|Something went wrong/);
  // Something that has to be there, so that an empty page can't pass the check above.
  expect(text).toContain('Oak');
  await home.close();
});

test('the home on a telephone shows the next few of a thousand tournaments', async () => {
  const home = await context.browser()!.newContext({ ...telephone, viewport: { width: 390, height: 800 } });
  server.answerGraphql('TournamentSchedule', () => new Promise(() => {}));
  const page = await new ScriptedTable(server).signIn(home);
  await server.expect('lobby/join');
  const upcomingTournaments = Array.from({ length: 1000 }, (_, index) => ({
    gameId: `t${index}`,
    name: `Dusk ${index}`,
  }));
  const data = { type: 'home', upcomingTournaments };
  server.sendText(JSON.stringify({ type: 'lobby', event: 'lobbyUpdate', data }));
  const cards = page.getByRole('button', { name: /Dusk/ });
  await cards.first().waitFor();
  // Of the 1000 tournaments sent, only 20 may become cards.
  expect(await cards.count()).toBe(20);
  await home.close();
});
