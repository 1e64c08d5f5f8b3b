import { toAmount } from '../ground/money';
import type { Cashier } from './Cashier';
import type { SeatedPlayer } from './SeatedPlayer';
import type { TableFeed } from './TableFeed';
import type { TableSettings } from './TableSettings';

export interface Limits {
  readonly min: number;
  readonly max: number;
}

/** Sees to it that the players of a table have chips to play with. */
export class StackCare {
  constructor(
    private readonly getSettings: () => TableSettings,
    private readonly cashier: Cashier,
    private readonly feed: TableFeed,
  ) {}

  isBroke({ stack }: SeatedPlayer): boolean {
    const { ante, tournament } = this.getSettings();
    // In a tournament who can't pay the ante plays for what is left.
    return stack < (tournament ? 1 : Math.max(1, ante));
  }

  /** What a player may add to the stack between two hands. */
  getTopUpLimits({ stack }: SeatedPlayer): Limits {
    const { minBuyIn, maxBuyIn } = this.getSettings();
    return { min: Math.max(1, minBuyIn - stack), max: Math.max(0, maxBuyIn - stack) };
  }

  /** Before a hand: what the player has bought during the last one. */
  collectChips(player: SeatedPlayer): void {
    if (!player.chipsToCome || !player.stayId) return;
    player.stack += this.cashier.settleReload(player.stayId, this.getTopUpLimits(player).max);
    player.chipsToCome = null;
  }

  topUpAsWished(player: SeatedPlayer): void {
    const missing = this.getSettings().maxBuyIn - player.stack;
    if (!player.topUp || !player.stayId || player.isSitOut || missing <= 0) return;
    player.stack += this.cashier.topUp(player.stayId, missing);
    if (player.topUp === 'nextHand') player.topUp = null;
  }

  /** Only once the table shows that they sit out: clients let nobody buy chips before. */
  askBrokePlayers(players: readonly SeatedPlayer[]): void {
    const isNewlyBroke = (player: SeatedPlayer): boolean => this.isBroke(player) && !player.isAskedForChips;
    for (const player of players.filter(isNewlyBroke)) this.ask(player);
  }

  ask(player: SeatedPlayer): void {
    if (!player.stayId) return;
    const isAffordable = this.cashier.getFunds(player.stayId) >= this.getTopUpLimits(player).min;
    player.isAskedForChips = true;
    this.feed.tell(player.userId, 'balanceWarning', {
      roomId: this.getSettings().roomId,
      type: isAffordable ? 'shouldReload' : 'notEnoughBalance',
      willSitOut: true,
      ...this.describeNeed(player),
    });
  }

  /** What the player has, and what may be added to it. */
  describeNeed(player: SeatedPlayer) {
    const { money } = this.getSettings();
    const { min, max } = this.getTopUpLimits(player);
    const limits = { minBuyIn: toAmount(min, money), maxBuyIn: toAmount(max, money) };
    return {
      currentBalance: toAmount(player.stack, money),
      requiredAmount: limits.minBuyIn,
      recommendedAmount: limits.maxBuyIn,
      limits,
    };
  }
}
