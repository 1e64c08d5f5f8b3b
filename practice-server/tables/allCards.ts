import type { DebugHandRanking, RoomServerState } from '../../src/protocol/room';
import { rankHand } from '../poker/handRank';
import type { HandPlay } from './HandPlay';
import type { SeatedPlayer } from './SeatedPlayer';
import type { TableScene } from './tableState';

/** Opens what a hand still hides: everybody's cards, the board that will come, and how the hands rank on it. */
export function showAllCards(state: RoomServerState, { hand, players }: TableScene): RoomServerState {
  if (!hand) return state;
  const cardsOf = new Map(players.map((player) => [player.userId, hand.getCards(player)]));
  return {
    ...state,
    players: state.players?.map((player) => {
      const cards = cardsOf.get(player.userId);
      return cards ? { ...player, cards: [...cards] } : player;
    }),
    debugCommunityCards: [...hand.setup.deal.board],
    debugHandRankings: rankPlayers(hand, players),
  };
}

/** Who has folded is ranked, too: this is about the cards, not about the pot. */
function rankPlayers(hand: HandPlay, players: readonly SeatedPlayer[]): DebugHandRanking[] {
  const { board } = hand.setup.deal;
  const ranked = players.flatMap((player) => {
    const cards = hand.getCards(player);
    return cards ? [{ player, ...rankHand([...cards, ...board]) }] : [];
  });
  return ranked.map(({ player, name, score }) => {
    const better = ranked.filter((other) => other.score > score);
    return {
      userId: player.userId,
      place: better.length + 1,
      handName: name,
      isBest: better.length === 0,
      tied: ranked.filter((other) => other.score === score).length > 1,
      // The house's own players.
      isTu: player.bot !== null,
    };
  });
}
