import { randomBytes } from 'node:crypto';

const ID_BYTES = 8;
const STAY_ID_BYTES = 32;

/**
 * Names accounts, games, hands and turns. Never from a seed: clients remember what they have heard of an id, also
 * when the server was started anew.
 */
export function createId(): string {
  return randomBytes(ID_BYTES).toString('hex');
}

/** Names one funded stay of an account at one table, in the form that the protocol asks for. */
export function createStayId(): string {
  return randomBytes(STAY_ID_BYTES).toString('hex');
}
