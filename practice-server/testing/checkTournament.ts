import type { PracticeRoom } from '../room/PracticeRoom';
import type { Entrant } from '../tournaments/Entrant';
import type { Tournament } from '../tournaments/Tournament';
import type { ChipBuyer } from './ChipBuyer';

/** What people have won in the tournaments that are decided, less what they have paid for them: in cents. */
export function countWinnings({ tournaments }: PracticeRoom): number {
  const decided = tournaments.all.filter(({ phase }) => phase === 'completed');
  const results = decided.flatMap(({ standings, terms }) =>
    standings
      .filter(({ entrant }) => !entrant.bot)
      .map(({ entrant, prize }) => (prize?.amount ?? 0) - getPrice({ terms }, entrant)),
  );
  return results.reduce((sum, cents) => sum + cents, 0);
}

/** What is wrong with the chips that a player has bought; the empty text when he has got what he wanted, and no more. */
export function findFaultInPurchases(room: PracticeRoom, userId: string, { receipts, wishes }: ChipBuyer): string {
  const entries = room.tournaments.all.flatMap((tournament) => {
    const entrant = tournament.findEntrant(userId);
    return entrant ? [{ entrant, tournament }] : [];
  });
  const count = (sold: 'rebuys' | 'addOns'): number => entries.reduce((sum, { entrant }) => sum + entrant[sold], 0);
  for (const [kind, sold] of [['rebuy', count('rebuys')] as const, ['addon', count('addOns')] as const]) {
    if (sold > wishes[kind]) return `He has wanted ${wishes[kind]} of ${kind}, and paid for ${sold}`;
    if (sold < receipts[kind]) return `He has got ${sold} of ${kind}, and believes that he has ${receipts[kind]}`;
  }
  const payments = new Map(room.book.get(userId).entries.map(({ gameId, paid }) => [gameId, paid]));
  const wrong = entries.find(({ entrant, tournament }) => {
    const price = getPrice(tournament, entrant);
    return (payments.get(tournament.terms.gameId) ?? price) !== price;
  });
  return wrong ? `He has not paid the price of ${wrong.tournament.terms.gameId}` : '';
}

function getPrice({ terms }: Pick<Tournament, 'terms'>, { addOns, rebuys }: Entrant): number {
  const { addOn, buyIn, entryFee, rebuy } = terms;
  return buyIn + entryFee + rebuys * (rebuy?.price ?? 0) + addOns * (addOn?.price ?? 0);
}
