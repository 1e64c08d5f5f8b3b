/** A tournament that doesn't exist. */
export interface DemonstrationRow {
  id: number;
  startsAt: Date;
  name: string;
  buyIn: number;
  fee: number;
  players: number;
  state: DemonstrationState;
  prize: number;
  isSatellite: boolean;
  organisers: readonly string[];
}

export type DemonstrationState = 'inPlay' | 'registering' | 'lateRegistration' | 'completed' | 'cancelled';

/**
 * The order must match the destructuring in `createDemonstrationRows`. Several neighbours are
 * plain numbers, so two of them swapped would still compile and only show up as wrong figures.
 */
type Line = [
  startOffsetSeconds: number,
  name: string,
  buyIn: number,
  fee: number,
  players: number,
  state: DemonstrationState,
  prize: number,
  isSatellite: boolean,
  organiserCount: number,
];

/**
 * Names are dealt from this list in a circle, so its length can change freely. A line that asks
 * for more organisers than there are names would get some of them twice.
 */
const organisers = ['anchor', 'arch', 'bolt', 'crest', 'dune', 'orbit', 'peak', 'signal', 'spiral', 'tide'];
const qualifier = 'Monthly 25 Qualifier';

/**
 * The first figure is seconds from the moment of the call, negative for a start in the past: -1165
 * began 19 minutes and 25 seconds ago, 6305 begins in 1 hour, 45 minutes and 5 seconds.
 */
const lines: readonly Line[] = [
  [-1165, qualifier, 0.25, 0.05, 0, 'inPlay', 500, false, 3],
  [6305, 'Merch Pack Giveaway (1 GTD)', 0, 0, 5, 'registering', 0, false, 4],
  [8105, 'Merch Pack Giveaway (2 GTD)', 0.5, 0.1, 3, 'registering', 1000, false, 2],
  [11105, 'Thursday 10 $500 GTD', 10, 1, 0, 'registering', 1000, false, 0],
  [16105, qualifier, 0.5, 0.1, 1, 'registering', 500, true, 4],
  [-3465, qualifier, 0, 0, 2, 'lateRegistration', 0, false, 2],
  [-5965, qualifier, 0.25, 0.05, 185, 'lateRegistration', 500, true, 0],
  [-7965, qualifier, 0, 0, 3, 'lateRegistration', 0, false, 3],
  [-10265, qualifier, 0, 0, 6, 'lateRegistration', 0, false, 3],
  [-13565, qualifier, 0, 0, 0, 'lateRegistration', 0, false, 0],
  [-16565, qualifier, 0, 0, 2, 'completed', 0, false, 0],
  [-19145, qualifier, 10, 1, 5, 'completed', 1000, false, 3],
  [-25465, qualifier, 0.25, 0.05, 5, 'completed', 500, false, 4],
  [-32115, qualifier, 0.5, 0.1, 10, 'completed', 20, false, 0],
  [-39225, qualifier, 0, 0, 0, 'cancelled', 0, false, 0],
  [-42565, qualifier, 0, 0, 0, 'cancelled', 0, false, 4],
  [-68525, qualifier, 0.5, 0.1, 0, 'cancelled', 0, false, 0],
];

/**
 * `now` is in milliseconds, so the offsets are multiplied by 1000. Ids are the position plus one,
 * so moving a line changes its id. Each line starts three names further on: the second (index 1, 4
 * organisers) takes places 3 to 6, which are crest, dune, orbit and peak.
 */
export function createDemonstrationRows(now: number): DemonstrationRow[] {
  return lines.map(([offset, name, buyIn, fee, players, state, prize, isSatellite, organiserCount], index) => ({
    id: index + 1,
    startsAt: new Date(now + offset * 1000),
    name,
    buyIn,
    fee,
    players,
    state,
    prize,
    isSatellite,
    organisers: Array.from(
      { length: organiserCount },
      (_, place) => organisers[(index * 3 + place) % organisers.length]!,
    ),
  }));
}
