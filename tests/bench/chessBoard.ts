import type { Page } from 'playwright-core';
import { startChess } from './chess';
import type { MainThread } from './MainThread';
import { median, type Measure } from './Measure';

const MOVE_EVERY_MS = 40;
const MOVE_BEGINS = 'chess move begins';
const MOVE_DONE = 'chess move done';

/**
 * Plays chess on a plain board in another window of the page, so on the same thread: what slows down the page for a
 * moment does so to the moves. As with the game itself, nothing about the board may ever change.
 */
export async function playChessBeside(page: Page): Promise<void> {
  const opening = page.waitForEvent('popup');
  await page.evaluate(() => void window.open('about:blank', '', 'width=400,height=400'));
  const board = await opening;
  await board.evaluate(
    ({ findMove, everyMs, begins, done }) => {
      document.body.innerHTML = `<style>
        #board { display: grid; grid-template: repeat(8, 1fr) / repeat(8, 1fr); width: 360px; height: 360px }
        #board > div { position: relative; display: flex; align-items: center; justify-content: center }
        #board > .moved { background: gold }
        #board > .reached::after { content: '·' }
      </style><p></p><div id="board">${'<div></div>'.repeat(64)}</div>`;
      const squares = [...document.querySelectorAll<HTMLElement>('#board > div')];
      const text = document.querySelector('p')!;
      const move = (): void => {
        const { piece, from, to, reached } = findMove();
        text.textContent = `${piece} from ${from} to ${to}`;
        for (const [index, square] of squares.entries()) {
          square.className = index === from || index === to ? 'moved' : reached.includes(index) ? 'reached' : '';
        }
        const figure = squares[from]!.firstElementChild ?? document.createElement('span');
        figure.textContent = piece[0]!;
        squares[to]!.append(figure);
        document.body.getBoundingClientRect();
      };
      setInterval(() => {
        performance.mark(begins);
        move();
        performance.mark(done);
        performance.clearMarks();
      }, everyMs);
    },
    { findMove: await board.evaluateHandle(startChess), everyMs: MOVE_EVERY_MS, begins: MOVE_BEGINS, done: MOVE_DONE },
  );
}

/**
 * What the page's thread did in several rounds, in moves of the board beside it: a slower machine moves slower, too.
 * The median is what counts, of the moves and of the rounds.
 */
export function measureInMoves(
  name: string,
  limit: number,
  rounds: readonly MainThread[],
  measure: (round: MainThread) => number,
): Measure {
  const times = rounds.map(measure);
  const figure = median(rounds.map((round, index) => times[index]! / median(listMoves(round))));
  return { name, figure, limit, unit: 'moves', milliseconds: median(times) };
}

function listMoves({ marks }: MainThread): number[] {
  const moves: number[] = [];
  let began = 0;
  for (const { name, workedMs } of marks) {
    if (name === MOVE_BEGINS) began = workedMs;
    if (name === MOVE_DONE && began > 0) moves.push(workedMs - began);
  }
  return moves;
}
