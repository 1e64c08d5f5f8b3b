/*
 * Calls the folder rule directly, without a linter: a small context stands in for the real one and
 * gathers the messages that the rule reports. One table holds imports that must pass, the other
 * those that must be reported, each with a part of its message.
 */
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
// @ts-expect-error A script without types.
import folders from './lint/oneWay.mjs';

const order = ['ground', 'feature', 'screens'];

function findFaults(file: string, imported: string): string[] {
  const faults: string[] = [];
  const rule = folders.rules['one-way'].create({
    options: ['src', order],
    filename: join(resolve('src'), file),
    report: ({ message }: { message: string }) => faults.push(message),
  });
  // For a file directly in `src`, as `main.ts`, the rule returns no visitors, so there may be
  // nothing to call.
  rule.ImportDeclaration?.({ source: { value: imported } });
  return faults;
}

test.each([
  ['feature/a.ts', '../ground/b'],
  ['feature/inner/a.ts', '../b'],
  ['feature/a.ts', '../../tests/b'],
  ['feature/a.ts', 'react'],
  ['main.ts', './screens/b'],
])('%s may import %s', (file, imported) => {
  expect(findFaults(file, imported)).toEqual([]);
});

test.each([
  ['feature/a.ts', '../screens/b', '"feature" comes before "screens"'],
  ['feature/inner/a.ts', '../../screens', '"feature" comes before "screens"'],
  ['feature/a.ts', '../main', 'src/main puts the folders together'],
  ['feature/a.ts', '..', 'src/index puts the folders together'],
  ['feature/a.ts', '../newcomer/b', 'Give src/newcomer its place'],
  ['newcomer/a.ts', '../ground/b', 'Give src/newcomer its place'],
])('%s may not import %s', (file, imported, fault) => {
  // The array has one element, so a second report for the same import would fail as well.
  expect(findFaults(file, imported)).toEqual([expect.stringContaining(fault)]);
});
