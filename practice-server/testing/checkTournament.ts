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
export function findFaultInPurchases(
  room: PracticeRoom,
  { tournament, userId, buyer }: { tournament: Tournament; userId: string; buyer: ChipBuyer },
): string {
  const entrant = tournament.findEntrant(userId);
  if (!entrant) return '';
  const { receipts, wishes } = buyer;
  for (const [kind, sold] of [['rebuy', entrant.rebuys] as const, ['addon', entrant.addOns] as const]) {
    if (sold > wishes[kind]) return `He has wanted ${wishes[kind]} of ${kind}, and paid for ${sold}`;
    if (sold < receipts[kind]) return `He has got ${sold} of ${kind}, and believes that he has ${receipts[kind]}`;
  }
  const entry = room.book.get(userId).entries.find(({ gameId }) => gameId === tournament.terms.gameId);
  const price = getPrice(tournament, entrant);
  return !entry || entry.paid === price ? '' : `He has paid ${entry.paid} cents in place of ${price}`;
}

function getPrice({ terms }: Pick<Tournament, 'terms'>, { addOns, rebuys }: Entrant): number {
  const { addOn, buyIn, entryFee, rebuy } = terms;
  return buyIn + entryFee + rebuys * (rebuy?.price ?? 0) + addOns * (addOn?.price ?? 0);
}
