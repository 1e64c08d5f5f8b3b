/*
 * Checks in a real browser that turn bars and an add-on offer's countdown follow the server's
 * times although the pages' clock is wrong. A scripted server states when the turn began, and the
 * test compares what the room page and the table page draw with its own clock, which stays right.
 * The error is there from the start, and later the room page's clock jumps while the offer is
 * still open.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { setClock, startWithClock } from './support/ownClock';
import type { ScriptedServer } from './support/ScriptedServer';
import { ScriptedTable } from './support/ScriptedTable';
import { setStage } from './support/stage';

const TURN_SECONDS = 120;
const SECOND_MS = 1000;
/** In percent of a turn. */
const TOLERANCE = 4;
const HOUR_MS = 3_600_000;

let server: ScriptedServer;
let context: BrowserContext;
setStage((stage) => ({ server, context } = stage));

/** As a server says it whose turn has been running for so long. */
const beganAgo = (seconds: number): string => new Date(Date.now() - seconds * SECOND_MS).toISOString();

/**
 * 60 s into a turn of 120 s gives 50.
 */
const percentLeft = (startTime: string): number =>
  100 * (1 - (Date.now() - Date.parse(startTime)) / (TURN_SECONDS * SECOND_MS));

/** What is left of the turn, in percent, in the room bar and at the player's seat. */
async function readTurn(main: Page, table: Page): Promise<number[]> {
  const bar = main.locator('[class*=TurnBar][class*=bar]');
  // The rectangle includes CSS transforms and offsetWidth does not, so the quotient is the bar's
  // horizontal scale.
  const share = await bar.evaluate(
    (element) => element.getBoundingClientRect().width / (element as HTMLElement).offsetWidth,
  );
  const seat = await table.locator('[data-turn-timer]').getAttribute('data-turn-timer-progress');
  return [share * 100, Number(seat)];
}

test.each([-20, 90])('with a clock that is %i s off, turns and offers take their time', async (errorSeconds) => {
  await startWithClock(context, errorSeconds * SECOND_MS);
  // Half a turn leaves room on both sides: 20 s of error would move the share by about 17 points,
  // far beyond the tolerance.
  const firstTurn = beganAgo(TURN_SECONDS / 2);
  const script = new ScriptedTable(server, {
    isTournamentTable: true,
    tournamentGameId: 't1',
    turnTime: TURN_SECONDS,
    currentTurnStartTime: firstTurn,
  });
  const table = await script.open(context);
  const main = context.pages().find((page) => page.url() === server.url)!;
  /** The seat's bar is whole for its first second, and then moves once a second. */
  const expectTurn = (startTime: string): Promise<void> =>
    expect
      .poll(async () => {
        // Time passes while the pages are read, so the shares must lie between the values from
        // before and after.
        const before = percentLeft(startTime);
        const shares = await readTurn(main, table);
        const after = percentLeft(startTime);
        return shares.every((share) => share < before + TOLERANCE && share > after - TOLERANCE);
      })
      .toBe(true);
  await expectTurn(firstTurn);

  server.send('tournament', 'addonOffer', {
    tournamentId: 't1',
    endsAt: new Date(Date.now() + 59 * SECOND_MS).toISOString(),
    price: 10,
    chips: 5000,
    maxPerPlayer: 1,
  });
  // With 59 s to go, an error of 20 s would show about 00:39 or 01:19, and neither matches.
  await table.getByText(/00:[45]\d/).waitFor();

  await setClock(main, -HOUR_MS);
  const nextTurn = beganAgo(TURN_SECONDS / 2);
  script.snapshot({ currentTurnStartTime: nextTurn });
  await expectTurn(nextTurn);
  // The range is wider here because the polling above has used up some of the offer's time.
  await table.getByText(/00:[1-5]\d/).waitFor();
  expect(server.count('tournament/addonDecline')).toBe(0);
});
