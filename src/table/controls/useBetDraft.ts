import { useState } from 'react';

export interface BetDraft {
  /** The chosen size as a total. */
  readonly total: number;
  /** As it is being typed; empty while the field shows the chosen amount. */
  readonly typedText: string;
}

/**
 * The size that the player is choosing. It follows the table's own amount; a new range takes what was typed for the
 * old one with it.
 */
export function useBetDraft(betAmount: number, range: string): [BetDraft, (draft: BetDraft) => void] {
  const [draft, setDraft] = useState({ total: betAmount, typedText: '' });
  const [followed, setFollowed] = useState({ betAmount, range });
  if (Object.is(followed.betAmount, betAmount) && followed.range === range) return [draft, setDraft];

  const typedText = followed.range === range ? draft.typedText : '';
  const current = { total: betAmount, typedText };
  setFollowed({ betAmount, range });
  setDraft(current);
  return [current, setDraft];
}
