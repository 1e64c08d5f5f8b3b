/*
 * Condenses a joined room into the facts by which the look of its table and its background are
 * chosen. Both context builders read the room at each call and keep nothing. The one for the table
 * also brings in the currency and a stake level worked out from the ante.
 */
import type { GameRoomBackgroundContext } from '../../appearance/backgrounds/GameRoomBackgroundPreset';
import type { TableAppearanceContext } from '../../appearance/tables/roomConditions';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { getTableCurrency } from './tableCurrency';

/** An all-in-or-fold stack is 20 antes. */
const ANTES_PER_STACK = 20;

type Viewport = TableAppearanceContext['viewport'];

export function getStakeLevel({ ante }: Pick<IJoinedRoomState, 'ante'>): 'low' | 'mid' | 'high' {
  // The bounds apply to the stack, not to the ante: an ante of 0.2 makes 4 and is low, 0.25 makes
  // exactly 5 and is mid, 5 makes 100 and is high.
  const stack = ante * ANTES_PER_STACK;
  if (stack < 5) return 'low';
  return stack < 100 ? 'mid' : 'high';
}

export function getTableAppearanceContext(room: IJoinedRoomState, viewport: Viewport): TableAppearanceContext {
  const { isFinalTournamentTable, isTournamentTable } = room;
  return {
    viewport,
    gameType: room.type,
    ...getTableCurrency(room),
    stakeLevel: getStakeLevel(room),
    tournamentStage: isFinalTournamentTable ? 'final' : isTournamentTable ? 'regular' : 'none',
  };
}

export function getGameRoomBackgroundContext(room: IJoinedRoomState, viewport: Viewport): GameRoomBackgroundContext {
  const { isFinalTournamentTable, isTournamentTable } = room;
  return { viewport, isFinalTournamentTable, isTournamentTable };
}
