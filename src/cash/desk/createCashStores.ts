/*
 * Builds the stores that handle the player's cash and wires them to the connection, the model, the
 * page's storage and the desk. The session comes first because quotes and quick joins ask it
 * whether the player can fund a seat, and quotes come before the quick joins that have their
 * approvals from them. Quick join changes go straight into the model, while changes in recovery go
 * to the desk.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashRecoveryState } from '../../core/model/cashState';
import type { ClientMessages } from '../../protocol/messages';
import type { QuickJoinPorts } from '../quickJoin/QuickJoinPorts';
import { createCashQuickJoinController } from '../quickJoin/CashQuickJoinController';
import { CashQuickJoinQuoteController } from '../quotes/CashQuickJoinQuoteController';
import { CashRecoveryController, type CashRecoveryPorts } from '../recovery/CashRecoveryController';
import { CashQuickJoinReloadGuard } from '../reload/CashQuickJoinReloadGuard';
import { getAvailableCashFunds } from '../vocabulary/cashAmounts';
import { CashSession } from './CashSession';
import type { CashStores } from './CashStores';

/** What the stores ask of the desk that owns them. */
type DeskPorts = Pick<
  QuickJoinPorts,
  'getDurableApprovalScope' | 'onApproved' | 'onAssignment' | 'onExit' | 'onLost' | 'onReloadObservationResolved'
> &
  Pick<
    CashRecoveryPorts,
    'getKnownRequestIds' | 'getKnownParticipationIds' | 'onRecords' | 'onSnapshot' | 'onSeatRefused'
  > & {
    onRecoveryChange(state: CashRecoveryState): void;
  };

/**
 * The desk's callbacks are spread into two controllers, so they must be its own properties and
 * work without the desk as "this". Methods on a prototype would not be copied.
 */
export function createCashStores(context: ControllerContext, desk: DeskPorts): CashStores {
  const { connection, createUuid, model, operations, serverClock, sessionStorage: storage, timers } = context;
  const now = (): number => timers.now();
  const session = new CashSession(context);

  const quotes = new CashQuickJoinQuoteController({
    timers,
    createQueryId: () => `quote:${createUuid()}`,
    send: (query) => {
      // Asked at each sending, as the answer may change. False tells the controller that no query
      // went out.
      if (!session.canFund()) return false;
      connection.send('room', 'quickJoinQuote', query);
      return true;
    },
  });

  const quickJoins = createCashQuickJoinController({
    ...desk,
    now,
    storage,
    createRequestId: createUuid,
    createLeaveIntentId: createUuid,
    send: (event, message) => {
      // Only status questions are held back here, and by throwing, so that the caller doesn't take
      // an unsent question for a sent one.
      const isLost = event === 'quickJoinStatus' && !connection.canSendPoolFunding();
      if (isLost) throw new Error('Quick Join status transport is not ready');
      connection.send('room', event, message as ClientMessages['room'][typeof event]);
    },
    getAvailableFunds: (table) => getAvailableCashFunds(table, model.getState().user.balance),
    // An approved quote doesn't suffice by itself: the session must still allow funding at the
    // moment of use, or the result is null.
    resolveQuote: (table, quoteQueryId, amount) =>
      session.canFund() && session.isOfPlayer() ? quotes.getApproval(table, quoteQueryId, amount) : null,
    onChange: (cashQuickJoin) => model.setState({ cashQuickJoin }),
    onAccountChange: (cashQuickJoinAccount) =>
      model.setState({ cashQuickJoinAccount }, () => {
        // Read inside the callback, so that the rooms are those of that moment and not of when the
        // change was reported.
        const { cashQuickJoinPools, lobby } = model.getState();
        operations.reconcileCashRoomClassification([...lobby.rooms, ...cashQuickJoinPools]);
      }),
  });

  const recovery = new CashRecoveryController({
    ...desk,
    now,
    serverClock,
    storage,
    send: (query) => connection.send('room', 'cashRecoveryStatus', query),
    createRequestId: createUuid,
    createQueryId: createUuid,
    onChange: desk.onRecoveryChange,
  });

  return { session, quotes, quickJoins, recovery, reloads: new CashQuickJoinReloadGuard(storage, now) };
}
