import { vi } from 'vitest';
import { GivenUpRequests } from '../accounts/GivenUpRequests';
import type { FaultScript } from '../links/FaultScript';
import { dialects, type DialectName } from '../links/dialects';
import { LATE_MS } from '../links/dialects/lateAnswers';
import { randomBelow, type Random } from '../poker/random';

export const LONGEST_WAY_MS = 800;
/** By then a player has read what came of his wish, even if an offer ended with his yes under way. */
export const LONGEST_ANSWER_MS = 5_000;

/** How server and clients talk in a long run: as ever, over slow links, or in another dialect. */
export type Speech = 'plainly' | 'slowly' | DialectName;

/** In which the server doesn't say that a lost request comes to nothing. */
const withoutPromises: readonly Speech[] = ['unknownRequests', 'missingRequests'];
/** In which some questions about money have to be asked many times. */
const withLongWaits: readonly Speech[] = [...withoutPromises, 'lateAnswers', 'lateRecords', 'pendingJoins'];

export function speak(faults: FaultScript, speech: Speech, random: Random): void {
  if (speech === 'slowly') faults.delay = () => randomBelow(LONGEST_WAY_MS, random);
  else if (speech !== 'plainly') faults.dialect = dialects[speech].create();
  // Should such a request still come, it is carried out.
  if (withoutPromises.includes(speech)) vi.spyOn(GivenUpRequests.prototype, 'add').mockImplementation(() => {});
}

/** Long enough for every open question about money to be asked again. */
export function getCalmMs(speech: Speech): number {
  return withLongWaits.includes(speech) ? 450_000 : 150_000;
}

/** Until everybody has heard what was said last. `pass`: time, in which nobody acts. */
export async function hearOut(faults: FaultScript, pass: (durationMs: number) => Promise<void>): Promise<void> {
  const { delay } = faults;
  faults.delay = undefined;
  await pass(LATE_MS + LONGEST_WAY_MS);
  faults.delay = delay;
}
