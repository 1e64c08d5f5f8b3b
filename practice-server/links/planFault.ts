/*
 * Turns a text such as "sit=lose" into a fault that waits in the server's script for a message of
 * that event. readFault checks the name against the table of faults, and planFault appends the
 * result to the queue. Six of the names go there as they are, while the other three become
 * functions that act on the server itself.
 */
import type { Fault, FaultScript, PlannedFault } from './FaultScript';

/** What can be asked for by name, when somebody tries the client by hand. */
const faults: Record<Fault | 'restart' | 'slowRestart' | 'closePool', string> = {
  lose: 'it never arrives',
  twice: 'it arrives twice',
  late: 'it arrives five seconds late',
  overtaken: 'the next message of its direction comes before it',
  cutBefore: 'the link breaks, and it is lost',
  cutAfter: 'it arrives, then the link breaks',
  restart: 'it arrives, then the server breaks down and starts anew',
  slowRestart: 'the same, and for its first seconds it lets nobody to a table',
  closePool: 'it arrives, then the pool that it names is switched off',
};

/** Longer than a client takes to come back. */
const SLOW_START_MS = 8_000;

export const faultUsage = Object.entries(faults)
  .map(([name, meaning]) => `${' '.repeat(22)}${name.padEnd(13)}${meaning}\n`)
  .join('');

export interface WantedFault {
  readonly event: string;
  readonly name: keyof typeof faults;
}

/** What of the server a fault may need. */
interface FaultyServer {
  readonly faults: FaultScript;
  readonly room: {
    readonly quickJoins: { setOpen(poolId: string, isOpen: boolean): void };
    keepTablesShut(durationMs: number): void;
  };
  restart(): Promise<void>;
}

/** "quickJoin=cutAfter" */
export function readFault(text: string): WantedFault {
  const [event = '', name = ''] = text.split('=');
  // Object.hasOwn keeps out inherited names such as "toString", so the cast below holds.
  if (!event || !Object.hasOwn(faults, name)) throw new Error(`--fault can't be "${text}".`);
  return { event, name: name as WantedFault['name'] };
}

export function planFault(server: FaultyServer, { event, name }: WantedFault): void {
  server.faults.planned.push({ event, fault: toFault(server, name) });
}

function toFault(server: FaultyServer, name: WantedFault['name']): PlannedFault['fault'] {
  if (name === 'restart') return () => void server.restart();
  // server.room is read only when the restart is done, so the call reaches the room that the
  // server has by then.
  if (name === 'slowRestart') return () => void server.restart().then(() => server.room.keepTablesShut(SLOW_START_MS));
  if (name !== 'closePool') return name;
  return ({ data }) => server.room.quickJoins.setOpen(String(data.quickJoinGroupId), false);
}
