// Photographs the client for the dialog in which browsers offer to install it: node scripts/run.mjs artwork/screenshots.ts
import { execFileSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import type { BrowserContext, Page } from 'playwright-core';
import { allInOrFoldTable, startPracticeServer, type PracticeServer } from '../practice-server/index';
import { DEFAULT_TABLE_COUNT, planTables } from '../practice-server/tables/defaultTables';
import type { TableScript } from '../practice-server/tables/TableScript';
import { AppSection } from '../src/core/model/AppSection';
import { launchBrowser, telephone } from '../tests/browser/support/browser';

const FOLDER = 'public/screenshots';
/** Until all pictures are there and nothing moves. */
const PICTURES_MS = 1500;
/** The table deals the cards one after the other once it knows them all. */
const RUNOUT_MS = 3000;
/**
 * Each entry goes whole to newContext. telephone is spread last, so a setting it shares with the
 * mobile entry wins.
 */
const screens = {
  desktop: { viewport: { width: 1500, height: 800 } },
  mobile: { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3, ...telephone },
};
type Kind = keyof typeof screens;
/**
 * The four names in guests and winners differ, so each sign-in on the one shared server is a
 * player of its own.
 */
const guests = { desktop: 'Cleo', mobile: 'Dan' };
const winners = { desktop: 'Ada', mobile: 'Bea' };

/** The practice server plays for dollars. These tables are shown as if they played for the coin in their id. */
const coinTables = [
  { name: 'Pulsar', coin: 'DAI', ante: 200, bots: 3 },
  { name: 'Comet', coin: 'SOL', ante: 10, bots: 3 },
  { name: 'Glacier', coin: 'USDT', ante: 100, bots: 2 },
  { name: 'Aurora', coin: 'USDC', ante: 50, bots: 2 },
  { name: 'Nova', coin: 'USDT', ante: 500, bots: 1 },
  { name: 'Zenith', coin: 'BUSD', ante: 25, bots: 1 },
].map(({ name, coin, ante, bots }) =>
  allInOrFoldTable({ roomId: `coin-${coin}-${name}`, name, bots: { least: bots, most: bots } }, ante),
);
/**
 * The server gets its tables from a second call of planTables, so both calls have to give this
 * table the same roomId.
 */
const cashTable = planTables(DEFAULT_TABLE_COUNT).find(({ name }) => name === 'Harbour')!;

/**
 * Copies a message and carries the nearest room id down into it, so that a nested price without an
 * id of its own still counts as its table's.
 */
function showCoins(value: unknown, roomId = ''): unknown {
  if (Array.isArray(value)) return value.map((entry) => showCoins(entry, roomId));
  if (typeof value !== 'object' || value === null) return value;
  const record = value as Record<string, unknown>;
  const ownRoomId = String(record.roomID ?? record.roomId ?? roomId);
  const shown = Object.entries(record).map(([name, entry]) => [name, showCoins(entry, ownRoomId)]);
  const coin = /^coin-(\w+)-/.exec(ownRoomId)?.[1];
  const isPriced = coin !== undefined && record.currency === 'USD';
  // The new fields are spread last to replace the old ones. Under the id coin-DAI-Pulsar, an
  // object with currency USD gets DAI and the type crypto; other currencies and other rooms stay
  // as they are.
  return { ...Object.fromEntries(shown), ...(isPriced && { currency: coin, currencyType: 'crypto' }) };
}

async function signIn(context: BrowserContext, address: string, name: string): Promise<Page> {
  // The route has to be in place before the page opens its socket. Messages from the page still
  // pass to the server by themselves, but a handler on the server's side stops that forwarding, so
  // each of its messages has to be sent on here.
  await context.routeWebSocket(/\/socket$/, (client) => {
    client.connectToServer().onMessage((message) => {
      const text = String(message);
      // Text that does not start with a brace is passed on unparsed.
      client.send(text.startsWith('{') ? JSON.stringify(showCoins(JSON.parse(text))) : text);
    });
  });
  const page = await context.newPage();
  await page.goto(address);
  await page.fill('#username', name);
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
  return page;
}

/** Everybody stays in until the cards are shown. */
const stayIn: TableScript['decide'] = ({ actions }) => {
  // The order of this list decides, not the order of the offered actions: fold, all-in and call
  // give call. With none of the three on offer the result is undefined.
  const type = (['check', 'call', 'all-in'] as const).find((wanted) =>
    actions.some((action) => action.type === wanted),
  );
  return type && { type };
};

/** The player finds a full house of aces. */
function favour(server: PracticeServer, player: string): void {
  const table = server.table(cashTable.roomId);
  // The player has to be seated already, or find gives undefined and reading the seat throws.
  // photographWin waits for isSeated for this reason.
  const seat = table.players.find(({ username }) => username === player)!.seat;
  const cards = { holeCards: { [seat]: ['AS', 'AH'] as const }, board: ['AD', 'KC', '7H', '2S', 'KH'] as const };
  table.script.cards = Array.from({ length: 20 }, () => cards);
  table.script.decide = stayIn;
}

/** In few colours, which the pictures of a dialog can do with; needs convert. */
async function photograph(page: Page, name: string): Promise<void> {
  const picture = await page.screenshot();
  // The picture goes in through standard input, and png8 limits the output to a palette, which 200
  // colours fit. Without dithering, plain areas stay plain. A failing convert throws and ends the
  // run.
  execFileSync('convert', ['png:-', '-strip', '+dither', '-colors', '200', `png8:${FOLDER}/${name}.png`], {
    input: picture,
  });
}

/** What the client knows of the table that the player has opened. */
const readTable = (main: Page) =>
  main.evaluate(() => {
    // This runs inside the browser, so it can use nothing from this module and returns plain data.
    // Without a joined room the result is not seated, no cards and no winners. Seat 0 counts as
    // seated, because the test is against null.
    const handler = window.interactionHandler!;
    const room = handler.getRoomState(handler.getJoinedRoomIds()[0] ?? '');
    return {
      isSeated: room?.playerSeatIndex != null,
      board: room?.communityCards.length ?? 0,
      winners: room?.winners.map(({ username }) => username) ?? [],
    };
  });

type TableNews = Awaited<ReturnType<typeof readTable>>;

async function waitForTable(main: Page, isReady: (news: TableNews) => boolean, meanwhile?: () => Promise<unknown>) {
  // The state is read before the first pause, so a condition that already holds returns at once
  // and meanwhile is not called.
  while (!isReady(await readTable(main))) {
    await meanwhile?.();
    await main.waitForTimeout(100);
  }
}

/** On a telephone the table takes the page's place, elsewhere it has a window of its own. */
async function openTable(main: Page, name: string, kind: Kind): Promise<Page> {
  if (kind === 'mobile') {
    await main.getByText(name, { exact: true }).first().tap();
    return main;
  }
  // The wait for the new window starts before the click, as the window could otherwise open
  // unnoticed.
  const opening = main.context().waitForEvent('page');
  await main.getByRole('row', { name }).getByRole('button', { name: 'Open Table' }).click();
  const table = await opening;
  await table.setViewportSize(screens.desktop.viewport);
  return table;
}

async function openLobby(main: Page, section: keyof typeof AppSection, table: string, kind: Kind): Promise<void> {
  // The section's value is looked up here and handed over as an argument, since the callback in
  // the browser cannot see AppSection.
  await main.evaluate((wanted) => window.interactionHandler!.setSection(wanted), AppSection[section]);
  await main.getByText(table, { exact: true }).first().waitFor();
  if (kind === 'desktop') await main.getByRole('row', { name: table }).click();
  await main.waitForTimeout(PICTURES_MS);
}

async function photographCoins(main: Page, server: PracticeServer, kind: Kind): Promise<void> {
  const { name, roomId } = coinTables[0]!;
  await openLobby(main, 'LOBBY_AOF_CRYPTO', name, kind);
  await photograph(main, `${kind}-2`);
  const table = await openTable(main, name, kind);
  // The change may fall in the middle of a hand. A board of 5, then 0, then 5 means that this hand
  // has ended, the table was cleared and the next hand has all its cards.
  server.table(roomId).script.decide = stayIn;
  // From the start of a hand.
  for (const cards of [5, 0, 5]) await waitForTable(main, ({ board }) => board === cards);
  await table.waitForTimeout(RUNOUT_MS);
  await photograph(table, `${kind}-3`);
}

async function photographWin(main: Page, server: PracticeServer, kind: Kind): Promise<void> {
  await openLobby(main, 'LOBBY_TEXAS_CASH', 'Copper', kind);
  await photograph(main, `${kind}-1`);
  const table = await openTable(main, cashTable.name, kind);
  await table.getByText('Sit Here').first().click();
  await table.getByRole('button', { name: 'Play', exact: true }).click();
  // The state comes from main even on the desktop, where the table is a page of its own.
  await waitForTable(main, ({ isSeated }) => isSeated);
  favour(server, winners[kind]);
  const callButton = table.getByRole('button', { name: /^(Check|Call)/ }).last();
  // The button can be missing while others act. A click then gives up after 300 ms, the error is
  // dropped and waitForTable tries again in its next round.
  const stayInHand = () => callButton.click({ timeout: 300 }).catch(() => {});
  await waitForTable(main, (news) => news.winners.includes(winners[kind]), stayInHand);
  await table.waitForTimeout(PICTURES_MS);
  await photograph(table, `${kind}-4`);
}

// convert does not create folders, so this comes before the first picture.
mkdirSync(FOLDER, { recursive: true });
const server = await startPracticeServer({
  clientFolder: 'dist',
  seed: 'album',
  tables: [...planTables(DEFAULT_TABLE_COUNT), ...coinTables],
});
const browser = await launchBrowser();
try {
  for (const kind of ['desktop', 'mobile'] as const) {
    // Pictures 2 and 3 are taken here, before 1 and 4 in photographWin, so the numbers do not
    // follow the order of work. Each sign-in has a fresh context and shares no cookies with the
    // others.
    await photographCoins(
      await signIn(await browser.newContext(screens[kind]), server.url, guests[kind]),
      server,
      kind,
    );
    await photographWin(await signIn(await browser.newContext(screens[kind]), server.url, winners[kind]), server, kind);
  }
} finally {
  await browser.close();
  await server.stop();
}
