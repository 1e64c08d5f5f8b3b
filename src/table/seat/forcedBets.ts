/** Blinds and antes: bets that a seat has to make, and that it shows being made. */

export const BLIND_POST_LABELS = { smallBlind: 'SB', bigBlind: 'BB', ante: 'ANTE' } as const;

export type ForcedBetKind = keyof typeof BLIND_POST_LABELS;
export type ForcedBetLabel = (typeof BLIND_POST_LABELS)[ForcedBetKind];

/** Announces one, where the bet alone doesn't tell: in recordings. */
export interface ForcedBetPlacementCue {
  readonly key: string;
  readonly gameId: string;
  readonly handId: string;
  readonly playerId: string;
  readonly kind: ForcedBetKind;
  readonly label: ForcedBetLabel;
  readonly amount: number;
}

/** Only in these states can a bet be a forced one. */
const FORCED_BET_STATE_NAMES = ['dealing', 'preFlop', 'preflop', 'blinds', 'ante'];

export function normalizeBlindPostCue(cue: Omit<ForcedBetPlacementCue, 'label'>): ForcedBetPlacementCue | null {
  const { kind, amount } = cue;
  const [key = '', gameId = '', handId = '', playerId = ''] = [cue.key, cue.gameId, cue.handId, cue.playerId].map(
    (text) => text.trim(),
  );
  if (!key || !gameId || !handId || !playerId || !Number.isFinite(amount) || amount <= 0) return null;
  return { key, gameId, handId, playerId, kind, label: BLIND_POST_LABELS[kind], amount };
}

export interface SeatBet {
  bet: number;
  isSmallBlind: boolean;
  isBigBlind: boolean;
  smallBlind: number;
  bigBlind: number;
  ante: number;
  gameType: string;
  isTournamentTable: boolean;
  stateName: string;
  badgeAction: string | undefined;
}

/** Which forced bet an amount in front of a seat is, if it is one. */
export function inferBlindBadge(seat: SeatBet): ForcedBetLabel | null {
  const { bet, gameType, stateName } = seat;
  const isEarly = FORCED_BET_STATE_NAMES.includes(stateName) || (gameType === 'aof' && stateName === 'turn');
  if (!(bet > 0) || (stateName && !isEarly)) return null;

  const hasAnte = gameType !== 'texas' || seat.isTournamentTable;
  const ante = hasAnte ? Math.max(0, seat.ante) : 0;
  const tolerance = Math.max(Number.EPSILON, bet * 1e-12);
  if (ante > 0 && bet <= ante + tolerance) {
    const isBlind = seat.isSmallBlind || seat.isBigBlind;
    return seat.badgeAction === 'ante' || !isBlind ? 'ANTE' : null;
  }
  const isAtMost = (blind: number): boolean => blind > 0 && bet <= blind + ante + tolerance;
  if (seat.isSmallBlind && isAtMost(seat.smallBlind)) return 'SB';
  if (seat.isBigBlind && isAtMost(seat.bigBlind)) return 'BB';
  return null;
}
