import type { BrowserContext, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { setClock, startWithClock } from './support/ownClock';
import type { ScriptedServer } from './support/ScriptedServer';
import { ScriptedTable } from './support/ScriptedTable';
import { setStage } from './support/stage';

const TURN_SECONDS = 60;
const SECOND_MS = 1000;
const HOUR_MS = 3_600_000;

let server: ScriptedServer;
let context: BrowserContext;
setStage((stage) => ({ server, context } = stage));

/** As a server says it whose turn has been running for so long. */
const beganAgo = (seconds: number): string => new Date(Date.now() - seconds * SECOND_MS).toISOString();

/** What is left of the turn, in percent, in the room bar and at the player's seat. */
async function readTurn(main: Page, table: Page): Promise<number[]> {
  const bar = main.locator('[class*=TurnBar][class*=bar]');
  const share = await bar.evaluate(
    (element) => element.getBoundingClientRect().width / (element as HTMLElement).offsetWidth,
  );
  const seat = await table.locator('[data-turn-timer]').getAttribute('data-turn-timer-progress');
  return [share * 100, Number(seat)];
}

test.each([-20, 90])('with a clock that is %i s off, turns and offers take their time', async (errorSeconds) => {
  await startWithClock(context, errorSeconds * SECOND_MS);
  const script = new ScriptedTable(server, {
    isTournamentTable: true,
    tournamentGameId: 't1',
    turnTime: TURN_SECONDS,
    currentTurnStartTime: beganAgo(TURN_SECONDS / 2),
  });
  const table = await script.open(context);
  const main = context.pages().find((page) => page.url() === server.url)!;
  const expectHalf = async (): Promise<void> => {
    // The seat's bar is whole for its first second.
    await expect.poll(() => readTurn(main, table)).toSatisfy((shares: number[]) => shares.every((share) => share < 52));
    expect(Math.min(...(await readTurn(main, table)))).toBeGreaterThan(25);
  };
  await expectHalf();

  server.send('tournament', 'addonOffer', {
    tournamentId: 't1',
    endsAt: new Date(Date.now() + 40 * SECOND_MS).toISOString(),
    price: 10,
    chips: 5000,
    maxPerPlayer: 1,
  });
  await table.getByText(/00:3\d/).waitFor();

  await setClock(main, -HOUR_MS);
  script.snapshot({ currentTurnStartTime: beganAgo(TURN_SECONDS / 2 + 1) });
  await expectHalf();
  await table.getByText(/00:[123]\d/).waitFor();
  expect(server.count('tournament/addonDecline')).toBe(0);
});
