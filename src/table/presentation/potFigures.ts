import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { splitPotLayers, visibleTotalPot } from './potArithmetic';
import { haveSameFields } from '../../ui/useStore';

/** The money in the middle, as a record states it. */
export type PotFigures = Pick<
  IJoinedRoomState,
  'pot' | 'mainPot' | 'visiblePot' | 'sidePots' | 'visibleSidePots' | 'eligiblePotPlayers'
>;

/** All chips in the middle. A replay counts the bets of the round too, whatever lies beside the main pot. */
export function getTotalPot(
  { type, players }: Pick<IJoinedRoomState, 'type' | 'players'>,
  pots: PotFigures,
  isReplay: boolean,
): number {
  if (type === 'aof') return splitPotLayers(pots.pot, pots.mainPot, pots.sidePots).totalPot;
  return visibleTotalPot(pots.visiblePot, pots.visibleSidePots, players, {
    includeCurrentBetsWithSidePots: isReplay,
  });
}

/**
 * Some servers empty the pot before the winner is shown. There the table keeps the last pot that had money in it,
 * until its chips fly to the winner.
 */
export function holdsPots({ type, isTournamentTable }: IJoinedRoomState, isReplay: boolean): boolean {
  return isReplay || (type === 'aof' && !isTournamentTable);
}

/** The pots to hold with a new record: its own while there is money in them, else those that were held. */
export function holdPots(held: PotFigures | null, room: IJoinedRoomState, isReplay: boolean): PotFigures | null {
  if (getTotalPot(room, room, isReplay) <= 0) return held;
  const { pot, mainPot, visiblePot, sidePots, visibleSidePots, eligiblePotPlayers } = room;
  const pots = { pot, mainPot, visiblePot, sidePots, visibleSidePots, eligiblePotPlayers };
  return held && haveSameFields(held, pots) ? held : pots;
}
