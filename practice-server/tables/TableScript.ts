import type { Action } from '../poker/bettingRound';
import type { StackedCards } from '../poker/deal';
import type { PlayerView } from '../poker/playerView';
import type { SeatedPlayer } from './SeatedPlayer';

/** Lets a test say what happens at a table. What it leaves open is left to chance and to the bots. */
export interface TableScript {
  /** For the coming hands, the next one first. */
  cards: StackedCards[];
  /** What a bot does when it is its turn; undefined: as it likes. */
  decide?: (view: PlayerView, bot: SeatedPlayer) => Action | undefined;
}
