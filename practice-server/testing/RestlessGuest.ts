/*
 * Sends a server random requests over a guest's link, many of them repeated or altered. Each step
 * may first reconnect, then trims what was heard, answers a turn if one was asked, and sends one
 * more request of a random sort. Cash requests are remembered so that they can be sent again under
 * the same id, also after a reconnect. The last step leaves the tables and cancels the quick joins
 * that are still reported.
 */
import { toDollars } from '../ground/money';
import { randomBelow, type Random } from '../poker/random';
import type { Pool } from '../pools/Pool';
import type { Evening, Guest } from './Evening';

type Request = [name: string, data: Record<string, unknown>];

const FRAMES_REMEMBERED = 60;

/** Asks for everything at any time, without a plan, and for many things again. */
export class RestlessGuest {
  private readonly roomIds: readonly string[];
  private readonly pools: readonly Pool[];
  private guest: Guest;
  private requests = 0;
  /** What has moved money, or was to. */
  private readonly sent: Request[] = [];

  constructor(
    private readonly name: string,
    evening: Evening,
    private readonly random: Random,
  ) {
    // Tables and pools are listed once, so after a restart the new server is asked by the ids of
    // the first.
    this.roomIds = [...evening.room.tables.keys()];
    this.pools = [...evening.room.quickJoins.pools.values()];
    this.guest = evening.connect();
    this.guest.say('authentication/login', { username: name, password: 'secret' });
  }

  /** With a new link, also to a server that was started anew. */
  comeBack(evening: Evening): void {
    // The token has to be read before the guest is replaced, because the new one has not logged in
    // yet.
    const token = this.guest.last('authentication/loginSuccess').sessionToken;
    this.guest.link.closed();
    this.guest = evening.connect();
    this.guest.say('authentication/loginWithToken', { token });
  }

  act(evening: Evening): void {
    if (this.guest.isCutOff || this.random() < 0.01) this.comeBack(evening);
    const { told } = this.guest;
    // The first frame stays, and the oldest after it go: of 75 frames, 15 are cut from index 1 on,
    // which leaves 60.
    if (told.length > FRAMES_REMEMBERED) told.splice(1, told.length - FRAMES_REMEMBERED);
    if (this.guest.all('room/playerTurn').length > 0) this.answerTurn();
    // One roll decides: 30% repeat, 20% tournament, 50% something new.
    const chance = this.random();
    if (chance < 0.3) this.repeat();
    else if (chance < 0.5) this.playTournament(evening);
    else this.askForSomething();
  }

  /** Wants nothing more, but the money back. */
  goHome(evening: Evening): void {
    this.comeBack(evening);
    // Every known table is left, whether he sits there or not.
    for (const roomId of this.roomIds) this.guest.say('room/leave', { roomId, leaveIntentId: this.createId() });
    this.guest.say('room/quickJoinStatus', { allPools: true });
    // The snapshot is read at once, without waiting, so the answer must have come by the time the
    // question is sent.
    for (const { requestId, quickJoinGroupId } of this.guest.last('room/quickJoinSnapshot').participations) {
      this.guest.say('room/quickJoinCancel', { requestId, quickJoinGroupId });
    }
  }

  private answerTurn(): void {
    const { availableActions } = this.guest.last('room/playerTurn');
    const { type, minAmount } = this.pick(availableActions);
    this.guest.act(type, minAmount);
  }

  private askForSomething(): void {
    const roomId = this.pick(this.roomIds);
    const requestId = this.createId();
    const seatIndex = randomBelow(6, this.random);
    const { id: quickJoinGroupId, settings } = this.pick(this.pools);
    // The third choice is beyond the pool's limit: with a maximum of 100 it asks for 200.
    const buyInAmount = toDollars(this.pick([settings.minBuyIn, settings.maxBuyIn, 2 * settings.maxBuyIn]));
    const leave: Request[] = [
      ['leave', { roomId, leaveIntentId: requestId }],
      ['stand', { roomId }],
    ];
    // There are eight entries, or ten with the two ways to leave, so leaving or standing comes up
    // in 0.3 × 2/10, or 6%, of the calls.
    const [name, data] = this.pick<Request>([
      ['quickJoin', { requestId, quickJoinGroupId, buyInAmount }],
      ['quickJoin', { requestId, quickJoinGroupId, buyInAmount }],
      ['sit', { requestId, roomId, buyInAmount, seatIndex, postOrWaitChoice: this.pick(['post', 'wait']) }],
      ['balanceUpdate', { requestId, roomId, amount: buyInAmount }],
      ['topUpAlways', { requestId, roomId }],
      ...(this.random() < 0.3 ? leave : []),
      ['join', { roomId }],
      ['rejoinNextHand', { roomId, userId: '-' }],
      ['quickJoinStatus', { allPools: true }],
    ]);
    // It is noted before it is sent. Tournament requests aren't noted, so they are never repeated.
    this.sent.push([name, data]);
    this.guest.say(`room/${name}`, data);
  }

  /** Buys all the chips that are offered there, and looks at any of its tables. */
  private playTournament({ room }: Evening): void {
    const { all, rooms } = room.tournaments;
    if (all.length === 0) return;
    const { gameId } = this.pick(all).terms;
    const requestId = this.createId();
    // The tables are those of all tournaments, not just of the chosen one; with three tables,
    // buying chips has two chances in five.
    const [name, data] = this.pick<Request>([
      ['tournament/rebuyAccept', { gameId, requestId }],
      ['tournament/addonAccept', { gameId, requestId }],
      ...[...rooms.keys()].map((roomId): Request => ['room/join', { roomId }]),
    ]);
    this.guest.say(name, data);
  }

  /** Or asks what became of it, or takes it back, or means another amount by it. */
  private repeat(): void {
    if (this.sent.length === 0) return;
    const [name, data] = this.pick(this.sent.slice(-10));
    const { requestId } = data;
    // Spread order matters: a cancel keeps the request's own pool and falls back to the first,
    // while a status question names the first pool regardless. Both amount fields are set to 70
    // because seats and top-ups use different ones.
    const [again, changed] = this.pick<Request>([
      [name, data],
      [name, { ...data, buyInAmount: 70, amount: 70 }],
      ['quickJoinCancel', { quickJoinGroupId: this.pools[0]!.id, ...data }],
      ['quickJoinStatus', { quickJoinGroupId: this.pools[0]!.id, requestId }],
      ['cashRecoveryStatus', { queryId: 'q', requestId }],
      ['balanceUpdateStatus', { roomId: this.roomIds[0], requestId }],
    ]);
    this.guest.say(`room/${again}`, changed);
  }

  /**
   * The counter outlives reconnects, so a new request never takes the id of an old one.
   */
  private createId(): string {
    this.requests += 1;
    return `${this.name}-${this.requests}`;
  }

  /**
   * An empty list would give undefined in spite of the type, so callers check lists that can be
   * empty first.
   */
  private pick<T>(choices: readonly T[]): T {
    return choices[randomBelow(choices.length, this.random)]!;
  }
}
