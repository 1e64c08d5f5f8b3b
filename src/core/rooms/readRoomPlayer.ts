/*
 * Builds the reader that makes a `RoomPlayer` of one untyped entry, with smaller readers for the
 * actions and the sit-out bank inside it. A value that doesn't fit costs its own field and not the
 * whole player, except for the user id, without which the entry is dropped. The reader for lists
 * of actions also serves the turn records.
 */
import { amount, anything, cards, flag, listOf, or, orNull, recordOf, text } from '../../protocol/fieldReaders';
import type { RoomPlayer, SitOutBank, TableAction } from '../../protocol/room';

/**
 * Below the range that `isSeatIndex` accepts, so a player whose seat can't be read isn't taken to
 * sit at seat 0.
 */
const NO_SEAT = -1;

const readTableAction = recordOf<TableAction>(
  { type: or(text, ''), minAmount: or(amount, 0), maxAmount: or(amount, 0), timer: amount },
  'type',
);

export const readTableActions = listOf(readTableAction);
const actions = orNull(readTableActions);

const readSitOutBank = recordOf<SitOutBank>({
  isActive: or(flag, false),
  remainingSeconds: or(amount, 0),
  expiresAt: orNull(text),
});

export const readRoomPlayer = recordOf<RoomPlayer>(
  {
    userId: or(text, ''),
    username: or(text, ''),
    seatIndex: or(amount, NO_SEAT),
    balance: amount,
    avatarUrl: text,
    countryCode: text,
    seatPending: flag,
    cashParticipationId: text,
    isDisconnected: flag,
    cards: orNull(cards),
    availableActions: actions,
    potentialActions: actions,
    currentBet: amount,
    totalBet: amount,
    betAmount: amount,
    pot: amount,
    isDealer: flag,
    position: text,
    status: text,
    subStatus: text,
    isIdle: flag,
    missedTurnsCount: amount,
    isPlayingCurrentGame: flag,
    isActiveInCurrentGame: flag,
    isWaitingForNextHand: flag,
    hasFolded: flag,
    isFolded: flag,
    hasFoldedInCurrentGame: flag,
    hasActed: flag,
    hasActedThisRound: flag,
    hasActedThisTurn: flag,
    hasTimedOutThisGame: flag,
    missedLastTurnBeforeGameEnd: flag,
    isAutoActionEnabled: flag,
    autoAction: anything,
    isSitOut: flag,
    isTournamentSitOut: flag,
    willSitOutNextGame: flag,
    sitOutBank: orNull(readSitOutBank),
    reloadPending: flag,
    reloadOperationId: text,
  },
  'userId',
);
