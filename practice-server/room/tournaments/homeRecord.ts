/*
 * Builds the home lobby's record of a tournament by extending its schedule item with terms and
 * fixed defaults. Without password access the active rooms stay empty; the other lists are empty
 * for everybody.
 */
import type { TournamentRecord } from '../../../src/protocol/tournament';
import { dollars } from '../../ground/money';
import type { Tournament } from '../../tournaments/Tournament';
import { listActiveRooms } from './lobbyDetails';
import { describeForSchedule } from './scheduleItem';

/**
 * Durations are divided without rounding, so 90,000 ms become 1.5 minutes.
 */
const MINUTE_MS = 60_000;

/** A tournament as the home lobby lists it. Who lacks its password learns what the schedule says, and no more. */
export function describeForHome(tournament: Tournament, hasPasswordAccess: boolean): TournamentRecord {
  const { terms } = tournament;
  // These three are taken out because the record needs them changed: the type under another name,
  // type and status in lower case, and the image left out altogether when there is none. Whatever
  // else the schedule item holds passes straight through.
  const { gameType, imageName, status, ...item } = describeForSchedule(tournament, hasPasswordAccess);
  return {
    ...item,
    ...(imageName && { imageName }),
    status: status.toLowerCase() as TournamentRecord['status'],
    type: gameType.toLowerCase(),
    templateId: terms.templateId,
    templateName: terms.name,
    registrationEntryMode: terms.entryMode,
    accessRequired: !hasPasswordAccess,
    minPlayers: terms.minPlayers,
    startingChips: terms.startingChips,
    lateRegistrationMinutes: terms.lateRegistrationMs / MINUTE_MS,
    registrationDurationMinutes: (terms.startsAt - terms.registrationOpensAt) / MINUTE_MS,
    currency: dollars.currency,
    currencyType: 'fiat',
    currentLevel: 0,
    viewerRoomId: null,
    registeredPlayers: [],
    playerList: [],
    rankings: [],
    tables: [],
    activeRooms: hasPasswordAccess ? listActiveRooms(tournament) : [],
    blindStructureSnapshot: [],
  };
}
