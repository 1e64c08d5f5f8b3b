/*
 * Turns a tournament record into the facts that its lobby shows: whether it has started, what can
 * be registered for, which blinds are on and which table is the player's. The time is passed in,
 * and the rooms are read from the controller at the moment of the call, so a result holds for that
 * moment and has to be made again as time goes on. Record helpers decide on status and
 * registration; the code here combines them.
 */
import type { ControllerOperations } from '../../core/controller/operations';
import type { UserState } from '../../core/model/AppState';
import type { TournamentRecord } from '../../protocol/tournament';
import { toFiniteNumber, toRecord } from '../../protocol/values';
import {
  getLateRegistrationRemainingMs,
  isFinishedTournamentStatus,
  isLateRegistrationOpen,
  isUserRegisteredForTournament,
} from '../record/registration';
import { getRegistrationOffer, type RegistrationOffer } from '../registration/registrationOffer';
import { resolveTournamentJoinRoom } from './tournamentJoinRoom';

/**
 * Just the operations that the lobby needs. The description uses the last three; the others are
 * for the buttons.
 */
export type LobbyController = Pick<
  ControllerOperations,
  | 'signUpForTournament'
  | 'registerForTournamentWithTicket'
  | 'unsignFromTournament'
  | 'joinRoom'
  | 'getJoinedRoomIds'
  | 'getRoomState'
  | 'getSingleViewRoomId'
>;

export type LobbyUser = Pick<UserState, 'id' | 'tickets'>;

export interface BlindLevel {
  level: number;
  smallBlind: number;
  bigBlind: number;
}

/** One tournament as its lobby shows it at a moment. */
export interface TournamentLobby {
  tournament: TournamentRecord;
  now: number;
  userId: string;
  /** Price or size, and start, are known. The server may have told only how the tournament stands. */
  hasTerms: boolean;
  hasStarted: boolean;
  isFinished: boolean;
  blindLevel: BlindLevel | null;
  offer: RegistrationOffer | null;
  /** There is nothing left to count down to for this player. */
  isPastCountdown: boolean;
  /** It is played, so its tables are what one wants to see. */
  leadsToTables: boolean;
  /** The player's own table. */
  joinRoomId: string | null;
}

export function describeLobby(
  tournament: TournamentRecord,
  user: LobbyUser,
  controller: LobbyController,
  now: number,
): TournamentLobby {
  const { status } = tournament;
  const hasPriceOrSize = tournament.buyIn !== null || tournament.maxPlayers > 0;
  // Date.parse gives NaN for a start that it can't read. A record with no buy-in and 0 as its
  // maximum of players has no terms either, even if its start is known.
  const hasTerms = hasPriceOrSize && !Number.isNaN(Date.parse(tournament.startTime));
  const isFinished = isFinishedTournamentStatus(status);
  const isPlayed = status === 'running' || status === 'paused';
  // A tournament still marked as scheduled has not started, even when its start time has passed.
  // With an unreadable start the comparison is false, so just running or paused counts.
  const hasStarted = isPlayed || (now >= Date.parse(tournament.startTime) && status !== 'scheduled');
  // Nothing more to sign up for: late registration is closed, or this player is already in.
  const isDone = !isLateRegistrationOpen(tournament, now) || isUserRegisteredForTournament(tournament, user.id);
  // Example: a running tournament with 60000 ms of late registration left is past its countdown
  // for a registered player, but not for one who could still enter. For the latter it becomes so
  // when the remaining time is 0.
  return {
    tournament,
    now,
    userId: user.id,
    hasTerms,
    hasStarted,
    isFinished,
    blindLevel: getCurrentBlindLevel(tournament),
    offer: hasTerms ? getRegistrationOffer(tournament, user, now) : null,
    isPastCountdown: hasStarted && (isDone || getLateRegistrationRemainingMs(tournament, now) === 0),
    leadsToTables: isPlayed && isDone,
    joinRoomId: isFinished ? null : findJoinRoom(tournament, user.id, controller),
  };
}

export function getCurrentBlindLevel(tournament: TournamentRecord): BlindLevel | null {
  // The extra information wins over the listed level, but as a whole set. If one of its three
  // numbers is missing, all three are taken from the listed level, so that two sources are never
  // mixed.
  const live = toRecord(toRecord(tournament.tournamentExtraInformation).blindLevel);
  const listed = toRecord(tournament.currentBlindLevel);
  return (
    readBlindLevel(live.currentLevel, live.currentSmallBlind, live.currentBigBlind) ??
    readBlindLevel(listed.level, listed.smallBlind, listed.bigBlind)
  );
}

/** Levels count from 1: before the start there is none. */
function readBlindLevel(...values: unknown[]): BlindLevel | null {
  // A level of 0 gives null, while a blind of 0 is allowed: 1, 0, 20 is a level, and 0, 10, 20 is
  // none. A missing blind also makes the whole level null.
  const [level = null, smallBlind = null, bigBlind = null] = values.map(toFiniteNumber);
  return !level || smallBlind === null || bigBlind === null ? null : { level, smallBlind, bigBlind };
}

function findJoinRoom(tournament: TournamentRecord, userId: string, controller: LobbyController): string | null {
  // A joined id may have no room state, and such rooms are dropped before the choice is made.
  const joinedRooms = controller
    .getJoinedRoomIds()
    .map((roomId) => controller.getRoomState(roomId))
    .filter((room) => room !== undefined);
  return resolveTournamentJoinRoom({
    joinedRooms,
    tournamentGameId: tournament.gameId,
    userId,
    preferredRoomId: controller.getSingleViewRoomId(),
    viewerRoomId: tournament.viewerRoomId,
  });
}
