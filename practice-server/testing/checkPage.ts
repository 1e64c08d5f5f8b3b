import { getCashFundingNotice } from '../../src/cash/vocabulary/fundingNotice';
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { isUserSeated } from '../../src/core/rooms/presence';
import { isQuickJoinPoolRoom } from '../../src/core/rooms/quickJoinPool';
import { toDollars } from '../ground/money';
import type { PracticeRoom } from '../room/PracticeRoom';
import type { Table } from '../tables/Table';
import type { ShakyPage } from './ShakyPage';

/** What is wrong on the page of a player whose links have been calm for a while; the empty text when all is well. */
export function findFaultAtPage(room: PracticeRoom, { client }: ShakyPage): string {
  const state = client.model.getState();
  const { authenticated, balance, id } = state.user;
  if (!authenticated) return 'He is signed out';
  if (state.lobby.rooms.length === 0) return 'He sees no tables';
  const wallet = toDollars(room.book.get(id).wallet);
  if (balance !== wallet) return `He sees $${balance} in place of $${wallet}`;

  // The winner may still be looking at a table that has closed.
  const live = state.joinedRooms.filter(({ isTableClosed }) => !isTableClosed);
  const shown = live.filter((table) => isUserSeated(table, id)).map((table) => getOwnId(room, table));
  // Who has left a tournament's table keeps his seat there, and sees it no more.
  const isShownTo = ({ feed, settings }: Table): boolean => !settings.tournament || feed.getViewer(id) !== undefined;
  const seats = room.listAllTables().filter((table) => table.findPlayer(id) && isShownTo(table));
  const expected = seats.map(({ settings }) => settings.roomId);
  if (String(shown.sort()) !== String(expected.sort())) return `He is shown at [${shown}], and sits at [${expected}]`;

  const { handler } = client;
  const { isQuickJoinRoom } = handler;
  const mistaken = state.lobby.rooms.find((table) => !isQuickJoinPoolRoom(table) && isQuickJoinRoom(table.roomId));
  if (mistaken) return `He can't choose a seat at ${mistaken.roomId}, which seems to be a pool's`;
  // Chips that he has bought during a hand come with the next one, and he buys nothing else before.
  if (seats.some((table) => table.findPlayer(id)!.chipsToCome)) return '';
  const notice = getCashFundingNotice(state, handler.isCashQuickJoinFundingBlocked());
  const reloads = state.cashQuickJoinReloadRooms.map((roomId) => `chips on their way to ${roomId}`);
  const reasons = [handler.getCashRecoveryMessage(), ...reloads].filter((reason) => reason !== null);
  return notice ? `He can't buy a seat: ${[notice, ...reasons].join('; ')}` : '';
}

/** The server may call its tables otherwise when it speaks to clients: also by numbers, which are texts at the page. */
export function getOwnId({ faults }: PracticeRoom, { roomId }: Pick<IJoinedRoomState, 'roomId'>): string {
  const hear = (id: unknown): string => {
    const question = { type: 'room', event: 'join', data: { roomId: id } };
    return String((faults.dialect?.hear?.(question) ?? question).data.roomId);
  };
  const ownId = hear(roomId);
  return ownId === roomId && Number.isInteger(Number(roomId)) ? hear(Number(roomId)) : ownId;
}
