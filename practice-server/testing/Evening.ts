import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { ServerMessages } from '../../src/protocol/messages';
import type { Account } from '../accounts/Account';
import { MemoryStorage } from '../accounts/AccountFile';
import { toCents } from '../ground/money';
import type { Link } from '../links/Link';
import { PracticeRoom, type OpenLink, type PracticeRoomOptions } from '../room/PracticeRoom';
import type { Table } from '../tables/Table';
import { holdemTable } from '../tables/TableSettings';
import { hideQuickly } from './hideQuickly';

type ServerEventName = {
  [T in keyof ServerMessages & string]: `${T}/${keyof ServerMessages[T] & string}`;
}[keyof ServerMessages & string];

type DataOf<Name extends ServerEventName> = Name extends `${infer T}/${infer E}`
  ? T extends keyof ServerMessages
    ? E extends keyof ServerMessages[T]
      ? ServerMessages[T][E]
      : never
    : never
  : never;

export interface ToldFrame {
  name: string;
  data: Record<string, unknown>;
}

/** Blinds of one and two dollars, and nobody there. */
export const emptyTable = holdemTable({ roomId: 't1', name: 'Oak', bots: { least: 0, most: 0 } }, 100, 200);

/**
 * What an account is worth, in cents: its wallet, its seats, its bets in hands that are not decided yet, and what it
 * has paid for seats that it still waits for and for tournaments that still go on.
 */
export function countMoney({ entries, wallet, stays, openBets, records }: Account): number {
  const waiting = records.filter((record) => record.active && record.participationState === 'queued');
  const elsewhere = [
    ...stays.map((stay) => stay.stack),
    ...openBets.map((bet) => bet.amount),
    ...entries.map((entry) => entry.paid),
    ...waiting.map((record) => toCents(record.amount)!),
  ];
  return elsewhere.reduce((sum, cents) => sum + cents, wallet);
}

/** A practice room whose clock and players are in the hands of a test. */
export class Evening {
  readonly clock: FakeTimers;
  readonly room: PracticeRoom;

  constructor(options: Partial<PracticeRoomOptions> & { clock?: FakeTimers } = {}) {
    this.clock = options.clock ?? new FakeTimers();
    const defaults = {
      tables: [emptyTable],
      storage: new MemoryStorage(),
      seed: 'evening',
      speed: 1,
      hidePassword: hideQuickly,
    };
    this.room = new PracticeRoom({ ...defaults, ...options, clock: this.clock });
    this.room.open();
  }

  get table(): Table {
    return this.room.tables.values().next().value!.table;
  }

  connect(isAlive = true, ipAddress = '127.0.0.1'): Guest {
    return new Guest(this.room, isAlive, ipAddress);
  }

  /** Signed in, and at the first table. */
  invite(username: string): Guest {
    const guest = this.connect();
    guest.say('authentication/login', { username, password: 'secret' });
    guest.say('room/join', { roomId: this.table.settings.roomId });
    return guest;
  }

  seat(username: string, seatIndex: number, buyInAmount = 200): Guest {
    const guest = this.invite(username);
    const { roomId } = this.table.settings;
    guest.say('room/sit', { roomId, seatIndex, buyInAmount, requestId: `${username}-sits` });
    return guest;
  }

  /** Bots bring money of their own, and take some with them. */
  keepBotsAway(): void {
    for (const { crowd } of this.room.tables.values()) {
      crowd.close();
      crowd.look = () => {};
    }
  }

  /** Until the next hand has begun. */
  startHand(): void {
    const hand = this.table.hand;
    while (this.table.hand === hand) this.clock.advance(100);
  }
}

/** One client, frame by frame. */
export class Guest {
  told: ToldFrame[] = [];
  isCutOff = false;
  readonly link: OpenLink;

  constructor(room: PracticeRoom, isAlive: boolean, ipAddress: string) {
    const link: Link = {
      send: (text) => {
        if (text === 'pong') return;
        const { type, event, data } = JSON.parse(text) as { type: string; event: string; data: ToldFrame['data'] };
        this.told.push({ name: `${type}/${event}`, data });
      },
      close: () => {
        this.isCutOff = true;
      },
      probe: (answer) => answer(isAlive),
      serverAddress: 'http://localhost/',
      ipAddress,
      userAgent: 'test',
    };
    this.link = room.connect(link);
  }

  get userId(): string {
    return this.last('authentication/loginSuccess').id;
  }

  get wallet(): number {
    const changes = this.told.filter((frame) => frame.name === 'player/walletBalanceUpdate');
    return (changes.at(-1)?.data.amount ?? this.last('authentication/loginSuccess').balance) as number;
  }

  say(name: string, data: unknown): void {
    const [type, event] = name.split('/');
    this.link.receive(JSON.stringify({ type, event, data }));
  }

  all<Name extends ServerEventName>(name: Name): DataOf<Name>[] {
    return this.told.filter((frame) => frame.name === name).map((frame) => frame.data as DataOf<Name>);
  }

  last<Name extends ServerEventName>(name: Name): DataOf<Name> {
    const data = this.all(name).at(-1);
    if (!data) throw new Error(`${name} was never sent. Sent: ${this.told.map((frame) => frame.name).join(', ')}`);
    return data;
  }

  /** Answers the last turn that the server has asked for. */
  act(action: string, amount = 0): void {
    const { availableActions: _, playerId, stateVersion: __, ...turn } = this.last('room/playerTurn');
    this.say('room/playerTurnResponse', { ...turn, action, amount, userId: playerId });
  }
}
