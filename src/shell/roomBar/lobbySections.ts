import { AppSection, isTableSection } from '../../core/model/AppSection';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

type ShownRoom = Pick<IJoinedRoomState, 'type' | 'currencyType' | 'isTournamentTable'>;

/** The lobby to which the main view belongs: at a table, the one in which such tables are listed. */
export function getActiveLobbySection(section: string, shownRoom: ShownRoom | undefined): string {
  if (!isTableSection(section) || !shownRoom) return section;
  const { type, currencyType, isTournamentTable } = shownRoom;
  if (isTournamentTable || type === 'tournament') return AppSection.LOBBY_TOURNAMENT_ROOMS;
  if (type === 'texas') return AppSection.LOBBY_TEXAS_CASH;
  if (type === 'aof') return currencyType === 'crypto' ? AppSection.LOBBY_AOF_CRYPTO : AppSection.LOBBY_AOF_FIAT;
  return section;
}
