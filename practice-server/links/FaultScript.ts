import type { Dialect } from './dialects/Dialect';

/** What can happen to one frame on its way. */
export type Fault =
  /** It never arrives. */
  | 'lose'
  | 'twice'
  | 'late'
  /** The next frame of the same direction comes before it. */
  | 'overtaken'
  /** The link breaks, and the frame is lost with it. */
  | 'cutBefore'
  /** The frame arrives, and then the link breaks: nobody hears an answer. */
  | 'cutAfter';

export interface Frame {
  readonly direction: 'toServer' | 'toClient';
  readonly event: string;
  readonly data: Readonly<Record<string, unknown>>;
}

export interface PlannedFault {
  /** The next frame of this event has the fault. */
  readonly event: string;
  /** A function is called when the frame has arrived. */
  readonly fault: Fault | ((frame: Frame) => void);
}

/** Lets a test, or somebody who tries the client by hand, say what goes wrong on the links. */
export interface FaultScript {
  planned: PlannedFault[];
  /** For every frame for which nothing is planned; undefined: it arrives. */
  decide?: (frame: Frame) => Fault | undefined;
  lateMs: number;
  /** How long the next frame is under way, in milliseconds. Left out, no time at all. */
  delay?: () => number;
  /** Left out, the server speaks its own. */
  dialect?: Dialect;
}

const LATE_MS = 5_000;

export function createFaultScript(): FaultScript {
  return { planned: [], lateMs: LATE_MS };
}

/** Each planned fault happens once. */
export function takePlannedFault({ planned }: FaultScript, event: string): PlannedFault['fault'] | undefined {
  const index = planned.findIndex((fault) => fault.event === event);
  return index < 0 ? undefined : planned.splice(index, 1)[0]!.fault;
}
