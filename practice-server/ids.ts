import type { Random } from './poker/random';
import { randomBelow } from './poker/random';

const ID_LENGTH = 16;
const STAY_ID_LENGTH = 64;

/** Names of games, hands and turns. Not for secrets: with a seed they can be foreseen. */
export function createId(random: Random): string {
  return randomHex(ID_LENGTH, random);
}

/** Names one funded stay of an account at one table, in the form that the protocol asks for. */
export function createStayId(random: Random): string {
  return randomHex(STAY_ID_LENGTH, random);
}

function randomHex(length: number, random: Random): string {
  return Array.from({ length }, () => randomBelow(16, random).toString(16)).join('');
}
