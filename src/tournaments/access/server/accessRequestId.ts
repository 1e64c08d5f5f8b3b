/*
 * Creates and recognises version 4 UUIDs for access requests; creation throws when the platform
 * offers no `crypto`, rather than using a weaker source.
 */
import { createUuidV4 } from '../../../core/uuid';

/**
 * The third group must start with 4 and the fourth with 8, 9, a or b; upper case passes too.
 */
const uuidV4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i;

export function isUuidV4(value: unknown): boolean {
  return typeof value === 'string' && uuidV4.test(value);
}

export function createAccessRequestId(): string {
  if (!globalThis.crypto) throw new Error('Secure tournament access request ID generation is unavailable');
  return createUuidV4(globalThis.crypto);
}
