/*
 * Carries the player's questions about seats and top-ups to the server, and turns the answers into
 * the buy-in dialog in the table's record. Requests for a seat go through the money side, which
 * reports whether anything was sent; the other messages use the connection directly. Between
 * question and answer, the table's memory holds the asked seat, and this class holds the table
 * where a seat was last requested, because answers may leave out either. A granted seat closes the
 * dialog, or brings back a table that is no longer shown.
 */
import type { IJoinedRoomState, SitOptions } from '../model/IJoinedRoomState';
import { amount, text, time } from '../../protocol/fieldReaders';
import type { BalanceWarning, PostOrWaitOptions } from '../../protocol/room';
import { toAmount, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { SeatOperations } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';
import type { ProtocolMemory } from './ProtocolMemory';

/** Instead of a seat, when a seated player tops up. */
const NO_SEAT = -1;

/** The conversation before a seat is taken or a stack topped up. Its questions open the table's buy-in dialog. */
export class SeatRequests implements SeatOperations {
  /** Where he has asked for a seat last. */
  private lastSeatAt = '';

  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  // The player asks

  readonly requestSitOptions = (roomId: string, seatIndex: number): void => {
    const { connection, money } = this.context;
    if (!this.mayChooseSeat(roomId) || money.isCashFundingBlocked(roomId)) return;
    // Noted before sending, since the answer may come without a seat number and is then taken to
    // mean this seat.
    this.memory.of(roomId).askedSeat = seatIndex;
    connection.send('room', 'requestSitOptions', { roomId, seatIndex }, roomId);
  };

  readonly requestSit = (
    roomId: string,
    seatIndex: number,
    buyInAmount: number,
    postOrWaitChoice?: 'post' | 'wait',
  ): void => {
    // False means that no request went out. That is no refusal by the server, so the player is
    // told here.
    const isSent = this.context.money.submitApprovedSit(roomId, seatIndex, buyInAmount, postOrWaitChoice);
    this.noteRequest(roomId, isSent);
  };

  readonly requestSitOnRoom = (roomId: string, seatIndex: number, buyInAmount: number): void => {
    // Goes through the same bookkeeping as requestSit, so a later refusal without a roomId finds
    // this table too.
    const isSent = this.context.money.submitApprovedSit(roomId, seatIndex, buyInAmount, undefined, true);
    this.noteRequest(roomId, isSent);
  };

  readonly requestStandFromRoom = (roomId: string): void => {
    const { connection, money } = this.context;
    connection.standFromRoom(roomId);
    // The money side must hear that the seat is given up, for it keeps its own account of seats
    // besides the connection's message.
    money.noteSeatForgone(roomId);
  };

  readonly requestSitBackIn = (roomId: string): void => {
    this.context.connection.send('room', 'sitBackIn', { roomId }, roomId);
  };

  readonly requestBalanceOptions = (roomId: string, userId: string): void => {
    const { connection, money } = this.context;
    if (money.isCashFundingBlocked(roomId)) return;
    connection.send('room', 'requestBalanceOptions', { roomId, userId }, roomId);
  };

  // The server answers

  readonly handleSitOptionsResponse = (data: unknown): void => {
    const answer = toRecord(data);
    const roomId = toText(answer.roomId);
    // Asked again on arrival, because a quick join or a payment may have claimed the table since
    // the question was sent.
    if (!roomId || !this.mayChooseSeat(roomId)) return;
    const { isGameActive, requiresChoice, waitForBB, postOrWaitOptions } = toRecord(answer.gameState);
    // What the answer leaves out is filled in: the seat from memory, the limits first from the
    // answer's own fields and then from the table. With a maximum of 100 in the answer and a table
    // of 40 to 200, the dialog offers 40 to 100. The optional game fields are left out altogether
    // when they are missing, rather than set to false.
    this.openDialog(roomId, (room) => ({
      seatIndex: toAmount(answer.seatIndex) ?? this.memory.of(roomId).askedSeat,
      buyInLimits: readLimits(answer.buyInLimits, answer, room),
      gameState: {
        isGameActive: Boolean(isGameActive),
        requiresChoice: Boolean(requiresChoice),
        ...(waitForBB !== undefined && { waitForBB: Boolean(waitForBB) }),
        ...(postOrWaitOptions != null && {
          postOrWaitOptions: readPostOrWait(postOrWaitOptions, { small: room.smallBlind, big: room.bigBlind }),
        }),
      },
      stoodAt: time(answer.stoodAt) ?? null,
      normalBuyinResetAt: time(answer.normalBuyinResetAt) ?? null,
      timeUntilNormalBuyinResets: text(answer.timeUntilNormalBuyinResets) ?? null,
      currency: text(answer.currency),
      currencyType: text(answer.currencyType),
      exchangeRate: amount(answer.exchangeRate),
      exchangeCurrencyValue: amount(answer.exchangeCurrencyValue),
    }));
  };

  readonly handlePostOrWaitOptions = (data: unknown): void => {
    const { roomId: id, options, seatIndex } = toRecord(data);
    const roomId = toText(id);
    if (!roomId || !this.mayChooseSeat(roomId)) return;
    // This answer builds on the dialog that is open: its seat, limits, currency fields and blinds
    // stay, while the posting choice is replaced. With no dialog open, the seat comes from the
    // message or else from memory, and the limits from the table.
    this.openDialog(roomId, ({ sitOptions, smallBlind, bigBlind, minBuyIn, maxBuyIn }) => {
      const { waitForBB, postOrWaitOptions } = sitOptions?.gameState ?? {};
      // Blinds from an earlier answer go before the table's, and a table without blinds gives 0 so
      // that the dialog has numbers.
      const blinds = postOrWaitOptions?.blinds ?? { small: smallBlind || 0, big: bigBlind || 0 };
      return {
        ...sitOptions,
        seatIndex: sitOptions?.seatIndex ?? toAmount(seatIndex) ?? this.memory.of(roomId).askedSeat,
        // He may have closed the dialog meanwhile.
        buyInLimits: sitOptions?.buyInLimits ?? { min: minBuyIn, max: maxBuyIn },
        gameState: {
          isGameActive: true,
          requiresChoice: true,
          ...(waitForBB !== undefined && { waitForBB }),
          postOrWaitOptions: readPostOrWait(options, blinds),
        },
      };
    });
  };

  readonly handleBalanceWarning = (data: unknown): void => {
    const { money } = this.context;
    const warning = toRecord(data);
    const roomId = toText(warning.roomId);
    if (!roomId || money.isCashFundingBlocked(roomId)) return;
    // At a quick-join table a warning counts once the player is seated there and his participation
    // is settled. Before that, a top-up would cut across the joining.
    if (money.isQuickJoinRoom(roomId) && !this.isSeatedByQuickJoin(roomId)) return;
    this.askForTopUp(roomId, readLimits(warning.limits), {
      type: toText(warning.type) ?? '',
      currentBalance: readAmount(warning.currentBalance),
      requiredAmount: readAmount(warning.requiredAmount),
      recommendedAmount: readAmount(warning.recommendedAmount),
      willSitOut: Boolean(warning.willSitOut),
      limits: toRecord(warning.limits),
    });
  };

  readonly handleBalanceOptionsResponse = (roomId: string, data: unknown): void => {
    if (this.context.money.isCashFundingBlocked(roomId)) return;
    const options = toRecord(data);
    // Two sources are given because the limits may come under either name. The warning itself
    // keeps the record as the server sent it, for the dialog's own limits are the ones converted
    // to min and max.
    this.askForTopUp(roomId, readLimits(options.buyInLimits, options.limits), {
      type: 'shouldReload',
      currentBalance: readAmount(options.currentBalance),
      requiredAmount: readAmount(options.requiredTopUp),
      recommendedAmount: readAmount(options.fixedBuyIn),
      willSitOut: false,
      limits: toRecord(options.buyInLimits ?? options.limits),
    });
  };

  readonly handleSitOnRoomSuccessful = (data: unknown): void => {
    const { model, money, names } = this.context;
    const roomId = getRoomId(data);
    // Comes before the look at the table, so that the money side learns of the seat even when the
    // table isn't shown.
    money.noteSeatConfirmed(data);
    const closed = { showSitOptionsModal: false, sitOptions: null };
    // Closing the dialog needs a shown table. Without one, the seat is followed up, unless a leave
    // is still on its way; asking for the table then would undo what the player has just chosen.
    if (findRoom(model, roomId)) changeRoom(model, roomId, (room) => ({ ...room, ...closed }));
    // Who has left before he heard of the seat is let go next.
    else if (roomId && !names.requests.isLeaving(roomId)) this.findSeat(roomId);
  };

  readonly handleSitOnRoomFailedNoMoney = (data: unknown): void => {
    // The refusal may name no table. It is then shown where a request last went out: after one at
    // r1 and one at r2, that is r2.
    const roomId = getRoomId(data) || this.lastSeatAt;
    changeRoom(this.context.model, roomId, (room) => ({ ...room, showSitFailedNoMoneyAlert: true }));
  };

  /** Quick join seats the players of its tables, and a seat that is being paid for is chosen already. */
  private mayChooseSeat(roomId: string): boolean {
    const { money } = this.context;
    return !money.isQuickJoinRoom(roomId) && !money.hasPendingCashSeat(roomId);
  }

  private isSeatedByQuickJoin(roomId: string): boolean {
    // The participation must name this very table and be seated with nothing left to reconcile; a
    // missing one gives false.
    const participation = this.context.money.getQuickJoinParticipation(roomId);
    return (
      participation?.roomId === roomId && participation.status === 'seated' && !participation.reconciliationRequired
    );
  }

  private askForTopUp(roomId: string, buyInLimits: SitOptions['buyInLimits'], balanceWarning: BalanceWarning): void {
    this.openDialog(roomId, () => ({
      seatIndex: NO_SEAT,
      buyInLimits,
      gameState: { isGameActive: true, requiresChoice: false, balanceWarning },
    }));
  }

  /**
   * He has left the table, or loaded the page anew, and has a seat there. It holds his money, so the table is shown again,
   * unless the server has heard of his leaving in the meantime.
   */
  private findSeat(roomId: string): void {
    const { connection, money, names } = this.context;
    // Quick-join and tournament tables are left alone. For the others the join is a question:
    // SnapshotGate shows the table if the snapshot has his seat, and leaves it again if not.
    if (money.isQuickJoinRoom(roomId) || names.findTournamentOfTable({ roomId })) return;
    connection.joinRoom(roomId);
  }

  private openDialog(roomId: string, buildOptions: (room: IJoinedRoomState) => SitOptions): void {
    // The options are replaced as a whole, built from the record that is being changed. A builder
    // that wants to keep earlier fields has to copy them, as the post-or-wait answer does.
    changeRoom(this.context.model, roomId, (room) => ({
      ...room,
      sitOptions: buildOptions(room),
      showSitOptionsModal: true,
    }));
  }

  private noteRequest(roomId: string, isSent: boolean): void {
    if (!isSent) {
      this.warnThatNothingWasSent(roomId);
      return;
    }
    // Else a lost link, or the answer to his leaving, would take the seat from him that he has asked for since.
    this.memory.of(roomId).isLeaving = false;
    // Moves on when a request was really sent. If one goes out at r1 and a later one at r2
    // doesn't, a refusal without a table still belongs to r1.
    this.lastSeatAt = roomId;
  }

  /** The dialog has closed by now, which would look as if the seat were taken. */
  private warnThatNothingWasSent(roomId: string): void {
    const { operations, texts } = this.context;
    const message = texts.t('Notifications:seat.notSent');
    operations.tell({ message, variant: 'error', scope: 'room', roomId });
  }
}

/** The first source that names a limit counts. */
function readLimits(...sources: unknown[]): SitOptions['buyInLimits'] {
  const find = (...names: string[]): number => {
    // Keeps the order source by source, trying both names in each before the next: { min: 50 }
    // ahead of { minBuyIn: 40 } gives 50. The minimum and the maximum are searched apart, so they
    // may come from different sources.
    const limits = sources.map(toRecord).flatMap((source) => names.map((name) => toAmount(source[name])));
    // Compared with null and not by truth, so a limit read as 0 counts as named; 0 is also the
    // result when no source has one.
    return limits.find((limit) => limit !== null) ?? 0;
  };
  return { min: find('minBuyIn', 'min'), max: find('maxBuyIn', 'max') };
}

function readPostOrWait(value: unknown, blinds: PostOrWaitOptions['blinds']): PostOrWaitOptions {
  const { canPost, postAmount, postType }: JsonRecord = toRecord(value);
  return {
    canPost: Boolean(canPost),
    postAmount: readAmount(postAmount),
    postType: toText(postType) ?? '',
    blinds,
  };
}

function readAmount(value: unknown): number {
  // An amount that can't be read becomes 0, so the dialog gets a number in every case.
  return toAmount(value) ?? 0;
}

function getRoomId(data: unknown): string {
  return toText(toRecord(data).roomId) ?? '';
}
