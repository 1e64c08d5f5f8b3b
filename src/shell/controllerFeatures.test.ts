import { readFileSync } from 'node:fs';
import { expect, it, vi } from 'vitest';
import { createInertAvatars } from '../core/controller/inertAvatars';
import { createInertCash } from '../core/controller/inertCash';
import { createInertCasino } from '../core/controller/inertCasino';
import { createInertTournaments } from '../core/controller/inertTournaments';
import { createTestHandler } from '../core/testing/createTestHandler';
import { controllerFeatures } from './controllerFeatures';

vi.mock('./windows/casinoGameWindow', () => ({ casinoGameWindows: {} }));
vi.mock('../core/settings', () => ({ getSettings: () => ({}) }));

// A concern that declares an operation as a method satisfies the compiler, but only bound functions are handed over.
it('every operation answers, and a feature leaves none to its stand-in', () => {
  // The path is relative to the working directory, so the test has to start at the project's root.
  const source = readFileSync('src/core/controller/operations.ts', 'utf8');
  const interfaces = [...source.matchAll(/^export interface \w+Operations \{(.*?)^\}/gms)];
  // Takes members indented by exactly two spaces whose name is followed at once by "(" or ":"; an
  // optional member written with "?" is passed over.
  const names = interfaces.flatMap(([, body]) =>
    [...body!.matchAll(/^  (?:readonly )?(\w+)[(:]/gm)].map(([, name]) => name!),
  );
  const { handler } = createTestHandler();
  const before = new Map<string, unknown>(Object.entries(handler));
  // An empty list would pass the next check, so this fails first if the patterns above stop
  // matching.
  expect(names.length).toBeGreaterThan(200);
  expect(names.filter((name) => before.get(name) === undefined)).toEqual([]);

  handler.addFeatures(controllerFeatures);
  const after = new Map<string, unknown>(Object.entries(handler));
  const standIns = [createInertAvatars(), createInertCash(), createInertCasino(), createInertTournaments({} as never)];
  const ofFeatures = standIns.flatMap((standIn) => Object.keys(standIn));
  // Compares by identity: an operation that is still the same function was not replaced.
  expect(ofFeatures.filter((name) => after.get(name) === before.get(name))).toEqual([]);
  expect([...after.keys()]).toEqual([...before.keys()]);
});
