/*
 * Folds a "playerTurn" message into the arrival message of the same room and batch, so that the
 * turn no longer comes by itself; a turn without such an arrival passes unchanged.
 */
import { changeState, type Dialect, type Message } from './Dialect';

const arrivals: readonly string[] = ['joinInClient', 'joinSuccessful'];

/** Who arrives at a table where it is his turn hears of the turn with the table. */
export const turnWithTable: Dialect = {
  say: (messages) => {
    const findTable = (turn: Message): Message | undefined =>
      messages.find(({ data, event }) => arrivals.includes(event) && data.roomId === turn.data.roomId);
    const turns = messages.filter((message) => message.event === 'playerTurn' && findTable(message));
    return messages
      .filter((message) => !turns.includes(message))
      .map((message) => {
        const turn = turns.find((other) => findTable(other) === message);
        if (!turn) return message;
        const { availableActions: actions, playerId: userId, roomId: _, ...ids } = turn.data;
        // The player is called userId here and the list actions; roomId is dropped, because the
        // arrival already names the room.
        const availableActions = { ...ids, userId, actions };
        return { ...message, data: changeState(message.data, (state) => ({ ...state, availableActions })) };
      });
  },
};
