/*
 * Listens to the chat of a whole evening, first to what was said before and then for half an hour
 * more. onMessage checks a link at the moment it is heard, because a tournament may have closed by
 * the end; the later expectations look at the conversation as a whole.
 */
import { expect, test } from 'vitest';
import { planTables } from '../tables/defaultTables';
import { Evening } from '../testing/Evening';
import { UNTIL_DONE } from '../testing/longRuns';
import { eveningProgramme } from '../tournaments/programme';
import type { ChatMessage } from './CommunityChat';

test(
  'whoever opens the chat finds a conversation that goes on, and its links lead somewhere',
  () => {
    const { clock, room } = new Evening({
      tables: planTables(4),
      tournaments: eveningProgramme,
      hasChatRegulars: true,
    });
    const heard: ChatMessage[] = [];
    const crowds: number[] = [];
    const onMessage = (message: ChatMessage): void => {
      heard.push(message);
      const { link } = message;
      if (link?.kind === 'table') expect(room.findTable(link.id)).toBeDefined();
      if (link?.kind === 'tournament')
        expect(room.tournaments.find(link.id)).toMatchObject({ isRegistrationOpen: true });
    };
    room.operator.chat.listen({ userId: 'ann', onMessage, onCrowd: (count) => crowds.push(count) }, 0);
    // One listener is no crowd: the regulars must be there before her.
    expect(crowds[0]).toBeGreaterThan(10);
    const earlier = heard.length;
    // Fewer than the twelve planned remarks, since one whose link finds no target is left out.
    expect(earlier).toBeGreaterThan(5);
    expect(Date.parse(heard.at(-1)!.sentAt)).toBeLessThanOrEqual(clock.now());

    clock.advance(30 * 60_000);
    expect(heard.length).toBeGreaterThan(earlier + 15);
    expect(new Set(heard.flatMap(({ link }) => link?.kind ?? []))).toEqual(new Set(['table', 'tournament']));
    const times = heard.map(({ sentAt }) => sentAt);
    // ISO times of one form sort as text in the order of time.
    expect(times).toEqual([...times].sort());
    room.close();
  },
  UNTIL_DONE,
);
