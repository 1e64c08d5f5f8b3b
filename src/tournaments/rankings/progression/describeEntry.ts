/*
 * Puts a timeline entry into one translated line. describeEntry chooses a text by the type of the
 * entry and fills it with that entry's values; reasons pass through describeReason, which the card
 * and the detail pane use as well. Both take the look-up function as a parameter, so they need no
 * hook and can be called outside of components.
 */
import { formatDollarsAsGiven } from '../../../figures/money';
import type { TextLookUp } from '../../../i18n';
import type { TimelineEntry } from './timeline';

/** Why players had to move, or a table was opened, as servers put it. */
const reasonKeys = new Map([
  ['Balancing', 'Tournament:tableStructure.reasons.balancing'],
  ['Late registration', 'Tournament:tableStructure.reasons.lateRegistration'],
  ['Table broken', 'Tournament:tableStructure.reasons.tableBroken'],
]);

/** Another reason is shown in the server's own words. */
export function describeReason(reason: string, t: TextLookUp): string {
  const key = reasonKeys.get(reason);
  return key ? t(key) : reason;
}

/** One line for the timeline. */
export function describeEntry(entry: TimelineEntry, t: TextLookUp): string {
  const describe = (name: string, values: Record<string, unknown>): string =>
    t(`Tournament:tableStructure.entries.${name}`, values);
  switch (entry.type) {
    case 'grouped_moves': {
      // Each table once, in order of first appearance: moves to 3, 5 and 3 give count 3 and tables
      // "3, 5", which takes the text for several tables.
      const tables = [...new Set(entry.moves.map((move) => move.toTableNumber))];
      const values = { count: entry.moves.length, tables: tables.join(', ') };
      return describe(tables.length > 1 ? 'movedToSeveral' : 'movedTo', values);
    }
    case 'tournament_start':
      return describe('start', { players: entry.playersRemaining, tables: entry.tablesActive });
    case 'player_move':
      return describe('move', { name: entry.username, from: entry.fromTableNumber, to: entry.toTableNumber });
    case 'player_elimination': {
      const { eliminatedBy, position, username } = entry;
      // The first of those credited, or undefined for an empty list, which picks the text without
      // a name.
      const winner = eliminatedBy[0]?.username;
      return describe(winner ? 'finishedBy' : 'finished', { name: username, position, winner });
    }
    case 'table_break':
      return describe('tableClosed', { table: entry.tableNumber, count: entry.playersMoved });
    case 'table_created':
      return describe('tableOpened', { table: entry.tableNumber, reason: describeReason(entry.reason, t) });
    case 'table_merge':
      return describe('tableMerged', { table: entry.sourceTableNumber, target: entry.destinationTableNumber });
    case 'final_table_formed':
      return describe('finalTable', { count: entry.players.length, table: entry.tableNumber });
    case 'tournament_end':
      return describe('end', { name: entry.winnerUsername, prize: formatDollarsAsGiven(entry.winnerPrize) });
    // An unknown type gets an empty line; the card still shows its title and counts.
    default:
      return '';
  }
}
