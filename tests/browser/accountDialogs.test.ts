/*
 * Works the settings, about and profile dialogs in a real page, while a scripted server plays the
 * other side. Before each test the page signs in with fixed settings, so that wording, amounts and
 * messages can be compared exactly. The callback given to setStage assigns server and page, and
 * the helpers read them when they are called.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

const settings = { clientVolume: 0.7, notificationFrequency: 0.4, language: 'en' };
/**
 * A function and not a constant, because page has no value yet when the module is loaded.
 */
const dialog = () => page.getByRole('dialog');
const open = async (entry: string): Promise<void> => {
  await page.getByRole('button', { name: 'User avatar' }).press('Enter');
  await page.getByRole('menuitem', { name: entry }).press('Enter');
};

beforeEach(async () => {
  server.answer('authentication/login', () =>
    server.send('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u1',
      username: 'north',
      firstname: 'Ann',
      lastname: 'North',
      balance: 1234.5,
      pokerUserSettings: settings,
    }),
  );
  await page.goto(server.url);
  await page.fill('#username', 'north');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
});

test('how often notices come is moved first and saved then', async () => {
  const slider = dialog().getByRole('slider', { name: 'Notification Frequency' });
  const save = dialog().getByRole('button', { name: 'Save Changes' });
  await open('Settings');
  await dialog().getByText('Every 30 minutes').waitFor();
  expect(await save.isDisabled()).toBe(true);
  await slider.press('ArrowRight');
  await dialog().getByText('Every 20 minutes').waitFor();
  // Escape leaves without saving, so the dialog opened next must show the 30 minutes of the stored
  // 0.4 again, not the 20 just set.
  await page.keyboard.press('Escape');

  await open('Settings');
  await dialog().getByText('Every 30 minutes').waitFor();
  await slider.press('End');
  await save.click();
  // Only the changed key is sent. End has moved the slider to its maximum, 1.
  expect((await server.expect('player/updateUserSettings')).data).toEqual({ notificationFrequency: 1 });
  expect(await save.isDisabled()).toBe(true);
  await dialog().getByText('All notifications (unlimited)').waitFor();

  // This leaves an unsaved change in the dialog. The settings the server then sends replace it, so
  // there is nothing left to save.
  await slider.press('ArrowLeft');
  const pokerUserSettings = { ...settings, notificationFrequency: 0 };
  server.send('player', 'userSettingsUpdated', {
    success: true,
    pokerUserSettings,
    keysChanged: ['notificationFrequency'],
  });
  await dialog().getByText('Off - No notifications').waitFor();
  expect(await save.isDisabled()).toBe(true);
});

test('the client says what it is, and who is signed in', async () => {
  await open('About');
  await dialog().getByText('Version 1.61.0').waitFor();
  await dialog().getByRole('button', { name: 'close' }).click();
  await dialog().waitFor({ state: 'detached' });
  await page.evaluate(() => window.interactionHandler!.toggleProfileModal());
  await dialog().getByText('$1,234.50').waitFor();
  expect(await dialog().getByRole('definition').allTextContents()).toEqual(['north', 'Ann', 'North', '$1,234.50']);
  await page.keyboard.press('Escape');
  await dialog().waitFor({ state: 'detached' });
});
