import type { HandReplayDocument } from '../../src/replay/document/HandReplayDocument';

const READING_MS = 2_000;

/** Blinds and cards follow each other faster than a newcomer reads what is said of them. Longer pauses stay as they were. */
export function giveTimeToRead(replay: HandReplayDocument): HandReplayDocument {
  let delayMs = 0;
  const timeline = replay.timeline.map((entry, index, entries) => {
    const last = entries[index - 1];
    const pauseMs = entry.atMs - (last?.atMs ?? -READING_MS);
    // The start of a hand says nothing, and its cards follow at once.
    if (last?.event.kind !== 'handStarted') delayMs += Math.max(0, READING_MS - pauseMs);
    return { ...entry, atMs: entry.atMs + delayMs };
  });
  return { ...replay, timeline, timing: { ...replay.timing, durationMs: replay.timing.durationMs + delayMs } };
}
