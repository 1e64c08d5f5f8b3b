import type { RoomPatch } from '../model/IJoinedRoomState';
import { readStanding } from './standing';

/** What a record has gathered during a hand beside its snapshots: nothing yet. */
export const newHandMemory: Readonly<RoomPatch> = {
  gameStartingIn: null,
  showCardsOptions: undefined,
  autoActionIntent: null,
  autoActionRoundName: null,
  lastGameplayEventId: undefined,
  lastWinnerDeclaredEvent: undefined,
  lastWinnerDeclaredReceivedAt: undefined,
};

/** A table before the first word of a new hand is heard. The hand's first snapshot is laid over it. */
export const newHandDefaults: Readonly<RoomPatch> = {
  ...readStanding({}),
  pot: 0,
  currentBet: 0,
  availableActions: null,
  turnId: undefined,
  actionRequestId: undefined,
  lastAppliedGameplaySequence: undefined,
  lastGameplayEventSequence: undefined,
};
