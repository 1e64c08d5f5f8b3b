import { hasFolded } from '../../core/rooms/presence';
import type { RoomPlayer } from '../../protocol/room';
import { isHandParticipant } from '../presentation/presentationRosterStore';
import type { HoleCards } from './SeatPicture';

const HOLE_CARDS = 2;
const stagesWithoutCards = ['', 'waitingForPlayers', 'waitingForMorePlayers'];

export interface HoleCardView {
  player: RoomPlayer;
  isViewer: boolean;
  gameType: string;
  stateName: string;
  /** The stage of the hand lets hole cards be seen. */
  isShown: boolean;
  /** Turned over for everybody. */
  shownCards: readonly string[];
  /** What an account that tests the game may see. */
  debugCards: readonly string[] | null;
  isDimmedByWinner: boolean;
}

/** The cards that a seat shows. Others see backs until the cards are turned over. */
export function chooseHoleCards(view: HoleCardView): HoleCards | null {
  const { player, gameType, stateName, shownCards, debugCards } = view;
  const hasCards = gameType === 'texas' || gameType === 'aof';
  if (!hasCards || stagesWithoutCards.includes(stateName)) return null;
  if (shownCards.length > 0) return { cards: shownCards, areFaceUp: true };
  if (debugCards) return { cards: debugCards, areFaceUp: true };
  if (!view.isShown) return null;

  const back = gameType === 'aof' ? '2B' : '1B';
  const backs = { cards: [back, back], areFaceUp: false };
  if (hasFolded(player)) return view.isDimmedByWinner ? backs : null;
  if (!isHandParticipant(player)) return null;
  if (!view.isViewer) return backs;
  return isHoleCardPair(player.cards) ? { cards: player.cards, areFaceUp: true } : null;
}

export function isHoleCardPair(cards: readonly string[] | null | undefined): cards is readonly string[] {
  return cards?.length === HOLE_CARDS && cards.every(Boolean);
}
