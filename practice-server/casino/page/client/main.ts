/*
 * Starts the one game its page is for: the JSON in the element with the id "game" names a kind,
 * whose function gets a new Room built from the same data.
 */
import type { GameKind } from '../../games';
import type { GameData } from '../gameData';
import { playBaccarat } from './baccarat';
import { playBlackjack } from './blackjack';
import { playDice } from './dice';
import { Room } from './Room';
import { playRoulette } from './roulette';
import { playSlots } from './slots';

const games: Record<GameKind, (room: Room) => void> = {
  slots: playSlots,
  blackjack: playBlackjack,
  roulette: playRoulette,
  baccarat: playBaccarat,
  dice: playDice,
};

const data = JSON.parse(document.getElementById('game')!.textContent) as GameData;
document.body.dataset.kind = data.kind;
games[data.kind](new Room(data));
