/*
 * Turns finished presentation data into changes of the seats' state, and asks for the chip
 * animations that go with them. Each method hands its host a function that works out the changed
 * fields from the state it is given, so no copy of that state is kept here. Methods that only take
 * badges away share one path, which reports no change when the map comes back as the same object.
 * Animations are requested after the state change.
 */
import type { AutoActionIntent } from '../../protocol/room';
import {
  keepTerminalActionBadges,
  removeActionBadge,
  retainShowdownActionBadgeMap,
  type ActionBadgePresentation,
  type ActionBadges,
  type TerminalBadgeOptions,
} from './actionBadges';
import type { HandIdentity } from './handIdentity';
import type { WinnerPresentation } from './winnerPresentation';

/** What players did and won, as the seats show it. */
export interface SeatPresentationState extends Pick<
  WinnerPresentation,
  'winnerIndicators' | 'returnIndicators' | 'showdownHandRanks'
> {
  readonly actionBadges: ActionBadges;
  /** What the signed-in player chose to do when the turn comes. */
  readonly selectedAutoAction: { readonly type: AutoActionIntent } | null;
}

export interface PresentationStateHost {
  /** Null: no change. */
  updateState(change: (state: SeatPresentationState) => Partial<SeatPresentationState> | null): void;
  triggerBalanceChangeAnimation(userId: string): void;
  queueAnimation(amount: number): void;
}

/** Writes badges, winners and returned chips into the state of the table view. */
export class PresentationStateApplier {
  constructor(private readonly host: PresentationStateHost) {}

  readonly applyActionBadgePresentation = (presentation: ActionBadgePresentation): void => {
    const { userId, badge, shouldClearCurrentUserAutoAction } = presentation;
    // The badge goes into a copy of the map, so a comparison by identity sees the change. Another
    // player's action leaves the choice made in advance as it was.
    this.host.updateState((state) => ({
      actionBadges: new Map(state.actionBadges).set(userId, badge),
      selectedAutoAction: shouldClearCurrentUserAutoAction ? null : state.selectedAutoAction,
    }));
    // An event without a usable amount has 0 in its badge, so a check marks the seat but moves no
    // chips.
    if (badge.amount <= 0) return;
    this.host.triggerBalanceChangeAnimation(userId);
    this.host.queueAnimation(badge.amount);
  };

  readonly clearActionBadge = (userId: string | null | undefined): void => {
    this.updateBadges((badges) => removeActionBadge(badges, userId));
  };

  readonly clearActionBadges = (): void => {
    // An empty map goes back as it is, because a fresh empty one would count as a change.
    this.updateBadges((badges) => (badges.size === 0 ? badges : new Map()));
  };

  readonly clearNonTerminalActionBadges = (options?: TerminalBadgeOptions): void => {
    this.updateBadges((badges) => keepTerminalActionBadges(badges, options));
  };

  readonly retainShowdownActionBadges = (hand: HandIdentity): void => {
    this.updateBadges((badges) => retainShowdownActionBadgeMap(badges, hand));
  };

  readonly applyWinnerIndicatorsPresentation = (presentation: WinnerPresentation): void => {
    const { winnerIndicators, returnIndicators, showdownHandRanks, balanceAnimations } = presentation;
    this.host.updateState(() => ({ winnerIndicators, returnIndicators, showdownHandRanks }));
    for (const amount of balanceAnimations) this.host.queueAnimation(amount);
  };

  readonly clearWinnerIndicators = (): void => {
    this.host.updateState(({ winnerIndicators, returnIndicators, showdownHandRanks }) => {
      // One filled map is enough to clear all three; null is given only when the sizes add up to
      // 0.
      if (winnerIndicators.size + returnIndicators.size + showdownHandRanks.size === 0) return null;
      return { winnerIndicators: new Map(), returnIndicators: new Map(), showdownHandRanks: new Map() };
    });
  };

  private updateBadges(change: (badges: ActionBadges) => ActionBadges): void {
    this.host.updateState((state) => {
      const actionBadges = change(state.actionBadges);
      // Relies on the badge helpers to return the very same map when they changed nothing. A
      // helper that always copied would cause an update at every call.
      return actionBadges === state.actionBadges ? null : { actionBadges };
    });
  }
}
