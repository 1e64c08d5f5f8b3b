/*
 * Keeps the chat alive with sixteen bots that hold prepared conversations in pairs. planRemarks
 * yields them one by one without end, each with its speaker and the pause before it. open
 * publishes the first twelve with times in the past, and waitForNext then takes one after the
 * other by the clock. A link is chosen only when the remark is said, so that it fits the tables
 * and tournaments of that moment.
 */
import type { Clock } from '../ground/clock';
import { toAmount, toDollars } from '../ground/money';
import { randomBelow, type Random } from '../poker/random';
import { BotPeople, type Person } from '../tables/people';
import type { Table } from '../tables/Table';
import type { Tournaments } from '../tournaments/Tournaments';
import type { ChatLink, CommunityChat } from './CommunityChat';
import { conversations, type Remark } from './smallTalk';

interface ChatRegularsPorts {
  readonly chat: CommunityChat;
  readonly clock: Clock;
  readonly random: Random;
  readonly tables: readonly Table[];
  readonly tournaments: Tournaments;
}

interface PlannedRemark extends Remark {
  readonly speaker: Person;
  /** Since the one before. */
  readonly pauseMs: number;
}

const REGULARS = 16;
const REMARKS_BEFORE_OPENING = 12;
const ANSWER_MS = { least: 6_000, most: 20_000 };
const SILENCE_MS = { least: 45_000, most: 120_000 };
/** Whoever reads of a tournament shall have the time to enter it. */
const TIME_TO_ENTER_MS = 180_000;

/** Bots that are always in the chat. They talk, and show each other where they play. */
export class ChatRegulars {
  private readonly remarks: Generator<PlannedRemark, never>;
  private readonly people: readonly Person[];
  /**
   * There is one pending timer at a time; clearing it ends the whole chain.
   */
  private timer: unknown = null;

  constructor(private readonly ports: ChatRegularsPorts) {
    const crowd = new BotPeople(ports.random, 'regular');
    this.people = Array.from({ length: REGULARS }, () => crowd.invite());
    this.remarks = planRemarks(this.people, ports.random);
  }

  /** Whoever comes first finds a conversation, too. */
  open(): void {
    const { chat, clock } = this.ports;
    // The regulars ignore what they hear; they listen in order to be counted in the crowd.
    for (const { userId } of this.people) chat.listen({ userId, onMessage: () => {}, onCrowd: () => {} }, 0);
    const earlier = Array.from({ length: REMARKS_BEFORE_OPENING }, () => this.remarks.next().value);
    // Going back by the sum of all pauses lets the last remark fall on the present. With pauses of
    // 60, 10 and 15 s, the remarks are dated 25 s ago, 15 s ago and now.
    let time = clock.now() - earlier.reduce((sum, { pauseMs }) => sum + pauseMs, 0);
    for (const remark of earlier) {
      time += remark.pauseMs;
      this.say(remark, time);
    }
    this.waitForNext();
  }

  close(): void {
    this.ports.clock.clearTimeout(this.timer);
  }

  private waitForNext(): void {
    const { clock } = this.ports;
    // Drawn before the wait, because the remark itself says how long the wait is.
    const remark = this.remarks.next().value;
    this.timer = clock.setTimeout(() => {
      this.say(remark, clock.now());
      this.waitForNext();
    }, remark.pauseMs);
  }

  private say({ shows, speaker, text }: PlannedRemark, time: number): void {
    const link = shows && (shows === 'table' ? this.findTable() : this.findTournament());
    // Without a fitting table or tournament the remark is dropped, as its text would point to
    // nothing; the conversation goes on with the next one.
    if (shows && !link) return;
    this.ports.chat.publish(speaker, { text, ...(link && { link }) }, time);
  }

  private findTable(): ChatLink | undefined {
    const { random, tables } = this.ports;
    // Somebody must be playing there and a seat must be free, so that a reader can join. Tables of
    // pools are left out.
    const lively = tables.filter(
      ({ players, settings }) => !settings.pool && players.length > 1 && players.length < settings.seats,
    );
    // An empty list has nothing at any index, so the answer is undefined then.
    const settings = lively[randomBelow(lively.length, random)]?.settings;
    return settings && { kind: 'table', id: settings.roomId, name: settings.name, meta: describeStakes(settings) };
  }

  private findTournament(): ChatLink | undefined {
    const { clock, tournaments } = this.ports;
    // Takes the first in the list that is open, needs no password and leaves more than three
    // minutes to enter.
    const next = tournaments.all.find(
      ({ isRegistrationOpen, terms }) =>
        isRegistrationOpen && terms.password === null && terms.startsAt > clock.now() + TIME_TO_ENTER_MS,
    );
    if (!next) return undefined;
    const { buyIn, gameId, name } = next.terms;
    return { kind: 'tournament', id: gameId, name, meta: buyIn === 0 ? 'Freeroll' : `$${toDollars(buyIn)} buy-in` };
  }
}

function* planRemarks(people: readonly Person[], random: Random): Generator<PlannedRemark, never> {
  const choosePause = ({ least, most }: typeof ANSWER_MS): number => least + randomBelow(most - least, random);
  // Begins with a random conversation and then takes them in order, starting over after the last.
  for (let turn = randomBelow(conversations.length, random); ; turn += 1) {
    const first = randomBelow(people.length, random);
    // The step from the first speaker is 1 to 15 among sixteen people, so nobody talks to himself:
    // first 14 and a draw of 3 give 18 % 16 = 2.
    const second = (first + 1 + randomBelow(people.length - 1, random)) % people.length;
    for (const [index, remark] of conversations[turn % conversations.length]!.entries()) {
      const speaker = people[index % 2 === 0 ? first : second]!;
      // The first remark of a conversation follows a silence of 45 to 120 s, each answer a pause
      // of 6 to 20 s.
      yield { ...remark, speaker, pauseMs: choosePause(index === 0 ? SILENCE_MS : ANSWER_MS) };
    }
  }
}

function describeStakes({ ante, bigBlind, game, money, smallBlind }: Table['settings']): string {
  // This game is described by its ante alone, the other by its two blinds.
  if (game === 'aof') return `AOF · ${toAmount(ante, money)} ${money.currency}`;
  return `Hold'em · ${toAmount(smallBlind, money)} / ${toAmount(bigBlind, money)} ${money.currency}`;
}
