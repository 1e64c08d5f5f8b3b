/*
 * Describes the layout of the scene for each viewport, as plain data that the painting code reads
 * but never changes. Coordinates are canvas pixels with y growing downward. The values depend on
 * one another: lanterns have to meet their branches, the gate has to fit its wall, and the
 * dragon's span its length. The types say what each part needs, and `valleys` fills them in for
 * desktop and mobile.
 */
import type { ForEachViewport } from '../../AppearanceViewport';

/**
 * Mobile adds to it, so that the two viewports scatter differently. Another value rearranges
 * stars, petals, window lights and specks at once.
 */
const SEED = 1784767589;

export type Point = { readonly x: number; readonly y: number };
export type Moon = Point & { readonly radius: number };
/**
 * The middle column, the eave of the lowest roof, and that roof's full width. The ground is one
 * floor lower: a base of 89 with floors of 10 puts the terrace at 99.
 */
export type Pagoda = { readonly x: number; readonly baseY: number; readonly tiers: number; readonly width: number };
/** A round gate in a garden wall that reaches to the right edge. */
export type MoonGate = Moon & { readonly wallLeft: number; readonly wallTop: number };
/**
 * The point is the top of the paper body, and the cord starts five rows higher. A branch point
 * therefore belongs six rows above it, as with y 12 and 6. The last lantern on mobile has no
 * branch; its cord starts on the terrace of the left pagoda. The swing is rounded to whole pixels,
 * so one below 0.5 would not move at all.
 */
export type HangingLantern = Point & { readonly phase: number; readonly swing: number; readonly size: number };
export type FloatingLantern = {
  readonly offset: number;
  /** Below the river line. */
  readonly row: number;
  readonly speed: number;
  readonly phase: number;
};
/**
 * Measured from the cloud's left end and its y. Bars are painted in order, so a later one covers
 * an earlier one where they overlap.
 */
export type CloudBar = { readonly dx: number; readonly dy: number; readonly length: number; readonly isLit: boolean };
export type Cloud = {
  readonly y: number;
  readonly speed: number;
  /**
   * Where the cloud starts, counted from 30 pixels left of the canvas.
   */
  readonly offset: number;
  readonly bars: readonly CloudBar[];
};
export type DragonBody = {
  /**
   * Two pixels each. Twice this number should stay below the span, or the tail would still be
   * visible when the head jumps back: 52 against 64 on desktop, 30 against 40 on mobile.
   */
  readonly segments: number;
  readonly baseY: number;
  readonly amplitude: number;
  readonly speed: number;
  /** How far it flies beyond the edges before it turns up again. */
  readonly span: number;
};

/** What stands where on the canvas of a viewport. */
export type Valley = {
  readonly seed: number;
  /**
   * The ridges rise from here, and the mist is placed by it too. Stars end 34 rows above it, so it
   * has to leave room for them.
   */
  readonly hillBase: number;
  /**
   * The first row of water. The shore takes the six rows above it, and everything in the river
   * counts from here.
   */
  readonly river: number;
  readonly moon: Moon;
  readonly pagodas: readonly Pagoda[];
  /**
   * Shared by all pagodas of a valley, from eave to eave.
   */
  readonly tierHeight: number;
  readonly stoneLantern: Point;
  /**
   * Only desktop has one. Without it the wall, its light and its reflection are all left out.
   */
  readonly gate?: MoonGate;
  readonly dragon: DragonBody;
  readonly hangingLanterns: readonly HangingLantern[];
  /** Boughs from which the lanterns hang. */
  readonly branches: readonly (readonly Point[])[];
  readonly floatingLanterns: readonly FloatingLantern[];
  readonly clouds: readonly Cloud[];
  /**
   * The number scattered, not the number seen, since stars with too little clearance are dropped.
   */
  readonly stars: number;
  readonly petals: number;
  readonly shoreSpecks: number;
  readonly riverSpecks: number;
};

const lit = (dx: number, dy: number, length: number): CloudBar => ({ dx, dy, length, isLit: true });
const unlit = (dx: number, dy: number, length: number): CloudBar => ({ dx, dy, length, isLit: false });

/**
 * Both viewports must be filled in, since the scene looks up its valley by the viewport's name.
 */
export const valleys: ForEachViewport<Valley> = {
  desktop: {
    seed: SEED,
    hillBase: 83,
    river: 106,
    moon: { x: 74, y: 21, radius: 8 },
    pagodas: [
      { x: 26, baseY: 89, tiers: 5, width: 26 },
      { x: 187, baseY: 85, tiers: 3, width: 13 },
    ],
    tierHeight: 10,
    stoneLantern: { x: 222, y: 72 },
    gate: { wallLeft: 188, wallTop: 86, x: 217, y: 97, radius: 8 },
    dragon: { segments: 26, baseY: 61, amplitude: 4, speed: 9, span: 64 },
    hangingLanterns: [
      { x: 10, y: 12, phase: 0.2, swing: 1.2, size: 3 },
      { x: 24, y: 8, phase: 1.7, swing: 0.9, size: 2 },
      { x: 38, y: 14, phase: 2.9, swing: 1.1, size: 2 },
      { x: 229, y: 10, phase: 3.6, swing: 1.2, size: 3 },
      { x: 215, y: 16, phase: 4.9, swing: 0.9, size: 2 },
      { x: 201, y: 9, phase: 5.8, swing: 1, size: 2 },
    ],
    branches: [
      [
        { x: 0, y: 9 },
        { x: 10, y: 6 },
        { x: 24, y: 2 },
        { x: 38, y: 8 },
        { x: 45, y: 7 },
      ],
      [
        { x: 239, y: 8 },
        { x: 229, y: 4 },
        { x: 215, y: 10 },
        { x: 201, y: 3 },
        { x: 193, y: 5 },
      ],
    ],
    floatingLanterns: [
      { offset: 20, row: 4, speed: 1.4, phase: 0.7 },
      { offset: 84, row: 8, speed: 1, phase: 2.1 },
      { offset: 150, row: 6, speed: 1.8, phase: 3.6 },
      { offset: 208, row: 11, speed: 1.2, phase: 5.2 },
    ],
    clouds: [
      { y: 18, speed: 1.5, offset: 40, bars: [lit(0, 0, 9), lit(11, 0, 5), unlit(-3, 1, 21), unlit(2, 2, 12)] },
      { y: 8, speed: 0.9, offset: 150, bars: [lit(0, 0, 6), unlit(-2, 1, 13)] },
      { y: 24, speed: 1.2, offset: 230, bars: [lit(0, 0, 5), unlit(-2, 1, 9)] },
    ],
    stars: 20,
    petals: 24,
    shoreSpecks: 12,
    riverSpecks: 12,
  },
  mobile: {
    seed: SEED + 421,
    hillBase: 137,
    river: 186,
    moon: { x: 71, y: 21, radius: 7 },
    pagodas: [
      { x: 12, baseY: 143, tiers: 5, width: 21 },
      { x: 86, baseY: 138, tiers: 3, width: 13 },
    ],
    tierHeight: 9,
    stoneLantern: { x: 81, y: 165 },
    dragon: { segments: 15, baseY: 104, amplitude: 3.5, speed: 7, span: 40 },
    hangingLanterns: [
      { x: 7, y: 22, phase: 0.2, swing: 1.1, size: 3 },
      { x: 18, y: 14, phase: 1.7, swing: 0.9, size: 2 },
      { x: 88, y: 24, phase: 3.1, swing: 1.2, size: 3 },
      { x: 77, y: 16, phase: 4.4, swing: 0.8, size: 2 },
      { x: 10, y: 158, phase: 2.4, swing: 1, size: 2 },
    ],
    branches: [
      [
        { x: 0, y: 19 },
        { x: 7, y: 16 },
        { x: 18, y: 8 },
        { x: 26, y: 9 },
      ],
      [
        { x: 95, y: 20 },
        { x: 88, y: 18 },
        { x: 77, y: 10 },
        { x: 69, y: 11 },
      ],
    ],
    floatingLanterns: [
      { offset: 12, row: 5, speed: 1.1, phase: 0.7 },
      { offset: 52, row: 11, speed: 1.6, phase: 2.9 },
      { offset: 80, row: 16, speed: 0.9, phase: 4.6 },
    ],
    clouds: [
      { y: 12, speed: 1.1, offset: 30, bars: [lit(0, 0, 7), unlit(-3, 1, 14), unlit(2, 2, 7)] },
      { y: 34, speed: 0.7, offset: 70, bars: [lit(0, 0, 5), unlit(-2, 1, 10)] },
    ],
    stars: 14,
    petals: 18,
    shoreSpecks: 6,
    riverSpecks: 8,
  },
};
