import { toRecord } from '../../../src/protocol/values';
import type { Dialect, Message } from './Dialect';

/** Everything comes twice, and who takes up his seat again, and doesn't leave it at once, is also led there. */
export const twice: Dialect = {
  say: (messages) => {
    const left = messages.flatMap(({ data, event }) => (event === 'leaveSuccessful' ? data.roomId : []));
    const seated = messages.filter(({ data }) => !left.includes(data.roomId));
    return [...messages.flatMap((message) => [message, message]), ...seated.flatMap(leadToSeat)];
  },
};

function leadToSeat({ data, event, type }: Message): Message[] {
  const { requestId: _, roomState, state = roomState, ...head } = data;
  const isJoin = type === 'room' && (event === 'joinSuccessful' || event === 'joinInClient');
  const hasSeat = toRecord(state).playerSeatIndex != null;
  return isJoin && hasSeat ? [{ type, event: 'joinInClient', data: { ...head, roomState: state } }] : [];
}
