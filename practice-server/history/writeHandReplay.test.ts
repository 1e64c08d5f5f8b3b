/*
 * Invents 600 hands from a fixed seed, writes a replay of each and has the client's own validator
 * judge it. It also compares the final stacks with the stored ones and makes sure the sample held
 * the difficult cases.
 */
import { expect, test } from 'vitest';
import { validateHandReplay } from '../../src/replay/document/validateHandReplay';
import { seededRandom } from '../poker/random';
import { UNTIL_DONE } from '../testing/longRuns';
import type { HandStory } from './HandRecord';
import { inventHands } from './inventHands';
import { writeHandReplay } from './writeHandReplay';

test(
  'writes every hand of a long past so that the replay page accepts it, to the last cent',
  () => {
    // Pairs of event kind and number of pots, to prove at the end that all-in hands with one and
    // with three pots came up.
    const kinds = new Set<string>();
    const ann = { username: 'Ann', avatarUrl: './images/avatar/wizard.webp', countryCode: 'EE' };
    for (const record of inventHands(600, seededRandom('replays'), Date.parse('2026-05-01T12:00:00Z'))) {
      const replay = writeHandReplay(record, ann, 'http://localhost:4600/');
      expect(validateHandReplay(replay), JSON.stringify(record)).toMatchObject({ ok: true });

      const faces = new Map(replay.players.map(({ avatarUrl, displayName }) => [displayName, avatarUrl]));
      expect(faces.get('Ann')).toBe('http://localhost:4600/images/avatar/wizard.webp');
      expect([...faces.values()]).not.toContain(undefined);

      const { players } = JSON.parse(record.story) as HandStory;
      // Amounts are decimal strings, and 0.29 times 100 gives 28.999999999999996, so rounding is
      // needed to get whole cents back.
      const stacks = replay.timeline.at(-1)!.state.players.map(({ stack }) => Math.round(Number(stack) * 100));
      expect(stacks).toEqual(players.map(([, , , , after]) => after));
      for (const { event, state } of replay.timeline) kinds.add(`${event.kind} ${state.potLayers.length}`);
    }
    // The past has what makes hands hard to write down.
    expect([...kinds]).toEqual(
      expect.arrayContaining(['allInEquityUpdated 1', 'allInEquityUpdated 3', 'playerAction 1']),
    );
  },
  UNTIL_DONE,
);
