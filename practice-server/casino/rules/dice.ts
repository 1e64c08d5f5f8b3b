import { randomBelow, type Random } from '../../poker/random';

/** Whether two dice show less than seven, seven, or more. What comes back is in tenths of the stake. */
export const diceReturns = { under: 23, seven: 57, over: 23 };

export type DiceChoice = keyof typeof diceReturns;

export interface DiceResult {
  dice: [number, number];
  /** Cents. */
  won: number;
}

export function isDiceChoice(choice: unknown): choice is DiceChoice {
  return typeof choice === 'string' && Object.hasOwn(diceReturns, choice);
}

export function rollDice(choice: DiceChoice, stake: number, random: Random): DiceResult {
  const dice: [number, number] = [1 + randomBelow(6, random), 1 + randomBelow(6, random)];
  const total = dice[0] + dice[1];
  const outcome = total === 7 ? 'seven' : total < 7 ? 'under' : 'over';
  return { dice, won: choice === outcome ? (stake * diceReturns[choice]) / 10 : 0 };
}
