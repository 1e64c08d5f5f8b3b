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
  const payouts = listPayouts(tournament);
  return tournament.rankings.toSorted(compareRankings).map((player, index) => {
    const place = player.position || index + 1;
    return { player, place, prize: rankingPrizeAmount(player, payouts.get(place)) };
  });
}

/** `payout`: what the place wins by the tournament's terms. The server may have said otherwise. */
function rankingPrizeAmount({ prize }: TournamentRankingRow, payout = 0): number {
  return prize || payout;
}

/** By place: a large tournament has thousands of players, and pays many of them. */
function listPayouts(tournament: TournamentRecord): ReadonlyMap<unknown, number> {
  const { payoutStructure, registeredPlayerCount } = tournament;
  const bracket = toList(payoutStructure)
    .filter(isRecord)
    .find(
      ({ maxPlayers, minPlayers }) =>
        Number(minPlayers) <= registeredPlayerCount && registeredPlayerCount <= Number(maxPlayers),
    );
  const prizePool = displayPrizePool(tournament);
  const payouts = new Map<unknown, number>();
  for (const { percentage, position } of toList(bracket?.payouts).filter(isRecord)) {
    if (!payouts.has(position)) payouts.set(position, (prizePool * (toFiniteNumber(percentage) ?? 0)) / 100);
  }
  return payouts;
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
