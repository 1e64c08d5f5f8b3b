import { nextButton, nextPositions, type Positions } from '../poker/positions';
import type { SeatedPlayer } from './SeatedPlayer';
import { MIN_PLAYERS, type TableSettings } from './TableSettings';

/** Who plays the next hand, and where the button and the blinds are. */
export interface Lineup {
  readonly positions: Positions;
  readonly dealt: readonly SeatedPlayer[];
}

/** Of the players who are ready, in the order of their seats. None when there are too few. */
export function chooseLineup(
  game: TableSettings['game'],
  last: Positions | null,
  ready: readonly SeatedPlayer[],
): Lineup | null {
  if (ready.length < MIN_PLAYERS) return null;
  if (game === 'aof') return { positions: nextButton(last, toSeats(ready)), dealt: ready };
  const regulars = ready.filter((player) => !player.waitsForBigBlind);
  // With hardly anybody playing there is no big blind to wait for.
  const playing = regulars.length < MIN_PLAYERS ? ready : regulars;
  const waiting = ready.filter((player) => !playing.includes(player));
  const positions = nextPositions(last, toSeats(playing), toSeats(waiting));
  const isDealt = (player: SeatedPlayer): boolean =>
    playing.includes(player) || player.seat === positions.blindSeats?.big;
  return { positions, dealt: ready.filter(isDealt) };
}

function toSeats(players: readonly SeatedPlayer[]): number[] {
  return players.map((player) => player.seat);
}
