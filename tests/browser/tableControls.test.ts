/*
 * Plays scenes of the table's controls in a browser, works them by mouse and keyboard, and
 * compares what they show and what they have asked for with what is expected. A test opens its
 * scene with openScene, which also keeps the browser context; callsOf then reads the calls noted
 * on that context's first page, so it has to come second. Components change in their own time, so
 * the tests wait for a text, a state or a polled value before they judge. Accessibility is checked
 * by findBarriers, which runs axe inside the opened page.
 */
import axe from 'axe-core';
import type { BrowserContext, Page } from 'playwright-core';
import { describe, expect, test } from 'vitest';
import { telephone } from './support/browser';
import { composeText } from './support/composeText';
import { setScenes } from './support/scenes';

const playScene = setScenes('tests/browser/tableControls/index.html');
/**
 * Set anew by openScene and read by callsOf, so the calls read are those of the scene opened last.
 * Tests that share it must not run side by side.
 */
let context: BrowserContext;

/**
 * The scene string also picks the device: with "mobile" anywhere in it, as in "won&mobile", the
 * telephone's settings are used. It returns once the stage is there, so a test may look for
 * controls at once.
 */
async function openScene(scene: string, viewport = { width: 1024, height: 640 }): Promise<Page> {
  const device = scene.includes('mobile') ? telephone : {};
  const permissions = ['clipboard-read', 'clipboard-write'];
  // The viewport comes after the device's settings and so replaces the telephone's own:
  // "won&mobile" with 320 by 568 is played at just that size.
  const shown = await playScene(scene, { ...device, viewport, permissions });
  context = shown.context();
  await shown.waitForSelector('.stage');
  return shown;
}

/** What the components have asked the table for, by name. */
async function callsOf(name: string): Promise<unknown[][]> {
  // This is a copy of the list as it stands now. Calls made later appear only when it is read
  // again, which is why some tests poll this function.
  const calls = await context.pages()[0]!.evaluate(() => window.calls);
  // The name is cut off and the arguments stay: ['send', 'raise', 4] is returned as ['raise', 4]
  // when asked for "send".
  return calls.filter((call) => call[0] === name).map((call) => call.slice(1));
}

/**
 * Reads what is rendered at this moment and does not wait; with no match the result is an empty
 * list.
 */
const textsOf = (page: Page, selector: string): Promise<string[]> => page.locator(selector).allInnerTexts();
/**
 * A label may be laid out over several lines. Runs of white space become one blank, so "Call", a
 * line break and "$2.00" compare as "Call $2.00".
 */
const buttonsOf = async (page: Page): Promise<string[]> =>
  (await textsOf(page, '[data-action-type]')).map((text) => text.replace(/\s+/g, ' ').trim());

describe('a raise', () => {
  test.each(['turn', 'turn&popup'])('by the largest size goes all-in, once for two clicks (%s)', async (scene) => {
    const page = await openScene(scene);
    expect(await buttonsOf(page)).toEqual(['Fold', 'Call $2.00', 'Raise $4.00']);
    await page.getByRole('button', { name: 'Max', exact: true }).click();
    // The two clicks of a double click follow at once. The list expected next has a single entry,
    // so a second all-in would fail it.
    await page.getByRole('button', { name: 'All In $200.00' }).dblclick();
    expect(await callsOf('send')).toEqual([['all-in', 200]]);
    expect(await page.getByRole('button', { name: 'Fold' }).isDisabled()).toBe(true);
    // Playwright's click waits until the button is enabled, so this passes only if the lock seen
    // just before is lifted again.
    await page.getByRole('button', { name: 'Fold' }).click();
    expect(await callsOf('send')).toEqual([
      ['all-in', 200],
      ['fold', 0],
    ]);
  });

  test('is typed, shown and sent as one amount', async () => {
    const page = await openScene('turn');
    const field = page.getByRole('textbox', { name: 'Chips to add now' });
    await field.click();
    // The comma is meant as a decimal separator: "52,5" has to be read as 52.50, not as 525.
    await page.keyboard.type('52,5');
    expect(await buttonsOf(page)).toContain('Raise $52.50');

    // Emptied, the field shows the amount again, and the next digit replaces it.
    for (let index = 0; index < 4; index += 1) await page.keyboard.press('Backspace');
    // Four presses take "52,5" through "52,", "52" and "5" to nothing. The last amount that could
    // be read was 5, and that is what comes back.
    expect(await field.inputValue()).toBe('5.00');
    await page.keyboard.type('61');
    await page.keyboard.press('Enter');
    // A second Enter must not send again: one entry is expected, with 61 and not something
    // appended to "5.00".
    await page.keyboard.press('Enter');
    expect(await callsOf('send')).toEqual([['raise', 61]]);
  });

  test('is not sent while what was typed is no amount, neither by key nor by click', async () => {
    const page = await openScene('turn');
    const field = page.getByRole('textbox', { name: 'Chips to add now' });
    await field.click();
    // The second character is the letter o, not a zero.
    await page.keyboard.type('5o');
    await page.keyboard.press('Enter');
    await page.getByRole('alert').getByText('This is not a valid amount').waitFor();
    // Forced, because Playwright would otherwise wait for a button that can be clicked. The click
    // is made whatever state the button is in, and must still send nothing.
    await page.getByRole('button', { name: 'Raise' }).click({ force: true });
    expect(await field.inputValue()).toBe('5o');
    expect(await callsOf('send')).toEqual([]);

    // Choosing a share of the pot replaces the unreadable text with an amount, here 12, after
    // which sending works again.
    await page.getByRole('button', { name: '1/2 Pot' }).click();
    await page.getByRole('button', { name: 'Raise $12.00' }).click();
    expect(await callsOf('send')).toEqual([['raise', 12]]);
  });

  test('is not sent by the Enter that only accepts composed digits', async () => {
    const page = await openScene('turn');
    await page.getByRole('textbox', { name: 'Chips to add now' }).click();
    // These are full-width digits, as an input method may produce them; they have to count as 52.
    await composeText(page, '５２');
    await page.getByRole('button', { name: 'Raise $52.00' }).waitFor();
    // Read once the button already shows the new amount, so an action sent along with the
    // composition would be in the list. The plain Enter after it is the one that sends.
    expect(await callsOf('send')).toEqual([]);
    await page.keyboard.press('Enter');
    expect(await callsOf('send')).toEqual([['raise', 52]]);
  });

  test('is a few keys away for who plays by keyboard', async () => {
    const page = await openScene('turn');
    // Nothing is clicked first, so the count of Tabs starts from a freshly opened page. Another
    // focusable element ahead of the raise would shift it and break this test. The 4 sent is the
    // amount the scene starts with.
    for (const key of ['Tab', 'Tab', 'Tab', 'Enter']) await page.keyboard.press(key);
    expect(await callsOf('send')).toEqual([['raise', 4]]);
  });

  test('is chosen with the slider and by shares of the pot', async () => {
    const page = await openScene('apart');
    const field = page.getByRole('textbox', { name: 'Raise-to total, including chips already bet this round' });
    const slider = page.getByRole('slider');
    // The pointer is aimed by the box of the slider's parent element, not by that of the slider
    // element itself.
    const box = (await slider.locator('xpath=..').boundingBox())!;
    await page.mouse.move(box.x + box.width / 2, box.y + box.height / 2);
    await page.mouse.down();
    // Moving in four steps gives the page several move events, as a real drag does, instead of one
    // jump.
    await page.mouse.move(box.x + 60, box.y + 4, { steps: 4 });
    const readAmount = async () => Number(await field.inputValue());
    await expect.poll(readAmount).toBeGreaterThan(10);
    // While the button is held the field already follows, but no bet is reported; that happens
    // once, on release.
    expect(await callsOf('bet')).toEqual([]);
    await page.mouse.up();
    await expect.poll(() => callsOf('bet')).toHaveLength(1);
    // The amount depends on where the pixels fall, so it isn't written down here. The reported
    // number is taken as the measure, and field and button must agree with it: 37 would need
    // "Raise $37.00".
    const [[dragged]] = (await callsOf('bet')) as [[number]];
    await expect.poll(readAmount).toBe(dragged);
    expect(await buttonsOf(page)).toEqual(['Fold', 'Call $2.00', `Raise $${dragged.toFixed(2)}`, 'All In $90.00']);

    await page.getByRole('button', { name: '3/4 Pot' }).click();
    // Field and slider are read together, because a share of the pot has to move both to the same
    // amount.
    expect([await field.inputValue(), await slider.getAttribute('aria-valuetext')]).toEqual(['18.00', '$18.00']);
    await page.getByRole('button', { name: 'Raise $18.00' }).click();
    expect(await callsOf('send')).toEqual([['raise', 18]]);
  });
});

test('a pre-action shows where it is armed, and another press takes it back', async () => {
  const page = await openScene('preActions');
  await page.getByRole('button', { name: 'Check/Fold' }).click();
  // Needs the exact name, since "Check" alone would also match "Check/Fold".
  const check = page.getByRole('button', { name: 'Check', exact: true });
  expect(await check.getAttribute('aria-pressed')).toBe('true');
  await check.click();
  expect(await check.getAttribute('aria-pressed')).toBe('false');
  // Arming reports 'fold' and taking it back reports null, though the second press is on the
  // button named "Check".
  expect(await callsOf('auto')).toEqual([
    ['fold', undefined],
    [null, undefined],
  ]);
});

test('the appearance menu of a test bench stays while one look after the other is tried', async () => {
  const page = await openScene('appearanceDebug');
  const button = page.getByRole('button', { name: /^Appearance/ });
  await button.click();
  // The looks are not listed until "Presets" is opened. The count doesn't wait, so it tells what
  // is there right now.
  expect(await page.getByRole('menuitemradio').count()).toBe(0);
  await page.getByRole('menuitem', { name: 'Presets' }).click();
  // The second look is clicked without opening anything again, which works only if the first
  // choice has left the menu open.
  for (const name of ['Royal Noir', 'Glasshouse']) await page.getByRole('menuitemradio', { name }).click();
  expect(await callsOf('look')).toEqual([['royal-noir'], ['glasshouse']]);

  await page.keyboard.press('Escape');
  await page.mouse.click(20, 600);
  // Neither Escape nor a click far from the menu may close it: the one call is that of the
  // opening. Its own button does close it.
  expect(await callsOf('open')).toEqual([[true]]);
  await button.click();
  await page.getByRole('menu').waitFor({ state: 'detached' });
});

describe('the buy-in dialog', () => {
  test.each(['buyInSmallBlinds', 'buyInSmallBlinds&popup'])('sends exactly what it shows (%s)', async (scene) => {
    const page = await openScene(scene);
    await page.getByRole('button', { name: '100BB' }).click();
    await page.getByText('Wait for Big Blind').click();
    await page.getByRole('button', { name: 'Play', exact: true }).click();
    // Numbers are compared exactly. A plain 0.07 * 100 gives 7.000000000000001 in floating point
    // and would fail here, though it would be shown as 7.
    expect(await callsOf('confirm')).toEqual([[7, 'wait']]);
  });

  test('takes whole cents, however small the blinds are', async () => {
    const page = await openScene('buyInHalfCents');
    // He couldn't pay 20.
    await page.getByText('$19.99', { exact: true }).waitFor();
    await page.getByRole('slider').press('ArrowRight');
    await page.getByRole('button', { name: 'Play', exact: true }).click();
    // One step of the slider has to end on a whole cent. The 'post' is what is confirmed when
    // "Wait for Big Blind" is left alone.
    expect(await callsOf('confirm')).toEqual([[0.26, 'post']]);
  });

  test.each(['buyIn', 'buyInAof', 'rebuy'])('buys nothing and stays for Enter alone (%s)', async (scene) => {
    const page = await openScene(scene);
    // Without focus inside the dialog, Enter would go elsewhere and the test would pass without
    // proving anything.
    await page.waitForFunction(() => document.activeElement?.closest('[role="dialog"]'));
    await page.keyboard.press('Enter');
    // Enter is tried on both sides of this change: once right after opening and once when no
    // element is marked as resting any more.
    await page.locator('[data-resting]').waitFor({ state: 'detached' });
    await page.keyboard.press('Enter');
    // The whole list is compared, not the calls of one name, so closing the dialog or any other
    // noted request would fail too.
    expect(await page.evaluate(() => window.calls)).toEqual([]);
  });
});

describe('the information panel', () => {
  test('opens, turns its pages and closes by keyboard', async () => {
    const page = await openScene('info');
    const trigger = page.getByRole('button', { name: 'Game Info' });
    await trigger.focus();
    await page.keyboard.press('Enter');
    await page.getByRole('tab', { name: 'Activity', selected: true }).waitFor();
    // The arrow key alone has to turn the page; no Enter follows before the other tab is expected
    // to be selected.
    await page.keyboard.press('ArrowRight');
    await page.getByText('Queen of Hearts 1987 the Great').first().waitFor();
    await page.getByRole('tab', { name: 'Game Info', selected: true }).waitFor();
    await page.keyboard.press('Escape');
    await page.locator('[data-game-info-panel]').waitFor({ state: 'detached' });
    // Focus has to return to the button that opened the panel. It is polled because that may
    // happen a little after the panel is gone.
    await expect.poll(() => trigger.evaluate((element) => element === document.activeElement)).toBe(true);
  });

  test('has its name beside its button only while it is closed', async () => {
    const page = await openScene('info');
    const trigger = page.getByRole('button', { name: 'Game Info', exact: true });
    const name = page.getByText('Game Info', { exact: true });
    await trigger.hover();
    await name.waitFor();
    await trigger.click();
    // The pointer leaves the button for the tab first, so that going back is a new hover, which
    // could bring the name up again.
    await page.getByRole('tab', { name: 'Game Info' }).hover();
    await trigger.hover();
    // There is no event to wait for when something must not appear, so a late name is given time
    // to show itself.
    await page.waitForTimeout(600);
    // That of the tab.
    expect(await name.count()).toBe(1);
  });

  test('tells of news while it is closed, and stays at its end unless the player reads above it', async () => {
    const page = await openScene('info');
    // The scene provides this function some time after the stage, so calling it straight away
    // could fail.
    await page.waitForFunction(() => window.addLogLine);
    await page.evaluate(() => window.addLogLine());
    // The line added while the panel was closed has changed the button's name, and this name is
    // what the click looks for.
    await page.getByRole('button', { name: 'Game Info: Activity' }).click();
    const list = page.getByRole('tabpanel').getByRole('list');
    // Returns when the new line is in the list; measuring earlier would give the distance from
    // before it.
    const addLine = async (): Promise<void> => {
      const lines = await list.getByRole('listitem').count();
      await page.evaluate(() => window.addLogLine());
      await expect.poll(() => list.getByRole('listitem').count()).toBe(lines + 1);
    };
    // Zero means scrolled to the very end: a height of 500, scrolled by 300 in a window of 200,
    // leaves 0. It is rounded because scroll positions can be fractions.
    const distanceToEnd = () =>
      list.evaluate((element) => Math.round(element.scrollHeight - element.scrollTop - element.clientHeight));
    await expect.poll(distanceToEnd).toBe(0);
    await addLine();
    await expect.poll(distanceToEnd).toBe(0);
    await list.evaluate(async (element) => {
      // The listener is set before scrolling, and the event awaited, because browsers send it
      // later. A line added sooner might come before the list has noticed that the player moved
      // up.
      const hasScrolled = new Promise((resolve) => element.addEventListener('scroll', resolve, { once: true }));
      element.scrollBy(0, -60);
      await hasScrolled;
    });
    await addLine();
    // The list stays 60 above its old end, and the new line adds its own height. Had it followed
    // the news, this would be 0.
    expect(await distanceToEnd()).toBeGreaterThan(60);
  });
});

test('the strip counts the next game in, and goes', async () => {
  const page = await openScene('statusCountdown');
  // The exact match also checks the singular: "1 SECONDS" would not be found.
  for (const text of ['GAME STARTING IN 2 SECONDS', 'GAME STARTING IN 1 SECOND']) {
    await page.getByText(text, { exact: true }).waitFor();
  }
  // Not exact, so it matches every stage of the countdown and waits until none of them is left.
  await page.getByText('GAME STARTING').waitFor({ state: 'detached' });
});

test("a tournament's winner is shown for as long as it says, and closed once", async () => {
  const page = await openScene('wonClosing');
  await page.getByText('1s', { exact: true }).waitFor();
  // One call without arguments. The same is expected again after "0s" and a pause, so that a
  // second closing would be noticed.
  await expect.poll(() => callsOf('close')).toEqual([[]]);
  await page.getByText('0s', { exact: true }).waitFor();
  await page.waitForTimeout(400);
  expect(await callsOf('close')).toEqual([[]]);
});

test('the smallest telephones show who has won what with a tournament, and cut only long names', async () => {
  const page = await openScene('won&mobile', { width: 320, height: 568 });
  await page.getByText('North (You)').waitFor();
  // Runs inside the page, so it may use nothing from this module. A text counts as cut when it is
  // wider than its box.
  const listCut = (all: Element[]): string[] =>
    all
      .filter(({ clientWidth, scrollWidth }) => scrollWidth > clientWidth)
      .map(({ textContent }) => textContent.trim());
  expect(await page.locator('[role="gridcell"] span span:not([role])').evaluateAll(listCut)).toEqual([
    'Queen of Hearts 1987',
  ]);
});

test('a throw goes out once in five seconds', async () => {
  const page = await openScene('throwing');
  const seat = page.getByRole('button', { name: 'u2' });
  await seat.click();
  await page.getByRole('button', { name: 'Throw Fish' }).click();
  await seat.click();
  await page.getByText('Throw at RiverRat').waitFor();
  // The pause holds for the other throwables too, not just for the fish that was thrown.
  expect(await page.getByRole('button', { name: 'Throw Bomb' }).isDisabled()).toBe(true);
  expect(await callsOf('throw')).toEqual([['r1', 'u2', 'fish']]);
});

test('the picker of throwables names its player until it has faded', async () => {
  const viewport = { width: 1024, height: 640 };
  // Played without openScene, which has no option for motion; the fade has to run here. The shared
  // context isn't set by this, so callsOf would not read this page.
  const page = await playScene('throwing', { viewport, reducedMotion: 'no-preference' });
  await page.getByRole('button', { name: 'u2' }).click();
  const fish = page.getByRole('button', { name: 'Throw Fish' });
  // Click and watching happen in one call inside the page, since trips between test and browser
  // could miss frames.
  const titles = await fish.evaluate(async (button: HTMLElement) => {
    // Looked up before the click, while the button is certainly still inside its dialog.
    const title = button.closest('[role="dialog"]')!.querySelector('header')!;
    const texts = new Set<string>();
    button.click();
    while (title.isConnected) {
      await new Promise(requestAnimationFrame);
      // A set keeps each different text once, so a title that never changes leaves exactly one.
      // The last reading may come after removal, but a detached element still has its text.
      texts.add(title.textContent);
    }
    return [...texts];
  });
  expect(titles).toEqual(['Throw at RiverRat']);
});

test('the results of a hand show all their columns in a table’s ordinary window', async () => {
  const page = await openScene('results');
  const tables = page.getByRole('table');
  await tables.last().waitFor();
  // The box around a table is measured: content wider than the box means that columns are out of
  // sight.
  const isCut = (all: Element[]): boolean[] => all.map(({ parentElement: box }) => box!.scrollWidth > box!.clientWidth);
  expect(await tables.evaluateAll(isCut)).toEqual([false, false]);
});

test('a copied hand can be pasted', async () => {
  const page = await openScene('results');
  await page.getByRole('button', { name: 'Game Analysis' }).click();
  await page.getByRole('button', { name: 'Copy to Clipboard' }).click();
  // Writing to the clipboard takes a moment, so it is read only after the button has said that it
  // is done.
  await page.getByRole('button', { name: 'Copied!' }).waitFor();
  // Reading needs the permission given in openScene. The quote before the bracket shows that the
  // winners are copied as a string holding a list, not as a list.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('"winners":"[{');
});

describe('everyone can read and use', () => {
  const scenes = [
    'turn',
    'five&mobile',
    'preActions',
    'sitOut',
    'seatOptions',
    'seatOptionsInWords',
    'showCards',
    'statusBreak',
    'statusReaction',
    'buyIn',
    'buyInShort',
    'buyInAofLocked',
    'rebuy',
    'won',
    'results',
  ];
  test.each(scenes)('%s', async (scene) => {
    expect(await findBarriers(await openScene(scene))).toEqual([]);
  });

  test('the information panel', async () => {
    const page = await openScene('info');
    await page.getByRole('button', { name: 'Game Info' }).click();
    expect(await findBarriers(page)).toEqual([]);
    // Checked once per tab, because axe can only judge the page that is open.
    await page.getByRole('tab', { name: 'Game Info' }).click();
    expect(await findBarriers(page)).toEqual([]);
  });

  test('the picker of throwables', async () => {
    const page = await openScene('throwing');
    await page.getByRole('button', { name: 'u2' }).click();
    expect(await findBarriers(page)).toEqual([]);
  });
});

/**
 * Returns one text per broken rule, with the start of the HTML of the elements concerned, so a
 * failed comparison with the empty list tells where to look.
 */
async function findBarriers(page: Page): Promise<string[]> {
  // Colours are judged when everything has come to rest.
  await page.waitForTimeout(500);
  // The imported axe lives in the test's process. Evaluating its source puts a second one on the
  // page's window, which is the one used below.
  await page.evaluate(axe.source);
  return page.evaluate(async () => {
    const { axe: checker } = window as unknown as { axe: typeof axe };
    // The stage is no whole page.
    const pageRules = ['region', 'landmark-one-main', 'page-has-heading-one'];
    // Gives { region: { enabled: false }, ... }; rules not named here keep their defaults.
    const rules = Object.fromEntries(pageRules.map((rule) => [rule, { enabled: false }]));
    const { violations } = await checker.run(document, { rules });
    return violations.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`);
  });
}
