/*
 * Builds the settings of the standing tables from a fixed plan. Each entry names either blinds or
 * an ante, and that alone decides which of the two kinds of table is made. A count beyond the plan
 * goes round it again, with fresh room ids and numbered names.
 */
import { coins, preciousCoins } from '../ground/money';
import { allInOrFoldTable, holdemTable, type TableSettings } from './TableSettings';

/**
 * The key that is present tells the two shapes apart. `planTables` looks for `ante` first, so an
 * entry with both would become an ante table.
 */
type Stakes =
  | { blinds: readonly [small: number, big: number]; bots: TableSettings['bots'] }
  | { ante: number; bots: TableSettings['bots'] };

/** Some full, some with free seats, some waiting for a player. In cents. */
const plan: readonly (Stakes & { name: string; money?: TableSettings['money'] })[] = [
  { name: 'Willow', blinds: [5, 10], bots: { least: 3, most: 5 } },
  { name: 'Spark', ante: 25, bots: { least: 2, most: 2 } },
  { name: 'Harbour', blinds: [25, 50], bots: { least: 4, most: 5 } },
  { name: 'Copper', blinds: [50, 100], bots: { least: 6, most: 6 } },
  { name: 'Ember', ante: 100, bots: { least: 3, most: 3 } },
  { name: 'Juniper', blinds: [100, 200], bots: { least: 2, most: 4 } },
  { name: 'Lantern', blinds: [10, 25], bots: { least: 1, most: 1 } },
  { name: 'Meridian', blinds: [200, 500], bots: { least: 3, most: 5 } },
  { name: 'Blaze', ante: 500, bots: { least: 1, most: 2 } },
  { name: 'Summit', blinds: [500, 1000], bots: { least: 0, most: 1 } },
  { name: 'Cinder', ante: 200, bots: { least: 1, most: 2 } },
  { name: 'Flint', ante: 50, bots: { least: 1, most: 1 } },
  { name: 'Orbit', blinds: [10, 20], bots: { least: 2, most: 4 }, money: coins },
  { name: 'Comet', blinds: [100, 200], bots: { least: 2, most: 4 }, money: preciousCoins },
];

/**
 * With this many tables every entry is used once and no name carries a number.
 */
export const DEFAULT_TABLE_COUNT = plan.length;

/** The first tables of the plan; beyond its end it starts again, with numbered names. */
export function planTables(count: number): TableSettings[] {
  return Array.from({ length: count }, (_, index) => {
    const stakes = plan[index % plan.length]!;
    // The plan has 14 entries, so index 14 takes the first one again in round 2 and becomes
    // "Willow 2" with the id t15.
    const round = Math.floor(index / plan.length) + 1;
    const table = {
      roomId: `t${index + 1}`,
      name: round === 1 ? stakes.name : `${stakes.name} ${round}`,
      bots: stakes.bots,
      money: stakes.money,
    };
    return 'ante' in stakes ? allInOrFoldTable(table, stakes.ante) : holdemTable(table, ...stakes.blinds);
  });
}
