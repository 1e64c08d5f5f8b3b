/*
 * Picks the tickets that admit to a tournament and arranges a player's tickets in groups for
 * display. Both paths sort by expiry first, and grouping relies on that order: a group stands
 * where its earliest ticket would. Ids and names come from several optional fields, so small
 * helpers trim them and drop empty ones before anything is compared.
 */
import { t } from '../../i18n/textFiles';
import type { TicketTournament, TournamentRecord, TournamentTicket } from '../../protocol/tournament';
import { isRecord, toList } from '../../protocol/values';

/** A ticket in a list that keeps those for the same tournaments together. */
export interface TicketDisplayEntry {
  ticket: TournamentTicket;
  groupKey: string;
  groupLabel: string;
  groupSize: number;
  groupIndex: number;
}

/** The usable tickets that admit to the tournament, the one that runs out first in front. */
export function eligibleTicketsForTournament(
  tickets: readonly TournamentTicket[] | null | undefined,
  tournament: TournamentRecord | null | undefined,
): TournamentTicket[] {
  if (!tournament) return [];
  const { gameId, name, templateId, templateName, tournamentId, tournamentTemplateId } = tournament;
  // Empty ids are dropped and the rest made strings, so a missing id on both sides can't count as
  // a match.
  const ids = [templateId, tournamentTemplateId, tournamentId, gameId].filter(Boolean).map(String);
  const names = [templateName, name].filter(Boolean);
  // One shared id or exactly the same name is enough.
  const admits = (entry: TicketTournament): boolean =>
    listIds(entry).some((id) => ids.includes(id)) || names.includes(entry.name);
  // The ticket's own tournamentId is compared too, with a missing one turned into an empty string,
  // which ids can't contain. Its gameId plays no part.
  const isEligible = (ticket: TournamentTicket): boolean =>
    !ticket.used &&
    !ticket.expired &&
    (listAllowed(ticket).some(admits) || ids.includes(String(ticket.tournamentId ?? '')));
  return sortTickets(
    toList<TournamentTicket>(tickets)
      .filter(isRecord as (value: unknown) => boolean)
      .filter(isEligible),
  );
}

export function sortTickets(tickets: readonly TournamentTicket[]): TournamentTicket[] {
  // Makes a new array and leaves the caller's alone. Ties on expiry go to the older ticket, then
  // to the smaller _id, so the order doesn't depend on how the tickets arrived.
  return tickets.toSorted(
    (one, other) =>
      compare(readTime(one.expiryDate), readTime(other.expiryDate)) ||
      compare(readTime(one.created ?? one.createdAt), readTime(other.created ?? other.createdAt)) ||
      compare(String(one._id ?? ''), String(other._id ?? '')),
  );
}

export function groupTicketsForDisplay(tickets: readonly TournamentTicket[]): TicketDisplayEntry[] {
  const sorted = sortTickets(tickets);
  const groups = new Map<string, { label: string; tickets: TournamentTicket[] }>();
  // Used tickets stay in; only expired ones are held back for the end. The Map keeps groups in the
  // order of their first ticket.
  for (const ticket of sorted.filter(({ expired }) => !expired)) {
    const { key, label } = describeGroup(ticket);
    const group = groups.get(key);
    if (group) group.tickets.push(ticket);
    else groups.set(key, { label, tickets: [ticket] });
  }
  const usable = [...groups].flatMap(([groupKey, group]) =>
    group.tickets.map((ticket, groupIndex) => ({
      ticket,
      groupKey,
      groupLabel: group.label,
      groupSize: group.tickets.length,
      groupIndex,
    })),
  );
  // Each expired ticket forms a group of one under its own id, so it never adds to the size of a
  // usable group.
  const expired = sorted
    .filter((ticket) => ticket.expired)
    .map((ticket) => ({ ticket, groupKey: `expired:${ticket._id}`, groupLabel: '', groupSize: 1, groupIndex: 0 }));
  return [...usable, ...expired];
}

function describeGroup(ticket: TournamentTicket): { key: string; label: string } {
  const allowed = listAllowed(ticket)
    .map(describeAllowed)
    .filter((entry) => entry !== null);
  const ownName = ticket.tournamentData?.name?.trim();
  // The first allowed tournament that has a name gives the label, even if an earlier entry has
  // only an id.
  const label = allowed.find((entry) => entry.label)?.label || ownName || ticket.ticketName?.trim();
  return {
    key: getGroupKey(
      ticket,
      allowed.map((entry) => entry.key),
    ),
    label: label || t('Tournament:tickets.unnamedGroup'),
  };
}

function getGroupKey(ticket: TournamentTicket, allowedKeys: string[]): string {
  // Duplicates go and the keys are sorted, so lists with ids x, g and g, x both give
  // "allowed:id:g|id:x" and share a group.
  if (allowedKeys.length > 0) return `allowed:${[...new Set(allowedKeys)].sort().join('|')}`;
  const { _id, gameId, ticketName, tournamentData, tournamentId } = ticket;
  // Without an allowed list the most specific detail present becomes the key. The prefixes keep an
  // id from colliding with an equal name.
  if (tournamentId?.trim()) return `tournament:${tournamentId.trim()}`;
  if (gameId?.trim()) return `game:${gameId.trim()}`;
  if (tournamentData?.name?.trim()) return `name:${tournamentData.name.trim().toLowerCase()}`;
  return ticketName?.trim() ? `ticket:${ticketName.trim().toLowerCase()}` : `ticket-id:${_id}`;
}

function describeAllowed(entry: TicketTournament): { key: string; label: string } | null {
  const label = entry.name?.trim() ?? '';
  // The first id in the order of listIds stands for the entry. A name becomes the key only when
  // there is no id, and an entry with neither is dropped.
  const [id] = listIds(entry);
  if (id) return { key: `id:${id}`, label };
  return label ? { key: `name:${label.toLowerCase()}`, label } : null;
}

function listAllowed({ allowedTournaments }: TournamentTicket): TicketTournament[] {
  return toList(allowedTournaments).filter(isRecord) as TicketTournament[];
}

function listIds({ gameId, templateID, templateId, tournamentId, tournamentTemplateId }: TicketTournament): string[] {
  return [templateId, templateID, tournamentTemplateId, gameId, tournamentId]
    .map((id) => String(id ?? '').trim())
    .filter(Boolean);
}

/** What never ends comes last. */
function readTime(time: string | undefined): number {
  const parsed = Date.parse(time ?? '');
  return Number.isNaN(parsed) ? Infinity : parsed;
}

function compare<Value extends string | number>(one: Value, other: Value): number {
  // Equality is tested first so that two tickets without an expiry, both Infinity, tie;
  // subtracting them would give NaN.
  return one === other ? 0 : one < other ? -1 : 1;
}
