import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import { findRoom } from '../../core/rooms/changeRoom';
import { findLobbyRoom } from '../../core/rooms/tableDescription';
import type { LobbyRoom } from '../../protocol/lobby';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { UnansweredRequests } from '../unanswered/UnansweredRequests';
import { getRoomCurrencyPrecision, toExactAmount } from '../vocabulary/cashAmounts';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

interface SeatRequest {
  roomId: string;
  seatIndex: number;
  buyInAmount: number;
  postOrWaitChoice?: 'post' | 'wait';
}

/** Games whose seats the server settles by request id. */
const journalledGames: readonly string[] = ['aof', 'texas'];

/** Buys seats at tables that the player chose by hand. */
export class CashSeats implements Partial<CashOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    private readonly unanswered: UnansweredRequests,
  ) {}

  /** False when nothing was sent. A cash seat is written into the journal before the server hears of it. */
  readonly submitApprovedSit = (
    roomId: string,
    seatIndex: number,
    buyInAmount: number,
    postOrWaitChoice?: 'post' | 'wait',
    direct = false,
  ): boolean => {
    const { isQuickJoinRoom, hasPendingCashSeat, isCashFundingBlocked } = this.rooms;
    if (isQuickJoinRoom(roomId) || hasPendingCashSeat(roomId) || isCashFundingBlocked(roomId)) return false;

    const request = { roomId, seatIndex, buyInAmount, ...(postOrWaitChoice && { postOrWaitChoice }) };
    if (findRoom(this.context.model, roomId)?.isTournamentTable) {
      this.send(request, undefined, direct);
      return true;
    }
    const table = this.findTable(roomId);
    if (!table || !this.stores.session.isOnline() || !this.context.connection.canSendPoolFunding()) return false;

    const exactAmount = readBuyIn(table, buyInAmount);
    if (exactAmount === null) return false;
    const exactRequest = { ...request, buyInAmount: exactAmount };
    const isJournalled = journalledGames.includes(table.type);
    const requestId = isJournalled ? this.journal(exactRequest, table) : undefined;
    if (requestId === null) {
      // Perhaps the server has ended an earlier stay here without a word: then the next try succeeds.
      this.context.money.requestDurableCashRecovery(roomId);
      return false;
    }
    this.send(exactRequest, requestId, direct);
    if (requestId) this.stores.recovery.requestExact({ requestId });
    this.context.money.requestDurableCashRecovery(roomId);
    return true;
  };

  private findTable(roomId: string): IJoinedRoomState | LobbyRoom | undefined {
    return findRoom(this.context.model, roomId) ?? findLobbyRoom(this.context, roomId);
  }

  private journal(request: SeatRequest, table: IJoinedRoomState | LobbyRoom): string | null {
    const sitOptions = 'sitOptions' in table ? table.sitOptions : null;
    const currency = sitOptions?.currency || table.currency;
    return this.stores.recovery.beginManualAdmission({ ...request, currency });
  }

  /** Whatever goes wrong here, the journal stands, and the server's record will say what became of the seat. */
  private send(request: SeatRequest, requestId: string | undefined, direct: boolean): void {
    const { connection } = this.context;
    const { roomId, seatIndex, buyInAmount } = request;
    if (requestId) this.unanswered.noteSending(requestId);
    try {
      if (direct) connection.sitOnRoom(roomId, seatIndex, buyInAmount, requestId);
      else connection.send('room', 'sit', { ...request, ...(requestId && { requestId }) }, roomId);
    } catch (error) {
      console.error('Failed to send a seat request:', error);
    }
  }
}

/** To the table's smallest unit. A limit goes back as the server has set it: who comes back owes what he took away. */
function readBuyIn(table: IJoinedRoomState | LobbyRoom, amount: number): number | null {
  const { min, max } = ('sitOptions' in table && table.sitOptions?.buyInLimits) || {};
  return amount === min || amount === max ? amount : toExactAmount(amount, getRoomCurrencyPrecision(table));
}
