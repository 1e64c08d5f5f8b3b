import type { Point } from './shapes';

export interface Limb {
  readonly points: readonly Point[];
  /** At its foot and at its tip. */
  readonly widths: readonly [number, number];
  /** 0 is the trunk. */
  readonly order: number;
}

interface Growth {
  readonly from: Point;
  /** In degrees; 0 is to the right, 90 down. */
  readonly heading: number;
  readonly length: number;
  readonly width: number;
  readonly random: () => number;
  /** How much it turns at each joint, in degrees. */
  readonly bend?: number;
  /** How far branches stand off, in degrees. */
  readonly spread?: number;
  /** How likely each joint is to branch. */
  readonly forks?: number;
  /** How many times a branch branches again. */
  readonly orders?: number;
  readonly joints?: number;
}

/** Grows cracks, veins, corals and twigs: a trunk first, then its branches. */
export function grow(growth: Growth, order = 0): readonly Limb[] {
  const { from, length, width, random, bend = 30, spread = 45, forks = 0.6, orders = 2, joints = 8 } = growth;
  const points: Point[] = [from];
  const branches: Limb[] = [];
  let heading = growth.heading;
  for (let joint = 1; joint <= joints; joint += 1) {
    heading += (random() - 0.5) * 2 * bend;
    const [x, y] = points.at(-1)!;
    const angle = (heading * Math.PI) / 180;
    const step = (length / joints) * (0.7 + random() * 0.6);
    const next: Point = [x + Math.cos(angle) * step, y + Math.sin(angle) * step];
    points.push(next);
    if (order >= orders || joint === joints || random() > forks) continue;
    const left = 1 - joint / joints;
    const side = random() < 0.5 ? -1 : 1;
    const branch = {
      from: next,
      heading: heading + side * spread * (0.7 + random() * 0.6),
      length: length * (0.25 + left * 0.45),
      width: width * (0.3 + left * 0.4),
    };
    branches.push(...grow({ ...growth, ...branch }, order + 1));
  }
  return [{ points, widths: [width, width * 0.12], order }, ...branches];
}
