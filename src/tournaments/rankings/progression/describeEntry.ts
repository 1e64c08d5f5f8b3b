import type { TimelineEntry } from './timeline';

/** One line for the timeline. */
export function describeEntry(entry: TimelineEntry): string {
  switch (entry.type) {
    case 'grouped_moves': {
      const tables = [...new Set(entry.moves.map((move) => move.toTableNumber))];
      return `${entry.moves.length} players moved → Table${tables.length > 1 ? 's' : ''} ${tables.join(', ')}`;
    }
    case 'tournament_start':
      return `${entry.playersRemaining} players across ${entry.tablesActive} tables`;
    case 'player_move':
      return `${entry.username}: Table ${entry.fromTableNumber} → Table ${entry.toTableNumber}`;
    case 'player_elimination': {
      const [winner] = entry.eliminatedBy;
      return `${entry.username} finished #${entry.position}${winner ? ` by ${winner.username}` : ''}`;
    }
    case 'table_break':
      return `Table ${entry.tableNumber} closed, ${entry.playersMoved} players redistributed`;
    case 'table_created':
      return `Table ${entry.tableNumber} opened (${entry.reason})`;
    case 'table_merge':
      return `Table ${entry.sourceTableNumber} merged into Table ${entry.destinationTableNumber}`;
    case 'final_table_formed':
      return `${entry.players.length} players at Table ${entry.tableNumber}`;
    case 'tournament_end':
      return `${entry.winnerUsername} wins $${entry.winnerPrize}!`;
    default:
      return '';
  }
}
