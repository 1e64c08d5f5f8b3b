/** Where a box lies in the box around it, as its styles say it. */
export type BoxPlacement = Readonly<Partial<Record<'top' | 'bottom' | 'left' | 'right' | 'transform', string>>>;

export interface TableShape {
  /** Upright, as on a telephone. */
  isUpright: boolean;
  /** All-in-or-fold: three seats instead of six. */
  isAof: boolean;
}

/** Every seat is drawn in a square of this size, in pixels. */
export const SEAT_SLOT_SIZE = 110;

/** Left and top of each seat's centre, in percent of the table. Seats are numbered clockwise from the top left. */
export const tableSeatLayout = {
  texas: [
    [24, 16.25],
    [76, 16.25],
    [96, 56],
    [76, 92.75],
    [24, 92.75],
    [4, 56],
  ],
  aof: [
    [25, 16.5],
    [75, 16.5],
    [50, 91.5],
  ],
} as const;

/** The four corner seats of the large table stand this much further out, in pixels. */
const CORNER_SHIFT = 20;
const cornerSeats = [0, 1, 3, 4];

/** Half-way down, but on a low screen never so low that their bets meet those of the player in front. */
const LOWER_SIDE_TOP = 'min(50%, 100% - 230px)';

/** In a low table area the player in front makes room for the controls, or they would cover the time that is left. */
const FRONT_BOTTOM = 'clamp(0px, 663px - 100cqh, 9px)';

const mobileSeats: Record<keyof typeof tableSeatLayout, readonly BoxPlacement[]> = {
  texas: [
    { top: '0', left: '50%', transform: 'translate(-50%, -40%)' },
    { top: '17%', right: '0' },
    { top: LOWER_SIDE_TOP, right: '0', transform: 'translateY(60px)' },
    { bottom: FRONT_BOTTOM, left: '50%', transform: 'translate(-50%, 43px)' },
    { top: LOWER_SIDE_TOP, left: '0', transform: 'translateY(60px)' },
    { top: '17%', left: '0' },
  ],
  aof: [
    { top: '17%', left: '0' },
    { top: '17%', right: '0' },
    { bottom: '0', left: '50%', transform: 'translate(-50%, 25px)' },
  ],
};

/** The place of a seat on the table, or null where the table has no such seat. */
export function resolveSeatSlotPosition(visualSeat: number, { isUpright, isAof }: TableShape): BoxPlacement | null {
  const table = isAof ? 'aof' : 'texas';
  if (isUpright) return mobileSeats[table][visualSeat] ?? null;
  const point = tableSeatLayout[table][visualSeat];
  if (!point) return null;
  const [x, y] = point;
  const isCorner = !isAof && cornerSeats.includes(visualSeat);
  const outwards = isCorner ? Math.sign(x - 50) * CORNER_SHIFT : 0;
  return {
    top: `calc(${y}% - ${SEAT_SLOT_SIZE / 2}px)`,
    left: `calc(${x}% - ${SEAT_SLOT_SIZE / 2 - outwards}px)`,
  };
}

/** The side of a seat at the table's upper edge, where on the desktop two of them stand. */
export function getUpperSide(visualSeat: number, isUpright: boolean): 'left' | 'right' | undefined {
  if (isUpright || visualSeat > 1) return undefined;
  return visualSeat === 0 ? 'left' : 'right';
}
