import { vi } from 'vitest';
import { GivenUpRequests } from '../accounts/GivenUpRequests';
import type { FaultScript } from '../links/FaultScript';
import { dialects, type DialectName } from '../links/dialects';
import { randomBelow, type Random } from '../poker/random';

export const LONGEST_WAY_MS = 800;

/** How server and clients talk in a long run: as ever, over slow links, or in another dialect. */
export type Speech = 'plainly' | 'slowly' | DialectName;

export function speak(faults: FaultScript, speech: Speech, random: Random): void {
  if (speech === 'slowly') faults.delay = () => randomBelow(LONGEST_WAY_MS, random);
  else if (speech !== 'plainly') faults.dialect = dialects[speech].create();
  // What the server doesn't promise, it doesn't keep either: should such a request still come, it is carried out.
  if (speech === 'unknownRequests' || speech === 'missingRequests')
    vi.spyOn(GivenUpRequests.prototype, 'add').mockImplementation(() => {});
}

/** Until everybody has heard what was said last. `pass`: time, in which nobody acts. */
export async function hearOut(faults: FaultScript, pass: (durationMs: number) => Promise<void>): Promise<void> {
  const { delay } = faults;
  faults.delay = undefined;
  await pass(2 * LONGEST_WAY_MS);
  faults.delay = delay;
}
