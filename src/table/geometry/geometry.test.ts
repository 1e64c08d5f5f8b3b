/*
 * Checks the table's geometry as plain values, without drawing anything: seat positions, bet
 * placement, seat sizes, rounded outlines and scaling. Seats and bets come from separate tables,
 * so one test walks both to keep them in step. The scale tests go from the size of a box to the
 * scale, then to the style variables and the choice of the small layout.
 */
import { describe, expect, it } from 'vitest';
import { resolveChipRack } from './chipRackPlacement';
import { buildRoundedPolygonPath } from './roundedPolygon';
import { resolveSeatSlotPosition } from './seatPlacement';
import { getSeatPlateMetrics } from './seatPlateMetrics';
import {
  buildTableScaleVariables,
  computeTableScale,
  followTableScale,
  isMicroDesktopScale,
  staticChipScaleForScale,
} from './tableScale';

const desktop = { isUpright: false, isAof: false };

it('places seats, the corner seats further out', () => {
  expect(resolveSeatSlotPosition(0, desktop)).toEqual({ top: 'calc(16.25% - 55px)', left: 'calc(24% - 75px)' });
  expect(resolveSeatSlotPosition(1, desktop)?.left).toBe('calc(76% - 35px)');
  expect(resolveSeatSlotPosition(2, desktop)).toEqual({ top: 'calc(56% - 55px)', left: 'calc(96% - 55px)' });
  expect(resolveSeatSlotPosition(0, { ...desktop, isAof: true })?.left).toBe('calc(25% - 55px)');
  expect(resolveSeatSlotPosition(3, { isUpright: true, isAof: true })).toBeNull();
});

it('gives every seat a place for its bet', () => {
  for (const isUpright of [false, true]) {
    for (const isAof of [false, true]) {
      // Runs past the last seat on purpose: where a shape has no such seat, both lookups must give
      // null.
      const seats = [0, 1, 2, 3, 4, 5, 6];
      const hasSeat = seats.map((seat) => resolveSeatSlotPosition(seat, { isUpright, isAof }) !== null);
      expect(seats.map((seat) => resolveChipRack(seat, { isUpright, isAof }) !== null)).toEqual(hasSeat);
    }
  }
  expect(resolveChipRack(0, desktop)).toMatchObject({ labelAlignment: 'center', amountOffsetY: 3 });
  expect(resolveChipRack(0, desktop, true)).toMatchObject({ labelAlignment: 'end', amountOffsetY: 0 });
  const smallAof = resolveChipRack(1, { ...desktop, isAof: true }, true);
  // On a small aof table the label moves below the rack but stays centred; on the other desktop
  // tables it is the alignment that changes.
  expect(smallAof).toMatchObject({ labelPlacement: 'below-rack-fixed', labelAlignment: 'center' });
});

it('derives the sizes of a seat', () => {
  expect(getSeatPlateMetrics(false)).toMatchObject({
    cardHeight: 79,
    avatarTop: -69,
    holeCardTop: -44,
    faceUpCardTop: -70,
    avatarCenterInSlot: 7,
    glowSize: 180,
    glowCenter: -7.5,
    winnerRingSize: 211,
  });
  expect(getSeatPlateMetrics(true)).toMatchObject({ cardHeight: 62, avatarCenterInSlot: 18, winnerRingSize: 154 });
});

it('rounds corners, never further than the middle of an edge', () => {
  const triangle = buildRoundedPolygonPath(
    [
      [0, 0],
      [10, 0],
      [0, 4],
    ],
    3,
  );
  // The left edge is 4 long, so the radius of 3 is cut to 2 there and the path starts at 0,2. The
  // top edge is 10 long and keeps the full 3, from 3,0 to 7,0.
  expect(triangle).toMatch(/^M0\.00 2\.00 Q0\.00 0\.00 3\.00 0\.00 L7\.00 0\.00 Q10\.00 0\.00 /);
});

describe('table scale', () => {
  // The tighter side decides: 1280 wide would allow 1.25, but a height of 600 gives 600 / 488.1067
  // = 1.2292. The last two rows run into the limits, 0.58 and 1.7.
  it.each([
    [1024, 488.1067, 1],
    [1280, 600, 1.2292],
    [800, 600, 0.78125],
    [500, 300, 0.58],
    [2000, 1000, 1.7],
  ])('of %s by %s is %s', (width, height, scale) => {
    expect(computeTableScale({ width, height })).toBeCloseTo(scale, 4);
  });

  it('stays for small changes and for a box without a size', () => {
    // The height is far too large to matter, so the width alone sets the scale that is asked for.
    const follow = (scale: number): number => followTableScale(1, { width: 1024 * scale, height: 10_000 });
    expect(follow(1.009)).toBe(1);
    expect(follow(1.01)).toBeCloseTo(1.01);
    expect(follow(0)).toBe(1);
  });

  // After the scale come the chip scale, then the variables in the order of the object below. The
  // pot's font size is the amount's divided by the 0.94 passed in: 13 / 0.94 = 13.83.
  it.each([
    [1.2, 1, 1, '0px', '0px', '13px', '13.83px', '10px'],
    [0.79, 1.25, 1.125, '7.75px', '-6px', '18px', '19.15px', '14px'],
    [0.58, 1.5, 1.25, '15.5px', '-12px', '23px', '24.47px', '18px'],
  ])('keeps a table at scale %s readable', (scale, chips, seat, overhang, avatar, amount, potAmount, lift) => {
    expect(staticChipScaleForScale(scale)).toBe(chips);
    expect(buildTableScaleVariables(scale, 0.94)).toMatchObject({
      '--poker-table-scale': scale,
      '--poker-seat-visual-scale': seat,
      '--poker-seat-visual-overhang-x': overhang,
      '--poker-seat-visual-avatar-offset-y': avatar,
      '--poker-chip-amount-font-size': amount,
      '--poker-chip-amount-font-size-compensated': potAmount,
      '--poker-compact-top-seat-lift': lift,
    });
  });

  it('does not flicker between the small layout and the regular one', () => {
    expect([0.6, 0.65, 0.71].map((scale) => isMicroDesktopScale(scale))).toEqual([true, false, false]);
    // The last argument says that the small layout is already in use. At 0.65 it is then kept,
    // though it would not be entered from the regular one, so a scale wavering around there
    // changes nothing.
    expect([0.6, 0.65, 0.71].map((scale) => isMicroDesktopScale(scale, true, true))).toEqual([true, true, false]);
    expect(isMicroDesktopScale(0.58, false)).toBe(false);
  });
});
