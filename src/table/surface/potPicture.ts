import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { toNonNegativeNumber } from '../../protocol/values';
import { splitPotLayers, visibleTotalPot } from '../presentation/potArithmetic';
import { describeSidePots, type SidePotPicture } from './sidePots';

/** The middle of the table, in plain values. */
export interface PotPicture {
  readonly totalPot: number;
  /** What has been swept in, without what lies in the side pots. */
  readonly mainPot: number;
  /** The figure under the chips in the middle; 0: there are none. A small table shows all its pots as one. */
  readonly shownPot: number;
  readonly sidePots: readonly SidePotPicture[];
  /** Who plays for the main pot. */
  readonly eligiblePlayerIds: readonly string[];
}

export interface PotScene {
  room: IJoinedRoomState;
  /** The record's own, or those that the table still holds. */
  pots: Pick<
    IJoinedRoomState,
    'pot' | 'mainPot' | 'visiblePot' | 'sidePots' | 'visibleSidePots' | 'eligiblePotPlayers'
  >;
  /** Whose bets lie on the table. */
  players: readonly RoomPlayer[];
  isUpright: boolean;
  isMicroDesktop: boolean;
  isReplay: boolean;
}

export function describePots(scene: PotScene): PotPicture {
  const { room, pots, players, isUpright, isMicroDesktop, isReplay } = scene;
  const isAof = room.type === 'aof';
  const sidePots = describeSidePots(isAof ? pots.sidePots : pots.visibleSidePots);
  const layers = splitPotLayers(pots.pot, pots.mainPot, sidePots);
  // A live table of all-in or fold counts the bets into its pot at once; a recorded hand, when they are swept in.
  const totalPot =
    isAof && !isReplay
      ? layers.totalPot
      : visibleTotalPot(isAof ? layers.mainPot : pots.visiblePot, sidePots, players, {
          includeCurrentBetsWithSidePots: isReplay,
        });
  const mainPot = room.type === 'texas' ? getHoldemPot(room, pots.visiblePot) : layers.mainPot;
  if (isMicroDesktop) {
    const allPots = mainPot + sidePots.reduce((sum, { amount }) => sum + toNonNegativeNumber(amount), 0);
    return { totalPot, mainPot, shownPot: Math.max(totalPot, allPots), sidePots: [], eligiblePlayerIds: [] };
  }
  const hasSidePots = !room.isTournamentTable && (isAof || !isUpright);
  return {
    totalPot,
    mainPot,
    shownPot: mainPot,
    sidePots: hasSidePots ? sidePots : [],
    eligiblePlayerIds: isUpright ? [] : pots.eligiblePotPlayers,
  };
}

/** Before the first bets are swept in, the blinds stand for the pot that is being played for. */
function getHoldemPot({ stateName, smallBlind, bigBlind }: IJoinedRoomState, visiblePot: number): number {
  const isBeforeFlop = stateName === 'preFlop' || stateName === 'dealing';
  const blinds = toNonNegativeNumber(smallBlind) + toNonNegativeNumber(bigBlind);
  return isBeforeFlop && !visiblePot && blinds > 0 ? blinds : toNonNegativeNumber(visiblePot);
}
