/*
 * Slows down each sample hand and checks that its pauses are long enough and that the result is
 * still a valid replay.
 */
import { expect, test } from 'vitest';
import { validateHandReplay } from '../../src/replay/document/validateHandReplay';
import { giveTimeToRead } from './giveTimeToRead';
import { findSampleHands } from './sampleHands';

const getPauses = (timeline: readonly { atMs: number }[]): number[] =>
  timeline.slice(1).map(({ atMs }, index) => atMs - timeline[index]!.atMs);

test('each event of a hand but its start stays for two seconds, or for as long as it did', () => {
  for (const { replay } of findSampleHands()) {
    const slower = giveTimeToRead(replay);
    // The pause after the start is set apart, because it must stay as it was even when shorter
    // than two seconds.
    const [startMs, ...pauses] = getPauses(replay.timeline);
    expect(getPauses(slower.timeline)).toEqual([startMs, ...pauses.map((pause) => Math.max(2_000, pause))]);
    expect(validateHandReplay(slower)).toMatchObject({ ok: true });
  }
});
