/*
 * Runs a slot machine in the page. The spin button sends the stake through room.play, and show
 * lets the reels run to the symbols in the result, then marks the winning ones. The random symbols
 * here are only for the first view and for what rushes past; they decide nothing. The variable
 * shown holds what stands on the reels between rounds, so that each turn can start from it.
 */
import { create } from '../../../operator/pages/kit';
import { lines, REELS, ROWS, type SlotsResult } from '../../rules/slots';
import { button, formatMoney, hasReducedMotion, picture, wait } from './dom';
import type { Room } from './Room';

const SPIN_MS = 900;
const LATER_MS = 170;
/** So many symbols run past before a reel stops. */
const PASSING = 16;

export function playSlots(room: Room): void {
  const { pays, symbols } = room.data;
  const reels = Array.from({ length: REELS }, () => create('div', { className: 'reel' }));
  const cabinet = create('div', { className: 'cabinet' }, ...reels);
  room.stage.append(cabinet);

  const drawSymbol = (symbol: number): HTMLElement => create('div', { className: 'symbol' }, picture(symbols[symbol]!));
  const anySymbol = (): number => Math.floor(Math.random() * symbols.length);
  const anyReel = (): number[] => Array.from({ length: ROWS }, anySymbol);
  let shown = Array.from({ length: REELS }, anyReel);
  reels.forEach((reel, index) => reel.replaceChildren(...shown[index]!.map(drawSymbol)));

  const turnReel = async (index: number, next: number[]): Promise<void> => {
    const passing = Array.from({ length: PASSING }, anySymbol);
    // The new symbols lie on top and the old ones at the bottom, so the strip moves down from the
    // old view to the new.
    const strip = create('div', {}, ...[...next, ...passing, ...shown[index]!].map(drawSymbol));
    reels[index]!.replaceChildren(strip);
    // A percentage of the strip's own height that leaves just the old symbols in view: with three
    // rows, 19 of 22 symbols, about 86.4%.
    const way = (100 * (next.length + passing.length)) / (next.length + passing.length + ROWS);
    // Reels stop from left to right: the first after 900 ms, the third after 1240.
    const duration = hasReducedMotion ? 0 : SPIN_MS + index * LATER_MS;
    const turn = strip.animate([{ transform: `translateY(-${way}%)` }, { transform: 'translateY(0)' }], {
      duration,
      easing: 'cubic-bezier(0.25, 0.1, 0.2, 1.04)',
    });
    await turn.finished;
    reels[index]!.replaceChildren(...next.map(drawSymbol));
  };

  const show = async ({ reels: next, wins, won }: SlotsResult, staked: number): Promise<void> => {
    room.say('');
    cabinet.classList.remove('won');
    await Promise.all(next.map((reel, index) => turnReel(index, reel)));
    shown = next;
    for (const { count, line } of wins) {
      // Marks the elements that turnReel put in last, so all reels must have stopped. The next
      // turn replaces them, which also removes the marks.
      for (let reel = 0; reel < count; reel += 1) reels[reel]!.children[lines[line]![reel]!]!.classList.add('hit');
    }
    cabinet.classList.toggle('won', won > 0);
    room.sayWon(won, staked, won > 0 ? 'Almost' : 'Nothing this time');
    if (won > 0) await wait(250);
  };

  const spin = (): void => {
    // Kept for the whole round, so the message at the end compares the win with the stake that was
    // sent.
    const staked = room.stake;
    void room.play<SlotsResult>({ stake: staked }, (result) => show(result, staked));
  };
  const payTable = createPayTable();
  room.stage.append(payTable.dialog);
  room.controls.append(
    room.createStakePicker(),
    button('Spin', spin, 'main'),
    button('What it pays', payTable.open, 'quiet'),
  );
  room.say('Ten lines, from the left');

  function createPayTable(): { dialog: HTMLElement; open: () => void } {
    const dialog = create('dialog', { className: 'pays' });
    dialog.addEventListener('click', () => dialog.close());
    const open = (): void => {
      // Worked out at each opening, as the stake may have changed. With ten lines, 200 cents put
      // 20 on each, and a multiple of 5 shows $1.00.
      const lineStake = room.stake / lines.length;
      const rows = pays.map((row, symbol) => {
        const amounts = row.map((times) => create('td', {}, formatMoney(times * lineStake)));
        return create('tr', {}, create('td', {}, picture(symbols[symbol]!)), ...amounts);
      });
      const headings = ['', '3', '4', '5'].map((text) => create('th', {}, text));
      dialog.replaceChildren(
        create('h2', {}, `For a stake of ${formatMoney(room.stake)}`),
        create('table', {}, create('tr', {}, ...headings), ...rows),
        create('p', {}, 'Like symbols pay side by side from the left, on ten lines. A click closes this.'),
      );
      dialog.showModal();
    };
    return { dialog, open };
  }
}
