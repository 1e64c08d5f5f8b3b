/*
 * Works out what one seat shows of its player's chances from the equity state of the whole table.
 * Visible equities and pots still being updated are both narrowed to those the player has a part
 * in and put in pot order, where the first becomes the primary one. A player with no such pot gets
 * the hidden view. The formatters turn a single percentage into text, apart from the views.
 */
import { formatFixed } from '../../figures/numbers';
import type { AllInEquityUpdate, PlayerEquity, PotEquity } from '../../protocol/gameplay';
import type { EquityDisplayState, UpdatingPot } from './EquityPresentation';

/** One pot as one player sees it. */
export interface PlayerPotEquity extends PlayerEquity, Pick<PotEquity, 'potId' | 'kind' | 'amount'> {
  readonly isApproximate: boolean;
}

interface EligiblePots<Pot> {
  /** The main pot where the player has a share in it. */
  readonly primary: Pot;
  readonly details: readonly Pot[];
  readonly additionalPotCount: number;
}

/** What a seat shows of its player's chances. */
export type PlayerEquityView =
  | { readonly mode: 'hidden' }
  | ({ readonly mode: 'visible' } & EligiblePots<PlayerPotEquity>)
  | ({ readonly mode: 'updating'; readonly stale: PlayerPotEquity | null } & EligiblePots<UpdatingPot>);

const hiddenView: PlayerEquityView = Object.freeze({ mode: 'hidden' });

export function listPlayerPotEquities(
  equity: AllInEquityUpdate | null | undefined,
  playerId: string | null | undefined,
): PlayerPotEquity[] {
  if (!equity || !playerId) return [];
  return equity.pots.flatMap(({ potId, kind, amount, eligiblePlayerIds, playerEquities }) => {
    const playerEquity = playerEquities.find((entry) => entry.playerId === playerId);
    // Being listed as eligible is not enough without an equity entry, nor the other way round.
    if (!playerEquity || !eligiblePlayerIds.includes(playerId)) return [];
    return [{ potId, kind, amount, isApproximate: equity.isApproximate, ...playerEquity }];
  });
}

export function buildPlayerEquityView(
  state: EquityDisplayState | null | undefined,
  playerId: string | null | undefined,
): PlayerEquityView {
  if (!state || state.mode === 'hidden' || !playerId) return hiddenView;
  if (state.mode === 'visible') {
    const pots = inPotOrder(listPlayerPotEquities(state.equity, playerId));
    return pots ? { mode: 'visible', ...pots } : hiddenView;
  }
  // Pots being updated have no figures yet, so eligibility alone decides here.
  const pots = inPotOrder(state.pots.filter((pot) => pot.eligiblePlayerIds.includes(playerId)));
  if (!pots) return hiddenView;
  const before = listPlayerPotEquities(state.previous, playerId);
  // The earlier figure of the same pot comes first, then the first one in the earlier update's own
  // order. If the primary pot is now "side-1" and only "main" was known, the figure of "main"
  // stands in.
  const stale = before.find(({ potId }) => potId === pots.primary.potId) ?? before[0] ?? null;
  return { mode: 'updating', ...pots, stale };
}

/** "45.0%", or null for what is no percentage. */
export function formatEquityPercent(value: unknown): string | null {
  // NaN fails both comparisons and so gives null, while 0 and 100 are accepted.
  const isPercentage = typeof value === 'number' && value >= 0 && value <= 100;
  return isPercentage ? `${formatFixed(value, 1)}%` : null;
}

/** "45%", "45.5%". */
export function formatCompactEquityPercent(value: unknown): string | null {
  // Only a zero decimal is cut: "100.0%" becomes "100%", and "45.5%" has nothing to replace.
  return formatEquityPercent(value)?.replace('.0%', '%') ?? null;
}

function inPotOrder<Pot extends { potId: string }>(pots: readonly Pot[]): EligiblePots<Pot> | null {
  // Sorting works in place, so it is done on a copy to leave the caller's list in its order.
  const details = [...pots].sort((pot, other) => potNumber(pot.potId) - potNumber(other.potId));
  const [primary] = details;
  return primary ? { primary, details, additionalPotCount: details.length - 1 } : null;
}

/** "main" is 0, "side-2" is 2. */
function potNumber(potId: string): number {
  // Compared as numbers, "side-10" comes after "side-2"; as text it would come before.
  return Number(potId.split('-')[1] ?? 0);
}
