import type { GameplayEvent, GameplayEventKind } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import {
  applyGameplayEventToRoster,
  captureHandRoster,
  enrichRosterFoldsFromSnapshot,
  stageRosterWinningCards,
  type PresentationRosterStore,
} from './presentationRosterStore';

/** From one of these on, the seats stay as the hand leaves them, whatever the record says. */
const kindsThatFreezeSeats: readonly GameplayEventKind[] = [
  'showdownStarted',
  'showdownCardsRevealed',
  'allInEquityUpdated',
  'winnerDeclared',
];

export function capturePresentationRosterForGameplayEvent(
  store: PresentationRosterStore,
  event: GameplayEvent,
  room: IJoinedRoomState,
  viewerUserId: string,
): PresentationRosterStore {
  if (event.kind === 'playerAction') return applyGameplayEventToRoster(store, event);
  if (!kindsThatFreezeSeats.includes(event.kind)) return store;
  const frozen = captureHandRoster(store, { ...room, viewerUserId, gameplayEvent: event });
  return applyGameplayEventToRoster(frozen, event);
}

/** The cards that the record shows by now stay hidden: their own event turns them over. */
export function capturePresentationRosterFromRoomState(
  store: PresentationRosterStore,
  room: IJoinedRoomState,
  viewerUserId: string,
): PresentationRosterStore {
  const { roomId, gameId, handId, stateName, dealerId, smallBlindId, bigBlindId, players } = room;
  const hand = { roomId, gameId, handId, stateName, dealerId, smallBlindId, bigBlindId, players };
  return captureHandRoster(store, { ...hand, viewerUserId });
}

export function addFoldsOfRecord(store: PresentationRosterStore, room: IJoinedRoomState): PresentationRosterStore {
  const { roomId, handId, players } = room;
  return enrichRosterFoldsFromSnapshot(store, { roomId, handId, players });
}

export function addWinningCardsOfRecord(
  store: PresentationRosterStore,
  { roomId, handId, winners }: IJoinedRoomState,
): PresentationRosterStore {
  return winners.length > 0 ? stageRosterWinningCards(store, { roomId, handId, winners }) : store;
}

/** For a record that was made good after a lost link: the whole showdown at once. */
export function freezeSeatsWithShowdown(
  store: PresentationRosterStore,
  room: IJoinedRoomState,
  viewerUserId: string,
): PresentationRosterStore {
  return enrichRosterFoldsFromSnapshot(captureHandRoster(store, { ...room, viewerUserId }), room);
}
