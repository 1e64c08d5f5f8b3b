/*
 * Runs a roulette table in the page. Clicks on spots add the room's stake to a map of bets,
 * drawBets redraws chips and buttons from that map, and the spin button sends it through
 * room.play. The result comes back to show, which turns the wheel to the number it was given,
 * marks the spots, reports the win and moves the bets to lastBets for repeating. All this state
 * lives in the closure of one playRoulette call.
 */
import { create } from '../../../operator/pages/kit';
import { isRed, POCKETS, type OutsideSpot, type RouletteResult } from '../../rules/roulette';
import { button, formatMoney, hasReducedMotion, wait } from './dom';
import type { Room } from './Room';

/** As they lie in the wheel. */
const order = [
  0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14, 31, 9, 22, 18, 29, 7,
  28, 12, 35, 3, 26,
];
const ROWS = 3;
const SPIN_MS = 3600;
const TURNS = 5;

const outside: readonly (readonly [spot: OutsideSpot, text: string])[] = [
  ['dozen1', '1st 12'],
  ['dozen2', '2nd 12'],
  ['dozen3', '3rd 12'],
  ['low', '1–18'],
  ['even', 'Even'],
  ['red', 'Red'],
  ['black', 'Black'],
  ['odd', 'Odd'],
  ['high', '19–36'],
];

export function playRoulette(room: Room): void {
  const wheel = createWheel();
  const result = create('output', { className: 'number' });
  const bets = new Map<string, number>();
  const spots = new Map<string, HTMLElement>();
  let lastBets = new Map<string, number>();
  let angle = 0;

  const sumOf = (chips: ReadonlyMap<string, number>): number =>
    [...chips.values()].reduce((sum, chip) => sum + chip, 0);
  // Reads spin, repeat and clear, which are constants declared further down, so the first call has
  // to come after them.
  const drawBets = (): void => {
    for (const [name, spot] of spots) {
      spot.querySelector('.chip')?.remove();
      const stake = bets.get(name);
      // Whole amounts lose their cents: $5.00 becomes $5, while $2.50 stays.
      if (stake) spot.append(create('span', { className: 'chip' }, formatMoney(stake).replace(/\.00$/, '')));
    }
    spin.textContent = bets.size > 0 ? `Spin for ${formatMoney(sumOf(bets))}` : 'Spin';
    repeat.hidden = bets.size > 0 || lastBets.size === 0;
    clear.hidden = bets.size === 0;
  };
  const createSpot = (name: string, text: string, className: string): HTMLElement => {
    const place = (): void => {
      if (document.body.classList.contains('busy')) return;
      bets.set(name, (bets.get(name) ?? 0) + room.stake);
      drawBets();
    };
    const spot = button(text, place, `spot ${className}`);
    spots.set(name, spot);
    return spot;
  };

  /** A wide table has three rows, as in every casino, and the numbers run upwards in its columns. */
  const createNumber = (number: number): HTMLElement => {
    const spot = createSpot(String(number), String(number), colorOf(number));
    // 1 lands in column 2, row 3; 3 in column 2, row 1; 36 in column 13, row 1.
    spot.style.setProperty('--column', String(Math.ceil(number / ROWS) + 1));
    spot.style.setProperty('--row', String(ROWS - ((number - 1) % ROWS)));
    return spot;
  };

  const show = async ({ number, winningSpots, won }: RouletteResult): Promise<void> => {
    room.say('');
    result.textContent = '';
    for (const spot of spots.values()) spot.classList.remove('hit');
    const from = angle;
    const target = -(order.indexOf(number) * 360) / POCKETS;
    // The angle only ever falls, so the disc turns the same way each time. The double remainder
    // brings the way to the target between 0 and 360 even when the difference is negative. With 37
    // pockets, 32 after the start gives 0 - 9.73 - 1800 = -1809.73; a zero next adds 350.27 and
    // five turns, which ends at -3960, exactly eleven turns.
    angle = from - ((((from - target) % 360) + 360) % 360) - TURNS * 360;
    const keyframes = [{ transform: `rotate(${from}deg)` }, { transform: `rotate(${angle}deg)` }];
    const duration = hasReducedMotion ? 0 : SPIN_MS;
    // Filling forwards holds the disc at the end angle, from which the next spin starts.
    await wheel.animate(keyframes, { duration, easing: 'cubic-bezier(0.1, 0.6, 0.15, 1)', fill: 'forwards' }).finished;
    result.textContent = String(number);
    result.className = `number ${colorOf(number)}`;
    for (const name of [String(number), ...winningSpots]) spots.get(name)?.classList.add('hit');
    // The sum has to be taken before the bets are cleared below.
    room.sayWon(won, sumOf(bets), number === 0 ? 'Zero' : `${number} ${colorOf(number)}`);
    lastBets = new Map(bets);
    bets.clear();
    drawBets();
    await wait(200);
  };

  const spin = button(
    'Spin',
    () => {
      const chips = [...bets].map(([spot, stake]) => ({ spot, stake }));
      if (chips.length === 0) room.say('Put a chip on the table first');
      else void room.play<RouletteResult>({ bets: chips }, show);
    },
    'main',
  );
  const replaceBets = (chips: ReadonlyMap<string, number>) => (): void => {
    bets.clear();
    for (const [spot, stake] of chips) bets.set(spot, stake);
    drawBets();
  };
  // Each round puts a new map into lastBets, so it is looked up on the click; passing
  // replaceBets(lastBets) itself would keep the first, empty one.
  const repeat = button('Repeat', () => replaceBets(lastBets)(), 'quiet');
  const clear = button('Clear', replaceBets(new Map()), 'quiet');

  const numbers = Array.from({ length: POCKETS - 1 }, (_, index) => index + 1);
  room.stage.classList.add('roulette');
  room.stage.append(
    create('div', { className: 'wheel' }, wheel, result, create('i', { className: 'marker' })),
    create(
      'div',
      { className: 'table' },
      createSpot('0', '0', 'zero'),
      ...numbers.map(createNumber),
      ...outside.map(([spot, text]) => createSpot(spot, text, `outside ${spot}`)),
    ),
  );
  room.controls.append(room.createStakePicker('Chip'), spin, repeat, clear);
  drawBets();
  room.say('Put your chips on the table');
}

function colorOf(number: number): string {
  if (number === 0) return 'zero';
  return isRed(number) ? 'red' : 'black';
}

function createWheel(): HTMLElement {
  const pocket = 360 / POCKETS;
  // Half a pocket's width at radius 100: with 37 pockets, the tangent of 4.86 degrees times 100,
  // about 8.5.
  const half = Math.tan((Math.PI * pocket) / 360) * 100;
  const pockets = order.map(
    (number, index) => `<g transform="rotate(${index * pocket})"><path class="${colorOf(number)}"
      d="M0 0L${-half} -100L${half} -100Z"/><text y="-84">${number}</text></g>`,
  );
  const wheel = create('div', { className: 'disc' });
  wheel.innerHTML = `<svg viewBox="-112 -112 224 224"><circle r="110" class="rim"/>${pockets.join('')}
    <circle r="66" class="hub"/><circle r="52" class="rim"/><path class="spokes" d="M0 -46V46M-46 0H46"/>
    <circle r="13" class="knob"/></svg>`;
  return wheel;
}
