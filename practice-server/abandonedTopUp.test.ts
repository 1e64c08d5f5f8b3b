/*
 * Plays a player's evening at one pool table: she joins, sits out, then stands up and asks for
 * more chips in the same breath. The connection fails around the refusal of those chips, and the
 * test ends by joining the pool once more.
 */
import { expect, test } from 'vitest';
import { holdemTable } from './tables/TableSettings';
import { findFaultAtPage } from './testing/checkPage';
import { Evening } from './testing/Evening';
import { ShakyPage } from './testing/ShakyPage';

const bots = { least: 0, most: 0 };
const elm = holdemTable({ roomId: 'elm', name: 'Elm', bots, pool: { poolId: 'Elm', tableNumber: 1 } }, 50, 100);

test('who stands up as he buys chips may join the pool again, also when the refusal is lost with the link', async () => {
  const { clock, room, table } = new Evening({ tables: [elm] });
  const page = new ShakyPage({ clock, room });
  const { handler, model, notices } = page.client;
  const joinPool = async (): Promise<void> => {
    const [pool] = model.getState().cashQuickJoinPools;
    const quotes = handler.cashQuickJoinQuoteController!;
    quotes.select('Elm', pool!.type, 'form');
    await page.pass(1_000);
    // A quote must have arrived by now: the join takes both its buy-in and its query id from it.
    const { queryId, result } = quotes.getState();
    handler.quickJoin(pool!, result!.terms!.minBuyIn, { quoteQueryId: queryId! });
    await page.pass(2_000);
  };
  await page.pass(50);
  handler.login('Ann', 'secret');
  await page.pass(1_000);
  await joinPool();
  const { id } = model.getState().user;
  table.sitOut(table.findPlayer(id)!);
  handler.requestRoomState('elm');
  handler.requestBalanceOptions('elm', id);
  await page.pass(1_000);

  room.faults.planned.push({ event: 'balanceUpdateResult', fault: 'cutBefore' });
  // Standing up goes out first, so the 20 find her without a seat and are refused.
  handler.requestStandFromRoom('elm');
  handler.sendBalanceUpdate('elm', id, 20);
  await page.pass(10_000);
  expect(notices.map(({ message }) => message)).toEqual(['Reload rejected: not Seated. No replacement was sent.']);
  expect(findFaultAtPage(room, page)).toBe('');

  // A page that still waited for word on the refused chips couldn't buy in again.
  await joinPool();
  expect(table.findPlayer(id)).toBeDefined();
});
