import type { ControllerContext } from '../core/controller/ControllerContext';
import { gatherOperations } from '../core/controller/gatherOperations';
import type { CashOperations } from '../core/controller/operations';
import { CashRecovery } from './desk/CashRecovery';
import { CashReloads } from './desk/CashReloads';
import { CashRooms } from './desk/CashRooms';
import { CashSeats } from './desk/CashSeats';
import { createCashStores } from './desk/createCashStores';
import { QuickJoinAssignments } from './desk/QuickJoinAssignments';
import { QuickJoinExits } from './desk/QuickJoinExits';
import { QuickJoins } from './desk/QuickJoins';
import { QuickJoinTerms } from './desk/QuickJoinTerms';
import { ReloadSnapshots } from './desk/ReloadSnapshots';
import { ReloadStays } from './desk/ReloadStays';
import { SeatAnswers } from './unanswered/SeatAnswers';
import { UnansweredRequests } from './unanswered/UnansweredRequests';

/**
 * All of the controller's dealings with the player's money: seats, top-ups, and the recovery of whatever was on
 * its way when a link or a page broke.
 *
 * What he asks for, and what the server says to it, comes to the classes of `desk/`. Whether money may go to a table now,
 * `desk/CashRooms.ts` decides. They share four stores:
 * - `quotes/`: for how much a pool takes him now
 * - `quickJoin/`: his requests for seats in pools, written down before they are sent
 * - `reload/`: the same of his top-ups
 * - `recovery/`: the server's own records of his money, and the seats that he has bought by hand
 *
 * What becomes of a request that nobody has answered, and why each is paid once, `unanswered/patience.ts` tells. Of quick
 * joins he sees `launcher/` on the home screen and `joinButton/` at a table, both with the form of `buyIn/`.
 *
 * How much money he has, only the server says, when he signs in and with each `walletBalanceUpdate`. Nothing here adds to
 * that sum or takes from it.
 *
 * The server's messages, and what players have stored, give some words a meaning of their own:
 * - A `room` is a table.
 * - A `participation` is a quick join, from the request for a seat in a pool until the player has left it.
 * - A stay is the time at one seat, from the buy-in until the player has his money back. The server names it with a
 *   `cashParticipationId`. The journal of top-ups has a `participationId` for it, since not every server names stays.
 * - An `admission` is a buy-in. A `reload`, or `balanceUpdate`, is a top-up, and `owners` are those still open.
 * - The books, or records, are what the server has written down of the player's money. What the client has written down
 *   is a journal, and in the page's memory a ledger.
 */
export function createCashDesk(context: ControllerContext): CashOperations {
  // The stores ask the concerns that are made of them. None does before all are there.
  const stores = createCashStores(context, {
    getKnownRequestIds: () => recovery.getKnownRequestIds(),
    getKnownParticipationIds: () => recovery.getKnownParticipationIds(),
    onRecords: (records) => recovery.applyRecords(records),
    onSnapshot: (snapshot) => unanswered.observeCashRecoveryReplayResult(snapshot),
    onSeatRefused: (admission) => answers.observeRefusal(admission),
    onRecoveryChange: (state) => {
      unanswered.hurry();
      recovery.publish(state);
    },
    getDurableApprovalScope: () => unanswered.getDurableCashApprovalScope(),
    onApproved: (requestId) => {
      unanswered.noteSending(requestId);
      stores.recovery.requestExact({ requestId });
    },
    onAssignment: (roomId, _status, requestId, options) => assignments.observe(roomId, requestId, options),
    onLost: (request) => answers.observeLostQuickJoin(request),
    onExit: (roomId, requestId) => exits.handleQuickJoinParticipationEnded(roomId, requestId),
    onReloadObservationResolved: (observation) => reloads.handleReloadObservationResolved(observation),
  });
  const rooms = new CashRooms(context, stores);
  const terms = new QuickJoinTerms(stores);
  const exits = new QuickJoinExits(context, stores, rooms);
  const assignments = new QuickJoinAssignments(context, stores);
  const unanswered = new UnansweredRequests(context, stores, rooms, {
    giveUpTopUp: (roomId, requestId, reason) => reloads.giveUp(roomId, requestId, reason),
  });
  const recovery = new CashRecovery(context, stores, rooms, {
    terms,
    exits,
    applyTopUp: (record) => reloads.applyRecord(record),
  });
  const seats = new CashSeats(context, stores, rooms, unanswered);
  const answers = new SeatAnswers(context, stores, unanswered);
  const stays = new ReloadStays(context, stores, rooms);
  const reloads = new CashReloads(context, stores, rooms, { stays, unanswered });
  const snapshots = new ReloadSnapshots(context, stores, rooms, stays, recovery);
  const quickJoins = new QuickJoins(context, stores, rooms, { terms, exits });

  const endCashQuotes = (): void => stores.quotes.setSession('', '');
  context.lifetimes.link.atEnd(() => {
    endCashQuotes();
    stores.recovery.disconnect();
    stores.quickJoins.disconnect();
  });

  return gatherOperations(
    [rooms, terms, exits, unanswered, assignments, recovery, seats, answers, stays, reloads, snapshots, quickJoins],
    {
      beginCashSession: (accountId) => {
        const { connection, model } = context;
        stores.session.begin(accountId);
        const link = [connection.getCashRecoveryScope(), connection.getSocketId() || null];
        stores.quotes.setSession(accountId, JSON.stringify(link));
        model.setState({ cashQuickJoinReloadRooms: stores.reloads.listPending(accountId) });
      },
      resumeCashSession: (accountId) => {
        stores.quickJoins.authenticate(accountId);
        recovery.start(accountId);
        reloads.syncCashReloadState(accountId);
        reloads.requestCashReloadStatus(undefined, accountId);
      },
      endCashQuotes,

      cashQuickJoinQuoteController: stores.quotes,
      handleQuickJoinSitFailure: (data) => quickJoins.handleQuickJoinSitFailure(data) || answers.handleRefusal(data),
    } satisfies Partial<CashOperations>,
  );
}
