import type { Random } from '../poker/random';

export interface Quote {
  /** In dollars. */
  readonly value: number;
  /** Since the quote before. */
  readonly change: number;
}

/** A price seldom goes further than this from one quote to the next, as a part of itself. */
const USUAL_STEP = 0.0004;
/** So much of the way to its usual price a coin goes back: it may wander for hours, and never gets lost. */
const HOMESICKNESS = 0.002;
const CENTS = 100;

/** One coin's price, which nobody can foresee. */
export class CoinMarket {
  private latest: Quote;

  constructor(
    private readonly usualValue: number,
    private readonly random: Random,
  ) {
    this.latest = { value: usualValue, change: 0 };
  }

  get quote(): Quote {
    return this.latest;
  }

  move(): Quote {
    const { value } = this.latest;
    // Three throws together: small steps are common, large ones rare.
    const step = (this.random() + this.random() + this.random() - 1.5) * USUAL_STEP * value;
    const wayHome = (this.usualValue - value) * HOMESICKNESS;
    const next = Math.round((value + step + wayHome) * CENTS) / CENTS;
    this.latest = { value: next, change: Math.round((next - value) * CENTS) / CENTS };
    return this.latest;
  }
}
