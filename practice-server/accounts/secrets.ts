import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** A password that can be checked but not read. */
export interface StoredSecret {
  readonly salt: string;
  readonly hash: string;
}

const SALT_BYTES = 16;
const HASH_BYTES = 32;
const TOKEN_BYTES = 32;

export function storePassword(password: string): StoredSecret {
  const salt = randomBytes(SALT_BYTES).toString('hex');
  return { salt, hash: hashPassword(password, salt).toString('hex') };
}

export function isPassword(password: string, { salt, hash }: StoredSecret): boolean {
  return timingSafeEqual(hashPassword(password, salt), Buffer.from(hash, 'hex'));
}

/** Never from a seed: whoever has the token is signed in. */
export function createToken(): string {
  return randomBytes(TOKEN_BYTES).toString('hex');
}

export function hashToken(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}

function hashPassword(password: string, salt: string): Buffer {
  return scryptSync(password, salt, HASH_BYTES);
}
