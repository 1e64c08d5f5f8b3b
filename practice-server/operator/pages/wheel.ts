/*
 * Draws the prizes as an SVG wheel and plays a spin whose outcome comes from the server. On
 * loading it asks for 'look' and shows either a ready button or the wait until the next spin. A
 * click asks for 'spin', turns the disc until the returned index lies under the pointer, and then
 * asks for 'collect'. Loading, a win, a wish to deposit and the Escape key are told to the client
 * under the visit's id.
 */
import {
  ask,
  create,
  createIcon,
  describeError,
  formatMoney,
  icons,
  isFramed,
  show,
  showMessage,
  tellClient,
  visitId,
} from './kit';

const SPIN_MS = 5_200;
const WHOLE_TURNS = 6;
const RADIUS = 100;
const SVG = 'http://www.w3.org/2000/svg';

interface WheelState {
  prizes: number[];
  waitMs: number;
}

interface Spin {
  index: number;
  waitMs: number;
}

const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;

const say = (type: string, fields: object = {}): void =>
  tellClient(`vlm.wheel.${type}`, { wheelSessionId: visitId, ...fields });

function createShape(name: string, attributes: Record<string, string | number>, text = ''): SVGElement {
  const shape = document.createElementNS(SVG, name);
  for (const [attribute, value] of Object.entries(attributes)) shape.setAttribute(attribute, String(value));
  // Setting textContent removes a node's children, so it happens here, before callers append any.
  shape.textContent = text;
  return shape;
}

/** The first prize stands on top, the others follow clockwise. */
function drawWheel(prizes: readonly number[]): SVGElement {
  const wheel = createShape('g', { class: 'disc' });
  const step = 360 / prizes.length;
  const highest = Math.max(...prizes);
  const half = (step / 2) * (Math.PI / 180);
  // The outer corners of a field that stands on top. With 8 prizes a field spans 45 degrees, half
  // of it is 22.5, and the corners lie at x ±38.268 and y -92.388; y is negative because SVG
  // counts downwards.
  const [x, y] = [RADIUS * Math.sin(half), -RADIUS * Math.cos(half)].map((length) => length.toFixed(3));
  prizes.forEach((dollars, index) => {
    const field = createShape('g', { transform: `rotate(${index * step})` });
    const look = dollars === highest ? 'gold' : index % 2 === 0 ? 'dark' : 'red';
    field.append(
      createShape('path', { d: `M0 0 L-${x} ${y} A${RADIUS} ${RADIUS} 0 0 1 ${x} ${y}Z`, class: `field ${look}` }),
      createShape('text', { transform: 'translate(0 -72) rotate(90)', class: look }, formatMoney(dollars)),
    );
    wheel.append(field);
  });
  return wheel;
}

function createStage(disc: SVGElement): SVGElement {
  const stage = createShape('svg', { viewBox: '-112 -118 224 230', class: 'wheel', 'aria-hidden': 'true' });
  // SVG paints in document order, so hub and pointer follow the disc to lie over it. They are its
  // siblings, not its children, and stand still while it turns.
  stage.append(
    createShape('circle', { r: 108, class: 'rim' }),
    disc,
    createShape('circle', { r: 20, class: 'hub' }),
    createShape('path', {
      d: 'M0 -9 C6 -3 9 1 9 4 A4.5 4.5 0 0 1 1 6 L3 10 H-3 L-1 6 A4.5 4.5 0 0 1 -9 4 C-9 1 -6 -3 0 -9Z',
      class: 'spade',
    }),
    createShape('path', { d: 'M-9 -117 H9 L0 -96Z', class: 'pointer' }),
  );
  return stage;
}

async function turn(disc: SVGElement, index: number, fieldCount: number): Promise<void> {
  // Not the middle of the field, or every spin would end in the same way.
  const offset = (Math.random() - 0.5) * 0.7;
  // Turning back by a field's own angle brings it to the top. With 8 prizes, index 2 and offset
  // 0.1 the end is 2160 - 45 * 2.1 = 2065.5 degrees, which leaves the middle of field 2 4.5
  // degrees short of the pointer. The offset stays within ±0.35 of a field, so the pointer never
  // reaches a neighbour.
  const end = 360 * WHOLE_TURNS - (360 / fieldCount) * (index + offset);
  // Filling forwards keeps the disc at its end; without it the wheel would jump back to the first
  // prize. Reduced motion shortens the turn to 1 ms instead of skipping it, so the caller waits in
  // the same way.
  const animation = disc.animate([{ transform: 'rotate(0deg)' }, { transform: `rotate(${end}deg)` }], {
    duration: isCalm ? 1 : SPIN_MS,
    easing: 'cubic-bezier(0.12, 0.6, 0.08, 1)',
    fill: 'forwards',
  });
  await animation.finished;
}

function formatWait(waitMs: number): string {
  // Rounded up before it is split into hours: 61 seconds give 2 min, and 59.5 minutes give 1 h 0
  // min, not 60 min.
  const minutes = Math.ceil(waitMs / 60_000);
  return minutes >= 60 ? `${Math.floor(minutes / 60)} h ${minutes % 60} min` : `${minutes} min`;
}

function showWheel({ prizes, waitMs }: WheelState): void {
  const disc = drawWheel(prizes);
  const title = create('h1');
  const line = create('p', { role: 'status' });
  const button = create(
    'button',
    { type: 'button', className: 'primary', onclick: () => void spin() },
    'Spin the wheel',
  );
  const rest = (waitLeftMs: number): void => {
    button.disabled = true;
    button.textContent = `Next spin in ${formatWait(waitLeftMs)}`;
  };

  const spin = async (): Promise<void> => {
    // Disabled before the first await, so that a second click can't start another spin meanwhile.
    button.disabled = true;
    button.textContent = 'Good luck…';
    try {
      const { index, waitMs: waitLeftMs } = await ask<Spin>('spin');
      await turn(disc, index, prizes.length);
      // A failed 'collect' becomes false here instead of reaching the catch below, which would
      // offer another try although the prize has been drawn.
      const isPaid = await ask('collect').then(
        () => true,
        () => false,
      );
      const prize = formatMoney(prizes[index]!);
      title.textContent = `${prize} is yours`;
      line.textContent = isPaid
        ? 'It is in your balance already. Come back tomorrow.'
        : 'It will be in your balance in a moment. Come back tomorrow.';
      say('notification', { level: 'success', message: `The wheel gave you <b>${prize}</b>.` });
      rest(waitLeftMs);
    } catch (error) {
      line.textContent = describeError(error);
      button.disabled = false;
      button.textContent = 'Try again';
    }
  };

  title.textContent = waitMs > 0 ? 'You’ve had today’s spin' : 'One spin a day, on the house';
  line.textContent = waitMs > 0 ? 'The wheel turns again at midnight, UTC.' : 'Every field wins play money.';
  if (waitMs > 0) rest(waitMs);
  const deposit = (): void => say('depositRequested');
  show(
    create(
      'main',
      { className: 'spinning' },
      create('div', { className: 'words' }, title, line),
      createStage(disc),
      create(
        'div',
        { className: 'choices' },
        button,
        isFramed &&
          create(
            'button',
            { type: 'button', className: 'quiet', onclick: deposit },
            createIcon(icons.gift),
            'More play money at the cashier',
          ),
      ),
    ),
  );
}

try {
  showWheel(await ask<WheelState>('look'));
} catch (error) {
  showMessage(describeError(error));
}
// Reached after a failed 'look' too, since the error is caught above: the client hears that the
// page is up, whether it shows the wheel or a message.
say('loaded');
document.addEventListener('keydown', ({ key }) => {
  if (key === 'Escape') say('closed');
});
