import { t } from '../../i18n/textFiles';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { findByName } from '../../protocol/values';

type TitledRoom = Pick<IJoinedRoomState, 'roomId' | 'type'> &
  Partial<Pick<IJoinedRoomState, 'name' | 'isTournamentTable' | 'isFinalTournamentTable' | 'tournamentName'>>;

const gameLabels = { aof: 'AoF', texas: "Hold'em NL" };

export function formatRoomWindowTitle(room: TitledRoom): string {
  const name = room.name?.trim() || t('Tournament:tableStructure.table', { table: room.roomId });
  if (!room.isTournamentTable) return `${name} - ${findByName(gameLabels, room.type) ?? t('DesktopHeader:nav.poker')}`;
  const table = room.isFinalTournamentTable ? t('RoomInformation:finalTable', { name }) : name;
  const tournament = room.tournamentName?.trim();
  return tournament && tournament !== name ? `${tournament} - ${table}` : `${table} - MTT`;
}
