import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';
import { classicDeck, DEFAULT_CARD_DECK_NAME, type CardDeck } from './cardDecks';
import { defaultCardDeckRegistry } from './CardDeckRegistry';
import { isCardDeckPreloaded, preloadCardDeck } from './preloadCardDeck';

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
  const wanted = deck ?? defaultCardDeckRegistry.resolve(deckName).deck;
  return <CardDeckContext value={useDeckAtHand(wanted)}>{children}</CardDeckContext>;
}

/**
 * The deck that is wanted, as soon as all its pictures have come. Until then, or if some never do, the one before it: in
 * the middle of a hand no player may lose sight of his cards.
 */
function useDeckAtHand(wanted: CardDeck): CardDeck {
  const [deck, setDeck] = useState(classicDeck);
  const isAtHand = wanted === classicDeck || isCardDeckPreloaded(wanted);
  if (isAtHand && deck !== wanted) setDeck(wanted);

  useEffect(() => {
    let isWanted = true;
    void preloadCardDeck(wanted).then((hasCome) => {
      if (isWanted && hasCome) setDeck(wanted);
    });
    return () => {
      isWanted = false;
    };
  }, [wanted]);

  return isAtHand ? wanted : deck;
}
