export interface BlindSeats {
  readonly small: number;
  readonly big: number;
}

/** The button and the small blind may fall on a seat that isn't dealt in; then nobody has them. */
export interface Positions {
  readonly button: number;
  /** Null in all-in-or-fold, which has no blinds. */
  readonly blindSeats: BlindSeats | null;
}

/** Seats in playing order, beginning after the given one, which need not be among them. */
export function seatsAfter(seat: number, seats: readonly number[]): number[] {
  const inOrder = [...seats].sort((a, b) => a - b);
  return [...inOrder.filter((other) => other > seat), ...inOrder.filter((other) => other <= seat)];
}

/** All-in-or-fold: the button moves on to the next player. */
export function nextButton(previous: Positions | null, playing: readonly number[]): Positions {
  return { button: seatsAfter(previous?.button ?? -1, playing)[0]!, blindSeats: null };
}

/**
 * Hold'em: the big blind moves on by one player and the others follow it, over empty seats if need be, so that
 * nobody pays the big blind twice or slips past it.
 *
 * `waiting` are players who come in only with the big blind: the one whom it reaches is dealt in, the others
 * are not. When fewer than two are playing there is nothing to wait for, and all of them count as playing.
 */
export function nextPositions(
  previous: Positions | null,
  playing: readonly number[],
  waiting: readonly number[] = [],
): Positions {
  if (playing.length < 2) throw new RangeError("A hand needs two players who don't wait");
  if (!previous?.blindSeats) return firstPositions(seatsAfter(-1, playing));

  const last = previous.blindSeats;
  const big = seatsAfter(last.big, [...playing, ...waiting])[0]!;
  const others = seatsAfter(big, playing).filter((seat) => seat !== big);
  if (others.length === 1) return headsUp(others[0]!, big);

  // When players have left, the last small blind may be the next big blind: the button then goes behind both.
  const button = last.small === big ? others.findLast((seat) => seat !== last.big)! : last.small;
  return { button, blindSeats: { small: last.big, big } };
}

function firstPositions([first, second, third]: readonly number[]): Positions {
  if (third === undefined) return headsUp(first!, second!);
  return { button: first!, blindSeats: { small: second!, big: third } };
}

/** Between two players the button pays the small blind. */
function headsUp(button: number, big: number): Positions {
  return { button, blindSeats: { small: button, big } };
}
