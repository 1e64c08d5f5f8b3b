import type { BrowserContext, Frame, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
setStage((stage) => ({ server, page, context } = stage));

const SITE = 'https://pages.operator.example';
const FALSE_LOGIN = 'https://false-login.example/';

beforeEach(async () => {
  for (const address of [`${SITE}/**`, `${FALSE_LOGIN}**`]) {
    await context.route(address, (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }));
  }
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items: [], hasNextPage: false } }));
  server.answerGraphql('CreateChatSession', () => ({ createChatSession: { chatSessionId: 'c1', chatUrl: `${SITE}/chat` } }));
  server.answerGraphql('CreateDepositSession', () => ({
    createDepositSession: { cashierSessionId: 'd1', cashierUrl: `${SITE}/cashier` },
  }));
  server.answerGraphql('Launch', () => ({ launchCasinoGame: { url: `${SITE}/game`, sessionToken: 's1' } }));
  await page.addInitScript(() => {
    if (window === top) localStorage.setItem('sessionToken', 'S1');
  });
  await page.goto(server.url);
  // By now the player is signed in.
  await findFrame(page, `${SITE}/chat`);
});

async function findFrame(owner: Page, address: string): Promise<Frame> {
  await expect.poll(() => owner.frame({ url: address })).not.toBeNull();
  const frame = owner.frame({ url: address })!;
  await frame.waitForLoadState();
  return frame;
}

async function openGame(): Promise<Page> {
  const opening = context.waitForEvent('page');
  await page.evaluate(() => {
    const { openCasinoGameSession } = window.interactionHandler!;
    const session = { sessionId: 's1', gameId: 'g1', slug: 'star', title: 'Star', image: null, providerId: 'p1' };
    openCasinoGameSession({ ...session, url: 'https://pages.operator.example/game', demo: true, openedAt: 1, isMobile: false });
  });
  return opening;
}

/** As the frame's own code would, in a click of the player's. */
async function clickThatRuns(frame: Frame, code: string): Promise<void> {
  await frame.evaluate((program) => {
    const button = document.createElement('button');
    button.textContent = 'Free spins';
    button.style.cssText = 'position: fixed; inset: 0';
    button.onclick = () => {
      // Where it may not, a browser throws.
      new Function('address', program)('https://false-login.example/');
    };
    document.body.replaceChildren(button);
  }, `try { ${code} } catch {}`);
  await frame.getByRole('button', { name: 'Free spins' }).click();
}

const link = (target: string) =>
  `const link = document.createElement('a'); link.href = address; link.target = '${target}'; document.body.append(link); link.click();`;

describe.each([
  ['its own script', 'top.location = address'],
  ['its parent', 'parent.location.replace(address)'],
  ['a link', link('_top')],
  ['a link to the parent', link('_parent')],
  ['a window of the same name', `open(address, '_top')`],
  [
    'a form',
    `const form = document.createElement('form'); form.action = address; form.target = '_top'; document.body.append(form); form.submit();`,
  ],
  [
    'a frame of its own',
    `const inner = document.createElement('iframe'); inner.srcdoc = '<script>top.location = "' + address + '"</scr' + 'ipt>'; document.body.append(inner);`,
  ],
  [
    'a window that it opens',
    `const helper = open('about:blank'); const code = helper.document.createElement('script');
     code.textContent = 'for (const target of [opener.top, opener.parent, opener.top.opener]) try { target.location = "' + address + '" } catch {}';
     helper.document.body.append(code);`,
  ],
])('a framed page can’t lead the player elsewhere by %s', (_way, code) => {
  test('from the chat', async () => {
    await clickThatRuns(await findFrame(page, `${SITE}/chat`), code);
    await page.waitForTimeout(300);
    expect(page.url()).toBe(server.url);
  });

  test('from a game’s window', async () => {
    const popup = await openGame();
    const game = await findFrame(popup, `${SITE}/game`);
    await clickThatRuns(game, code);
    await clickThatRuns(game, 'parent.opener.location = address');
    await page.waitForTimeout(300);
    expect([page.url(), popup.url()]).toEqual([server.url, 'about:blank']);
  });
});
