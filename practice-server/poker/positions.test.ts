/*
 * Checks how the button and the blinds move from one hand to the next, by plain seat numbers. Each
 * row of the table gives the last positions, the seats playing and the seats waiting, and
 * nextPositions must answer with exactly the expected positions; a last test covers the game
 * without blinds.
 */
import { expect, test } from 'vitest';
import { nextButton, nextPositions, type Positions } from './positions';

function at(button: number, small: number, big: number): Positions {
  return { button, blindSeats: { small, big } };
}

// In the row with the new player behind the big blind, 0-0-4 becomes 2-4-0: seat 0 is next for the
// big blind and can't keep the button as well, so that falls to seat 2.
test.each([
  ['the first hand', null, [1, 3, 4], [], at(1, 3, 4)],
  ['the first hand of two: the button pays the small blind', null, [2, 5], [], at(2, 2, 5)],
  ['everybody moves on by one', at(0, 1, 2), [0, 1, 2, 3], [], at(1, 2, 3)],
  ['past the last seat', at(3, 4, 5), [0, 3, 4, 5], [], at(4, 5, 0)],
  ['two players take turns', at(0, 0, 4), [0, 4], [], at(4, 4, 0)],
  ['the big blind left: nobody pays the small blind', at(0, 1, 2), [0, 1, 3], [], at(1, 2, 3)],
  ['the small blind left: nobody has the button', at(0, 1, 2), [0, 2, 3], [], at(1, 2, 3)],
  ['from three to two, nobody pays the big blind twice', at(0, 1, 2), [1, 2], [], at(2, 2, 1)],
  ['from two to three', at(0, 0, 1), [0, 1, 2], [], at(0, 1, 2)],
  ['from two to three, the new player between the blinds', at(2, 2, 0), [0, 1, 2], [], at(2, 0, 1)],
  ['from two to three, the new player behind the big blind to come', at(0, 0, 4), [0, 2, 4], [], at(2, 4, 0)],
  ['the big blind reaches a waiting player', at(0, 1, 2), [0, 1, 2], [3], at(1, 2, 3)],
  ['a waiting player is passed over until then', at(0, 1, 2), [0, 1, 2, 3], [4], at(1, 2, 3)],
  ['the big blind reaches a waiting player: three again', at(0, 0, 1), [0, 1], [3], at(0, 1, 3)],
])('%s', (_, previous, playing, waiting, expected) => {
  expect(nextPositions(previous, playing, waiting)).toEqual(expected);
});

// Seat 0 follows seat 1 because the order wraps round past the highest seat.
test('without blinds the button goes from player to player', () => {
  expect(nextButton({ button: 1, blindSeats: null }, [0, 1])).toEqual({ button: 0, blindSeats: null });
});
