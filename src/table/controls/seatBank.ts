import type { SitOutBank } from '../../protocol/room';
import { useCountdown } from '../countdown';

/** The seconds until a player who sits out loses the seat; null while nothing counts them. */
export function useSeatBankSeconds(bank: SitOutBank | null | undefined): number | null {
  const expiry = bank?.isActive && bank.expiresAt ? Date.parse(bank.expiresAt) : Number.NaN;
  const untilExpiry = useCountdown(Number.isNaN(expiry) ? null : expiry);
  if (!bank?.isActive || !Number.isFinite(bank.remainingSeconds)) return null;
  return untilExpiry ?? Math.max(0, Math.ceil(bank.remainingSeconds));
}
