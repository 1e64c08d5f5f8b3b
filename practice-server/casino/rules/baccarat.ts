import type { Random } from '../../poker/random';
import { drawCard, getRank } from './shoe';

/** What comes back, in hundredths of the stake: the bank keeps a twentieth of what is won on it. */
const baccaratReturns = { player: 200, banker: 195, tie: 900 };

export type BaccaratChoice = keyof typeof baccaratReturns;

export interface BaccaratResult {
  player: string[];
  banker: string[];
  outcome: BaccaratChoice;
  /** Cents. */
  won: number;
}

export function isBaccaratChoice(choice: unknown): choice is BaccaratChoice {
  return typeof choice === 'string' && Object.hasOwn(baccaratReturns, choice);
}

export function dealBaccarat(choice: BaccaratChoice, stake: number, random: Random): BaccaratResult {
  const player = [drawCard(random), drawCard(random)];
  const banker = [drawCard(random), drawCard(random)];
  if (countPoints(player) < 8 && countPoints(banker) < 8) drawThirdCards(player, banker, random);

  const lead = countPoints(player) - countPoints(banker);
  const outcome = lead === 0 ? 'tie' : lead > 0 ? 'player' : 'banker';
  return { player, banker, outcome, won: payOut(choice, outcome, stake) };
}

/** Tens and faces count nothing, and of a sum only its last digit. */
export function countPoints(cards: readonly string[]): number {
  return cards.reduce((sum, card) => sum + (getRank(card) < 10 ? getRank(card) : 0), 0) % 10;
}

function payOut(choice: BaccaratChoice, outcome: BaccaratChoice, stake: number): number {
  if (choice === outcome) return Math.floor((stake * baccaratReturns[choice]) / 100);
  return outcome === 'tie' ? stake : 0;
}

function drawThirdCards(player: string[], banker: string[], random: Random): void {
  if (countPoints(player) > 5) {
    if (countPoints(banker) <= 5) banker.push(drawCard(random));
    return;
  }
  const third = drawCard(random);
  player.push(third);
  if (bankerDraws(countPoints(banker), countPoints([third]))) banker.push(drawCard(random));
}

/** Which third cards of the player let the bank draw, by the bank's own points. */
function bankerDraws(points: number, third: number): boolean {
  if (points <= 2) return true;
  if (points === 3) return third !== 8;
  if (points === 4) return third >= 2 && third <= 7;
  if (points === 5) return third >= 4 && third <= 7;
  return points === 6 && (third === 6 || third === 7);
}
