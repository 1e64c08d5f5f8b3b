/*
 * Turns an untyped list into tickets by dropping the entries that can't be used and overwriting
 * the loosely typed fields of the rest.
 */
import type { TicketTournament, TournamentTicket } from '../../protocol/tournament';
import { isRecord, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';

/** The player's tickets, with the types that all lists of them rely on. One without an id can't be used. */
export function readTickets(value: unknown): TournamentTicket[] {
  // Records are picked first, because taking `_id` out of null would throw. An empty id is dropped
  // as well.
  return toList(value)
    .filter(isRecord)
    .filter(({ _id }) => toText(_id))
    .map(readTicket);
}

function readTicket(ticket: JsonRecord): TournamentTicket {
  // The spread comes first so that the checked fields replace the raw ones; `used` and the others
  // pass as they came.
  return {
    ...(ticket as unknown as TournamentTicket),
    ticketName: readText(ticket.ticketName),
    tournamentId: readText(ticket.tournamentId),
    gameId: readText(ticket.gameId),
    expiryDate: readText(ticket.expiryDate),
    tournamentData: { name: readText(toRecord(ticket.tournamentData).name) },
    allowedTournaments: toList(ticket.allowedTournaments).filter(isRecord).map(readAllowedTournament),
  };
}

function readAllowedTournament(tournament: JsonRecord): TicketTournament {
  return { ...tournament, name: readText(tournament.name) };
}

function readText(value: unknown): string | undefined {
  return toText(value) ?? undefined;
}
