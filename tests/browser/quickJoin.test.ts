/*
 * Works the Quick Join controls in a page of prepared scenes, without a real server behind them.
 * window.stage plays the server: it lists the questions for terms, lets a test answer them or
 * report a join's progress, and records each call the controls make. A test opens a scene, clicks
 * as a player would, and then compares the recorded calls and the visible state. The helpers share
 * the context of the scene opened last, so one has to be open before the calls are read.
 */
import axe from 'axe-core';
import type { BrowserContext, Page } from 'playwright-core';
import { describe, expect, test } from 'vitest';
import { refusedForExitStack } from './quickJoin/scenes';
import { setScenes } from './support/scenes';

const playScene = setScenes('tests/browser/quickJoin/index.html');
/**
 * Replaced with each scene. The recorded calls are read from its first page, even if the page
 * handed to the test is another window.
 */
let context: BrowserContext;

async function openScene(scene: string, viewport = { width: 1024, height: 700 }): Promise<Page> {
  // Touch has to be switched on here, since tap() fails in a context without it. Reduced motion is
  // asked for to keep animations out of the measurements and clicks.
  const page = await playScene(scene, { viewport, reducedMotion: 'reduce', hasTouch: true });
  context = page.context();
  return page;
}

async function openGame(scene: string, game = 'Texas'): Promise<Page> {
  const page = await openScene(scene);
  await page.getByRole('button', { name: 'Open Quick Join' }).click();
  await page.getByRole('button', { name: `Quick Join ${game}` }).click();
  return page;
}

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * The words before the amount matter: without them 10.00 would also match the button for 110.00.
 */
const stakeAt = (page: Page, amount: string) => button(page, new RegExp(`buy-in ${amount} USD`));
/**
 * Only the beginning is fixed, because the label may go on with the amount, as in 'Join pool ·
 * 25.00 USD'.
 */
const joinPool = (page: Page) => button(page, /^Join pool/);

/** What the controls have asked for, by name. */
async function callsOf(name: string): Promise<unknown[][]> {
  const calls = await context.pages()[0]!.evaluate(() => window.stage.calls);
  return calls.filter((call) => call[0] === name).map((call) => call.slice(1));
}

/** The server's answer to the question that was asked last, or to an earlier one. */
const answer = (page: Page, changes?: Record<string, unknown>, back = 1): Promise<void> =>
  page.evaluate(([details, index]) => window.stage.answer(window.stage.queries.at(-index)!, details), [
    changes,
    back,
  ] as const);

/**
 * Stands for the server's report on the join just sent. The details come last, so a given status
 * replaces 'submitting'; the group is that of the pool the tests buy into.
 */
const showStatus = (page: Page, changes: Record<string, unknown>): Promise<void> =>
  page.evaluate(
    (details) =>
      window.stage.showParticipations([
        { requestId: 'new', quickJoinGroupId: 'holdem-1-2', status: 'submitting', ...details },
      ]),
    changes,
  );

describe('a buy-in', () => {
  test('goes out once for two clicks, with the amount and the terms that were approved', async () => {
    const page = await openGame('pools');
    await stakeAt(page, '110.00').click();
    // Both clicks come before any report from the server, so the controls have to block the second
    // by themselves.
    await joinPool(page).dblclick();
    // The id names the question whose answer was on screen, and so ties the buy-in to exactly
    // those terms.
    expect(await callsOf('quickJoin')).toEqual([['holdem-1-2', 110, { quoteQueryId: 'quote:1' }]]);
    expect(await button(page, 'Joining pool…').isDisabled()).toBe(true);

    await showStatus(page, { status: 'queued' });
    await page.getByRole('dialog').waitFor({ state: 'hidden' });
    // When the dialog closes, the focus has to return to the button that opened it, or keyboard
    // users would lose their place.
    const launcher = button(page, 'Open Quick Join');
    expect(await launcher.evaluate((element) => element === document.activeElement)).toBe(true);
  });

  test('is approved by the current answer only', async () => {
    // This scene never answers by itself, so the test decides which question gets its answer and
    // when.
    const page = await openGame('slowQuote');
    await stakeAt(page, '20.00').click();
    await page.getByText('Checking current entry terms…').waitFor();
    await stakeAt(page, '6.00').click();
    // By now 6.00 is chosen, so the terms given for 20.00 must not release the button. The
    // question for the new stake is awaited after this, and its answer does.
    await answer(page);
    expect(await joinPool(page).isDisabled()).toBe(true);

    await page.waitForFunction(() => window.stage.queries.length === 2);
    await answer(page);
    expect(await joinPool(page).isEnabled()).toBe(true);

    // Raises the small pool's maximum from 10 to 12 after its terms were approved. The approval
    // was for the old pool, so it must lapse.
    await page.evaluate(() => {
      const { stage } = window;
      const [holdem, small, ...others] = stage.pools;
      stage.showPools([holdem!, { ...small!, maxBuyIn: 12 }, ...others]);
    });
    await page.getByText('This stake changed. Select it again to check current terms.').waitFor();
    // Tries the keyboard as well, because a button that only looks disabled could still be set off
    // by Enter.
    await joinPool(page).focus();
    await page.keyboard.press('Enter');
    expect(await joinPool(page).isDisabled()).toBe(true);
    expect(await callsOf('quickJoin')).toEqual([]);

    // Picked again, the stake is asked for again.
    await stakeAt(page, '2.00').click();
    await page.waitForFunction(() => window.stage.queries.length === 3);
    await answer(page, { status: 'blocked', reason: 'alreadyOwned' });
    await page.getByText('You’re already in this pool.').waitFor();
  });

  test('that comes to nothing says so, and gets new terms', async () => {
    const page = await openGame('pools');
    await stakeAt(page, '20.00').click();
    await joinPool(page).click();
    await showStatus(page, { status: 'cancelled' });
    await page.getByText('Your join could not be completed.').waitFor();
    await page.getByText('Select a buy-in amount to continue.').waitFor();
    // The choice was cleared with the failure, so the stake has to be picked again before a second
    // buy-in can go out.
    await stakeAt(page, '20.00').click();
    await joinPool(page).click();
    expect(await callsOf('quickJoin')).toHaveLength(2);
  });

  test('names no pool over the other stakes after a tap', async () => {
    const page = await openScene('pools');
    // Browsers send mouse events after a tap, which could be mistaken for a pointer resting on the
    // stake.
    for (const name of ['Open Quick Join', 'Quick Join Texas']) await button(page, name).tap();
    await stakeAt(page, '20.00').tap();
    // A mouse would have rested long enough.
    await page.waitForTimeout(700);
    expect(await page.getByText('Rio Grande', { exact: true }).count()).toBe(0);
  });

  test('needs the money for it', async () => {
    // With a balance of 12.50 the stake of 20.00 is too dear and the one of 6.00 is not, so the
    // same page shows both sides of the limit.
    const page = await openGame('poor');
    await stakeAt(page, '20.00').click();
    await page.getByText('Insufficient available funds for this buy-in. Available: 12.50 USD.').waitFor();
    expect(await joinPool(page).isDisabled()).toBe(true);
    await stakeAt(page, '6.00').click();
    await page.getByText('Available: 12.50 USD', { exact: true }).waitFor();
    await joinPool(page).click();
    expect(await callsOf('quickJoin')).toHaveLength(1);
  });

  test('for a fixed amount names it on the button', async () => {
    const page = await openGame('pools', 'AoF');
    // The ante is a twentieth of the buy-in: 1.25 belongs to 25.00. Smallest and largest buy-in
    // are equal there, so no amount has to be picked.
    await button(page, /^Ante 1.25 USD/).click();
    await button(page, 'Join pool · 25.00 USD').click();
    expect(await callsOf('quickJoin')).toEqual([['aof-25', 25, { quoteQueryId: 'quote:1' }]]);
  });

  test('after a recent exit is the raised one, and never the one that was picked before', async () => {
    const page = await openGame('raised');
    // 110.00 was possible before the terms came, which then demand at least 86.40. Although 110
    // would satisfy that, nothing may stay chosen: the button is disabled until an amount is
    // picked anew, here 143.20, halfway between 86.40 and the maximum of 200.
    await stakeAt(page, '110.00').click();
    await page.getByText('Required buy-in: 86.40 USD').waitFor();
    const approve = button(page, 'Approve re-entry buy-in');
    expect(await approve.isDisabled()).toBe(true);
    await button(page, '143.20 USD').click();
    await approve.click();
    expect(await callsOf('quickJoin')).toEqual([['holdem-1-2', 143.2, { quoteQueryId: 'quote:1' }]]);
  });
});

describe('the launcher', () => {
  test('stands beside its panel and is worked by keyboard', async () => {
    const page = await openScene('pools');
    const launcher = button(page, 'Open Quick Join');
    await launcher.focus();
    await page.keyboard.press('Enter');
    const panel = page.getByRole('dialog', { name: 'Quick Join pools' });
    const from = (await launcher.boundingBox())!;
    expect([from.width, from.height]).toEqual([40, 40]);
    // The panel's right edge is in line with the launcher's, and its lower edge is 12 pixels above
    // it. With a launcher 40 wide the panel therefore starts 346 pixels further left.
    const [width, height] = [386, 540];
    // In its first moment the panel is still a little smaller.
    await expect
      .poll(() => panel.boundingBox())
      .toEqual({ x: from.x + from.width - width, y: from.y - 12 - height, width, height });

    expect(await button(page, 'Close Quick Join').evaluate((element) => element === document.activeElement)).toBe(true);
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
    // Choosing a game replaces the content, so the focus must move to the new heading and not
    // vanish with the pressed button.
    expect(await page.evaluate(() => document.activeElement!.textContent)).toBe('Quick Join buy-in');
    await page.keyboard.press('Escape');
    await panel.waitFor({ state: 'hidden' });
    expect(await launcher.evaluate((element) => element === document.activeElement)).toBe(true);
  });

  test('looks after what is under way', async () => {
    const page = await openScene('underWay');
    await button(page, 'Open Quick Join').click();
    await page.getByRole('region', { name: 'Quick Join holdem-1-2' }).getByRole('button', { name: 'Cancel' }).click();
    const seated = page.getByRole('region', { name: 'Quick Join aof-25' });
    await seated.getByRole('button', { name: 'Open table' }).click();
    await seated.getByRole('button', { name: 'Leave table' }).click();
    expect(await callsOf('cancelQuickJoin')).toEqual([['r1', 'holdem-1-2']]);
    expect(await callsOf('focusQuickJoinRoom')).toEqual([['room-aof-25']]);
    expect(await callsOf('requestLeaveRoom')).toEqual([['room-aof-25']]);
    // This is the join for the small pool, whose cancelling was already requested when the scene
    // began. The locator must match one button only, so the join cancelled above still waits for
    // the server's word.
    expect(await button(page, 'Cancelling…').isDisabled()).toBe(true);
  });

  test('lets an offer to come back be declined', async () => {
    const page = await openScene('reentry');
    await button(page, 'Open Quick Join').click();
    await button(page, 'Leave Pool').click();
    await page.getByText('Re-entry declined. No new buy-in was submitted.').waitFor();
    // Taken from the scene's own data, so the check follows if the refused pool is ever changed
    // there.
    const { quickJoinGroupId } = refusedForExitStack;
    expect(await page.getByRole('region', { name: `Quick Join ${quickJoinGroupId}` }).count()).toBe(0);
  });

  test.each(['pools', 'unconfirmed', 'reentry', 'failed'])('can be read and heard by everybody (%s)', async (scene) => {
    const page = await openScene(scene);
    await button(page, 'Open Quick Join').click();
    // Running the library's source text inside the page defines window.axe there; the import in
    // this module can't be reached from the browser.
    await page.evaluate(axe.source);
    const faults = await page.evaluate(async () => {
      const { axe: checker } = window as unknown as { axe: typeof axe };
      const { violations } = await checker.run('[role="dialog"]');
      // Rule and first element are put into the text, so a failing comparison already says what is
      // wrong and where.
      return violations.map(({ id, nodes }) => `${id}: ${nodes[0]!.html}`);
    });
    expect(faults).toEqual([]);
  });
});

describe('at a table', () => {
  test.each(['pools&table', 'pools&table&popup'])('the form opens in the table’s own window (%s)', async (scene) => {
    const page = await openScene(scene);
    await button(page, 'Quick Join').click();
    await page.getByRole('dialog', { name: 'Quick Join buy-in' }).waitFor();
    await stakeAt(page, '200.00').click();
    await joinPool(page).click();
    // The calls are still read from the context's first page, whichever window the form was in.
    expect(await callsOf('quickJoin')).toEqual([['holdem-1-2', 200, { quoteQueryId: 'quote:1' }]]);
  });

  test('a refused buy-in can be raised or given up', async () => {
    const page = await openScene('reentry&table');
    await button(page, 'Review re-entry buy-in').click();
    await page.getByRole('dialog', { name: 'Quick Join re-entry buy-in' }).waitFor();
    // Going back from the form must leave the refusal open to be declined. Only then does the
    // plain Quick Join button return.
    await button(page, 'Back').click();
    await button(page, 'Leave Pool').click();
    await button(page, 'Quick Join').waitFor();
  });
});
