import type { SitOutBank, TableAction } from '../../protocol/room';

export type BetPreset = 'halfPot' | 'threeFourthsPot' | 'fullPot';

/** Build them anew (by `key`) for every turn, so that no click and no typed amount outlives the turn it was meant for. */
export interface TurnActionControlsProps {
  gameType: string;
  isSitOut: boolean;
  isTournamentSitOut?: boolean;
  sitOutBank?: SitOutBank | null;
  isWaitingForBigBlind?: boolean;
  isCurrentPlayerTurn: boolean;
  availableActions: { readonly actions: readonly TableAction[] };
  /** The chosen total of the player's bet in this round. */
  betAmount: number;
  /** What the player has already put in during this round. */
  playerCurrentBet: number;
  currencyDecimals: number;
  formatCurrency: (amount: number) => string;
  onBetAmountChange: (amount: number | BetPreset) => void;
  onSendAction: (type: string, amount: number) => void;
  onRejoinClick: () => void;
  isMobile?: boolean;
  microDesktopPresentation?: boolean;
}

export function TurnActionControls(_props: TurnActionControlsProps) {
  return null;
}
