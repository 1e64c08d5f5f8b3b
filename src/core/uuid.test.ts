import { webcrypto } from 'node:crypto';
import { expect, it } from 'vitest';
import { createUuidV4 } from './uuid';

const version4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;

it('makes version-4 ids from secure random bytes only', () => {
  const source = { getRandomValues: webcrypto.getRandomValues.bind(webcrypto) } as Crypto;
  expect(createUuidV4(webcrypto as Crypto)).toMatch(version4);
  expect(createUuidV4(source)).toMatch(version4);
  expect(createUuidV4(source)).not.toBe(createUuidV4(source));
  expect(() => createUuidV4(undefined)).toThrow('Secure request ID generation is unavailable.');
});
