import type { TournamentRankingRow, TournamentRecord } from '../../protocol/tournament';
import { isRecord, toFiniteNumber, toList } from '../../protocol/values';
import { displayPrizePool } from '../record/tournamentAmounts';

export interface Standing {
  player: TournamentRankingRow;
  place: number;
  /** 0: this place wins no money. */
  prize: number;
}

/** All players in their order. Who is out has his place from the server, the others from their chips. */
export function listStandings(tournament: TournamentRecord): Standing[] {
  return tournament.rankings.toSorted(compareRankings).map((player, index) => {
    const place = player.position || index + 1;
    return { player, place, prize: rankingPrizeAmount(tournament, player, place) };
  });
}

export function rankingPrizeAmount(
  tournament: TournamentRecord,
  { prize }: Pick<TournamentRankingRow, 'prize'>,
  place: number,
): number {
  if (prize) return prize;
  const { payoutStructure, registeredPlayerCount } = tournament;
  const bracket = toList(payoutStructure)
    .filter(isRecord)
    .find(
      ({ maxPlayers, minPlayers }) =>
        Number(minPlayers) <= registeredPlayerCount && registeredPlayerCount <= Number(maxPlayers),
    );
  const payout = toList(bracket?.payouts)
    .filter(isRecord)
    .find(({ position }) => position === place);
  return (displayPrizePool(tournament) * (toFiniteNumber(payout?.percentage) ?? 0)) / 100;
}

/** What a player has typed, as names are compared with it. */
export function toNameSearch(text: string): string {
  return text.trim().toLowerCase();
}

export function matchesName({ username }: { username?: string }, search: string): boolean {
  return (username ?? '').toLowerCase().includes(search);
}

function compareRankings(one: TournamentRankingRow, other: TournamentRankingRow): number {
  if (one.position && other.position) return one.position - other.position;
  return other.balance - one.balance;
}
