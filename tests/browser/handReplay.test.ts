/*
 * Checks the hand replay that is framed by another page and fed by messages. A small host page,
 * served from a route on the server's own origin, keeps what it hears, and frameReplay puts the
 * replay into it. The order of a good exchange is fixed: the frame says ready, the host sends
 * load, the frame answers loaded and, at the end of play, completed. showHand makes that exchange
 * up to the first frame, and frameReplay stops before load for tests in which the message itself
 * is in question. The groups cover the exchange and its errors, the language, and the playing,
 * where a fake clock steps through the hand.
 */
import type { BrowserContext, Frame, Page, Route } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import kingsOnTheRiver from '../../src/replay/testing/kingsOnTheRiver.json';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
setStage((stage) => ({ server, page, context } = stage));

/**
 * Shared by the four messages below, which differ in their type. It has 13 characters, inside the
 * 8 to 200 that the frame demands, while the 5 of 'short' are refused in a test further down.
 */
const CHANNEL = 'check-chan-01';
const ready = { type: 'velmora.hand-replay.ready', protocolVersion: 1, channel: CHANNEL };
const loaded = { ...ready, type: 'velmora.hand-replay.loaded' };
const completed = { ...ready, type: 'velmora.hand-replay.completed' };
const load = { ...ready, type: 'velmora.hand-replay.load', payload: kingsOnTheRiver };

/** Keeps what it hears, and has a second frame that could meddle. */
const hostPage = `<!doctype html><body style="margin:0"><iframe id="replay" allow="fullscreen" style="width:100%;height:760px;border:0"></iframe>
<iframe id="sibling" src="/sibling"></iframe><script>
  window.heard = [];
  addEventListener('message', ({ data }) => heard.push(data));
</script>`;

let site: string;

beforeEach(async () => {
  site = new URL(server.url).origin;
  // The host page has the server's origin, so the parentOrigin that frameReplay passes by default
  // agrees with the page that really holds the frame.
  await context.route(`${site}/host`, (route) => route.fulfill({ contentType: 'text/html', body: hostPage }));
  await context.route(`${site}/sibling`, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
});

/** Answers the frame of the replay, which by then is waiting or has said what is wrong. */
async function frameReplay(change: Record<string, string> = {}): Promise<Frame> {
  await page.goto(`${site}/host`);
  // The change comes last, so a test can replace one parameter or add one, such as source, and
  // leave the rest right.
  const query = { channel: CHANNEL, parentOrigin: site, ...change };
  const address = `${server.url}hand-replay.html?${new URLSearchParams(query)}`;
  // The frame gets its address after the host page has loaded, so the host's listener is there
  // before the first message.
  await page.locator('#replay').evaluate((frame: HTMLIFrameElement, src) => void (frame.src = src), address);
  const frame = await (await page.locator('#replay').elementHandle())!.contentFrame();
  // Before it has said that it is ready, it hears nothing.
  const isReady = async () =>
    (await hear()).length > 0 || frame!.locator('[data-hand-replay-state="error"]').isVisible();
  await expect.poll(isReady).toBe(true);
  return frame!;
}

async function send(message: unknown, from: Frame = page.mainFrame()): Promise<void> {
  // Runs in the frame given by from, which makes that frame the sender the replay sees. The replay
  // is frames[0], being the first iframe of the host page.
  await from.evaluate((data) => window.top!.frames[0]!.postMessage(data, '*'), message);
}

function hear(): Promise<unknown[]> {
  return page.evaluate(() => window.heard!);
}

async function showHand(changes: object = {}, viewerPreferences: object = {}): Promise<Frame> {
  const frame = await frameReplay();
  // The changes are laid over the top level of the hand alone, so a nested object such as options
  // has to be given whole.
  await send({ ...load, payload: { ...kingsOnTheRiver, ...changes }, viewerPreferences });
  await frame.waitForSelector('[data-hand-replay-frame="0"]');
  return frame;
}

describe('the page that frames a replay', () => {
  test('is heard alone, and once', async () => {
    const frame = await frameReplay();
    await expect.poll(() => frame.innerText('#root')).toBe('Waiting for hand replay…');
    const sibling = page.frames().find((other) => other.url().endsWith('/sibling'))!;
    // Three messages with one thing wrong in each: the channel, a version that is text instead of
    // a number, and the sender. The frame passes over them without a word, so the host has heard
    // nothing but ready.
    await send({ ...load, channel: 'check-chan-02' });
    await send({ ...load, protocolVersion: '1' });
    await send(load, sibling);
    // That nothing happens can't be awaited, so this leaves a short time in which a wrong reaction
    // would show.
    await page.waitForTimeout(300);
    expect(await frame.innerText('#root')).toBe('Waiting for hand replay…');
    expect(await hear()).toEqual([ready]);

    await send({ ...load, viewerPreferences: { narrationMode: 'automatic', commentatorEnabled: true } });
    const replay = frame.locator('[data-hand-replay-id="check-hand-1"]');
    await replay.waitFor();
    expect(await replay.evaluate((element: HTMLElement) => ({ ...element.dataset }))).toEqual({
      handReplayId: 'check-hand-1',
      handReplayVariant: 'texas',
      handReplayMode: 'cash',
      handReplayFrame: '0',
      handReplayRunRevision: '0',
      handReplayNarration: 'automatic',
      handReplayCommentatorEnabled: 'true',
      handReplayCommentatorVisible: 'true',
      handReplayTableCardsVisible: 'false',
    });
    await expect.poll(hear).toEqual([ready, loaded]);
    // This message is right in itself, but a hand is loaded already, so the title must stay and no
    // second loaded may come.
    await send({ ...load, payload: { ...kingsOnTheRiver, title: 'Another hand' } });
    await page.waitForTimeout(300);
    expect(await frame.getByRole('heading').innerText()).toBe('Kings on the river');
    expect(await hear()).toEqual([ready, loaded]);
  });

  test.each([
    ['source', { source: 'file' }, "Unsupported hand replay source 'file'."],
    ['channel', { channel: 'short' }, 'The hand replay channel must be an 8-200 character URL-safe nonce.'],
    [
      'origin',
      { parentOrigin: 'file:///hand' },
      'The hand replay parent origin must be an absolute HTTP(S) origin: Unsupported parent origin protocol',
    ],
    [
      'other origin',
      { parentOrigin: 'https://other.example' },
      'The configured hand replay parent origin does not match the iframe referrer.',
    ],
  ])('isn’t told of a wrong address, which the viewer sees: %s', async (_, change, message) => {
    const frame = await frameReplay(change);
    expect(await frame.innerText('[role=alert]')).toBe(`Replay unavailable\n\n${message}`);
    // These frames don't get as far as ready, so the host hears nothing at all. frameReplay ends
    // its wait here because the error has become visible.
    expect(await hear()).toEqual([]);
  });

  test.each([
    ['no hand', { payload: undefined }, 'invalid_replay', 'Invalid hand replay at $: Expected an object'],
    [
      'a wrong wish',
      { viewerPreferences: { narrationMode: 'auto' } },
      'invalid_message',
      'The hand replay narrationMode preference is invalid.',
    ],
    [
      'an unknown wish',
      { viewerPreferences: { volume: 1 } },
      'invalid_message',
      'The hand replay viewerPreferences object contains an unknown field.',
    ],
    [
      'a wrong hand',
      { payload: { ...kingsOnTheRiver, replayId: '' } },
      'invalid_replay',
      'Invalid hand replay at $.replayId: String length must be between 1 and 128',
    ],
    [
      'a look that there isn’t',
      { payload: { ...kingsOnTheRiver, appearance: { overrides: { table: 'moon' } } } },
      'replay_renderer_failed',
      'The hand replay renderer failed.',
    ],
  ])('is told what is wrong with %s', async (_, change, code, message) => {
    const frame = await frameReplay();
    // The change is laid over the whole message, so it can replace the payload or add wishes. The
    // codes tell the cases apart: invalid_message for the wishes, invalid_replay for a hand that
    // fails the check, and replay_renderer_failed for a hand that passes it and then can't be
    // drawn.
    await send({ ...load, ...change });
    await frame.waitForSelector('[data-hand-replay-state="error"]');
    expect(await frame.innerText('[role=alert]')).toContain(message);
    await expect.poll(hear).toEqual([ready, { ...ready, type: 'velmora.hand-replay.error', error: { code, message } }]);
  });

  test('is told that there are no texts', async () => {
    // Blocked before the frame is opened, since it asks for its texts while it starts and reports
    // the failure without having been sent a hand.
    await context.route('**/locales/**', (route) => route.abort());
    const frame = await frameReplay();
    expect(await frame.innerText('[role=alert]')).toContain('Replay unavailable');
    await expect.poll(async () => (await hear())[1]).toMatchObject({ error: { code: 'replay_load_failed' } });
  });

  test('can send the hand after a moment without a link', async () => {
    let requests = 0;
    await context.route('**/HandReplayGameRoomAdapter-*.js', (route) => {
      requests += 1;
      // Requests 1 and 2 fail, both before the hand is sent, and from the third on they go
      // through. The replay therefore has to try once more after its failures instead of giving
      // up.
      return requests > 2 ? route.continue() : route.abort();
    });
    const frame = await frameReplay();
    await expect.poll(() => requests).toBe(2);
    await page.waitForTimeout(100);
    await send(load);
    await frame.waitForSelector('[data-hand-replay-frame="0"]');
  });

  describe('that puts it in a sandbox', () => {
    async function setSandbox(permissions: string): Promise<void> {
      // Of several routes that match, Playwright takes the one added last, so this page replaces
      // the one from beforeEach. It must be set before frameReplay opens the host.
      const body = hostPage.replace('id="replay"', `id="replay" sandbox="${permissions}"`);
      await context.route(`${site}/host`, (route) => route.fulfill({ contentType: 'text/html', body }));
    }

    test('sees it play without storage and workers', async () => {
      await setSandbox('allow-scripts');
      // With allow-scripts alone the frame has an opaque origin, so even its own files count as
      // foreign and need the CORS header that is added here. Without it the outcome is that of the
      // next test.
      await context.route(/\/(?:assets|locales)\//, async (route) => {
        const response = await route.fetch();
        await route.fulfill({ response, headers: { ...response.headers(), 'Access-Control-Allow-Origin': '*' } });
      });
      await showHand();
    });

    test('is told why it can’t run, where its files are for its own origin only', async () => {
      await setSandbox('allow-scripts');
      const frame = await frameReplay();
      expect(await frame.innerText('[role=alert]')).toContain('can’t run in this sandbox');
      // The list holds the error alone: the frame fails before it could say ready.
      await expect
        .poll(hear)
        .toMatchObject([{ ...ready, type: 'velmora.hand-replay.error', error: { code: 'replay_load_failed' } }]);
    });
  });

  test('has half a minute to answer', async () => {
    // Installed before the frame is loaded, so that its limit of thirty seconds is measured by the
    // clock which the test can move on.
    await context.clock.install();
    const frame = await frameReplay();
    await expect.poll(hear).toEqual([ready]);
    await context.clock.runFor(30_000);
    const message = 'Timed out while waiting for hand replay data from the embedding page.';
    await expect.poll(() => frame.innerText('#root')).toContain(message);
    await expect.poll(async () => (await hear())[1]).toMatchObject({ error: { code: 'source_timeout', message } });
  });

  test('must be there', async () => {
    // Opened as a page by itself, with a good channel and origin, so the absence of a parent is
    // the one thing wrong.
    await page.goto(`${server.url}hand-replay.html?channel=${CHANNEL}&parentOrigin=${site}`);
    await page.getByText('Parent-message hand replays must run inside an iframe.').waitFor();
  });
});

describe('who speaks German', () => {
  // The script runs in the replay's frame as well as in the host, before their own code, so the
  // replay finds de-AT as the first language. From that it settles on the texts for de.
  beforeEach(() =>
    context.addInitScript(() => Object.defineProperty(navigator, 'languages', { value: ['de-AT', 'en'] })),
  );

  test('sees the hand in German', async () => {
    const frame = await frameReplay();
    await expect.poll(() => frame.innerText('#root')).toBe('Warten auf die Hand…');
    await send(load);
    await frame.getByRole('region', { name: 'Angaben zur Hand' }).getByText('3. Feb. 2026').first().waitFor();
    expect(await frame.locator('html').getAttribute('lang')).toBe('de');
  });

  // The first error has a German text for the viewer. The second names what is wrong in the data
  // of the hand and is shown in English as it is. The host gets the English words in both cases.
  test.each([
    [
      'he should know',
      { appearance: { overrides: { table: 'moon' } } },
      'Beim Anzeigen der Hand ist ein Fehler aufgetreten.',
      'The hand replay renderer failed.',
    ],
    [
      'its maker should know',
      { replayId: '' },
      'Invalid hand replay at $.replayId: String length must be between 1 and 128',
      'Invalid hand replay at $.replayId: String length must be between 1 and 128',
    ],
  ])('reads what %s, and the framing page is told in English', async (_, change, shown, told) => {
    const frame = await frameReplay();
    await send({ ...load, payload: { ...kingsOnTheRiver, ...change } });
    expect(await frame.innerText('[role=alert]')).toBe(`Diese Hand lässt sich nicht abspielen\n\n${shown}`);
    await expect.poll(async () => (await hear())[1]).toMatchObject({ error: { message: told } });
  });

  test('sees it in English where there are no German texts', async () => {
    // The German files fail while the others still load, so the frame has to fall back on English
    // instead of showing an error.
    await context.route('**/locales/de/**', (route) => route.abort());
    const frame = await showHand();
    await frame.getByRole('region', { name: 'Hand replay details' }).waitFor();
  });
});

describe('a replay', () => {
  const START_MS = Date.parse('2026-05-01T12:00:00Z');
  /** Since the start, when each frame comes. */
  const frameTimes = [
    1000, 3000, 3500, 4000, 4300, 7300, 9300, 11300, 13300, 15800, 17800, 19800, 20200, 20900, 22400, 23400, 24400,
    28400,
  ];
  // The last frame comes at 28,400 and stays for one second, after which the replay says
  // completed.
  const END_MS = 29_400;

  // A test must set this through showHand or frameReplay before it uses press or read, since both
  // look into the current frame.
  let frame: Frame;
  const press = (name: string | RegExp) => frame.getByRole('button', { name }).click();
  const pass = (ms: number) => context.clock.runFor(ms);
  const read = (name: string) => frame.locator('[data-hand-replay-id]').getAttribute(`data-hand-replay-${name}`);

  /** Time stands still from here on, but for what a test lets pass. */
  async function showHandInStoppedTime(changes: object = {}, viewerPreferences: object = {}): Promise<void> {
    // Installed before the page is loaded, the clock still runs while the hand is fetched. The
    // pause is set an hour ahead, beyond what loading could have reached, because pauseAt goes
    // forward and not back.
    await context.clock.install({ time: START_MS });
    frame = await showHand(changes, viewerPreferences);
    await context.clock.pauseAt(START_MS + 3_600_000);
  }

  test('plays the whole hand, each event at its moment', async () => {
    await showHandInStoppedTime();
    await press('Play hand replay');
    let now = 0;
    // Each moment is checked from both sides. For the second entry, 1999 ms pass after the first
    // 1000 and the frame is still 1; one more makes 3000 and the frame is 2. A change that is a
    // millisecond early or late fails.
    for (const [index, time] of frameTimes.entries()) {
      await pass(time - now - 1);
      expect(await read('frame')).toBe(String(index));
      await pass(1);
      expect(await read('frame')).toBe(String(index + 1));
      now = time;
    }
    expect(await hear()).toEqual([ready, loaded]);
    await pass(END_MS - now);
    await expect.poll(hear).toEqual([ready, loaded, completed]);
    await frame.getByText('0:28 / 0:28').waitFor();

    // A second play after the end starts again from frame 0, counts as run 1 and ends with a
    // completed of its own.
    await press('Play hand replay');
    expect(await read('run-revision')).toBe('1');
    expect(await read('frame')).toBe('0');
    await pass(END_MS);
    await expect.poll(hear).toEqual([ready, loaded, completed, completed]);
  });

  test('shows what happens as a live table does', async () => {
    await showHandInStoppedTime();
    // The slider jumps to the event before the one in question, and the button takes the last
    // step. The time passed afterwards lets the table finish showing it before the cards are
    // looked for.
    await frame.getByRole('slider').fill('13');
    const table = frame.locator('[data-game-room-view-mode="replay"]');
    await table.getByText('Pot: $161.00').waitFor();
    await press('Next replay event');
    await pass(1500);
    await table.getByLabel(/ace of spades.*7 of diamonds.*2 of clubs/i).waitFor();
    await frame.getByRole('slider').fill('16');
    await press('Next replay event');
    await pass(1000);
    await table.getByText('+$120.00').waitFor();
    await table.getByText('+$40.00').waitFor();
    await table.getByText('Two Pair').waitFor();
  });

  test('can be stopped, wound and slowed down', async () => {
    await showHandInStoppedTime();
    await press('Play hand replay');
    // Frame 5 lasts from 4300 to 7300, so 1500 of its 3000 ms are gone at the pause, and the
    // minute that follows must not count. At half speed the other 1500 take 3000, so the frame
    // holds for 2999 and changes with the next one.
    await pass(4300 + 1500);
    await press(/^Pause/);
    await pass(60_000);
    expect(await read('frame')).toBe('5');
    await frame.getByLabel('Playback speed').selectOption('0.5');
    await press('Play hand replay');
    await pass(2999);
    expect(await read('frame')).toBe('5');
    await pass(1);
    expect(await read('frame')).toBe('6');

    await press('Next replay event');
    expect(await read('frame')).toBe('7');
    await press('Previous replay event');
    expect(await read('frame')).toBe('6');
    // The minute after this brings no change, so winding by hand must have ended the play that was
    // going on.
    await frame.getByRole('slider').fill('12');
    expect(await read('frame')).toBe('12');
    await pass(60_000);
    expect(await read('frame')).toBe('12');
    await press('Restart hand');
    expect([await read('frame'), await read('run-revision')]).toEqual(['0', '1']);

    await frame.getByLabel('Playback speed').selectOption('1');
    await press('Enable replay loop');
    await press('Enable autoplay');
    // These 30,400 ms hold one whole run of 29,400 and 1000 more. The loop begins run 2 by itself,
    // and 1000 ms into it the replay is at frame 1.
    await pass(END_MS + 1000);
    expect([await read('frame'), await read('run-revision')]).toEqual(['1', '2']);
    // There is no completed although the hand has reached its end, because a looped replay begins
    // again instead.
    expect(await hear()).toEqual([ready, loaded]);
  });

  test('tells what happens, if it is wished, and remembers the wish', async () => {
    frame = await showHand();
    const comment = frame.locator('[data-hand-replay-frame-comment]');
    await frame.getByRole('slider').fill('12');
    // Without a wish there is no narration, so the element for the comment isn't there until a
    // kind is chosen.
    expect(await comment.count()).toBe(0);
    await frame.getByLabel('Replay narration').selectOption('authored');
    expect(await comment.getAttribute('title')).toBe('QS QD races against AH KC.');
    await press('Show parrot commentator');
    expect(await read('commentator-visible')).toBe('true');
    await frame.getByLabel('Replay narration').selectOption('automatic-v2');
    expect(await comment.innerText()).not.toBe('');

    // The replay is loaded anew and this message brings no wishes, so both values must come from
    // what the browser has kept since the first showing.
    frame = await showHand();
    expect([await read('narration'), await read('commentator-enabled')]).toEqual(['automatic-v2', 'true']);
  });

  test('plays without the commentators’ texts, and is told as soon as they can be had', async () => {
    const asked: string[] = [];
    const answer = async (route: Route): Promise<void> => {
      asked.push(route.request().url());
      await route.abort();
    };
    await context.route('**/Narration.json*', answer);
    await context.clock.install();
    frame = await showHand();
    expect(asked).toEqual([]);
    await frame.getByLabel('Replay narration').selectOption('automatic');
    // The texts are first asked for when a narration is chosen. That try fails, and another
    // follows within the second passed below. Meanwhile the replay must still go forward, with no
    // comment shown.
    await expect.poll(() => asked.length).toBe(1);
    await pass(1000);
    await expect.poll(() => asked.length).toBe(2);
    await press('Next replay event');
    expect(await read('frame')).toBe('1');
    expect(await frame.locator('[data-hand-replay-frame-comment]').count()).toBe(0);

    // From here the texts can be loaded. The replay has to try again by itself within the 11
    // seconds, for nothing is chosen anew.
    await context.unroute('**/Narration.json*', answer);
    await pass(11_000);
    await frame.getByText('The hand begins at Harbour 6 with 3 players.').waitFor();
  });

  test('sounds and fills the screen as its buttons say', async () => {
    await context.addInitScript(() => {
      // The script runs in the replay's frame too. The class marks the document in which it is
      // built, so the test can see that unmuting has made an audio context there, without having
      // to hear it.
      window.AudioContext = class extends AudioContext {
        constructor() {
          super();
          document.documentElement.dataset.canSound = 'true';
        }
      };
    });
    frame = await showHand();
    await press('Unmute replay audio');
    expect(await frame.locator('html').getAttribute('data-can-sound')).toBe('true');
    await press('Mute replay audio');
    await press('Replay fullscreen');
    await expect
      .poll(() => frame.evaluate(() => document.fullscreenElement?.hasAttribute('data-hand-replay-id')))
      .toBe(true);
  });

  test.each([
    [1052, 592],
    [560, 315],
    [420, 300],
  ])('keeps everybody apart in a frame of %i by %i', async (width, height) => {
    frame = await frameReplay();
    const resize = (element: HTMLIFrameElement, size: object) => void Object.assign(element.style, size);
    // The frame gets its size before the hand is sent, so the table is laid out for that size from
    // the start.
    await page.locator('#replay').evaluate(resize, { width: `${width}px`, height: `${height}px` });
    await send(load);
    await frame.getByRole('slider').fill('5');
    const boxes = await frame.evaluate(() => {
      const parts = document.querySelectorAll('[data-poker-seat-unit], [aria-label="Replay event position"]');
      // A DOMRect has its values in getters of its prototype and would lose them on the way out of
      // the page, so plain objects are made of them.
      return Array.from(parts, (part) => part.getBoundingClientRect().toJSON() as DOMRect);
    });
    // Three seats and the position slider. The number also guards the loop below, which would pass
    // over an empty list without a check.
    expect(boxes).toHaveLength(4);
    for (const [index, box] of boxes.entries()) {
      expect(box.left >= 0 && box.top >= 0 && box.right <= width && box.bottom <= height).toBe(true);
      // Each box is held against those that come after it, so each pair is tested once.
      const others = boxes.slice(index + 1);
      // Boxes that merely touch don't count as covering: with one's right edge at 100 and the
      // other's left at 100, the test 100 < 100 is false.
      const covers = (other: DOMRect) =>
        other.left < box.right && box.left < other.right && other.top < box.bottom && box.top < other.bottom;
      expect(others.filter(covers)).toEqual([]);
    }
  });

  test('needs no controls to play by itself', async () => {
    const options = { ...kingsOnTheRiver.options, controls: false, autoplay: true };
    frame = await showHand({ options });
    // Frame 1 is reached with no button pressed, so the play has begun by itself.
    await frame.waitForSelector('[data-hand-replay-frame="1"]');
    expect(await frame.getByRole('slider').count()).toBe(0);
  });
});
