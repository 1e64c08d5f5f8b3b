/*
 * Checks shared interface pieces in a real browser: state changes drawn in two windows at once,
 * controls inside a popup window, and a long grid that is reordered. One server and one browser
 * serve all the tests, while `openPage` gives each test a page in its own context. It also returns
 * a list of errors that goes on filling while the test runs, which is why the tests look at it
 * last and expect it to be empty. Closing the context at the end takes its popups along.
 */
import type { Browser, Locator, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { launchBrowser } from './support/browser';
import { serveStage, type StageServer } from './support/stageServer';

let stage: StageServer;
let browser: Browser;

beforeAll(async () => {
  stage = await serveStage('ui-gallery.html', 'tests/browser/kit/index.html');
  browser = await launchBrowser();
});

afterAll(async () => {
  // Either may be unset if the start-up above failed halfway, and the clean-up must not hide that
  // first error.
  await browser?.close();
  await stage?.close();
});

/**
 * The returned `errors` is the very array the listeners write to, so it also holds what goes wrong
 * after this method has returned. Both listeners are attached before the page is opened, so that
 * errors during loading are caught too.
 */
async function openPage(path: string): Promise<{ page: Page; errors: string[] }> {
  const page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  // The view library's complaints come this way, and what fails in a callback of the state.
  page.on('console', (message) => {
    // Messages about resources that did not load are left out, as they say nothing about the code
    // under test.
    if (message.type() === 'error' && !message.text().includes('Failed to load')) errors.push(message.text());
  });
  await page.goto(stage.address + path);
  return { page, errors };
}

describe('a change of the state', () => {
  const waitForViews = (page: Page) =>
    page.waitForFunction(() => [document, window.popup!.document].every((place) => place.querySelector('output')));

  test('is drawn everywhere before what waits for it runs, and a burst behind it loses nothing', async () => {
    const { page, errors } = await openPage('tests/browser/kit/');
    await waitForViews(page);
    const seen = await page.evaluate(async () => {
      const { model, popup } = window;
      // Reads the text in both windows, for example '2 and 2', so a window that lags behind shows
      // up as an unequal pair.
      const shown = (): string =>
        [document, popup!.document].map((place) => place.querySelector('output')!.textContent).join(' and ');
      const log: string[] = [];
      const count = (step: number) => ({ userConnectedCount: step });
      await new Promise<void>((done) => {
        // One task: a snapshot, the first events behind it, and each event brings a change of its own.
        model.setState(count(1), () => {
          // The log is written before the next change is made, so it holds what was on screen when
          // this callback began.
          log.push(shown());
          // A change made inside a callback must not overtake the callbacks still waiting. The one
          // for count 2 has yet to run and still has to see '2 and 2'; only then is 3 drawn.
          model.setState(count(3), () => {
            log.push(shown());
            done();
          });
        });
        // Made in the same task as count 1, so the callback for count 1 already finds 2 on screen.
        model.setState(count(2), () => log.push(shown()));
      });
      return log;
    });
    // The first two changes are drawn together.
    expect(seen).toEqual(['2 and 2', '2 and 2', '3 and 3']);
    expect(errors).toEqual([]);
    await page.context().close();
  });

  test('can bring the next one hundreds of times over', async () => {
    const { page, errors } = await openPage('tests/browser/kit/');
    await waitForViews(page);
    const wrong = await page.evaluate(async () => {
      // The element is looked up once and kept, so the changes must update it in place rather than
      // replace it.
      const output = document.querySelector('output')!;
      const mismatches: string[] = [];
      await new Promise<void>((done) => {
        // Each step starts from the callback of the one before, which makes a chain of 300
        // changes, each set off by the last.
        const next = (step: number): void => {
          if (step > 300) return done();
          window.model.setState({ userConnectedCount: step }, () => {
            // Compared at once, without waiting, because the callback promises that the change is
            // already drawn. A late drawing would leave an entry such as '7: 6'.
            if (output.textContent !== String(step)) mismatches.push(`${step}: ${output.textContent}`);
            next(step + 1);
          });
        };
        next(1);
      });
      return mismatches;
    });
    expect(wrong).toEqual([]);
    expect(errors).toEqual([]);
    await page.context().close();
  });
});

describe('in a popup window', () => {
  let popup: Page;
  let opener: Page;
  let errors: string[];
  const button = (name: string): Locator => popup.getByRole('button', { name, exact: true });

  beforeEach(async () => {
    ({ page: opener, errors } = await openPage('ui-gallery.html'));
    // The wait has to begin before the click, or the popup could open unnoticed.
    const waiting = opener.waitForEvent('popup');
    await opener.getByRole('button', { name: 'Open in a window' }).click();
    popup = await waiting;
    await button('Account').waitFor();
  });

  // The context is closed before the errors are checked, so a failed check leaves no window behind
  // for the next test.
  afterEach(async () => {
    await opener.context().close();
    expect(errors).toEqual([]);
  });

  test('the look is that of the page, and follows a sheet that joins later', async () => {
    const face = (page: Page) =>
      page.getByRole('button', { name: 'Primary' }).evaluate((element) => getComputedStyle(element).backgroundColor);
    // The opener serves as the measure, so the test holds whatever colour the theme gives the
    // button.
    expect(await face(popup)).toBe(await face(opener));
    // The sheet is added to the opener only; the popup has to pick it up by itself. That may take
    // a moment, hence the polling below.
    await opener.evaluate(() => {
      const sheet = document.createElement('style');
      sheet.textContent = 'h1 { color: rgb(1, 2, 3) }';
      document.head.append(sheet);
    });
    await expect
      .poll(() => popup.locator('h1').evaluate((element) => getComputedStyle(element).color))
      .toBe('rgb(1, 2, 3)');
  });

  test('a dialog opens there, holds the keyboard, and gives it back', async () => {
    await button('Dialog').click();
    const dialog = popup.getByRole('dialog', { name: 'Settings' });
    // Tab must not be pressed until the focus is inside, or the first press would start from the
    // page behind.
    await dialog.locator(':focus').waitFor();
    // The dialog belongs to the window whose button was pressed, not to the opener.
    expect(await opener.getByRole('dialog').count()).toBe(0);
    // The focus is checked after every press, not just once at the end, since it could leave the
    // dialog and come back in between.
    for (let step = 0; step < 6; step += 1) {
      await popup.keyboard.press('Tab');
      // Past its last control the keyboard comes round by way of a guard that passes it on.
      const holdsFocus = (): Promise<boolean> =>
        dialog.evaluate((element) => element.contains(element.ownerDocument.activeElement));
      await expect.poll(holdsFocus).toBe(true);
    }
    await popup.keyboard.press('Escape');
    await dialog.waitFor({ state: 'detached' });
    // After closing, the focus returns to the button that opened the dialog, so keyboard users
    // keep their place.
    await expect.poll(() => button('Dialog').evaluate((element) => element.matches(':focus'))).toBe(true);

    await button('Question').click();
    await popup.getByRole('dialog', { name: 'Leave the table?' }).waitFor();
    // A point near the corner of the window, outside the dialog, which closes it just as Escape
    // does.
    await popup.mouse.click(5, 5);
    await popup.getByRole('dialog').waitFor({ state: 'detached' });
  });

  test('a menu works by mouse and by keyboard', async () => {
    await button('Account').click();
    await popup.getByRole('menuitem', { name: 'Profile' }).click();
    await popup.getByRole('alert').filter({ hasText: 'Profile' }).waitFor();

    await button('Account').focus();
    await popup.keyboard.press('Enter');
    // The keyboard comes to a menu a moment after it is seen.
    await popup.getByRole('menuitem', { name: 'Profile' }).and(popup.locator(':focus')).waitFor();
    // The menu opens with Profile focused, so one step down reaches History.
    await popup.keyboard.press('ArrowDown');
    await popup.keyboard.press('Enter');
    await popup.getByRole('alert').filter({ hasText: 'History' }).waitFor();

    await button('Account').click();
    await popup.getByRole('menu').waitFor();
    await popup.mouse.click(5, 5);
    await popup.getByRole('menu').waitFor({ state: 'detached' });
  });

  test('a select works by mouse and by keyboard', async () => {
    // More than one select may carry this name; the last one is used throughout.
    const select = popup.getByRole('combobox', { name: 'Stakes' }).last();
    await select.click();
    await popup.getByRole('option', { name: '$1 / $2' }).click();
    await expect.poll(() => select.textContent()).toBe('$1 / $2');
    // The list must be gone before the key is pressed, because ArrowDown is meant to open it anew.
    await popup.getByRole('listbox').waitFor({ state: 'detached' });
    await select.press('ArrowDown');
    // The list takes keys only once its chosen entry has the focus.
    const focused = popup.locator('[role="option"]:focus');
    await focused.filter({ hasText: '$1 / $2' }).waitFor();
    // The chosen entry is not the first, so Home has to move the focus visibly.
    await popup.keyboard.press('Home');
    await focused.filter({ hasText: '$0.01 / $0.02' }).waitFor();
    await popup.keyboard.press('Enter');
    await expect.poll(() => select.textContent()).toBe('$0.01 / $0.02');
  });

  test('a slider follows the mouse and the keyboard', async () => {
    const slider = popup.getByRole('slider', { name: 'Bet' });
    const value = (): Promise<string> => slider.inputValue();
    // The box measured next is relative to the window, so scrolling has to come first.
    await slider.scrollIntoViewIfNeeded();
    const thumb = (await slider.boundingBox())!;
    const start = { x: thumb.x + thumb.width / 2, y: thumb.y + thumb.height / 2 };
    await popup.mouse.move(start.x, start.y);
    await popup.mouse.down();
    // Moving in five steps gives the slider a series of moves to follow, as a real drag does,
    // instead of one jump.
    await popup.mouse.move(start.x + 400, start.y, { steps: 5 });
    await popup.mouse.up();
    await expect.poll(value).toBe('100');
    // From 100 one press gives 99, so the keyboard moves by 1.
    await slider.press('ArrowLeft');
    await expect.poll(value).toBe('99');
    await slider.press('Home');
    await expect.poll(value).toBe('0');
  });

  test('a menu with a search field finds, chooses and closes', async () => {
    const trigger = button('Language');
    await trigger.click();
    await popup.locator('input[role="combobox"]:focus').waitFor();
    await popup.keyboard.type('ba');
    // The whole list is compared, so any other language left in, or a different order, fails.
    expect(await popup.getByRole('option').allTextContents()).toEqual(['Bahasa Indonesia', 'Bahasa Melayu']);
    // The first match is already active after typing, so a single step down chooses the second,
    // Bahasa Melayu.
    await popup.keyboard.press('ArrowDown');
    await popup.keyboard.press('Enter');
    await popup.getByRole('listbox').waitFor({ state: 'detached' });
    await trigger.click();
    await popup.getByRole('option', { name: 'Bahasa Melayu', selected: true }).waitFor();
    // The trigger also closes the menu it has opened.
    await trigger.click();
    await popup.getByRole('listbox').waitFor({ state: 'detached' });
  });
});

describe('a grid of 500 rows', () => {
  // Ids and their order are the same for every seed; only `seated` changes. For t17 it is 9, 6, 3
  // and 0 with seeds 0 to 3, since 17 times 7 is 119 and each seed adds another 17.
  const rowsOf = (seed: number) =>
    Array.from({ length: 500 }, (_, index) => ({ id: `t${index}`, seated: (index * 7 + seed * index) % 10 }));

  test('keeps selection, scroll position and the keyboard over updates that reorder it', async () => {
    const { page, errors } = await openPage('tests/browser/kit/');
    const grid = page.getByRole('grid', { name: 'Tables' });
    const scrolled = (): Promise<number> => grid.evaluate((element) => element.scrollTop);
    const show = (seed: number): Promise<void> => page.evaluate((rows) => window.showRows(rows), rowsOf(seed));
    // The page sets `showRows` itself, some time after loading, so calling it at once could fail.
    await page.waitForFunction(() => window.showRows);
    await show(0);
    await grid.locator('[data-id="t17"]').waitFor();
    await grid.evaluate((element) => element.scrollTo(0, 9000));
    // A row far out of view is taken out of the document, which shows that the grid builds only
    // part of its 500 rows.
    await grid.locator('[data-id="t17"]').waitFor({ state: 'detached' });
    const idInView = await grid.evaluate((element) => {
      const { left, top } = element.getBoundingClientRect();
      // Finds whichever row lies 200 pixels below the grid's top edge, so the test depends on
      // neither the row height nor the sort order.
      return document.elementFromPoint(left + 20, top + 200)!.closest<HTMLElement>('[data-id]')!.dataset.id!;
    });
    const chosen = grid.locator(`[data-id="${idInView}"]`);
    await chosen.click();
    // Measured after the click, in case clicking itself moves the list.
    const before = await scrolled();

    for (const seed of [1, 2, 3]) {
      await show(seed);
      expect(await scrolled()).toBe(before);
      // It stays built wherever it went, because the keyboard is there.
      expect(await chosen.getAttribute('aria-selected')).toBe('true');
      expect(await chosen.evaluate((element) => element.matches(':focus'))).toBe(true);
    }

    await page.keyboard.press('End');
    // The header counts as row 1, so the last of 500 rows has index 501.
    await expect.poll(() => page.evaluate(() => document.activeElement?.getAttribute('aria-rowindex'))).toBe('501');
    await page.keyboard.press('Enter');
    // The locator must match exactly one element, so this also proves that the earlier selection
    // is gone.
    expect(await grid.locator('[aria-selected="true"]').getAttribute('aria-rowindex')).toBe('501');
    expect(errors).toEqual([]);
    await page.context().close();
  });
});
