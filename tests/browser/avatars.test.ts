/*
 * Follows the avatar picker from opening it to the server's answer, both for avatars out of a
 * catalog and for a picture of the player's own. Every test starts signed in with the picker open
 * and its request for a catalog sent, and then decides what the scripted server replies. Choices
 * and uploads carry a request id made by the client, which the replies repeat. The last two tests
 * check the layout on small screens.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

const avatar = (name: string, position: number, avatarUrl = `https://pictures.test/${name}.png`) => ({
  avatarId: name,
  name,
  position,
  avatarUrl,
});
const catalogOf = (...avatars: ReturnType<typeof avatar>[]) => ({
  revision: '7',
  groups: [
    { id: 'empty', name: 'Nothing yet', position: 0, avatars: [] },
    { id: 'birds', name: 'Birds', position: 1, avatars },
  ],
});
/**
 * The avatars are given against the order of their positions, so a list that merely kept the order
 * of arrival would show Heron before Crane.
 */
const birds = catalogOf(avatar('Heron', 2), avatar('Crane', 1));

const button = (name: string) => page.getByRole('button', { name, exact: true });
const listCharacters = () =>
  page
    .getByRole('region', { name: 'Birds' })
    .getByRole('button')
    .evaluateAll((tiles) => tiles.map((tile) => tile.getAttribute('aria-label')));

async function openPicker(): Promise<void> {
  // With the keys: a notice may lie over the button.
  await button('User avatar').press('Enter');
  await page.getByRole('menuitem', { name: 'Change avatar' }).press('Enter');
  await page.getByRole('heading', { name: 'Change avatar' }).waitFor();
}

beforeEach(async () => {
  // The pictures' host is answered here with 404, so the tests send nothing to an outside address
  // and must work without the images.
  await page.route('https://pictures.test/**', (route) => route.fulfill({ status: 404 }));
  server.answer('authentication/login', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 5 }),
  );
  await page.goto(server.url);
  await page.fill('#username', 'north');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await openPicker();
});

test('a catalog with one wrong address is refused, and a better one is asked for', async () => {
  const { data } = await server.expect('player/requestAvatarCatalog');
  expect(data).toEqual({});
  // Plain http is the one thing wrong with this address. The whole catalog is refused for it, not
  // just the one avatar.
  server.send('player', 'avatarCatalog', catalogOf(avatar('Heron', 0, 'http://pictures.test/heron.png')));
  await page.getByText('Could not load the avatar catalog.').waitFor();
  await button('Retry catalog').click();
  await server.expect('player/requestAvatarCatalog');
  server.send('player', 'avatarCatalog', birds);
  await button('Heron').waitFor();
  expect(await listCharacters()).toEqual(['Crane', 'Heron']);
  expect(await page.getByRole('navigation', { name: 'Avatar categories' }).getByRole('button').count()).toBe(1);
});

test('a choice is final when the server says so, and a catalog that has grown old is fetched anew', async () => {
  await server.expect('player/requestAvatarCatalog');
  server.send('player', 'avatarCatalog', birds);
  await button('Heron').click();
  await page.getByText('You will sit down as Heron.').waitFor();
  await button('Use avatar').click();
  const first = await server.expect('player/selectPredefinedAvatar');
  // The id differs from run to run, so only its form is checked. The test takes the real value
  // from the message for its reply.
  expect(first.data).toMatchObject({
    requestId: expect.stringMatching(/^avatar-select-s\d+-\d+-\w+$/),
    avatarId: 'Heron',
  });
  await page.getByText('Applying Heron…').waitFor();
  // While the choice is on its way, Escape must not close the picker. The dialog being there for
  // the failure message below depends on it.
  await page.keyboard.press('Escape');
  expect(await button('Close avatar picker').isDisabled()).toBe(true);

  const { requestId } = first.data as { requestId: string };
  // This code is what brings up the refresh button, which asks for the catalog a second time. The
  // message is shown to the player as it came.
  server.send('player', 'avatarUpdateFailed', { requestId, code: 'STALE_AVATAR_CATALOG', message: 'Gone' });
  await page.getByRole('dialog').getByText('Gone').waitFor();
  await button('Refresh').click();
  await server.expect('player/requestAvatarCatalog');
  server.send('player', 'avatarCatalog', birds);

  await button('Crane').click();
  await button('Use avatar').click();
  const second = await server.expect('player/selectPredefinedAvatar');
  const avatarUrl = 'https://pictures.test/Crane.png';
  // The reply has to bear the id of the second request, since the first has already been answered
  // with a failure.
  server.send('player', 'avatarUpdate', { requestId: String(second.data.requestId), userId: 'u1', avatarUrl });
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByText('Settings updated successfully').waitFor();

  // The number is noted before the picker is opened again. It must not grow, because the catalog
  // fetched a moment ago is still good.
  const asked = server.count('player/requestAvatarCatalog');
  await openPicker();
  await button('Crane, your current avatar').waitFor();
  expect(await button('Use avatar').isDisabled()).toBe(true);
  expect(server.count('player/requestAvatarCatalog')).toBe(asked);
});

test('an own picture is sent as it is, also without a catalog, unless it is none', async () => {
  await server.expect('player/requestAvatarCatalog');
  // The spaces round the message are there to be trimmed: the exact match below looks for the
  // words alone.
  server.send('player', 'avatarCatalogFailed', { message: ' Out of paint ' });
  await page.getByText('Out of paint', { exact: true }).waitFor();
  const chooser = page.locator('input[type="file"]');
  // The webp picture is turned away in the client, so the server must not have received an upload.
  // The same chooser then has to accept another file.
  await chooser.setInputFiles({ name: 'me.webp', mimeType: 'image/webp', buffer: Buffer.from('me') });
  await page.getByRole('dialog').getByText('Only jpg, png, bmp and gif avatar images are allowed.').waitFor();
  expect(server.count('player/updateAvatar')).toBe(0);

  await chooser.setInputFiles({ name: 'me.gif', mimeType: 'image/gif', buffer: Buffer.from('GIF89a') });
  const { data } = await server.expect('player/updateAvatar');
  const requestId = String(data.requestId);
  expect(data).toEqual({
    requestId: expect.stringMatching(/^avatar-\d+-\w{1,8}$/),
    filename: 'me.gif',
    mimeType: 'image/gif',
    contentBase64: Buffer.from('GIF89a').toString('base64'),
  });
  await page.getByText('Uploading your image…').waitFor();
  server.send('player', 'avatarUpdate', { requestId, userId: 'u1', avatarUrl: 'https://pictures.test/own.gif' });
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});

test('on a telephone the largest catalog leaves room for the characters, and shows where the player is in it', async () => {
  await page.setViewportSize({ width: 360, height: 640 });
  await server.expect('player/requestAvatarCatalog');
  // 64 groups with one character each make the list of categories as long as the test needs it to
  // be.
  const groups = Array.from({ length: 64 }, (_, position) => {
    const name = `Flock ${position}`;
    return { id: name, name, position, avatars: [avatar(`Heron of ${name}`, 0)] };
  });
  server.send('player', 'avatarCatalog', { revision: '8', groups });
  await button('Heron of Flock 0').click();
  await page.getByText('You will sit down as Heron of Flock 0.').waitFor();
  await button('Heron of Flock 63').scrollIntoViewIfNeeded();
  const last = page.getByRole('navigation', { name: 'Avatar categories' }).locator('[aria-current]');
  // The category marked as current follows the scrolling. The pattern takes Flock 6 and Flock 60
  // to 63, as the last screen can show several groups at once and the mark need not be on the very
  // last.
  await expect.poll(() => last.getAttribute('aria-label')).toMatch(/^Flock 6/);
  const isInSight = (): Promise<boolean> =>
    last.evaluate((chip) => {
      // Being in the document is not enough: the chip must lie wholly between the top and bottom
      // edges of its list, which therefore has to scroll along.
      const [own, list] = [chip.getBoundingClientRect(), chip.parentElement!.getBoundingClientRect()];
      return own.top >= list.top && own.bottom <= list.bottom;
    });
  await expect.poll(isInSight).toBe(true);
});

test('on a small turned telephone a character is in sight above the buttons', async () => {
  await page.setViewportSize({ width: 568, height: 320 });
  await server.expect('player/requestAvatarCatalog');
  server.send('player', 'avatarCatalog', birds);
  const [tile, confirm] = [await button('Crane').boundingBox(), await button('Use avatar').boundingBox()];
  // The tile's lower edge has to be above the button's upper edge, or the button would cover the
  // character.
  expect(tile!.y + tile!.height).toBeLessThan(confirm!.y);
});
