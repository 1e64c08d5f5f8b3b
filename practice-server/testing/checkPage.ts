import { getCashFundingNotice } from '../../src/cash/vocabulary/fundingNotice';
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { isUserSeated } from '../../src/core/rooms/presence';
import { toDollars } from '../ground/money';
import type { PracticeRoom } from '../room/PracticeRoom';
import { LONGEST_THOUGHT_MS } from './HandPlayer';
import type { ShakyPage } from './ShakyPage';

/** By then a page has its tables again, also from a server that was slow to start. */
const ARRIVAL_MS = 15_000;
/** A turn and its answer are under way, perhaps twice. */
const LONGEST_WAIT_MS = LONGEST_THOUGHT_MS + 5_000;

/** What is wrong on the page of a player whose links have been calm for a while; the empty text when all is well. */
export function findFaultAtPage(room: PracticeRoom, { client }: ShakyPage): string {
  const state = client.model.getState();
  const { authenticated, balance, id } = state.user;
  if (!authenticated) return 'He is signed out';
  if (state.lobby.rooms.length === 0) return 'He sees no tables';
  const wallet = toDollars(room.book.get(id).wallet);
  if (balance !== wallet) return `He sees $${balance} in place of $${wallet}`;

  const shown = state.joinedRooms.filter((table) => isUserSeated(table, id)).map((table) => getOwnId(room, table));
  const seats = room.listAllTables().filter((table) => table.findPlayer(id));
  const expected = seats.map(({ settings }) => settings.roomId);
  if (String(shown.sort()) !== String(expected.sort())) return `He is shown at [${shown}], and sits at [${expected}]`;

  const notice = getCashFundingNotice(state, client.handler.isCashQuickJoinFundingBlocked());
  return notice ? `He can't buy a seat: ${notice}` : '';
}

/**
 * The table that waits for a player in vain; the empty text when there is none. Who is there answers soon, so either he
 * was not offered his turn, or his answer was never sent.
 */
export function findMissedTurn(room: PracticeRoom, { client, presentMs }: ShakyPage): string {
  const { id } = client.model.getState().user;
  if (presentMs < ARRIVAL_MS) return '';
  const table = room.listAllTables().find(({ feed, hand }) => {
    const turn = hand?.turns.turn;
    const isAsked = turn?.player.userId === id && !turn.isSettled && feed.getViewer(id);
    return isAsked && room.clock.now() - turn.startedAt > LONGEST_WAIT_MS;
  });
  if (!table) return '';
  const { roomId } = table.settings;
  const shown = client.model.getState().joinedRooms.find((other) => getOwnId(room, other) === roomId);
  return `${roomId} waits for him, who ${shown?.availableActions ? 'answers in vain' : 'is offered nothing'}`;
}

/** The server may call its tables otherwise when it speaks to clients. */
export function getOwnId({ faults }: PracticeRoom, { roomId }: Pick<IJoinedRoomState, 'roomId'>): string {
  const question = { type: 'room', event: 'join', data: { roomId } };
  return String((faults.dialect?.hear?.(question) ?? question).data.roomId);
}
