/*
 * Lays out a day of small tournaments by arithmetic: the index of each one picks its name, buy-in,
 * size and start, and the starts spread evenly over the day.
 */
import { ordinaryTerms, type TournamentSeries } from './programme';
import { planLevels } from './structures';

const DAY_MS = 24 * 3_600_000;
const places = ['Amber', 'Basalt', 'Cedar', 'Dune', 'Elm', 'Fjord', 'Granite', 'Heather', 'Indigo', 'Jasper', 'Kelp'];
const occasions = ['Sprint', 'Duel', 'Classic', 'Turbo', 'Six', 'Cup', 'Ladder'];
const buyIns = [0, 100, 200, 500, 1_000, 2_500, 5_000];
const ONE_TENTH = 0.1;

/** So many a day, one after the other through day and night, no two of a name. */
export function planSmallTournaments(count: number): TournamentSeries[] {
  return Array.from({ length: count }, (_, index) => {
    const buyIn = buyIns[index % buyIns.length]!;
    // 11 places and 7 occasions share no factor, so a pair comes back only after 77 tournaments:
    // index 77 is Amber Sprint again and gets the round number 2.
    const names = [places[index % places.length]!, occasions[index % occasions.length]!];
    const round = Math.floor(index / (places.length * occasions.length)) + 1;
    return {
      templateId: `small-${index + 1}`,
      terms: {
        ...ordinaryTerms,
        name: [...names, ...(round > 1 ? [round] : [])].join(' '),
        buyIn,
        entryFee: Math.round(buyIn * ONE_TENTH),
        maxPlayers: 6 * (1 + (index % 3)),
        levels: planLevels(30),
      },
      everyMs: DAY_MS,
      offsetMs: Math.floor((index * DAY_MS) / count),
      openForMs: DAY_MS,
      keptForMs: DAY_MS,
      bots: { least: 2, most: 6 },
    };
  });
}
