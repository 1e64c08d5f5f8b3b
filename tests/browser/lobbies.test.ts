/*
 * Drives the lobby's table list in a browser page against a scripted server. The tests enter
 * through openList, which scripts the answers for sign-in and lobby before the page loads and
 * returns once the grid is there. From then on a test pushes whole lists with update, or answers
 * single requests, and reads the effect from the page. The server and page bindings are shared:
 * the callback given to setStage fills them, so the helpers look them up when called and not when
 * the module loads.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { answer } from '../../src/cash/testing/recoveryFixtures';
import type { CashRecoveryQuery } from '../../src/protocol/cashRecovery';
import type { LobbyRoom, LobbyRoomPlayer } from '../../src/protocol/lobby';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

/**
 * Seats are numbered in steps of two: a count of 2 takes seats 0 and 2. The gaps make a free
 * seat's number differ from its place among the free ones.
 */
function createPlayers(count: number): LobbyRoomPlayer[] {
  return Array.from({ length: count }, (_, index) => ({
    userId: `p${index}`,
    username: `Player ${index}`,
    avatarUrl: '',
    seatIndex: index * 2,
    isSitOut: false,
  }));
}

/**
 * The changes are spread last and so win over the defaults. Replacing players this way leaves
 * playerSatCount as passed: the room 'mine' below says 4 taken seats but lists one player.
 */
function createRoom(roomId: string, playerSatCount: number, changes: Partial<LobbyRoom> = {}): LobbyRoom {
  return {
    roomId,
    name: `Table ${roomId}`,
    type: 'texas',
    currency: 'USD',
    currencyType: 'fiat',
    smallBlind: 1,
    bigBlind: 2,
    minBuyIn: 40,
    maxBuyIn: 200,
    minPlayers: 2,
    maxPlayers: 6,
    playerSatCount,
    players: createPlayers(playerSatCount),
    isActive: true,
    ...changes,
  };
}

async function openList(rooms: LobbyRoom[]): Promise<void> {
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answer('lobby/join', () =>
    server.send('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { type: 'normal', rooms } }),
  );
  // An init script runs before the page's own scripts, so the token is already stored when the
  // client starts and it can sign in without the form.
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Hold’em', exact: true }).click();
  await list().waitFor();
}

/** What the server says of the account's money before it takes a buy-in. */
function clearCash(query: Record<string, unknown>): void {
  server.send('room', 'quickJoinSnapshot', { participations: [], complete: true });
  // The answer is built from the client's own query, so this can run only once that request has
  // come in. The cast is unchecked, because the request's data arrives as a plain record.
  server.send('room', 'cashRecoverySnapshot', answer(query as unknown as CashRecoveryQuery));
}

/**
 * Sends the complete list, not a difference: a table left out of rooms is a table that has closed.
 */
const update = (rooms: LobbyRoom[]): void => server.send('lobby', 'lobbyUpdate', { type: 'normal', rooms });
const list = () => page.getByRole('grid', { name: 'Tables' });
const row = (roomId: string) => page.locator(`[data-id="${roomId}"]`);
const panel = () => page.getByRole('region', { name: 'Table Info' });
const scrollTop = () => list().evaluate((element) => element.scrollTop);

test('says of each table whether there is a seat, the fullest first', async () => {
  // The rooms come unsorted, so the order expected below (6, 4, 3 and 1 taken seats) must be the
  // page's own. The 'pool' room with 5 would stand second, but it is to be absent from the list.
  await openList([
    createRoom('waiting', 1),
    createRoom('full', 6),
    createRoom('pool', 5, { seatingMode: 'pool' }),
    createRoom('open', 3),
    createRoom('mine', 4, { players: [{ ...createPlayers(1)[0]!, userId: 'u1' }] }),
  ]);
  await row('full').waitFor();
  expect(
    await list()
      .locator('[data-id]')
      .evaluateAll((rows) => rows.map((element) => element.dataset.id)),
  ).toEqual(['full', 'mine', 'open', 'waiting']);

  for (const [roomId, count, color, tooltip] of [
    ['full', '6 / 6', 'rgb(255, 0, 77)', 'This table is full.'],
    ['open', '3 / 6', 'rgb(23, 159, 85)', 'This table has open seats.'],
    ['waiting', '1 / 6', 'rgb(255, 193, 0)', 'This table needs 2 players to start.'],
  ] as const) {
    const seats = row(roomId).getByText(count);
    expect(await seats.evaluate((element) => getComputedStyle(element).color)).toBe(color);
    await seats.hover();
    await page.getByText(tooltip).waitFor();
  }
  const background = (roomId: string) => row(roomId).evaluate((element) => getComputedStyle(element).backgroundColor);
  // This row is marked because its player has the id 'u1', the account that openList signs in.
  expect(await background('mine')).toBe('rgb(46, 111, 107)');
});

test('amounts of coins with many decimals leave the column beside them free', async () => {
  const stakes = { smallBlind: 0.00001234, bigBlind: 0.00002468, minBuyIn: 0.0009872, maxBuyIn: 0.002468 };
  await openList([createRoom('coins', 3, { currency: 'BTC', currencyType: 'crypto', ...stakes })]);
  const amounts = row('coins').getByText('BTC');
  await amounts.first().waitFor();
  const boxes = await amounts.evaluateAll((elements) => elements.map((element) => element.getBoundingClientRect()));
  const seats = await row('coins').getByText('3 / 6').boundingBox();
  expect(boxes).toHaveLength(2);
  // Compares edges in pixels: the first amount must end before the second starts, and the second
  // before the seat count.
  expect(boxes[0]!.right).toBeLessThan(boxes[1]!.left);
  expect(boxes[1]!.right).toBeLessThan(seats!.x);
});

test('follows the server, and keeps the selected table and the place in the list', async () => {
  const rooms = Array.from({ length: 200 }, (_, index) => createRoom(`t${index}`, 2));
  await openList(rooms);
  // The wheel acts on whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await list().hover();
  await page.mouse.wheel(0, 3000);
  await row('t60').click({ position: { x: 20, y: 20 } });
  await panel().getByRole('heading', { name: 'Table t60' }).waitFor();
  const place = await scrollTop();
  // Makes sure the list is far from its top; otherwise a jump back to 0 could pass as an unchanged
  // place.
  expect(place).toBeGreaterThan(2000);

  update(rooms.map((room) => (room.roomId === 't60' ? createRoom('t60', 3) : room)));
  // Names count from 0, so two players are 'Player 0' and 'Player 1'. 'Player 2' can appear only
  // once the update with three players has reached the panel.
  await panel().getByText('Player 2').first().waitFor();
  expect(await scrollTop()).toBe(place);

  // A table that closes stays in the panel as it was last seen.
  update(rooms.filter(({ roomId }) => roomId !== 't60'));
  // 199 tables are left, and the row count is one above the number of tables. Waiting for it first
  // ensures the panel is checked after the closing has been taken in.
  await expect.poll(() => list().getAttribute('aria-rowcount')).toBe('200');
  expect(await panel().getByText('Player 2').count()).toBeGreaterThan(0);
  expect(await scrollTop()).toBe(place);
});

test('opens a table from its row, and a seat from the panel', async () => {
  server.answer('room/cashRecoveryStatus', ({ data }) => clearCash(data));
  await openList([createRoom('one', 2), createRoom('two', 3)]);
  await row('two').getByRole('button', { name: 'Open Table' }).click();
  expect((await server.expect('room/join')).data).toMatchObject({ roomId: 'two' });

  // Scripted only after the join of 'two' has been awaited, for the join that follows from
  // choosing 'one'.
  server.answer('room/join', ({ data }) =>
    server.send('room', 'joinSuccessful', {
      roomId: String(data.roomId),
      gameId: 'g1',
      handId: 'h1',
      stateVersion: 1,
      seq: 1,
      lastAppliedGameplaySequence: 0,
      state: { name: 'Table one', type: 'texas', players: [] },
    }),
  );
  await row('one').click({ position: { x: 20, y: 20 } });
  const freeSeats = panel().getByRole('button', { name: 'Click to sit here' });
  // Seats 0 and 2 are taken.
  await expect.poll(() => freeSeats.count()).toBe(4);
  // The free seats are 1, 3, 4 and 5, and nth counts from 0, so this presses seat 3, the number
  // expected in the request.
  await freeSeats.nth(1).click();
  expect((await server.expect('room/requestSitOptions')).data).toEqual({ roomId: 'one', seatIndex: 3 });
  await row('one').getByRole('button', { name: 'Table Opened' }).waitFor();
});

test('keeps its tables in place under a pressed mouse, and puts them in order when it has gone', async () => {
  await openList([createRoom('one', 3), createRoom('two', 2)]);
  const order = () =>
    list()
      .locator('[data-id]')
      .evaluateAll((rows) => rows.map(({ dataset }) => dataset.id));
  await row('one').getByRole('button', { name: 'Open Table' }).hover();
  await page.mouse.down();
  update([createRoom('one', 3), createRoom('two', 5)]);
  // The new count proves that the update has arrived while the button is still down. By fullness
  // 'two' with 5 would now lead 'one' with 3, so an unchanged order means it is being held.
  await row('two').getByText('5 / 6').waitFor();
  expect(await order()).toEqual(['one', 'two']);
  await page.mouse.up();
  expect((await server.expect('room/join')).data).toMatchObject({ roomId: 'one' });
  // Releasing the button completes the click and opens 'one', but the pointer still rests on the
  // list. Only after it has moved away is the new order awaited.
  await page.mouse.move(0, 0);
  await expect.poll(order).toEqual(['two', 'one']);
});

test('is pulled with the mouse without opening the table under it', async () => {
  await openList(Array.from({ length: 50 }, (_, index) => createRoom(`t${index}`, 2)));
  const { x, y } = (await row('t5').getByRole('button').boundingBox())!;
  await page.mouse.move(x + 10, y + 10);
  await page.mouse.down();
  // From y + 10 to y - 90 is a pull of 100 pixels upwards, hence the scroll position of 100 below.
  // The four steps give the page moves in between instead of one leap.
  await page.mouse.move(x + 10, y - 90, { steps: 4 });
  await page.mouse.up();
  // The button is up again, so this move back down must not scroll the list any more.
  await page.mouse.move(x + 10, y + 40, { steps: 4 });
  expect(await scrollTop()).toBe(100);
  // The press began on the row's button, yet a pull must not count as a click on it.
  expect(server.count('room/join')).toBe(0);
});

test('tells why no seat can be bought, until the server has answered for the money', async () => {
  await openList([createRoom('one', 2)]);
  const notice = page.getByText('Checking your cash sessions…');
  await notice.waitFor();
  // No answer was scripted for this request, so the notice stays until the test takes the request
  // and replies to it by hand.
  clearCash((await server.expect('room/cashRecoveryStatus')).data);
  await notice.waitFor({ state: 'detached' });
});
