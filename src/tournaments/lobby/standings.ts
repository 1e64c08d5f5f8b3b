import type { TournamentRankingRow, TournamentRecord } from '../../protocol/tournament';
import { isRecord, toFiniteNumber, toList } from '../../protocol/values';
import { displayPrizePool } from '../record/tournamentAmounts';

export interface Standing {
  player: TournamentRankingRow;
  place: number;
  /** 0: this place wins no money. */
  prize: number;
}

/** By place. */
type Payouts = ReadonlyMap<unknown, number>;

/** All players in their order. Who is out has his place from the server, the others from their chips. */
export function listStandings(tournament: TournamentRecord): Standing[] {
  const payouts = listPayouts(tournament);
  return tournament.rankings.toSorted(compareRankings).map((player, index) => {
    const place = player.position || index + 1;
    return { player, place, prize: rankingPrizeAmount(player, place, payouts) };
  });
}

/** What the server has said, else what the tournament's terms promise to the place. */
function rankingPrizeAmount({ prize }: TournamentRankingRow, place: number, payouts: Payouts): number {
  return prize || (payouts.get(place) ?? 0);
}

function listPayouts(tournament: TournamentRecord): Payouts {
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
