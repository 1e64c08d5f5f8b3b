import { t } from '../../i18n/textFiles';
import { nameHand } from '../../table/presentation/nameHand';
import type { ReplayPlayerAction, ReplayStakes } from '../document/HandReplayDocument';

/** As it is called within a sentence, or at the beginning of one. */
export function namePot(potId: string, texts: 'pots' | 'plain.pots' = 'pots'): string {
  if (potId === 'main') return t(`Narration:${texts}.main`);
  return t(`Narration:${texts}.side`, { number: potId.slice('side-'.length) });
}

/** In the viewer's language. Where that calls it as the document does, the document's capitals stay. */
export function nameToldHand(category: string): string {
  const name = nameHand(category);
  return name.toLowerCase() === category.toLowerCase() ? category : name;
}

/** A raise is told by the whole bet, all else by what it costs. */
export function chooseToldAmount({ action, amount, totalBetAfter }: ReplayPlayerAction): string {
  return action === 'raise' || action === 'allIn' ? totalBetAfter : amount;
}

export function isZeroAmount(amount: string): boolean {
  return /^0+(?:\.0+)?$/.test(amount);
}

export function hasBlinds({ smallBlind, bigBlind }: ReplayStakes): boolean {
  return !isZeroAmount(smallBlind) || !isZeroAmount(bigBlind);
}
