/*
 * Takes the server's stream of tournament rankings into the model. Each payload is cut down to its
 * records, which are matched to known tournaments, redacted according to the player's access and
 * given finite numbers. What comes out is compared with the stored list, and a payload without
 * news ends there. Otherwise the list and the player's own tables are written in a single state
 * change. Records and rooms without news keep their object identity, by which the code also tells
 * whether any table has changed.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { hasChips } from '../../core/rooms/presence';
import type { TournamentRecord } from '../../protocol/tournament';
import type { TournamentRankingsRow, TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import { isRecord, toFiniteNumber, toList, toRecord, toText, withFields, withoutNulls } from '../../protocol/values';
import { isTournamentAccessDenied } from '../access/knowledge/accessDenial';
import { redactProtectedTournamentListing } from '../access/redaction/redactTournament';
import { isSameRanking } from './isSameRanking';
import { readStructureHistory } from './readStructureHistory';

type Elimination = Pick<IJoinedRoomState, 'tournamentEliminated' | 'tournamentEliminationTime' | 'tournamentPosition'>;

/** The ranked tournaments as the server streams them. */
export class RankingsFeed implements Partial<TournamentOperations> {
  constructor(private readonly context: ControllerContext) {}

  readonly updateLobbyTournamentRankingsState = (payload: unknown): void => {
    const { model, names, operations } = this.context;
    // Entries that are no records are dropped, while a record whose tournament isn't found stays,
    // under the gameId ''.
    const incoming = toList(toRecord(payload).tournaments)
      .filter(isRecord)
      .map((record) => ({
        ...withoutNulls(record),
        gameId: names.findTournament(record) ?? '',
      })) as unknown as TournamentRankingsRecord[];
    // Runs before the records are read, since read asks the same operations for the access by
    // which it redacts.
    operations.purgeNewExplicitTournamentDenials(incoming as unknown as TournamentRecord[]);
    const tournaments = incoming.map((record) => this.read(record));
    const { joinedRooms, lobbyTournamentRankings, user } = model.getState();
    // Neither the list nor the tables are touched when the rankings are the same as before.
    if (isUnchanged(lobbyTournamentRankings.tournaments, tournaments)) return;

    // Without a user id no row can be the player's own, so the rooms aren't searched.
    const rooms = user.id ? joinedRooms.map((room) => this.followRanking(room, tournaments)) : joinedRooms;
    // followRanking returns the very same room when it has no news, so comparing references is
    // enough.
    const hasNews = rooms.some((room, index) => room !== joinedRooms[index]);
    model.setState({
      lobbyTournamentRankings: {
        ...lobbyTournamentRankings,
        type: 'tournamentRankings',
        tournaments: keepUnchanged(lobbyTournamentRankings.tournaments, tournaments),
      },
      ...(hasNews && { joinedRooms: rooms }),
    });
  };

  private read(record: TournamentRankingsRecord): TournamentRankingsRecord {
    const { names, operations } = this.context;
    const access = operations.getTournamentAccessForStorage(names.findTournament(record));
    const shown = redactProtectedTournamentListing(record, access);
    // A denied tournament is stored as redaction left it, without zeros filled in that would look
    // like real balances.
    if (isTournamentAccessDenied(shown)) return shown;
    // Totals that can't be read as numbers become 0, but chipsBeforeElimination gets no such
    // default: 0 would be a statement about the player.
    return {
      ...shown,
      initialTotalChipBalance: toFiniteNumber(shown.initialTotalChipBalance) ?? 0,
      currentTotalChipBalance: toFiniteNumber(shown.currentTotalChipBalance) ?? 0,
      handCount: toFiniteNumber(shown.handCount) ?? 0,
      tableStructureHistory: readStructureHistory(shown.tableStructureHistory),
      rankings: toList<TournamentRankingsRow>(shown.rankings)
        .filter((row) => isRecord(row))
        .map((row) =>
          withFields(row, {
            registrationTime: row.registrationTime ?? null,
            chipsBeforeElimination: toFiniteNumber(row.chipsBeforeElimination),
          }),
        ),
    };
  }

  /** The player's tables learn from the rankings whether he is out. */
  private followRanking(room: IJoinedRoomState, tournaments: readonly TournamentRankingsRecord[]): IJoinedRoomState {
    const { model, names } = this.context;
    const gameId = names.findTournamentOfRoom(room);
    const tournament = gameId ? tournaments.find((record) => names.findTournament(record) === gameId) : undefined;
    const userId = model.getState().user.id;
    const own = tournament?.rankings?.find((row) => row.userId === userId);
    // A ranking without a row for him says nothing, so an earlier elimination mark stays on the
    // table.
    if (!own) return room;
    const time = toText(own.eliminationTime);
    // The ranking may be older than the chips with which he has bought back in.
    if (time !== null && hasChips(names.findOwnTable(gameId), userId)) return room;
    const news: Elimination = {
      tournamentEliminated: time !== null,
      tournamentEliminationTime: time,
      tournamentPosition: toFiniteNumber(own.position),
    };
    // A field that was never set counts as false or null. A fresh room therefore differs from a
    // row at position 3 by its position alone, and is copied for that.
    const isKnown =
      (room.tournamentEliminated ?? false) === news.tournamentEliminated &&
      (room.tournamentEliminationTime ?? null) === news.tournamentEliminationTime &&
      (room.tournamentPosition ?? null) === news.tournamentPosition;
    return isKnown ? room : { ...room, ...news };
  }
}

function isUnchanged(
  current: readonly TournamentRankingsRecord[],
  incoming: readonly TournamentRankingsRecord[],
): boolean {
  // An empty stored list never counts as unchanged, so even an empty first payload is written, and
  // the type with it.
  if (current.length === 0 || current.length !== incoming.length) return false;
  const byGameId = new Map(current.map((record) => [record.gameId, record]));
  // Order doesn't count here: when a and b arrive as b and a with the same content, the stored
  // order stays.
  return incoming.every((record) => isSameRanking(byGameId.get(record.gameId), record));
}

/** A tournament of which there is nothing new stays the same object, so that nobody draws it again. */
function keepUnchanged(
  current: readonly TournamentRankingsRecord[],
  incoming: readonly TournamentRankingsRecord[],
): TournamentRankingsRecord[] {
  const byGameId = new Map(current.map((record) => [record.gameId, record]));
  return incoming.map((record) => {
    const known = byGameId.get(record.gameId);
    const isKnown = known?.accessRequired === record.accessRequired && isSameRanking(known, record);
    // Order and number come from the incoming list; only the objects are reused.
    return known && isKnown ? known : record;
  });
}
