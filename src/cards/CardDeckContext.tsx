import { createContext, useContext, useEffect, type ReactNode } from 'react';
import { classicDeck, DEFAULT_CARD_DECK_NAME, type CardDeck } from './cardDecks';
import { defaultCardDeckRegistry } from './CardDeckRegistry';
import { preloadCardDeck } from './preloadCardDeck';

export const CardDeckContext = createContext<CardDeck>(classicDeck);

export function useCardDeck(): CardDeck {
  return useContext(CardDeckContext);
}

interface CardDeckProviderProps {
  deck?: CardDeck;
  /** Read only without a deck. */
  deckName?: string;
  children: ReactNode;
}

/** Around everything whose cards are drawn with one deck, which is fetched ahead of the first card. */
export function CardDeckProvider({ deck, deckName = DEFAULT_CARD_DECK_NAME, children }: CardDeckProviderProps) {
  const current = deck ?? defaultCardDeckRegistry.resolve(deckName).deck;
  useEffect(() => preloadCardDeck(current), [current]);
  return <CardDeckContext value={current}>{children}</CardDeckContext>;
}
