/*
 * Takes what a player says, checks it and hands it to everyone who listens. A message enters
 * through the say action, passes the checks for length, content and pace, and publish then numbers
 * it, keeps it and tells the listeners. A new listener first hears the kept messages that it
 * missed and then joins the set; joining and leaving both make the crowd be counted again. The
 * messages and their numbers are held in memory.
 */
import type { AccountBook } from '../accounts/AccountBook';
import { Brake } from '../ground/Brake';
import { toIsoTime, type Clock } from '../ground/clock';
import { CHAT_MESSAGES, LONGEST_CHAT_MESSAGE } from '../ground/limits';
import { name, oneOf, optional, record, text } from '../ground/readers';
import type { Person } from '../tables/people';
import { PageRefusal, type PageActions } from './pageActions';

export interface ChatMessage {
  /** Counts up. */
  readonly id: number;
  readonly userId: string;
  readonly username: string;
  readonly avatarUrl: string;
  readonly text: string;
  readonly link?: ChatLink;
  readonly sentAt: string;
}

/** The way to something that the others can open, too. */
export interface ChatLink {
  readonly kind: 'table' | 'tournament' | 'game';
  readonly id: string;
  readonly name: string;
  readonly meta?: string;
}

/** A game of the casino that can be shown to the others. */
export type OfferedGame = Required<Omit<ChatLink, 'kind'>>;

export interface CommunityChatPorts {
  readonly book: AccountBook;
  readonly clock: Clock;
  findGames(title: string): readonly OfferedGame[];
}

/** Somebody who has the chat open. */
export interface ChatListener {
  readonly userId: string;
  onMessage(message: ChatMessage): void;
  onCrowd(playerCount: number): void;
}

const MESSAGES_KEPT = 200;

const readLink = record<ChatLink>({
  kind: oneOf(['table', 'tournament', 'game']),
  id: name,
  name,
  meta: optional(text),
});
const readSearch = record({ query: text });
const readWish = record<{ text: string; link?: ChatLink }>({ text, link: optional(readLink) });

/** What the players of this room say to each other. */
export class CommunityChat {
  private readonly brake: Brake;
  private readonly listeners = new Set<ChatListener>();
  private messages: readonly ChatMessage[] = [];
  /**
   * The first message gets 1, so a listener who knows nothing yet passes 0 and hears all that is
   * kept.
   */
  private lastId = 0;

  constructor(private readonly ports: CommunityChatPorts) {
    this.brake = new Brake(ports.clock, CHAT_MESSAGES);
  }

  readonly actions: PageActions = {
    look: (userId) => ({ userId }),
    games: (_userId, wish) => this.ports.findGames(readSearch(wish)?.query ?? ''),
    say: (userId, wish) => {
      const said = readWish(wish);
      const words = said?.text.trim() ?? '';
      if (!said || words.length > LONGEST_CHAT_MESSAGE) throw new PageRefusal('This message is too long.');
      if (!words && !said.link) throw new PageRefusal('There is nothing in this message.');
      // Asked last, so that a message refused for its length or emptiness does not count against
      // the player.
      if (!this.brake.allows(userId)) throw new PageRefusal('Slowly: give the others time to read.');
      // Name and picture come from the account, so a wish cannot speak for somebody else. The
      // trimmed text replaces the one that was sent.
      this.publish({ ...this.ports.book.get(userId), userId }, { ...said, text: words });
      return {};
    },
  };

  /** Tells what was said after that message, and from then on all that is said. Answers how to stop it. */
  listen(listener: ChatListener, lastKnownId: number): () => void {
    for (const message of this.messages) {
      // The picture that its player had then may be gone.
      const { avatarUrl } = this.ports.book.find(({ id }) => id === message.userId) ?? message;
      if (message.id > lastKnownId) listener.onMessage({ ...message, avatarUrl });
    }
    // Joins only after the kept messages were told. There is no await in between, so a message
    // can’t slip through or be heard twice.
    this.listeners.add(listener);
    this.countCrowd();
    return () => {
      this.listeners.delete(listener);
      this.countCrowd();
    };
  }

  countWindows(userId: string): number {
    return [...this.listeners].filter((listener) => listener.userId === userId).length;
  }

  publish(
    { avatarUrl, userId, username }: Person,
    said: { text: string; link?: ChatLink },
    time = this.ports.clock.now(),
  ): void {
    this.lastId += 1;
    const message = { id: this.lastId, userId, username, avatarUrl, sentAt: toIsoTime(time), ...said };
    // Makes a new array, so that a loop in listen goes on over the messages it began with. Beyond
    // the limit the oldest fall out.
    this.messages = [...this.messages, message].slice(-MESSAGES_KEPT);
    for (const listener of this.listeners) listener.onMessage(message);
  }

  private countCrowd(): void {
    // Two windows of one player and one of another make a crowd of 2, though three listeners are
    // told.
    const playerCount = new Set([...this.listeners].map(({ userId }) => userId)).size;
    for (const listener of this.listeners) listener.onCrowd(playerCount);
  }
}
