import type { HandIdentity } from './handIdentity';
import type { PresentationTimers } from './PresentationTimers';
import { COMMUNITY_CARD_ANIMATION_SLACK_MS, COMMUNITY_CARD_MOTION, COMMUNITY_CARD_MOVE_FLIP_MS } from './timings';

/** One card on its way to its place on the board. */
export interface CommunityCardPlacement extends HandIdentity {
  key: string;
  /** From 0, the first card of the flop, to 4, the river. */
  cardIndex: number;
  card: string;
}

export interface CommunityCardMotionOptions {
  timers: PresentationTimers;
  isOnTable(placement: CommunityCardPlacement): boolean;
  playCommunityCardPlacement(): void;
  setAnimatedCommunityCardDelaysMs(delays: ReadonlyMap<number, number>): void;
}

/** Keeps the cards that are landing: each counts as moving for a while, and sounds when it touches the felt. */
export class CommunityCardMotion {
  /** The board draws a card that is in here with its entrance. Each starts as soon as it is placed. */
  private animatedDelaysMs: ReadonlyMap<number, number> = new Map();
  private readonly soundTimers = new Map<string, unknown>();
  private readonly endTimers = new Map<number, unknown>();

  constructor(private readonly options: CommunityCardMotionOptions) {}

  start(placement: CommunityCardPlacement): void {
    const { cardIndex } = placement;
    this.setAnimatedDelays(new Map(this.animatedDelaysMs).set(cardIndex, 0));
    this.scheduleSound(placement);

    const { timers } = this.options;
    timers.cancel(this.endTimers.get(cardIndex) ?? null);
    const endAfterMs = COMMUNITY_CARD_MOVE_FLIP_MS + COMMUNITY_CARD_ANIMATION_SLACK_MS;
    this.endTimers.set(
      cardIndex,
      timers.start(() => this.end(cardIndex), endAfterMs),
    );
  }

  /** Forgets all motion without telling the board, which is about to be emptied. */
  cancel(): void {
    const { timers } = this.options;
    for (const timer of this.soundTimers.values()) timers.cancel(timer);
    for (const timer of this.endTimers.values()) timers.cancel(timer);
    this.soundTimers.clear();
    this.endTimers.clear();
    this.animatedDelaysMs = new Map();
  }

  reset(): void {
    this.cancel();
    this.options.setAnimatedCommunityCardDelaysMs(this.animatedDelaysMs);
  }

  private scheduleSound(placement: CommunityCardPlacement): void {
    if (this.soundTimers.has(placement.key)) return;
    const land = (): void => {
      this.soundTimers.delete(placement.key);
      if (this.options.isOnTable(placement)) this.options.playCommunityCardPlacement();
    };
    this.soundTimers.set(placement.key, this.options.timers.start(land, COMMUNITY_CARD_MOTION.moveDurationMs));
  }

  private end(cardIndex: number): void {
    this.endTimers.delete(cardIndex);
    const delays = new Map(this.animatedDelaysMs);
    delays.delete(cardIndex);
    this.setAnimatedDelays(delays);
  }

  private setAnimatedDelays(delays: ReadonlyMap<number, number>): void {
    this.animatedDelaysMs = delays;
    this.options.setAnimatedCommunityCardDelaysMs(delays);
  }
}
