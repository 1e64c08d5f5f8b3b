/*
 * Lists hands for the replay page and turns the chosen one into a replay document. Samples come
 * ready made, while a player's own hand is written as a replay only when it is opened. Both pass
 * through giveTimeToRead before they are answered.
 */
import type { AccountBook } from '../accounts/AccountBook';
import { toDollars } from '../ground/money';
import { name, record } from '../ground/readers';
import type { HandHistory } from '../history/HandHistory';
import type { HandRecord } from '../history/HandRecord';
import { writeHandReplay } from '../history/writeHandReplay';
import { giveTimeToRead } from './giveTimeToRead';
import { PageRefusal, type PageActions } from './pageActions';
import { findSampleHands } from './sampleHands';

export interface ReplayDeskPorts {
  readonly book: AccountBook;
  readonly hands: HandHistory;
}

/** Whoever comes without an account sees the samples. */
export const GUEST_ID = '';
/**
 * Limits only what is listed: open searches all of the player's hands, so one that has dropped off
 * the list can still be opened by its id.
 */
const HANDS_LISTED = 50;

const readWish = record({ id: name });

/** Hands for the client's replay page: samples for everybody, and each player's own. */
export class ReplayDesk {
  constructor(private readonly ports: ReplayDeskPorts) {}

  readonly actions: PageActions = {
    look: (userId) => ({
      samples: findSampleHands().map(({ id, title }) => ({ id, title })),
      hands: this.listHands(userId).slice(-HANDS_LISTED).reverse().map(describeHand),
    }),
    open: (userId, wish, serverAddress) => {
      const { id } = readWish(wish) ?? {};
      const sample = findSampleHands().find((candidate) => candidate.id === id);
      if (sample) return giveTimeToRead(sample.replay);
      // Searches the visitor's own hands alone, so the id of somebody else's hand is refused like
      // one that does not exist.
      const hand = this.listHands(userId).find((candidate) => candidate.id === id);
      if (!hand) throw new PageRefusal('This hand is no longer there.');
      const { avatarUrl, profile, username } = this.ports.book.get(userId);
      const owner = { username, avatarUrl, countryCode: profile?.countryCode };
      return giveTimeToRead(writeHandReplay(hand, owner, serverAddress));
    },
  };

  private listHands(userId: string): HandRecord[] {
    return userId === GUEST_ID ? [] : this.ports.hands.list(userId);
  }
}

/**
 * The net is what the hand changed: from 10,000 to 12,550 cents is 25.5 dollars, and a loss is
 * negative.
 */
function describeHand({ id, roomName, startedAt, before, after, cards }: HandRecord) {
  return { id, roomName, startedAt, cards, net: toDollars(after - before) };
}
