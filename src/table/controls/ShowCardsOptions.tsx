export interface ShowCardsOptionsProps {
  /** The player's hole cards. */
  cards: readonly string[];
  onOptionSelect: (cards: string[]) => void;
  isMobile?: boolean;
}

export function ShowCardsOptions(_props: ShowCardsOptionsProps) {
  return null;
}
