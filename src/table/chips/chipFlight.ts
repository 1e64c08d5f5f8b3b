import { BET_CHIP_EXIT_FADE_MS } from '../presentation/timings';
import { breakIntoChips, denomFor, type ChipDenomination } from './chipDenominations';

/** A place in the overlay of a table, in its own pixels. */
export interface Point {
  x: number;
  y: number;
}

/** "bet": swept into the pot; "win": paid out of it. */
export type ChipFlightKind = 'bet' | 'win';

export interface ChipFlightRequest {
  kind: ChipFlightKind;
  from: Point;
  to: Point;
  amount: number;
  startDelayMs: number;
}

/** One chip in the air. */
export interface ChipFlight extends Omit<ChipFlightRequest, 'amount'> {
  id: number;
  /** Chips that left together are taken away together. */
  batchId: number;
  denom: ChipDenomination;
  /** Its place in its flight. */
  delaySeq: number;
}

const flightStyles = {
  bet: {
    durationMs: 460,
    staggerMs: 45,
    maxChips: 5,
    maxPerDenomination: 2,
    arc: { perDistance: 0.16, highest: 46 },
    middle: { offset: 0.55, scale: 1.08, turn: 0 },
    arrival: { scale: 0.9, opacity: 0.95 },
    easing: 'cubic-bezier(0.3, 0.75, 0.3, 1)',
  },
  win: {
    durationMs: 700,
    staggerMs: 62,
    maxChips: 9,
    maxPerDenomination: 3,
    arc: { perDistance: 0.24, highest: 72 },
    middle: { offset: 0.5, scale: 1.18, turn: 14 },
    arrival: { scale: 0.82, opacity: 0.6 },
    easing: 'cubic-bezier(0.32, 0.05, 0.18, 1)',
  },
};

/** Chips stay a moment longer than they fly, for a browser that is late. */
const REMOVAL_SLACK_MS = 400;

let lastChipId = 0;
let lastBatchId = 0;

/** The chips of several flights that start together. */
export function launchChips(requests: readonly ChipFlightRequest[]): ChipFlight[] {
  lastBatchId += 1;
  return requests.flatMap(({ amount, ...flight }) =>
    chipsForFlight(amount, flight.kind).map((denom, delaySeq) => {
      lastChipId += 1;
      return { ...flight, id: lastChipId, batchId: lastBatchId, denom, delaySeq };
    }),
  );
}

/** A few chips stand for the amount, the largest first. */
export function chipsForFlight(amount: number, kind: ChipFlightKind): ChipDenomination[] {
  const { maxChips, maxPerDenomination } = flightStyles[kind];
  const chips = breakIntoChips(amount).flatMap(({ value, count }) =>
    Array.from({ length: Math.min(count, maxPerDenomination) }, () => denomFor(value)),
  );
  return chips.slice(0, maxChips);
}

/** When the last of the chips can be taken away, in milliseconds. */
export function flightRemovalDelay(flights: readonly ChipFlight[]): number {
  const ends = flights.map((flight) => startOf(flight) + flightStyles[flight.kind].durationMs);
  return Math.max(...ends) + REMOVAL_SLACK_MS;
}

/** The way of one chip, for the browser's own animation. */
export function planChipFlight(flight: ChipFlight): { keyframes: Keyframe[]; timing: KeyframeAnimationOptions } {
  const { kind, from, to, delaySeq } = flight;
  const { durationMs, middle, arrival, easing } = flightStyles[kind];
  const turn = delaySeq % 2 === 0 ? middle.turn : -middle.turn;
  return {
    keyframes: [
      { transform: place(from, 1), opacity: 0.98 },
      { transform: place(highestPoint(flight), middle.scale, turn), opacity: 1, offset: middle.offset },
      {
        transform: place(to, arrival.scale),
        opacity: arrival.opacity,
        offset: 1 - BET_CHIP_EXIT_FADE_MS / durationMs,
      },
      { transform: place(to, arrival.scale), opacity: 0 },
    ],
    timing: { duration: durationMs, delay: startOf(flight), easing, fill: 'both' },
  };
}

/** Chips fly in an arc beside the straight way; those of a winner spread out to both sides. */
function highestPoint({ kind, from, to, delaySeq }: ChipFlight): Point {
  const { perDistance, highest } = flightStyles[kind].arc;
  const distance = Math.hypot(to.x - from.x, to.y - from.y) || 1;
  const spread = kind === 'win' ? (8 + 7 * delaySeq) * (delaySeq % 2 === 0 ? 1 : -1) : 0;
  const height = Math.min(highest, distance * perDistance) + spread;
  return {
    x: (from.x + to.x) / 2 - ((to.y - from.y) / distance) * height,
    y: (from.y + to.y) / 2 + ((to.x - from.x) / distance) * height,
  };
}

function startOf({ kind, startDelayMs, delaySeq }: ChipFlight): number {
  return startDelayMs + delaySeq * flightStyles[kind].staggerMs;
}

function place({ x, y }: Point, scale: number, turn = 0): string {
  return `translate(${x}px, ${y}px) translate(-50%, -50%) rotate(${turn}deg) scale(${scale})`;
}
