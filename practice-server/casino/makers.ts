/** Those who make the casino's games. None of them exists. Their looks lie beside those of the games. */
export interface Maker {
  readonly id: string;
  readonly title: string;
}

export const makers: readonly Maker[] = [
  { id: 'velmora', title: 'Velmora Games' },
  { id: 'lantern-row', title: 'Lantern Row' },
  { id: 'northlight', title: 'Northlight' },
  { id: 'copperleaf', title: 'Copperleaf' },
  { id: 'tidewater', title: 'Tidewater' },
  { id: 'brass-fox', title: 'Brass Fox' },
  { id: 'quiet-thunder', title: 'Quiet Thunder' },
  { id: 'ninth-harbour', title: 'Ninth Harbour' },
  { id: 'halfmoon-works', title: 'Halfmoon Works' },
  { id: 'paper-crane', title: 'Paper Crane' },
];

export function findMaker(id: string): Maker {
  const maker = makers.find((candidate) => candidate.id === id);
  if (!maker) throw new Error(`There is no maker ${id}`);
  return maker;
}
