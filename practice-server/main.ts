/*
 * Reads the command line, starts the practice server and keeps it running until a signal ends it.
 * readOptions turns the texts into options and throws on a bad value. The faults and the manner of
 * speech are no options of the server's start; they are set on its fault script once it runs. An
 * error on the way is printed as a message and ends the program with code 1, while later failures
 * of callbacks are only logged.
 */
import { homedir, platform } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { AccountFile, AccountsInUseError } from './accounts/AccountFile';
import { systemClock } from './ground/clock';
import { startPracticeServer, type PracticeServerOptions } from './index';
import { dialectUsage, readDialect } from './links/dialects';
import type { FaultScript } from './links/FaultScript';
import { faultUsage, planFault, readFault, type WantedFault } from './links/planFault';
import { planPools } from './pools/defaultPools';
import { DEFAULT_TABLE_COUNT, planTables } from './tables/defaultTables';
import { eveningProgramme } from './tournaments/programme';
import { planSmallTournaments } from './tournaments/smallTournaments';

const usage = `The practice server: poker for play money, against bots, on your own machine.

  --client <folder>   the built client, to be served with it
  --port <number>     where to listen; left out, 4600 or the next free port
  --host <address>    let others in, too: 0.0.0.0 for the whole network
  --memory            keep no accounts; otherwise they are kept in your data folder
  --tables <number>   how many tables there are beside the pools
  --tournaments <number>
                      so many small tournaments a day beside the ordinary ones, to see a full schedule
  --history <number>  give new players a past of so many hands, and some tournaments, to see a full history
  --speed <factor>    how many times faster than people the bots play
  --seed <text>       deal the same cards and make the bots play the same again
  --ahead <seconds>   by how much the server's clock is ahead of yours; behind it with --ahead=-20
  --reentry <seconds> how long a pool remembers who left with more than its highest buy-in
  --debug-password <text>
                      with which "engineer" sees everybody's cards; without it nobody does once --host lets others in
  --fault <event>=<what>
                      what goes wrong with the next message of that event; may be given several times.
                      Of GraphQL, such as "Launch", the answer can be lost or late:
${faultUsage}  --delay <milliseconds>
                      every message of a game's link is under way for up to so long
  --dialect <name>    say the same otherwise, as other servers may:
${dialectUsage}`;

const FIRST_PORT = 4600;
/**
 * The ports 4600 to 4619, handed over as a list when --port is left out, so that a busy one
 * needn't prevent the start.
 */
const defaultPorts = Array.from({ length: 20 }, (_, index) => FIRST_PORT + index);

/**
 * Comes from the command line like the rest, but is applied to the running server.
 */
interface WantedLinks {
  readonly faults: readonly WantedFault[];
  readonly speech: Pick<FaultScript, 'delay' | 'dialect'>;
}

function readOptions(): PracticeServerOptions & WantedLinks {
  const { values } = parseArgs({
    options: {
      client: { type: 'string' },
      port: { type: 'string' },
      host: { type: 'string' },
      memory: { type: 'boolean' },
      tables: { type: 'string' },
      tournaments: { type: 'string' },
      history: { type: 'string' },
      speed: { type: 'string' },
      seed: { type: 'string' },
      ahead: { type: 'string' },
      reentry: { type: 'string' },
      'debug-password': { type: 'string' },
      fault: { type: 'string', multiple: true },
      delay: { type: 'string' },
      dialect: { type: 'string' },
      help: { type: 'boolean' },
    },
  });
  // Stands before the checks below, so that --help also answers beside a bad number; an unknown
  // option has already thrown in parseArgs.
  if (values.help) {
    console.log(usage);
    process.exit(0);
  }
  type Count = 'port' | 'tables' | 'tournaments' | 'history' | 'speed' | 'ahead' | 'reentry' | 'delay';
  // Answers undefined for an option that was left out, so that the caller can choose the default.
  // The least value itself is allowed: --port 0 passes, --tables 0 doesn't.
  const readNumber = (name: Count, least: number): number | undefined => {
    const text = values[name];
    const number = Number(text);
    if (text === undefined) return undefined;
    // Asking for "not at least" also refuses NaN, which fails every comparison: "abc" is caught
    // here. Only the speed may be a fraction, such as 2.5.
    if (!(number >= least) || (name !== 'speed' && !Number.isInteger(number))) {
      throw new Error(`--${name} can't be "${text}".`);
    }
    return number;
  };
  const debugPassword = values['debug-password'];
  // An option left out is undefined and passes; an empty text is refused, so that it is taken
  // neither for a password nor for none.
  if (debugPassword === '') throw new Error("--debug-password can't be empty.");
  // Zero and undefined must stay different when this becomes milliseconds below, and && keeps them
  // so: 0 stays 0, undefined stays undefined, 30 becomes 30,000.
  const reentrySeconds = readNumber('reentry', 0);
  // With -Infinity as the least value the clock may also run behind: --ahead=-20 gives -20,000 ms.
  const aheadMs = (readNumber('ahead', -Infinity) ?? 0) * 1000;
  // Zero means the same as leaving it out, since no delay function is made then. With 200, each
  // call of that function gives a new number from 0 to just below 200.
  const delayMs = readNumber('delay', 0);
  // The accounts are opened last, so that a bad value throws before their file is opened and
  // locked.
  return {
    clientFolder: values.client,
    host: values.host,
    seed: values.seed,
    port: readNumber('port', 0) ?? defaultPorts,
    tables: [...planTables(readNumber('tables', 1) ?? DEFAULT_TABLE_COUNT), ...planPools()],
    tournaments: [...eveningProgramme, ...planSmallTournaments(readNumber('tournaments', 0) ?? 0)],
    history: readNumber('history', 0),
    hasChatRegulars: true,
    speed: readNumber('speed', 0.1),
    clock: { ...systemClock, now: () => systemClock.now() + aheadMs },
    reentryMs: reentrySeconds && reentrySeconds * 1000,
    debugPassword,
    faults: (values.fault ?? []).map(readFault),
    speech: {
      delay: delayMs ? () => Math.random() * delayMs : undefined,
      dialect: values.dialect === undefined ? undefined : readDialect(values.dialect),
    },
    accounts: values.memory ? undefined : openAccounts(),
  };
}

/** A second server can be played at as well, but two can't keep the same accounts. */
function openAccounts(): AccountFile | undefined {
  try {
    return new AccountFile(join(getDataFolder(), 'practice-accounts.json'));
  } catch (error) {
    // Only accounts that are in use lead to a server without them, as with --memory. Any other
    // error goes up and ends the start, so that nobody plays on believing his account is kept.
    if (!(error instanceof AccountsInUseError)) throw error;
    console.warn(`${error.message}\nThis server forgets its accounts when it ends.`);
    return undefined;
  }
}

/**
 * Follows the custom of each platform. A folder named by the environment goes before the usual
 * place below the home folder.
 */
function getDataFolder(): string {
  const home = homedir();
  if (platform() === 'darwin') return join(home, 'Library', 'Application Support', 'Velmora Poker');
  if (platform() === 'win32') return join(process.env.APPDATA ?? join(home, 'AppData', 'Roaming'), 'Velmora Poker');
  return join(process.env.XDG_DATA_HOME ?? join(home, '.local', 'share'), 'velmora-poker');
}

// Whoever read the log has gone. Each complaint about it would bring the next one.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {});

try {
  const options = readOptions();
  const server = await startPracticeServer(options);
  // This copies undefined as well: without --delay or --dialect that field of the script is set to
  // undefined.
  Object.assign(server.faults, options.speech);
  // Faults are queued in the order in which they were given on the command line.
  for (const fault of options.faults) planFault(server, fault);
  const welcome = options.clientFolder
    ? `Velmora Poker is ready: open ${server.url} and play. It is all play money.`
    : `The practice server listens at ${server.url}, for a client that this machine serves at another port.`;
  // One callback that fails, of a timer or a socket, must not end the evening for everybody.
  process.on('uncaughtException', (error) => console.error('Something failed:', error));
  // The exit waits for the server to stop, so that its shutdown isn't cut off halfway.
  const stop = (): void => void server.stop().then(() => process.exit(0));
  // The handler is gone after its first call, so a second Ctrl+C ends the program at once if
  // stopping takes too long.
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
  // The terminal was closed.
  process.once('SIGHUP', stop);
  console.log(`\n  ${welcome}\n`);
} catch (error) {
  // Only the port in use gets words of its own, which name the way out; other errors are shown by
  // their message alone, without a stack.
  const { code, message } = error as NodeJS.ErrnoException;
  console.error(code === 'EADDRINUSE' ? 'This port is in use. Name another one with --port.' : message);
  // Setting an exit code wouldn't be enough here, as a server that has half started could keep the
  // program alive.
  process.exit(1);
}
