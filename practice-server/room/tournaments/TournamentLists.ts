import type { LobbyRoom } from '../../../src/protocol/lobby';
import type { TournamentRecord } from '../../../src/protocol/tournament';
import type { TournamentRankingsRecord } from '../../../src/protocol/tournamentRankings';
import type { Tournament } from '../../tournaments/Tournament';
import type { Tournaments } from '../../tournaments/Tournaments';
import { describeRoom } from '../describeRoom';
import { describeForHome } from './homeRecord';
import { describeRankings } from './rankingsRecord';

/** Of those that are over, and of those that are still to come. */
const MOST_RANKINGS = 10;
const MOST_UPCOMING = 20;

/** The lists of tournaments that the lobbies show, each as its reader may see it. */
export class TournamentLists {
  constructor(private readonly tournaments: Tournaments) {}

  /** What runs, and what is nearest before and after it. */
  listRankings(userId: string): TournamentRankingsRecord[] {
    const { all } = this.tournaments;
    const shown = [
      ...all.filter(({ phase }) => phase === 'running'),
      ...all.filter(({ phase }) => phase === 'completed' || phase === 'cancelled').slice(-MOST_RANKINGS),
      ...all.filter(({ phase }) => phase === 'announced').slice(0, MOST_RANKINGS),
    ];
    return shown.map((tournament) => describeRankings(tournament, this.hasAccess(userId, tournament)));
  }

  /** Differs whenever other tournaments are listed at home than before, or one of them has come further. */
  get homeVersion(): string {
    return this.tournaments.all.map(({ status, terms }) => `${terms.gameId} ${status}`).join();
  }

  listForHome(userId: string): { upcomingTournaments: TournamentRecord[]; registeredTournaments: TournamentRecord[] } {
    const describe = (tournament: Tournament): TournamentRecord =>
      describeForHome(tournament, this.hasAccess(userId, tournament));
    const open = this.tournaments.all.filter(({ phase }) => phase === 'announced' || phase === 'running');
    const registered = open.filter((tournament) => tournament.findEntrant(userId));
    const upcoming = open.filter(({ phase }) => phase === 'announced').slice(0, MOST_UPCOMING);
    return { upcomingTournaments: upcoming.map(describe), registeredTournaments: registered.map(describe) };
  }

  /** The tables that are played at now. */
  listRooms(userId: string): LobbyRoom[] {
    return this.tournaments.all
      .filter((tournament) => this.hasAccess(userId, tournament))
      .flatMap((tournament) =>
        tournament.tables.map(({ table }) => describeTournamentRoom(tournament, describeRoom(table))),
      );
  }

  private hasAccess(userId: string, tournament: Tournament): boolean {
    return this.tournaments.access.hasAccess(userId, tournament);
  }
}

function describeTournamentRoom({ isFinalTable, terms }: Tournament, room: LobbyRoom): LobbyRoom {
  return {
    ...room,
    currencyType: 'tournament_chips',
    isTournamentTable: true,
    isFinalTournamentTable: isFinalTable,
    tournamentGameId: terms.gameId,
    tournamentId: terms.tournamentId,
    tournamentName: terms.name,
    isPasswordProtected: terms.password !== null,
    hasPasswordAccess: true,
  };
}
