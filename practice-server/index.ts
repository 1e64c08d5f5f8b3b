import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { AccountFile, MemoryStorage, type AccountStorage } from './accounts/AccountFile';
import { acceptUpgrades } from './gateway/acceptUpgrades';
import { createWebServer } from './gateway/webServer';
import { createLinkServer, SOCKET_PATH } from './gateway/webSocketLinks';
import { systemClock, type Clock } from './ground/clock';
import { inventPast } from './history/inventPast';
import { createFaultScript, type FaultScript } from './links/FaultScript';
import { secureRandom, seededRandom } from './poker/random';
import type { Pool } from './pools/Pool';
import { PriceDesk, PRICES_PATH } from './prices/PriceDesk';
import { HOME_DEBUG_PASSWORD } from './room/DebugCardDesk';
import { PracticeRoom } from './room/PracticeRoom';
import { DEFAULT_TABLE_COUNT, planTables } from './tables/defaultTables';
import type { Table } from './tables/Table';
import type { TableSettings } from './tables/TableSettings';
import type { TournamentSeries } from './tournaments/programme';

export { allInOrFoldTable, holdemTable, type TableSettings } from './tables/TableSettings';

export interface PracticeServerOptions {
  /** The first free one of these; 0, the default, takes any. */
  port?: number | readonly number[];
  /** Others than the machine itself get in only when this says so. */
  host?: string;
  /** The built client. */
  clientFolder?: string;
  /** A number of the ordinary tables, or tables of one's own. */
  tables?: number | readonly TableSettings[];
  /** Left out, there are none. */
  tournaments?: readonly TournamentSeries[];
  /** Deals the same cards and makes the bots play the same again. */
  seed?: string;
  /** How many times faster than people the bots play and the tables go on. */
  speed?: number;
  /** For so long who has left a pool with more than its highest buy-in must come back with as much. */
  reentryMs?: number;
  /** So many hands new players find in their history, as if they had played for months. */
  history?: number;
  /** Whether bots talk in the community chat. */
  hasChatRegulars?: boolean;
  /** With which `engineer` sees everybody's cards. Left out, one serves that everybody can read, on the own machine only. */
  debugPassword?: string;
  clock?: Clock;
  /** Where accounts are kept: a file, a storage that a test hands from server to server, or, left out, nowhere. */
  accounts?: string | AccountStorage;
}

const LOOPBACK = '127.0.0.1';

/** From one start to the next. */
interface Run {
  readonly room: PracticeRoom;
  readonly http: Server;
  readonly closeSockets: () => void;
}

/**
 * A practice server in this process.
 *
 *   const server = await startPracticeServer({ clientFolder: 'dist', seed: 'river', tables: 2 });
 *   server.table('t1').script.cards.push({ board: ['AS', 'KS', 'QS'] });
 *   server.faults.planned.push({ event: 'quickJoin', fault: 'cutAfter' });
 *   await page.goto(server.url);
 *   await server.stop();
 */
export class PracticeServer {
  readonly url: string;
  readonly faults: FaultScript;
  private readonly port: number;

  constructor(
    private run: Run,
    private readonly storage: AccountStorage,
    private readonly start: (ports: readonly number[]) => Promise<Run>,
  ) {
    const { address, port } = run.http.address() as AddressInfo;
    this.url = `http://${address === '0.0.0.0' || address === '::' ? LOOPBACK : address}:${port}/`;
    this.faults = run.room.faults;
    this.port = port;
  }

  get room(): PracticeRoom {
    return this.run.room;
  }

  /** To look at a table, and to say what happens there. */
  table(roomId: string): Table {
    const entry = this.room.findTable(roomId);
    if (!entry) throw new Error(`There is no table ${roomId}`);
    return entry.table;
  }

  /** To see who plays in a pool, and to say why nobody gets in. */
  pool(poolId: string): Pool {
    const pool = this.room.quickJoins.pools.get(poolId);
    if (!pool) throw new Error(`There is no pool ${poolId}`);
    return pool;
  }

  /** For the address of a page that the operator's site would open: "?token=..." */
  createProductToken(username: string): string {
    return this.room.signIns.createProductToken(username);
  }

  async stop(): Promise<void> {
    await end(this.run);
    this.storage.close();
  }

  /** As if the server had broken down in the middle of everything: only what is stored is still there. */
  async restart(): Promise<void> {
    await end(this.run);
    this.run = await this.start([this.port]);
  }
}

export async function startPracticeServer(options: PracticeServerOptions = {}): Promise<PracticeServer> {
  const { accounts, clientFolder, clock = systemClock, host = LOOPBACK, port = 0, seed, speed = 1 } = options;
  const { hasChatRegulars, history = 0, reentryMs, tables = DEFAULT_TABLE_COUNT, tournaments } = options;
  const debugPassword = options.debugPassword ?? (host === LOOPBACK ? HOME_DEBUG_PASSWORD : undefined);
  const storage = typeof accounts === 'string' ? new AccountFile(accounts) : (accounts ?? new MemoryStorage());
  const settings = typeof tables === 'number' ? planTables(tables) : tables;
  const past = inventPast({ hands: history, series: tournaments ?? [], seed, now: clock.now() });
  const faults = createFaultScript();
  const start = async (ports: readonly number[]): Promise<Run> => {
    const room = new PracticeRoom({
      tables: settings,
      tournaments,
      storage,
      clock,
      seed,
      speed,
      reentryMs,
      past,
      hasChatRegulars,
      debugPassword,
      faults,
    });
    const http = createWebServer(room, clientFolder);
    const prices = new PriceDesk(clock, seed === undefined ? secureRandom() : seededRandom(`${seed}:prices`));
    const servers = new Map([
      [SOCKET_PATH, createLinkServer(room)],
      [PRICES_PATH, prices.server],
    ]);
    const closeSockets = acceptUpgrades(http, servers);
    await listenOnFirstFree(http, ports, host);
    room.open();
    return { room, http, closeSockets };
  };
  try {
    return new PracticeServer(await start([port].flat()), storage, start);
  } catch (error) {
    storage.close();
    throw error;
  }
}

async function end({ room, http, closeSockets }: Run): Promise<void> {
  room.close();
  closeSockets();
  http.closeAllConnections();
  await new Promise((resolve) => http.close(resolve));
}

async function listenOnFirstFree(http: Server, [port, ...others]: readonly number[], host: string): Promise<void> {
  try {
    await listen(http, port ?? 0, host);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE' || others.length === 0) throw error;
    await listenOnFirstFree(http, others, host);
  }
}

function listen(http: Server, port: number, host: string): Promise<void> {
  return new Promise((resolve, reject) => {
    http.once('error', reject);
    http.listen(port, host, () => {
      http.off('error', reject);
      resolve();
    });
  });
}
