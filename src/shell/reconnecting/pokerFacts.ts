export interface PokerFact {
  id: string;
  kind: 'fact' | 'tip' | 'rule';
  textKey: string;
  /** What the entry rests on; not shown. */
  source: string;
}

/** To pass the time until the link is back. */
export const reconnectPokerFacts: readonly PokerFact[] = [
  {
    id: 'best-five',
    kind: 'fact',
    textKey: 'Login:reconnecting.facts.bestFive',
    source: 'hold’em rules',
  },
  {
    id: 'position-is-information',
    kind: 'tip',
    textKey: 'Login:reconnecting.facts.positionIsInformation',
    source: 'strategy',
  },
  {
    id: 'suits-are-equal',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.suitsAreEqual',
    source: 'hand rankings',
  },
  {
    id: 'flop-turn-river',
    kind: 'fact',
    textKey: 'Login:reconnecting.facts.flopTurnRiver',
    source: 'hold’em rules',
  },
  {
    id: 'ace-high-or-low',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.aceHighOrLow',
    source: 'hand rankings',
  },
  {
    id: 'pot-odds',
    kind: 'tip',
    textKey: 'Login:reconnecting.facts.potOdds',
    source: 'arithmetic',
  },
  {
    id: 'five-card-combinations',
    kind: 'fact',
    textKey: 'Login:reconnecting.facts.fiveCardCombinations',
    source: 'arithmetic',
  },
  {
    id: 'hand-ranking-order',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.handRankingOrder',
    source: 'hand rankings',
  },
  {
    id: 'best-five-kicker',
    kind: 'fact',
    textKey: 'Login:reconnecting.facts.bestFiveKicker',
    source: 'hand rankings',
  },
  {
    id: 'cards-speak',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.cardsSpeak',
    source: 'card room rules',
  },
  {
    id: 'protect-your-hand',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.protectYourHand',
    source: 'card room rules',
  },
  {
    id: 'clear-action',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.clearAction',
    source: 'card room rules',
  },
  {
    id: 'one-player-to-a-hand',
    kind: 'rule',
    textKey: 'Login:reconnecting.facts.onePlayerToAHand',
    source: 'card room rules',
  },
  {
    id: 'tilt-break',
    kind: 'tip',
    textKey: 'Login:reconnecting.facts.tiltBreak',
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
