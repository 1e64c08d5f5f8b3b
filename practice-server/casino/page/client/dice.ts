/*
 * Sets up the dice table on the page. The server has thrown before the dice begin to roll here, so
 * the tumbling faces are mere show and the last ones drawn are those of the result.
 */
import { create } from '../../../operator/pages/kit';
import { diceReturns, type DiceChoice, type DiceResult } from '../../rules/dice';
import { button, wait } from './dom';
import type { Room } from './Room';

const ROLL_MS = 900;
/** Which of the nine places of a face bear a pip. */
const pips = ['', '4', '28', '248', '0268', '02468', '023568'];

export function playDice(room: Room): void {
  const dice = [0, 1].map(() => create('div', { className: 'die' }));
  const showFace = (die: HTMLElement, face: number): void =>
    die.replaceChildren(
      ...Array.from({ length: 9 }, (_, place) => create('i', { className: isPip(face, place) ? 'pip' : '' })),
    );
  dice.forEach((die, index) => showFace(die, index === 0 ? 3 : 4));
  room.stage.append(create('div', { className: 'dice' }, ...dice));

  const show = async ({ dice: faces, won }: DiceResult, staked: number): Promise<void> => {
    room.say('');
    for (const die of dice) die.classList.add('rolling');
    // A new random face from 1 to 6 every 90 ms, about ten in the 900 ms of a roll.
    const shuffle = setInterval(() => dice.forEach((die) => showFace(die, 1 + Math.floor(Math.random() * 6))), 90);
    await wait(ROLL_MS);
    // Must stop before the real faces are drawn, or the next tick would cover them.
    clearInterval(shuffle);
    dice.forEach((die, index) => {
      die.classList.remove('rolling');
      showFace(die, faces[index]!);
    });
    room.sayWon(won, staked, `It’s ${faces[0] + faces[1]}`);
  };
  const bet = (choice: DiceChoice) => (): void => {
    const staked = room.stake;
    void room.play<DiceResult>({ choice, stake: staked }, (result) => show(result, staked));
  };
  // The returns are kept in tenths: 23 would read as 2.3× on the button.
  const offer = (text: string, choice: DiceChoice): HTMLElement =>
    button(`${text} · ${diceReturns[choice] / 10}×`, bet(choice), choice === 'seven' ? 'quiet' : 'main');

  room.controls.append(
    room.createStakePicker(),
    offer('Under 7', 'under'),
    offer('Seven', 'seven'),
    offer('Over 7', 'over'),
  );
  room.say('What will the two dice show together?');
}

/**
 * The face is itself the index, as the list starts with an empty entry for 0. Face 5 finds
 * "02468", so the places 0, 2, 4, 6 and 8 bear a pip.
 */
function isPip(face: number, place: number): boolean {
  return pips[face]!.includes(String(place));
}
