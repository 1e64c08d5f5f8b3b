import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { hasFolded } from '../../core/rooms/presence';
import { getHandKey } from './handIdentity';
import { captureHandRoster, createEmptyRosterStore, type PresentationRosterStore } from './presentationRosterStore';
import { buildShowdownHandRanks, type ShowdownHandRank } from './showdownHandRanks';
import { isShowdownStage } from './tableStages';

/** What a record alone says about a hand that is decided: for a table that is opened, or comes back, just then. */

export function getSnapshotShowdownHandRanks(room: IJoinedRoomState): ReadonlyMap<string, ShowdownHandRank> {
  const { type, stateName, winners, nonWinners, foldWin, byDefault, players, showdownCards } = room;
  if (type === 'aof' && !isShowdownStage(stateName)) return new Map();
  const shown = showdownCards.filter(({ show, userId }) => show && userId).map(({ userId }) => userId);
  const folded = players.filter(hasFolded);
  return buildShowdownHandRanks({
    winners,
    nonWinners,
    foldWin,
    byDefault,
    publiclyRevealedPlayerIds: showdownCards.length > 0 ? shown : undefined,
    foldedPlayerIds: folded.map(({ userId }) => userId),
  });
}

export function createSnapshotPresentationRosterStore(
  room: IJoinedRoomState,
  viewerUserId: string,
): PresentationRosterStore {
  const store = createEmptyRosterStore();
  return room.handId && isShowdownStage(room.stateName) ? captureHandRoster(store, { ...room, viewerUserId }) : store;
}

/** The key of the hand if the record holds cards that were shown to everybody. */
export function getSnapshotShowdownCardsRevealKey(room: IJoinedRoomState): string | null {
  const hasShownCards = room.showdownCards.some(({ show, userId, cards }) => show && userId && cards?.length);
  return room.handId && hasShownCards ? getHandKey(room) : null;
}
