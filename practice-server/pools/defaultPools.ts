import { allInOrFoldTable, holdemTable, type TableSettings } from '../tables/TableSettings';

type Stakes = { blinds: readonly [small: number, big: number] } | { ante: number };

/** The bots of each table: a fixed number fills it up, and a queue forms. In cents. */
const plan: readonly (Stakes & { name: string; tables: readonly TableSettings['bots'][] })[] = [
  {
    name: 'River',
    blinds: [5, 10],
    tables: [
      { least: 3, most: 5 },
      { least: 2, most: 4 },
      { least: 0, most: 0 },
    ],
  },
  {
    name: 'Delta',
    blinds: [50, 100],
    tables: [
      { least: 6, most: 6 },
      { least: 3, most: 5 },
    ],
  },
  {
    name: 'Ocean',
    blinds: [100, 200],
    tables: [
      { least: 6, most: 6 },
      { least: 6, most: 6 },
    ],
  },
  {
    name: 'Flint',
    ante: 25,
    tables: [
      { least: 3, most: 3 },
      { least: 1, most: 2 },
      { least: 2, most: 2 },
    ],
  },
  {
    name: 'Torch',
    ante: 100,
    tables: [
      { least: 3, most: 3 },
      { least: 3, most: 3 },
    ],
  },
];

/** Pools of some stakes: most have a free seat somewhere, some are full. */
export function planPools(): TableSettings[] {
  return plan.flatMap(({ name, tables, ...stakes }) =>
    tables.map((bots, index) => {
      const tableNumber = index + 1;
      const table = {
        roomId: `${name.toLowerCase()}-${tableNumber}`,
        name: `${name} ${tableNumber}`,
        bots,
        pool: { poolId: name, tableNumber },
      };
      return 'ante' in stakes ? allInOrFoldTable(table, stakes.ante) : holdemTable(table, ...stakes.blinds);
    }),
  );
}
