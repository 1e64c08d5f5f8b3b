import { pokerGraphqlRequest, PokerGraphqlRequestError } from '../../core/connection/pokerGraphqlRequest';
import { isRecord, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { TournamentScheduleVariables } from './scheduleFilters';

export interface SchedulePage {
  items: unknown;
  nextCursor?: string | null;
  hasNextPage?: boolean;
}

export interface LiveRowsRequest {
  gameIdsIn: string[];
}

export interface LobbyDetailsRequest {
  gameId: string;
}

const scheduleQuery = `
  query TournamentSchedule(
    $startTimeFrom: Timestamp!, $startTimeTo: Timestamp!, $statusIn: [TournamentStatus!], $gameType: GameType,
    $nameContains: String, $isSatellite: Boolean, $isEvent: Boolean,
    $registrationEntryModeIn: [TournamentRegistrationEntryMode!], $first: Int, $after: String
  ) {
    tournamentSchedule(
      startTimeFrom: $startTimeFrom, startTimeTo: $startTimeTo, statusIn: $statusIn, gameType: $gameType,
      nameContains: $nameContains, isSatellite: $isSatellite, isEvent: $isEvent,
      registrationEntryModeIn: $registrationEntryModeIn, first: $first, after: $after,
      sortBy: START_TIME, sortDirection: ASC
    ) {
      items {
        id gameId tournamentId tournamentTemplateId name imageName gameType status maxPlayers registeredPlayerCount
        buyIn entryFee prizePool guaranteedPrizePool startTime registrationEndsAt lateRegistrationClosedAt
        isRegistrationOpen isLateRegistrationActive isSatellite isEvent registrationEntryMode isPasswordProtected
        hasPasswordAccess
      }
      nextCursor
      hasNextPage
    }
  }`;

const liveRowsQuery = `
  query TournamentLobbyLiveRows($gameIdsIn: [ID!]!) {
    tournamentLobbyLiveRows(gameIdsIn: $gameIdsIn) {
      serverTime
      items {
        gameId status registeredPlayerCount activePlayerCount playersRemaining isViewerRegistered isPasswordProtected
        hasPasswordAccess scheduledBreakActive addonBreakActive currentLevel updatedAt serverTime
      }
    }
  }`;

const createDetailsQuery = (viewerRoomId: string): string => `
  query TournamentLobbyDetails($gameId: ID!) {
    tournamentLobbyDetails(gameId: $gameId) {
      serverTime
      tournament {
        gameId name imageName status registeredPlayerCount isSatellite isEvent isPasswordProtected hasPasswordAccess
      }
      live { isViewerRegistered ${viewerRoomId} status activePlayerCount playersRemaining currentLevel }
      activeRooms { roomId tableName playerCount maximumPlayers isFinalTournamentTable }
      rankings { userId username countryCode balance position prize }
      blindStructureSnapshot
      currentBlindLevel
      tournamentExtraInformation
      payoutStructure
      ticketPrizes
      results
      playerList
    }
  }`;

const detailsQuery = createDetailsQuery('viewerRoomId');
const plainDetailsQuery = createDetailsQuery('');

/** Older servers don't know the player's own table. Once one has said so, this page no longer asks. */
let knowsViewerRoom = true;

export async function fetchTournamentSchedulePage(
  variables: TournamentScheduleVariables,
  signal?: AbortSignal,
): Promise<SchedulePage> {
  const { clientStatusFilter: _, ...sent } = variables;
  const data = await pokerGraphqlRequest({ query: scheduleQuery, variables: sent, signal });
  return readRoot(data, 'tournamentSchedule') as unknown as SchedulePage;
}

export async function fetchTournamentLobbyLiveRows(
  request: LiveRowsRequest,
  signal?: AbortSignal,
): Promise<JsonRecord> {
  const data = await pokerGraphqlRequest({ query: liveRowsQuery, variables: { ...request }, signal });
  return readRoot(data, 'tournamentLobbyLiveRows');
}

/** As the server sent them. */
export async function fetchTournamentLobbyDetails(
  request: LobbyDetailsRequest,
  signal?: AbortSignal,
): Promise<unknown> {
  const ask = async (query: string): Promise<unknown> => {
    const data = await pokerGraphqlRequest({ query, variables: { ...request }, signal });
    return data.tournamentLobbyDetails;
  };
  if (!knowsViewerRoom) return ask(plainDetailsQuery);
  try {
    return await ask(detailsQuery);
  } catch (error) {
    if (!isViewerRoomUnknown(error)) throw error;
    knowsViewerRoom = false;
    return ask(plainDetailsQuery);
  }
}

function readRoot(data: JsonRecord, field: string): JsonRecord {
  const root = data[field];
  if (!isRecord(root)) throw new PokerGraphqlRequestError(`No ${field} in the answer`, 'malformedResponse');
  return root;
}

function isViewerRoomUnknown(error: unknown): boolean {
  if (!(error instanceof PokerGraphqlRequestError)) return false;
  return toList(error.errors).some((entry) => {
    const message = toText(toRecord(entry).message) ?? '';
    return message.includes('viewerRoomId') && /cannot query field|unknown field/i.test(message);
  });
}
