/*
 * Decides whether a player may take a seat or add chips at a cash table, has the CashBook record
 * the money and tells the player the outcome. Buying a seat and topping up run in the same order:
 * a request id already in the book gets its recorded outcome, otherwise the amount is turned into
 * cents and checked, and then either a refusal is told or the book is written first and the table
 * changed after it. Only the given-up request ids and the brake on refusals are kept here;
 * wallets, stays and past requests belong to the CashBook. Amounts are compared in cents and
 * converted when they go into a message.
 */
import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { ClientMessages, ServerMessages } from '../../src/protocol/messages';
import type { CashBook, CashRequest } from '../accounts/CashBook';
import { GivenUpRequests } from '../accounts/GivenUpRequests';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { REFUSED_PURCHASES } from '../ground/limits';
import { getRate, toAmount, toCents, toDollars, type Money } from '../ground/money';
import type { Session } from '../links/Session';
import type { Person } from '../tables/people';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Limits } from '../tables/StackCare';
import type { SeatRefusal, Table } from '../tables/Table';
import { tellAtTable } from './tableNotices';

type RoomMessages = ClientMessages['room'];

/** Where players buy seats and chips. A request that comes again gets the answer of the first time. */
export class CashDesk {
  /**
   * Ids whose players have been told 'notReceived'. Both sit and topUp look here, so that a copy
   * which turns up late is refused instead of being paid for.
   */
  private readonly givenUp = new GivenUpRequests();
  /**
   * Shared by seats and top-ups and counted by network address, so refusals of both kinds add up,
   * also across several accounts on one address.
   */
  private readonly refusals: Brake;

  constructor(
    private readonly cash: CashBook,
    private readonly getPerson: (userId: string) => Person,
    clock: Clock,
  ) {
    this.refusals = new Brake(clock, REFUSED_PURCHASES);
  }

  /** A request that never arrived, and of which its player is told so. */
  giveUp(userId: string, requestId: string): void {
    this.givenUp.add(userId, requestId);
  }

  // Seats

  offerSeat(session: Session, table: Table, seatIndex: number): void {
    const { roomId, money } = table.settings;
    // Where the server hands out the seats, the table is not even asked.
    const reason = isSeatedByServer(table) ? 'invalidSit' : table.getSeatRefusal(session.userId, seatIndex);
    if (reason) {
      session.tell('room', 'sitFailed', { roomId, reason });
      return;
    }
    // Comes after the refusal check, so that a seat is kept only for somebody who could take it,
    // and before the options go out, so that it is held while he chooses.
    table.keepForPerson(session.userId, seatIndex);
    // Without running blinds there is nothing to choose: requiresChoice is false, and
    // postOrWaitOptions is absent altogether, because spreading false adds no field.
    const { hasRunningBlinds } = table;
    session.tell('room', 'sitOptionsResponse', {
      roomId,
      seatIndex,
      buyInLimits: toWireLimits(this.getBuyIn(session.userId, table), money),
      gameState: {
        isGameActive: table.hand !== null,
        requiresChoice: hasRunningBlinds,
        ...(hasRunningBlinds && { postOrWaitOptions: table.entryPost }),
      },
      currency: money.currency,
      currencyType: money.currencyType,
      exchangeRate: getRate(money),
      exchangeCurrencyValue: getRate(money),
    });
  }

  sit(session: Session, table: Table | undefined, message: RoomMessages['sit']): void {
    const { requestId, roomId, seatIndex, buyInAmount, postOrWaitChoice } = message;
    const { userId } = session;
    // Has to come before every rule. The first copy may already have taken the seat and the money,
    // so the rules would judge the second against a state that the first has changed.
    const known = requestId && this.cash.findRequest(userId, requestId);
    if (known) {
      this.answerSeat(session, table, known);
      return;
    }
    const money = table?.settings.money;
    const amount = toCents(buyInAmount, money);
    // A missing table and an amount that cannot be read both end as 'invalidSit', so past the
    // refusal branch there is a table and a real amount.
    const rule = amount !== null && table ? this.getSeatRefusal(userId, table, seatIndex, amount) : 'invalidSit';
    // 'notReceived' goes before whatever the rules say, because the player has already been told
    // exactly that.
    const reason = this.givenUp.has(userId, requestId ?? '') ? 'notReceived' : rule;
    const request = { userId, requestId, roomId, amount: amount ?? 0, money };
    if (reason || !table) {
      // Once the brake holds, the link is closed and the refusal is neither recorded nor told.
      if (!this.mayRefuse(session)) return;
      // The refusal goes into the book under its id, so that a repeat finds it even if the seat or
      // the wallet would allow the purchase by then. The zero that stands in for an unreadable
      // amount is kept out of the book.
      if (requestId && amount !== null && amount >= 0) this.cash.refuseAdmission(request, reason ?? 'invalidSit');
      this.refuseSeat(session, roomId, reason ?? 'invalidSit', requestId);
      return;
    }
    const { hasRunningBlinds } = table;
    // The book comes first because the seat needs what it returns: the stack and the id of the
    // stay, under which later top-ups are booked.
    const stay = this.cash.admit(request, seatIndex);
    // Any choice but 'wait', also none at all, counts as posting. Without running blinds both
    // flags are false, whatever the message says.
    table.takeSeat(this.getPerson(userId), {
      seat: seatIndex,
      stack: stay.stack,
      stayId: stay.id,
      waitsForBigBlind: hasRunningBlinds && postOrWaitChoice === 'wait',
      postsToEnter: hasRunningBlinds && postOrWaitChoice !== 'wait',
    });
    this.confirmSeat(session, table, roomId);
  }

  // Chips for a seated player

  offerTopUp(session: Session, table: Table): void {
    const { money, roomId } = table.settings;
    const player = table.findPlayer(session.userId);
    // Somebody without a seat gets limits of zero and so the same answer as a player whose stack
    // has no room left.
    const { min, max } = player ? table.stackCare.getTopUpLimits(player) : { min: 0, max: 0 };
    if (!player || max === 0) {
      tellAtTable(session, roomId, 'stackFull');
      return;
    }
    session.tell('room', 'balanceOptionsResponse', {
      roomId,
      currentBalance: toAmount(player.stack, money),
      requiredTopUp: toAmount(min, money),
      fixedBuyIn: toAmount(max, money),
      limits: toWireLimits({ min, max }, money),
    });
  }

  /**
   * Ends in one of three ways: refused, promised while a hand is running, or added to the stack at
   * once between hands.
   */
  topUp(session: Session, table: Table | undefined, message: RoomMessages['balanceUpdate']): void {
    const { requestId, roomId } = message;
    const { userId } = session;
    const known = requestId && this.cash.findRequest(userId, requestId);
    if (known) {
      session.tell('room', 'balanceUpdateResult', describeReload(known));
      return;
    }
    const money = table?.settings.money;
    const amount = toCents(message.amount, money);
    const player = table?.findPlayer(userId);
    const reason = this.givenUp.has(userId, requestId ?? '')
      ? 'notReceived'
      : this.getTopUpRefusal(table, player, amount);
    const request: CashRequest = { userId, requestId, roomId, amount: amount ?? 0, money };
    // A reload is booked on a stay. A player without one is refused as 'notSeated', even if the
    // rules found nothing against the amount.
    if (reason || !player?.stayId) {
      if (!this.mayRefuse(session)) return;
      const refusal = { roomId, reason: reason ?? 'notSeated' };
      if (requestId && amount !== null && amount >= 0) this.cash.refuseReload(request, player?.stayId, refusal.reason);
      // The kind of answer depends on the id: with one it is a result that can be matched to its
      // request, without one a plain failure that also describes what a seated player's stack
      // needs.
      if (requestId) session.tell('room', 'balanceUpdateResult', { ...refusal, status: 'rejected', requestId });
      else
        session.tell('room', 'balanceUpdateFailed', {
          ...refusal,
          ...(player && table?.stackCare.describeNeed(player)),
        });
    } else if (table!.hand) {
      // The stack must not change during a hand, so the chips are only promised. The operationId
      // from the book goes to the table with them and ties the promise to its record.
      const record = this.cash.promiseReload(request, player.stayId);
      session.tell('room', 'balanceUpdateResult', describeReload(record));
      table!.promiseChips(player, { operationId: record.operationId, amount: request.amount });
    } else {
      // The book is written before the stack grows, and the wallet is read after both, so that the
      // balance told is the one that follows the purchase.
      const record = this.cash.reload(request, player.stayId);
      table!.addChips(player, request.amount);
      const walletBalance = toDollars(this.cash.getWallet(userId));
      session.tell('room', 'balanceUpdateResult', { ...describeReload(record), walletBalance });
    }
  }

  /** What has become of chips that were to come with the next hand. */
  reportChips(session: Session, record: CashRecoveryRecord): void {
    session.tell('room', 'balanceUpdateResult', describeReload(record));
  }

  /** What was never heard of will never move money. */
  reportTopUp(session: Session, { roomId, requestId }: RoomMessages['balanceUpdateStatus']): void {
    // A recorded request is answered from its record. An id that the book does not know is given
    // up for good, and a question without an id can only be answered with 'unknown'.
    const record = requestId && this.cash.findRequest(session.userId, requestId);
    if (record) session.tell('room', 'balanceUpdateResult', describeReload(record));
    else if (requestId) {
      // Remembered before the player hears of it: he may now send a new request, and the lost one
      // must not be carried out as well.
      this.giveUp(session.userId, requestId);
      session.tell('room', 'balanceUpdateResult', { roomId, requestId, status: 'rejected', reason: 'notReceived' });
    } else session.tell('room', 'balanceUpdateResult', { roomId, status: 'unknown' });
  }

  // Rules

  /** Whoever has been refused so often does nothing else: his link ends. */
  private mayRefuse(session: Session): boolean {
    // Purchases that succeed and repeats of a recorded request do not come here, so only fresh
    // refusals count against the address.
    const isAllowed = this.refusals.allows(session.link.ipAddress);
    if (!isAllowed) session.close();
    return isAllowed;
  }

  /** A wallet that can pay a seat, but not the deepest stack, limits the choice. */
  private getBuyIn(userId: string, { settings }: Table): Limits {
    const { minBuyIn: min, maxBuyIn } = settings;
    const wallet = this.cash.getWallet(userId);
    // With a minimum of 2,000 and a maximum of 10,000 cents, a wallet of 5,000 lowers the maximum
    // to 5,000. A wallet of 1,500 leaves it at 10,000, since a maximum below the minimum would
    // offer no range at all; the purchase itself then fails with 'insufficientFunds'.
    return { min, max: wallet >= min ? Math.min(maxBuyIn, wallet) : maxBuyIn };
  }

  /**
   * Null means that the seat may be sold. The table is asked again although offerSeat has done so,
   * because a request can come without an offer or long after it.
   */
  private getSeatRefusal(
    userId: string,
    table: Table,
    seat: number,
    amount: number,
  ): SeatRefusal | 'insufficientFunds' | null {
    const { minBuyIn, maxBuyIn } = table.settings;
    const reason = table.getSeatRefusal(userId, seat);
    if (reason) return reason;
    // Both limits are themselves allowed, and so is an amount that empties the wallet to the last
    // cent.
    if (isSeatedByServer(table) || amount < minBuyIn || amount > maxBuyIn) return 'invalidSit';
    return amount > this.cash.getWallet(userId) ? 'insufficientFunds' : null;
  }

  /**
   * The first rule that fails gives the reason, so the order decides what a player hears when
   * several apply. Null means that the chips may be bought.
   */
  private getTopUpRefusal(
    table: Table | undefined,
    player: SeatedPlayer | undefined,
    amount: number | null,
  ): string | null {
    if (!table || !player) return 'notSeated';
    if (player.leaving) return 'seatExitPending';
    // One promise at a time: a second one is refused until the first has been settled.
    if (player.chipsToCome) return 'reloadPending';
    // A hand that holds chips of this player forbids the purchase. The promise in topUp is
    // therefore for somebody seated whose chips are not in the running hand.
    if (table.hand?.holdsChipsOf(player)) return 'handInProgress';
    const { min, max } = table.stackCare.getTopUpLimits(player);
    if (amount === null || amount < min || amount > max) return 'amountOutOfRange';
    return amount > this.cash.getWallet(player.userId) ? 'insufficientFunds' : null;
  }

  private answerSeat(session: Session, table: Table | undefined, record: CashRecoveryRecord): void {
    const { kind, roomId = '', status, reason, requestId } = record;
    // An id that belongs to something other than a completed admission, such as a reload, does not
    // confirm a seat.
    if (kind === 'admission' && status === 'completed') this.confirmSeat(session, table, roomId);
    else this.refuseSeat(session, roomId, reason ?? 'invalidSit', requestId);
  }

  private confirmSeat(session: Session, table: Table | undefined, roomId: string): void {
    const player = table?.findPlayer(session.userId);
    // The comparison with false matters: with no hand running the result is undefined, and the
    // player is told that he sits, not that he waits. It is worked out from the table as it
    // stands, also when a request is repeated.
    const isWaiting = player && table?.hand?.isIn(player) === false;
    session.tell('room', isWaiting ? 'sitSuccessNextRound' : 'sitSuccessful', { roomId });
  }

  private refuseSeat(session: Session, roomId: string, reason: string, requestId: string | undefined): void {
    // Lack of money has an event of its own; the other reasons share one and differ in the reason
    // that goes along.
    const event = reason === 'insufficientFunds' ? 'sitFailedNoMoney' : 'sitFailed';
    session.tell('room', event, { roomId, reason }, requestId);
  }
}

function isSeatedByServer({ settings }: Table): boolean {
  return Boolean(settings.pool ?? settings.tournament);
}

function toWireLimits({ min, max }: Limits, money: Money): { minBuyIn: number; maxBuyIn: number } {
  return { minBuyIn: toAmount(min, money), maxBuyIn: toAmount(max, money) };
}

function describeReload(record: CashRecoveryRecord): ServerMessages['room']['balanceUpdateResult'] {
  const { roomId = '', requestId, operationId, cashParticipationId, amount, currency, reason, result, status } = record;
  // An admission found under the same id is reported as 'rejected', even if it was completed,
  // because it brought no top-up.
  const isGranted = record.kind === 'reload' && (status === 'pending' || status === 'completed');
  // The stored result is spread last, so its fields win over those of the same name above.
  return {
    roomId,
    status: isGranted ? status : 'rejected',
    requestId,
    operationId,
    cashParticipationId,
    amount,
    currency,
    reason,
    ...result,
  };
}
