import { formatLongCountdown } from '../../../figures/clock';
import type { TournamentRecord } from '../../../protocol/tournament';
import { compareStarts } from '../../../tournaments/record/compareStarts';

const ULTIMATE_SERIES = /^ultimate\s*\$?\s*(\d+)$/i;
const SECOND_MS = 1000;

/** The next of the house's great series, else whatever starts first. */
export function findHighlightedTournament(upcoming: readonly TournamentRecord[]): TournamentRecord | undefined {
  const byStart = [...upcoming].sort(compareStarts);
  return byStart.find(({ name }) => parseUltimateSeriesBuyIn(name) !== null) ?? byStart[0];
}

/** "Ultimate $100 (Deepstack)": 100. Null for the name of any other tournament. */
export function parseUltimateSeriesBuyIn(name: string): number | null {
  const [series = ''] = name.split('(');
  const buyIn = ULTIMATE_SERIES.exec(series.trim())?.[1];
  return buyIn === undefined ? null : Number(buyIn);
}

/** "01:05:09"; it ends at zero, where a start that nobody knows stands, too. */
export function formatCountdownHms(start: number, now: number): string {
  return formatLongCountdown(Math.floor((start - now) / SECOND_MS) || 0);
}
