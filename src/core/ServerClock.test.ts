import { beforeEach, expect, it } from 'vitest';
import { TestEnvironment } from './testing/testEnvironment';

const NOON = Date.parse('2026-01-01T12:00:00Z');
const HOUR_MS = 3_600_000;

let environment: TestEnvironment;
/** By the server's own clock. */
const now = (): number => NOON + environment.timers.now();
const hear = (delayMs: number): void => environment.serverClock.hear(new Date(now() - delayMs).toISOString());
const getError = (): number => environment.serverClock.now() - now();

beforeEach(() => {
  environment = new TestEnvironment();
  environment.ownClockStart = NOON + HOUR_MS;
});

it("goes by the computer's own clock until the server has said what time it is", () => {
  expect(getError()).toBe(HOUR_MS);
  for (const nonsense of [undefined, null, '', 'now', 17]) environment.serverClock.hear(nonsense);
  expect(getError()).toBe(HOUR_MS);

  hear(40);
  expect(getError()).toBe(-40);
  environment.ownClockStart -= 5 * HOUR_MS;
  environment.timers.advance(1000);
  expect(getError()).toBe(-40);
});

it('believes the quickest message, not those that were held up', () => {
  for (const delayMs of [900, 60, 30_000, 200]) hear(delayMs);
  expect(getError()).toBe(-60);
  environment.timers.advance(HOUR_MS);
  hear(5000);
  expect(getError()).toBe(-60);
});

it('follows a server whose clock was set back, and timers that slept with the computer', () => {
  const { serverClock, timers } = environment;
  hear(0);
  for (let minute = 0; minute < 20; minute += 1) {
    timers.advance(60_000);
    serverClock.hear(new Date(now() - HOUR_MS).toISOString());
  }
  expect(getError()).toBe(-HOUR_MS);
  serverClock.hear(new Date(now() + HOUR_MS).toISOString());
  expect(getError()).toBe(HOUR_MS);
});
