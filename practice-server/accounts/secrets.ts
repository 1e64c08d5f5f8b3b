import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';

/** A password that can be checked but not read. */
export interface StoredSecret {
  readonly salt: string;
  readonly hash: string;
}

const SALT_BYTES = 16;
const HASH_BYTES = 32;
const TOKEN_BYTES = 32;

export type HidePassword = (password: string, salt: string, done: (secret: StoredSecret) => void) => void;

/** Takes its time, so that nobody can try many. The tables go on meanwhile. */
export const hidePassword: HidePassword = (password, salt, done) =>
  scrypt(password, salt, HASH_BYTES, (error, hash) => {
    if (error) throw error;
    done({ salt, hash: hash.toString('hex') });
  });

export function createSalt(): string {
  return randomBytes(SALT_BYTES).toString('hex');
}

export function isSameSecret(one: StoredSecret, other: StoredSecret): boolean {
  return one.salt === other.salt && timingSafeEqual(Buffer.from(one.hash, 'hex'), Buffer.from(other.hash, 'hex'));
}

/** For passwords that the server itself knows. Takes as long for a close guess as for a wild one. */
export function isSameText(one: string, other: string): boolean {
  const hash = (text: string): Buffer => createHash('sha256').update(text).digest();
  return timingSafeEqual(hash(one), hash(other));
}

/** Never from a seed: whoever has the token is signed in. */
export function createToken(): string {
  return randomBytes(TOKEN_BYTES).toString('hex');
}

export function hashToken(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}
