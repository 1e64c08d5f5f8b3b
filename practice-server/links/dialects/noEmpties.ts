import { isRecord, toList, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, sayEach, type Dialect } from './Dialect';

/** Null says that they are hidden or gone; without a word they are as before. */
const tellingOfPlayer: readonly string[] = ['cards', 'potentialActions'];

/**
 * What a table has none of isn't said. Only what it has had in the same hand, to somebody who has seen it: else nobody
 * could know. But who has stood up is simply missing from the players.
 */
export function noEmpties(): Dialect {
  /** By table: what it has had in its last hand. */
  const hands = new Map<unknown, { readonly handId: unknown; readonly fields: Set<string> }>();
  return sayEach(({ data, event }) => {
    const { handId, roomId } = data;
    if (!handId || !['state', 'roomState'].some((name) => isRecord(data[name]))) return data;
    if (hands.get(roomId)?.handId !== handId) hands.set(roomId, { handId, fields: new Set(['players']) });
    const { fields } = hands.get(roomId)!;
    const isTelling = (field: string): boolean =>
      event === 'stateUpdate' && fields.has(field) && field !== 'playerSeatIndex';
    return changeState(data, (state) => {
      const told = leaveOutEmpties(state, isTelling);
      for (const field of Object.keys(told)) fields.add(field);
      const players = toList<JsonRecord>(state.players);
      return { ...told, players: players.map((player) => leaveOutEmpties(player, isTellingOfPlayer)) };
    });
  });
}

function isTellingOfPlayer(field: string): boolean {
  return tellingOfPlayer.includes(field);
}

function leaveOutEmpties(record: JsonRecord, isTelling: (field: string) => boolean): JsonRecord {
  const empties = Object.keys(record).filter((field) => isEmpty(record[field]) && !isTelling(field));
  return leaveOut(record, empties);
}

function isEmpty(value: unknown): boolean {
  return value === null || value === false || value === '' || (Array.isArray(value) && value.length === 0);
}
