/*
 * Puts the hand replay into a page of another site and looks at it from outside, as a visitor
 * would. The route laid before each test answers site.html with an iframe of the replay, and a
 * script there replies to the replay's ready message with a hand. The tests then open that page at
 * a given size, move the slider to event 12, and measure, click or listen within the frame. The
 * server, page and context are shared by the tests and set through setStage, and the context must
 * be set before the route can be laid on it.
 */
import axe from 'axe-core';
import type { BrowserContext, Frame, Locator, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import kingsOnTheRiver from '../../src/replay/testing/kingsOnTheRiver.json';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

declare global {
  interface Window {
    /** What a replay would have opened. */
    openedPages?: unknown[][];
  }
}

/**
 * Goes both into the iframe's address and into the answer, so that the two name the same channel.
 */
const CHANNEL = 'view-checks';
/**
 * The first 20 characters and six repeats of 47 make 302, which the slice cuts to exactly 300. The
 * two card codes at its start are what the last test looks for as pictures.
 */
const longComment = `Ann turns over QS QD${', and the table leans in to see what comes next'.repeat(6)}`.slice(0, 300);

let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
setStage((stage) => ({ server, page, context } = stage));

beforeEach(() => frameHand(context, longComment));

/** A page with a hand in which each event has the same comment. */
async function frameHand(visitor: BrowserContext, comment: string): Promise<void> {
  const timeline = kingsOnTheRiver.timeline.map((entry) => ({ ...entry, comment }));
  const answer = {
    type: 'velmora.hand-replay.load',
    protocolVersion: 1,
    channel: CHANNEL,
    payload: { ...kingsOnTheRiver, timeline },
    viewerPreferences: { narrationMode: 'authored', commentatorEnabled: true },
  };
  // The iframe fills the page without margin or border, so a point on the page is the same point
  // in the frame. The script answers whichever window said it was ready, and only then, so the
  // hand isn't sent before the replay listens.
  const body = `<!doctype html><title>A hand</title><body style="margin:0">
    <iframe title="Replay" src="hand-replay.html?channel=${CHANNEL}" style="display:block;width:100vw;height:100vh;border:0"></iframe>
    <script>addEventListener('message', ({ data, source }) => {
      if (data.type === 'velmora.hand-replay.ready') source.postMessage(${JSON.stringify(answer)}, '*');
    });</script>`;
  // The route belongs to the context and so holds for pages opened in it later. Only site.html is
  // answered here: the iframe's relative address leads to the server the page was opened on.
  await visitor.route('**/site.html', (route) => route.fulfill({ contentType: 'text/html', body }));
}

/** On the frame in which the players show their cards. */
async function showHand(width = 1280, height = 720): Promise<Frame> {
  await page.setViewportSize({ width, height });
  return openHand(page);
}

/**
 * Takes the page as a parameter, which hides the shared one, because the telephone test opens the
 * hand on a device of its own.
 */
async function openHand(page: Page): Promise<Frame> {
  await page.goto(`${server.url}site.html`);
  const frame = (await (await page.waitForSelector('iframe')).contentFrame())!;
  await frame.getByRole('slider').fill('12');
  // Moving the slider doesn't mean that the event is drawn yet. Without this wait a test could
  // measure the frame before it.
  await frame.waitForSelector('[data-hand-replay-frame="12"]');
  return frame;
}

test('the picture is a link, and the controls are not part of it', async () => {
  const frame = await showHand();
  // The replay opens its link from inside the iframe, so it is the frame's own window.open that
  // must be replaced, before the first click.
  await frame.evaluate(() => {
    window.openedPages = [];
    window.open = (...call) => {
      window.openedPages!.push(call);
      return null;
    };
  });
  // Empties the list while counting it, so each count covers only the clicks since the last one.
  const countOpened = () => frame.evaluate(() => window.openedPages!.splice(0).length);

  // Three clicks that must open nothing: a button, the bare edge of the control bar, and the right
  // mouse button on the picture.
  await frame.getByRole('button', { name: 'Next replay event' }).click();
  await frame.getByRole('navigation').click({ position: { x: 20, y: 2 } });
  await page.mouse.click(640, 250, { button: 'right' });
  expect(await countOpened()).toBe(0);

  await page.mouse.click(640, 250);
  await frame.getByRole('heading').click();
  await frame.getByRole('status').click();
  expect(await countOpened()).toBe(3);

  await frame.getByRole('link', { name: 'Open Kings on the river in a new tab' }).press('Enter');
  // The count before has emptied the list, so this also proves that Enter opens the page once, not
  // twice.
  expect(await frame.evaluate(() => window.openedPages)).toEqual([
    [kingsOnTheRiver.clickUrl, '_blank', 'noopener,noreferrer'],
  ]);
});

/** Whether a fact has room, and isn't there for screen readers alone. */
const isShown = (fact: Element): boolean => {
  // This function is sent to the page as source text, so it can use nothing from this module, only
  // its argument and what the page has.
  const header = fact.closest('[data-hand-replay-metadata]')!;
  // Climbs from the fact up to and including the header, since a clip on any of them hides the
  // fact.
  for (let part: Element | null = fact; part && part !== header.parentElement; part = part.parentElement) {
    if (getComputedStyle(part).clipPath !== 'none') return false;
  }
  // A fact that has wrapped below the lower edge of the header is cut off, though no style of its
  // own says so.
  return fact.getBoundingClientRect().bottom <= header.getBoundingClientRect().bottom;
};

// The facts are named in the order of the document. Height counts as well as width: 1000 px wide,
// the page loses players, mode and table when its height falls from 599 to 419.
test.each([
  [1280, 720, 'stakes players game mode site table played'],
  [1000, 599, 'stakes players game mode table'],
  [1000, 419, 'stakes game mode'],
  [880, 720, 'stakes game'],
  [640, 480, ''],
  [390, 640, 'stakes game'],
])('a page of %i by %i shows of the details what it has room for', async (width, height, facts) => {
  const frame = await showHand(width, height);
  const shown: string[] = [];
  for (const fact of await frame.locator('[data-hand-replay-fact]').all()) {
    if (await fact.evaluate(isShown)) shown.push((await fact.getAttribute('data-hand-replay-fact'))!);
  }
  expect(shown.join(' ')).toBe(facts);
  // The others are still read aloud.
  const details = await frame.getByRole('region', { name: 'Hand replay details' }).ariaSnapshot();
  expect(details).toContain('definition: 3 players at a 6-seat table');
});

test.each([
  [1280, 720],
  [881, 500],
  [640, 480],
  [481, 600],
  [390, 640],
])('on a page of %i by %i the longest comment covers neither details nor parrot', async (width, height) => {
  const frame = await showHand(width, height);
  const comment = await getBox(frame.getByRole('status'));
  const parrot = await getBox(frame.locator('[data-hand-replay-commentator]'));
  const details = await getBox(frame.locator('[data-hand-replay-metadata]'));
  expect(comment.left).toBeGreaterThanOrEqual(0);
  expect(comment.right).toBeLessThan(parrot.left);
  // Wider than 480 px, the comment stands to the right of the details with at least 16 px between
  // them. Of these sizes only 390 takes the other branch, where it stands below them.
  if (width > 480) expect(comment.left - details.right).toBeGreaterThanOrEqual(16);
  else expect(comment.top).toBeGreaterThan(details.bottom);
});

test.each([
  [1280, 720],
  [720, 405],
  [480, 400],
  [480, 270],
  [390, 640],
])('on a page of %i by %i the players sit between what is said of them and the controls', async (width, height) => {
  const frame = await showHand(width, height);
  // Leaves the authored comment of 300 characters for the text of the Auto narration before
  // anything is measured.
  await frame.getByLabel('Replay narration').selectOption('Auto');
  const comment = await getBox(frame.getByRole('status'));
  const controls = await getBox(frame.getByRole('navigation'));
  expect((await getBox(frame.getByAltText('QS'))).top).toBeGreaterThanOrEqual(comment.bottom);
  expect((await getBox(frame.getByText('$0.00', { exact: true }).last())).bottom).toBeLessThan(controls.top);
});

test.each([
  [800, 500],
  [480, 270],
  [390, 780],
])('on a telephone of %i by %i a comment of three sentences leaves all cards free', async (width, height) => {
  // The telephone's traits can only be given when a context is made. The route laid before the
  // test belongs to the other context, so the new one needs its own.
  const device = await context.browser()!.newContext({ viewport: { width, height }, ...telephone });
  await frameHand(device, 'Cat wins 120 USD from the main pot with Two Pair. '.repeat(3).trim());
  const frame = await openHand(await device.newPage());
  const { bottom } = await getBox(frame.locator('[data-hand-replay-frame-comment]'));
  const cards = await frame.locator('[data-player-cards-player-id] img').all();
  // Without this count, a selector that finds nothing would let the loop below pass without
  // checking a card.
  expect(cards).toHaveLength(4);
  for (const card of cards) expect((await getBox(card)).top).toBeGreaterThanOrEqual(bottom);
  await device.close();
});

/**
 * A DOMRect doesn't survive the way out of the page as it is, so toJSON makes a plain object of
 * it. The numbers count from the frame's viewport and are to be compared only with others from the
 * same frame.
 */
const getBox = (element: Locator) =>
  element.evaluate(
    (box) => box.getBoundingClientRect().toJSON() as Record<'left' | 'top' | 'right' | 'bottom', number>,
  );

test('the beak moves while the parrot speaks, or stays open for who wishes no motion', async () => {
  const frame = await showHand();
  const parrot = frame.locator('[data-hand-replay-commentator]');
  const getMotion = () =>
    parrot.evaluate((element) => {
      const { animationName, backgroundPositionX } = getComputedStyle(element);
      return { moves: animationName !== 'none', isOpen: backgroundPositionX === '100%' };
    });
  expect(await getMotion()).toEqual({ moves: false, isOpen: false });
  await frame.getByRole('button', { name: 'Play hand replay' }).click();
  // Playing has opened the beak, but nothing may move until the next step lifts the wish for
  // reduced motion.
  expect(await getMotion()).toEqual({ moves: false, isOpen: true });
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  expect((await getMotion()).moves).toBe(true);
});

test('the automatic commentator stands by his words until the hand is played again', async () => {
  const frame = await showHand();
  const narration = frame.getByLabel('Replay narration');
  const listen = async (): Promise<string[]> => {
    const comments: string[] = [];
    for (const place of ['1', '6', '12', '17']) {
      await frame.getByRole('slider').fill(place);
      // Until the commentator's texts have come, the comment before them is only hidden.
      comments.push((await frame.locator('[data-hand-replay-frame-comment]:visible').getAttribute('title'))!);
    }
    return comments;
  };
  await narration.selectOption('Auto v2');
  const comments = await listen();
  await narration.selectOption('Off');
  expect(await frame.locator('[data-hand-replay-frame-comment]').count()).toBe(0);
  await narration.selectOption('Auto v2');
  expect(await listen()).toEqual(comments);
  await frame.getByRole('button', { name: 'Restart hand' }).click();
  // The lists are compared as a whole, so one new comment among the four places is enough.
  expect(await listen()).not.toEqual(comments);
});

test('cards are pictures for the eye, and words for the ear', async () => {
  const frame = await showHand();
  const comment = frame.getByRole('status');
  await comment.getByRole('img', { name: 'queen of spades' }).waitFor();
  await comment.getByRole('img', { name: 'queen of diamonds' }).waitFor();
  // Defines axe in the frame's window, so the check below covers the replay's document and not the
  // page around it.
  await frame.evaluate(axe.source);
  // The link around everything is named for where it leads.
  const problems = await frame.evaluate(async () => {
    const rules = { 'label-content-name-mismatch': { enabled: false } };
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run(document, { rules });
    // Only plain data can leave the page, and these strings name the broken rule and its first
    // element when the test fails.
    return violations.map(({ id, nodes }) => `${id}: ${nodes[0]?.html}`);
  });
  expect(problems).toEqual([]);
});
