import type { LobbyRoom } from '../../src/protocol/lobby';
import type { Table } from '../tables/Table';
import type { TableSettings } from '../tables/TableSettings';
import type { QuoteRefusal } from './quotes';

export interface FreeSeat {
  readonly table: Table;
  readonly seat: number;
}

/** Tables of one stake, at which the server seats the players. */
export class Pool {
  isOpen = true;
  /** Lets a test say why nobody gets in. */
  refusal?: QuoteRefusal;

  constructor(
    readonly id: string,
    readonly tables: readonly Table[],
  ) {}

  /** The same for every table, but for its name. */
  get settings(): TableSettings {
    return this.tables[0]!.settings;
  }

  /** Where most people play already. */
  findSeat(userId: string): FreeSeat | null {
    const free = this.tables.flatMap((table) => {
      const seats = Array.from({ length: table.settings.seats }, (_, seat) => seat);
      const seat = seats.find((candidate) => table.getSeatRefusal(userId, candidate) === null);
      return seat === undefined ? [] : [{ table, seat }];
    });
    free.sort((one, other) => other.table.players.length - one.table.players.length);
    return free[0] ?? null;
  }
}

export function createPools(tables: readonly Table[]): Map<string, Pool> {
  const ids = new Set(tables.flatMap(({ settings }) => settings.pool?.poolId ?? []));
  const isIn = (id: string) => (table: Table) => table.settings.pool?.poolId === id;
  return new Map([...ids].map((id) => [id, new Pool(id, tables.filter(isIn(id)))]));
}

type PoolFields = Pick<
  LobbyRoom,
  'seatingMode' | 'quickJoinGroupId' | 'quickJoinEnabled' | 'canAcceptQuickJoinSeat' | 'tableNumber'
>;

/** What the lobby says about a table of a pool. */
export function describePlace({ id, isOpen }: Pool, { players, settings }: Table): PoolFields {
  return {
    seatingMode: 'pool',
    quickJoinGroupId: id,
    quickJoinEnabled: isOpen,
    canAcceptQuickJoinSeat: isOpen && players.length < settings.seats,
    tableNumber: settings.pool!.tableNumber,
  };
}
