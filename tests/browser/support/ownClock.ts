import type { BrowserContext, Page } from 'playwright-core';

declare global {
  interface Window {
    /** In milliseconds. */
    clockError: number;
  }
}

/** Lets a computer's clock be wrong: from the start of its pages by so much, and later by what `setClock` says. */
export async function startWithClock(context: BrowserContext, errorMs: number): Promise<void> {
  await context.addInitScript((error) => {
    const RightDate = Date;
    window.clockError = error;
    window.Date = new Proxy(RightDate, {
      construct: (_, values) => Reflect.construct(RightDate, values.length > 0 ? values : [Date.now()]) as Date,
      get: (_, name) =>
        name === 'now' ? () => RightDate.now() + window.clockError : (Reflect.get(RightDate, name) as unknown),
    });
  }, errorMs);
}

export async function setClock(page: Page, errorMs: number): Promise<void> {
  await page.evaluate((error) => void (window.clockError = error), errorMs);
}
