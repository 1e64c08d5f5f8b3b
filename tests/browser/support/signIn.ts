import type { Page } from 'playwright-core';

/** On a page that has been kept for the next test the player is signed in already. */
export async function signIn(page: Page, address: string): Promise<void> {
  if (page.url() === address) return;
  await page.goto(address);
  await page.fill('#username', 'North');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
}
