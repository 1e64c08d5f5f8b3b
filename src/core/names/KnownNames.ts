import type { TournamentRecord } from '../../protocol/tournament';
import { toIdentifier, toRecord } from '../../protocol/values';
import type { Lifetimes } from '../Lifetimes';
import type { AppModel } from '../model/AppModel';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { isUserSeated } from '../rooms/presence';
import { getTournamentId } from '../rooms/tournamentMarks';
import { tablesById, tournamentsByTableId } from './listedTables';
import { ListIndex } from './ListIndex';
import { SentRequests } from './SentRequests';

/** What a tournament is called. Lists, rankings and requests use the game id. */
export interface TournamentNames {
  tournamentGameId?: string;
  tournamentId?: string;
}

const nameFields = ['tournamentGameId', 'tournamentId'] as const satisfies (keyof TournamentNames)[];

type KnownTournament = TournamentNames & { gameId: string };

/** By each of both names, and its kind: servers may count games and tournaments from 1 each. */
const tablesByTournament = new ListIndex<TournamentNames>(listBothKeys);
const tournamentsByName = new ListIndex<KnownTournament>((tournament) => listBothKeys(toNames(tournament)));

/**
 * Knows all names of tournaments, of their tables and of the client's requests. Servers use one here and another there,
 * so whoever has to know whom a message is about asks here.
 */
export class KnownNames {
  readonly requests: SentRequests;
  /** Where the player was last seen to sit: a room id for each tournament. */
  private readonly seats = new Map<string, string>();
  /** Of those tournaments. Another one's second id may be the same, and be all that is known when their tables are gone. */
  private readonly ownGameIds = new Set<string>();

  constructor(
    private readonly model: AppModel,
    lifetimes: Lifetimes,
  ) {
    this.requests = new SentRequests(this, lifetimes);
    lifetimes.account.atEnd(() => {
      this.seats.clear();
      this.ownGameIds.clear();
    });
  }

  /** The tournament of a message about it, or of a list's entry: its game id, unless only the other one is known. */
  findTournament(message: unknown): string | null {
    const { gameId, tournamentGameId, tournamentId } = toRecord(message);
    const id = toIdentifier(tournamentId);
    return toIdentifier(gameId) ?? toIdentifier(tournamentGameId) ?? (id && this.toGameId(id));
  }

  /** The same of a table: its record, a message about it, or only its room id. The `gameId` there is a hand's. */
  findTournamentOfTable(table: unknown): string | null {
    const { tournamentGameId, tournamentId } = this.nameTournamentOfTable(table);
    return tournamentGameId ?? tournamentId ?? null;
  }

  /** Null at a cash table, whatever ids its record carries. */
  findTournamentOfRoom(room: IJoinedRoomState): string | null {
    return room.isTournamentTable ? this.findTournamentOfTable(room) : null;
  }

  /** All that anybody has said of it. What a message leaves out, or calls null, stays as it was. */
  nameTournamentOfTable(table: unknown): TournamentNames {
    const { roomId, roomState, state = roomState } = toRecord(table);
    const said = readNames(state, table);
    if (said.tournamentGameId && said.tournamentId) return said;
    const known = this.findNamesOfTable(toIdentifier(roomId));
    return this.completeNames(isSameTournament(said, known) === false ? said : { ...said, ...known });
  }

  /** Whether somebody who says this means the tournament. Undefined when nobody can tell. */
  isAbout(tournament: string, ...said: unknown[]): boolean | undefined {
    return isSameTournament(this.completeNames({ tournamentGameId: this.toGameId(tournament) }), readNames(...said));
  }

  /** A server may have given the id of a table that is still open to the next tournament's. */
  isOfOtherTournament(room: IJoinedRoomState, said: TournamentNames): boolean {
    return room.isTournamentTable && isSameTournament(this.nameTournamentOfTable(room), said) === false;
  }

  /** Of an id that may be of either kind. */
  toGameId(id: string): string {
    if (this.ownGameIds.has(id)) return id;
    const names = this.findBothNames('tournamentGameId', id) ?? this.findBothNames('tournamentId', id);
    return names?.tournamentGameId ?? id;
  }

  /** The player's tables in a tournament. All its names tell it more surely than an id that may be of either kind. */
  listTables(tournament: string | TournamentNames | null): IJoinedRoomState[] {
    if (!tournament) return [];
    const { joinedRooms } = this.model.getState();
    if (typeof tournament !== 'string') {
      return joinedRooms.filter(
        (room) => room.isTournamentTable && isSameTournament(this.nameTournamentOfTable(room), tournament),
      );
    }
    const gameId = this.toGameId(tournament);
    return joinedRooms.filter((room) => this.findTournamentOfRoom(room) === gameId);
  }

  /** The one that concerns him: his own, or that in view when he only watches. */
  findTable(tournament: string | TournamentNames | null): IJoinedRoomState | undefined {
    const { singleViewRoomId } = this.model.getState().user;
    const tables = this.listTables(tournament);
    return this.findOwnTable(tournament) ?? tables.find(({ roomId }) => roomId === singleViewRoomId) ?? tables[0];
  }

  /** Where he sits. A server may have taken him off the table for as long as he has no chips. */
  findOwnTable(tournament: string | TournamentNames | null): IJoinedRoomState | undefined {
    const tables = this.listTables(tournament);
    const id = typeof tournament === 'string' ? this.toGameId(tournament) : tournament && getTournamentId(tournament);
    const lastRoomId = id && this.seats.get(id);
    const { user } = this.model.getState();
    return tables.find(({ roomId }) => roomId === lastRoomId) ?? tables.find((room) => isUserSeated(room, user.id));
  }

  /** He sits there now. Gives the room id of his table before. */
  noteSeat(tournament: TournamentNames, roomId: string): string | undefined {
    const id = getTournamentId(tournament) ?? '';
    const former = this.seats.get(id);
    this.seats.set(id, roomId);
    if (tournament.tournamentGameId) this.ownGameIds.add(id);
    return former;
  }

  private findNamesOfTable(roomId: string | null): TournamentNames {
    const { joinedRooms, lobby } = this.model.getState();
    const [room, listedRoom] = [joinedRooms, lobby.rooms].map((tables) => {
      const table = tablesById.find(roomId, tables);
      return table?.isTournamentTable === false ? undefined : table;
    });
    const tournament = tournamentsByTableId.find(roomId, ...this.getTournamentLists());
    return readNames(room, tournament && toNames(tournament), listedRoom);
  }

  /** Servers may call a tournament's one id by the other's name. */
  private completeNames(names: TournamentNames): TournamentNames {
    const { tournamentGameId, tournamentId } = names;
    if (tournamentGameId) return { ...names, ...this.findBothNames('tournamentGameId', tournamentGameId) };
    if (!tournamentId) return names;
    const known =
      this.findBothNames('tournamentId', tournamentId) ?? this.findBothNames('tournamentGameId', tournamentId);
    return { ...names, ...known };
  }

  /** Undefined unless a list or a table knows both. */
  private findBothNames(kind: keyof TournamentNames, id: string): TournamentNames | undefined {
    const { joinedRooms, lobby, lobbyTournamentRankings } = this.model.getState();
    const key = toKey(kind, id);
    const table = tablesByTournament.find(key, joinedRooms, lobby.rooms);
    if (table) return readNames(table);
    const tournament = tournamentsByName.find(key, ...this.getTournamentLists(), lobbyTournamentRankings.tournaments);
    return tournament && toNames(tournament);
  }

  private getTournamentLists(): TournamentRecord[][] {
    const { registeredTournaments, tournaments, upcomingTournaments } = this.model.getState().lobbyTournament;
    return [tournaments, registeredTournaments, upcomingTournaments].filter((list) => list !== undefined);
  }
}

function toNames({ gameId, tournamentGameId, tournamentId }: KnownTournament): TournamentNames {
  return { tournamentGameId: gameId || tournamentGameId, tournamentId };
}

/** Whoever has only one can't tell the other. */
function listBothKeys({ tournamentGameId, tournamentId }: TournamentNames): string[] {
  const hasBoth = tournamentGameId && tournamentId && tournamentGameId !== tournamentId;
  return hasBoth ? [toKey('tournamentGameId', tournamentGameId), toKey('tournamentId', tournamentId)] : [];
}

function toKey(kind: keyof TournamentNames, id: string): string {
  return `${kind} ${id}`;
}

/**
 * Where both sides have a game id, these decide: the tournaments of a series may share the other one. Else one id in common
 * is enough, by whatever name it goes. Undefined when the two have no kind of id in common either.
 */
function isSameTournament(one: TournamentNames, other: TournamentNames): boolean | undefined {
  if (one.tournamentGameId && other.tournamentGameId) return one.tournamentGameId === other.tournamentGameId;
  const ids = Object.values(other);
  if (Object.values(one).some((id) => id && ids.includes(id))) return true;
  return one.tournamentId && other.tournamentId ? false : undefined;
}

/** The first source that has a name says it. */
function readNames(...sources: unknown[]): TournamentNames {
  const names: TournamentNames = {};
  for (const source of sources) {
    const record = toRecord(source);
    for (const name of nameFields) {
      const id = names[name] ?? toIdentifier(record[name]);
      if (id) names[name] = id;
    }
  }
  return names;
}
