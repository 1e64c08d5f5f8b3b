export interface PokerFact {
  id: string;
  kind: 'fact' | 'tip' | 'rule';
  text: string;
  /** What the entry rests on; not shown. */
  source: string;
}

/** To pass the time until the link is back. */
export const reconnectPokerFacts: readonly PokerFact[] = [
  {
    id: 'best-five',
    kind: 'fact',
    text: 'You see seven cards, but only the best five of them make your hand.',
    source: 'hold’em rules',
  },
  {
    id: 'position-is-information',
    kind: 'tip',
    text: 'Acting later means seeing more before you decide. Play more hands from the button than from the blinds.',
    source: 'strategy',
  },
  {
    id: 'suits-are-equal',
    kind: 'rule',
    text: 'No suit outranks another. Two flushes of the same ranks share the pot.',
    source: 'hand rankings',
  },
  {
    id: 'flop-turn-river',
    kind: 'fact',
    text: 'Three cards come on the flop, one on the turn and one on the river.',
    source: 'hold’em rules',
  },
  {
    id: 'ace-high-or-low',
    kind: 'rule',
    text: 'An ace starts a straight or ends one, but a straight never runs around it.',
    source: 'hand rankings',
  },
  {
    id: 'pot-odds',
    kind: 'tip',
    text: 'Compare what a call costs with what the pot pays. Calling 20 to win 100 needs one win in six.',
    source: 'arithmetic',
  },
  {
    id: 'five-card-combinations',
    kind: 'fact',
    text: 'A deck of 52 cards makes 2,598,960 different five-card hands. Four of them are royal flushes.',
    source: 'arithmetic',
  },
  {
    id: 'hand-ranking-order',
    kind: 'rule',
    text: 'A flush beats a straight, and a full house beats a flush.',
    source: 'hand rankings',
  },
  {
    id: 'best-five-kicker',
    kind: 'fact',
    text: 'A kicker counts only when it is among your best five cards. Often the board plays instead.',
    source: 'hand rankings',
  },
  {
    id: 'cards-speak',
    kind: 'rule',
    text: 'Cards speak: at the showdown the cards on the table decide, not what a player calls them.',
    source: 'card room rules',
  },
  {
    id: 'protect-your-hand',
    kind: 'rule',
    text: 'Protect your hand until the pot is yours. A hand that is thrown away has lost.',
    source: 'card room rules',
  },
  {
    id: 'clear-action',
    kind: 'rule',
    text: 'Say what you do before your chips move. The first clear word counts.',
    source: 'card room rules',
  },
  {
    id: 'one-player-to-a-hand',
    kind: 'rule',
    text: 'One player to a hand: play your own cards, and keep your advice until it is over.',
    source: 'card room rules',
  },
  {
    id: 'tilt-break',
    kind: 'tip',
    text: 'A bad beat still on your mind? Sit out for five minutes. The next hand is better played calmly.',
    source: 'strategy',
  },
];

/** Counts on past either end of the list. */
export function pokerFactAt(index: number): PokerFact {
  const { length } = reconnectPokerFacts;
  const whole = Number.isFinite(index) ? Math.trunc(index) : 0;
  return reconnectPokerFacts[((whole % length) + length) % length]!;
}

export function nextPokerFactIndex(index: number, length: number = reconnectPokerFacts.length): number {
  return length > 0 ? (index + 1) % length : 0;
}
