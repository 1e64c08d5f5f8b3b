import type { HandResult } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { ActivityMessage, PlayerTurnRecord, RoomPlayer, ShowdownCards } from '../../protocol/room';
import { hiddenEquity, type EquityDisplayState } from './EquityPresentation';
import { getHandKey } from './handIdentity';
import type { SeatPresentationState } from './PresentationStateApplier';
import type { PresentationRosterStore } from './presentationRosterStore';
import type { PotFigures } from './potFigures';
import {
  createSnapshotPresentationRosterStore,
  getSnapshotShowdownCardsRevealKey,
  getSnapshotShowdownHandRanks,
} from './showdownOfRecord';

/** What one table shows beyond its record. It lags behind the record while a hand is dealt and settled. */
export interface GameRoomViewState extends HandState {
  /** The size that the player has chosen for a bet or a raise. */
  readonly betAmount: number;
  /** Made from gameplay events, the newest last. */
  readonly gameplayActivityMessages: readonly ActivityMessage[];
  readonly statusNotification: StatusNotification | null;
  readonly lastResults: FinishedHand | null;
  /** Names the turn for which the player was called to this table. */
  readonly calledTurnKey: string | null;
  /** While the player looks at the results of a hand, that one stays, and so does the board of the running one. */
  readonly openedResults: { readonly hand: FinishedHand; readonly heldBoard: readonly string[] } | null;
  readonly showDebugPanel: boolean;
  /** What the panel lists stays as it was. */
  readonly isDebugPaused: boolean;
}

/** All that begins anew with every hand, and whenever the record asks for a new start. */
export interface HandState extends SeatPresentationState {
  readonly presentationEpoch: number;
  readonly presentationHandKey: string;
  readonly showdownEquityDisplayState: EquityDisplayState;
  readonly visibleCommunityCards: readonly string[];
  /** By place on the board: the cards that are on their way. */
  readonly animatedCommunityCardDelaysMs: ReadonlyMap<number, number>;
  /** The hand whose shown cards are turned over. */
  readonly showdownCardsRevealKey: string | null;
  readonly playerCardsVisible: boolean;
  readonly completedHandPresentationFadingOut: boolean;
  readonly presentationRosterStore: PresentationRosterStore;
  /** By user id, how often chips have left the player's stack: each time it flashes. */
  readonly balanceChanges: ReadonlyMap<string, number>;
  readonly hideCurrentBetChipsThisHand: boolean;
  /** The pots that stay on the table after the record has emptied them. */
  readonly heldPots: PotFigures | null;
  /** The winner has been paid: from then on the record's pots count again. */
  readonly arePotsReleased: boolean;
  /** Names the turn that the table shows. */
  readonly turnKey: string;
}

export interface StatusNotification {
  readonly message: string;
  readonly type: string;
  /** Tells two notices with the same text apart. */
  readonly key: number;
}

/** A finished hand, as its results are looked at later. */
export interface FinishedHand {
  readonly winners: readonly HandResult[];
  readonly nonWinners: readonly HandResult[];
  readonly communityCards: readonly string[];
  readonly playerTurnHistory: readonly PlayerTurnRecord[];
  readonly players: RoomPlayer[];
  readonly showdownCards: ShowdownCards[];
  readonly gameId: string;
}

// One for all, so that a table without marks is not drawn anew.
const nothing: ReadonlyMap<never, never> = new Map<never, never>();

export function startHand(room: IJoinedRoomState, viewerUserId: string): HandState {
  return {
    presentationEpoch: getPresentationEpoch(room),
    presentationHandKey: getHandKey(room),
    actionBadges: nothing,
    winnerIndicators: nothing,
    returnIndicators: nothing,
    showdownHandRanks: getSnapshotShowdownHandRanks(room),
    showdownEquityDisplayState: hiddenEquity,
    visibleCommunityCards: room.communityCards,
    animatedCommunityCardDelaysMs: nothing,
    showdownCardsRevealKey: getSnapshotShowdownCardsRevealKey(room),
    playerCardsVisible: true,
    completedHandPresentationFadingOut: false,
    presentationRosterStore: createSnapshotPresentationRosterStore(room, viewerUserId),
    balanceChanges: nothing,
    hideCurrentBetChipsThisHand: false,
    selectedAutoAction: readAutoAction(room),
    heldPots: null,
    arePotsReleased: false,
    turnKey: getTurnKey(room),
  };
}

export function getTurnKey({ activePlayerId, currentTurnStartTime }: IJoinedRoomState): string {
  return `${activePlayerId} ${currentTurnStartTime}`;
}

export function getPresentationEpoch({ presentationEpoch }: IJoinedRoomState): number {
  return Number.isFinite(presentationEpoch) ? presentationEpoch : 0;
}

export function readAutoAction({ autoActionIntent }: IJoinedRoomState): HandState['selectedAutoAction'] {
  return autoActionIntent ? { type: autoActionIntent } : null;
}
