/*
 * Completes a structure history of unknown shape so that its events can be read without checks.
 * Each event is copied with its lists and names filled in; what isn't a record gives null.
 */
import type { StructureHistory } from '../../protocol/tournamentRankings';
import { isRecord, toList, toText } from '../../protocol/values';

type Fields = Record<string, unknown>;

/** A history whose every event can be drawn: lists and names that the server has left out are empty. */
export function readStructureHistory(value: unknown): StructureHistory | null {
  if (!isRecord(value)) return null;
  return { ...value, events: listRecords(value.events).map(readEvent) } as unknown as StructureHistory;
}

function readEvent(event: Fields): Fields {
  // Only these three types have lists or names to fill in. An event of another type, or of none,
  // is handed on as it is.
  switch (event.type) {
    case 'tournament_start': {
      const tables = listRecords(event.tables).map((table) => ({ ...table, players: listPlayers(table.players) }));
      return { ...event, tables };
    }
    case 'player_elimination':
      return { ...withName(event), eliminatedBy: listPlayers(event.eliminatedBy) };
    case 'final_table_formed':
      return { ...event, players: listPlayers(event.players) };
    default:
      return event;
  }
}

function listPlayers(value: unknown): Fields[] {
  return listRecords(value).map(withName);
}

function withName(player: Fields): Fields {
  return { ...player, username: toText(player.username) ?? '' };
}

function listRecords(value: unknown): Fields[] {
  // Entries that aren't records are dropped, so `[null, event]` becomes a list of one.
  return toList(value).filter(isRecord);
}
