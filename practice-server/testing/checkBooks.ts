/*
 * Compares the money in the accounts with the expected total, and then with what lies on the
 * tables. A wrong total is reported alone; otherwise each account and each table in `room.tables`
 * adds at most one fault, one to a line.
 */
import type { Account } from '../accounts/Account';
import type { PracticeRoom } from '../room/PracticeRoom';
import { getPotTotal } from '../tables/HandPicture';
import type { Table } from '../tables/Table';
import { countMoney } from './Evening';

/** What is wrong with the money of a room without bots; the empty text when all is well. `total`: all there is, in cents. */
export function findFaultInBooks(room: PracticeRoom, total: number): string {
  const accounts = room.book.all;
  const money = accounts.reduce((sum, account) => sum + countMoney(account), 0);
  if (money !== total) return `There are ${money} cents in place of ${total}`;
  return [
    ...accounts.map(findFaultInAccount),
    ...[...room.tables.values()].map(({ table }) => findFaultAtTable(table, accounts)),
  ]
    .filter((fault) => fault !== '')
    .join('\n');
}

function findFaultInAccount({ records, stays, username, wallet }: Account): string {
  const admissions = records.filter((record) => record.kind === 'admission' && record.active);
  // Records without a group add nothing, so only real pool entries can clash.
  const pools = admissions.flatMap(({ quickJoinGroupId }) => quickJoinGroupId ?? []);
  const requests = records.flatMap(({ requestId }) => requestId ?? []);
  const seated = admissions.filter(({ participationState }) => participationState === 'seated');
  const paid = seated.map(({ cashParticipationId }) => cashParticipationId).sort();
  const taken = stays.map(({ id }) => id).sort();
  if (wallet < 0) return `${username} owes ${wallet}`;
  if (new Set(pools).size < pools.length) return `${username} is twice in one pool`;
  if (new Set(requests).size < requests.length) return `${username} has two records of one request`;
  // Sorted ids are compared, not counts. When the message shows the same number twice, the ids
  // differ.
  return String(paid) === String(taken) ? '' : `${username} has paid for ${paid.length} seats and has ${taken.length}`;
}

/** Chips and stakes at the table are those of the books. */
function findFaultAtTable({ hand, players, settings }: Table, accounts: readonly Account[]): string {
  const stays = accounts.flatMap((account) => account.stays).filter((stay) => stay.roomId === settings.roomId);
  // A player without a stay fails here, as undefined is no stack. A stay without a player shows in
  // the lengths below.
  const wrong = players.find(({ stack, stayId }) => stays.find((stay) => stay.id === stayId)?.stack !== stack);
  if (wrong || stays.length !== players.length) return `The seats at ${settings.roomId} are not those of the books`;
  if (!hand || hand.outcome) return '';

  const inPlay = players.filter((player) => hand.isIn(player));
  const chips = hand.picture.seats.filter(({ seat }) => inPlay.some((player) => player.seat === seat));
  const atTable = chips.reduce((sum, { stack }) => sum + stack, getPotTotal(hand.picture));
  const leftBehind = accounts.flatMap((account) => account.openBets).filter((bet) => bet.roomId === settings.roomId);
  // While a hand runs, `player.stack` must still include what he has bet. Two players with 6,000
  // each, shown with 5,900 and 5,800, and a pot of 500 make 12,200 at the table. The books agree
  // if an open bet of 200 was left behind: 12,000 + 200.
  const inBooks = [...inPlay.map((player) => player.stack), ...leftBehind.map((bet) => bet.amount)];
  const expected = inBooks.reduce((sum, cents) => sum + cents, 0);
  return atTable === expected ? '' : `${atTable} cents are in play at ${settings.roomId} in place of ${expected}`;
}
