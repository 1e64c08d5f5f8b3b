import { serverClock } from '../../core/ServerClock';
import type { TournamentRecord, TournamentTicket } from '../../protocol/tournament';
import {
  canRegisterForTournament,
  getRegistrationEntryMode,
  isFull,
  isUserRegisteredForTournament,
} from '../record/registration';
import { eligibleTicketsForTournament } from '../record/tickets';

/** What a tournament's buttons let a player do. */
export interface RegistrationOffer {
  state: 'registered' | 'closed' | 'full' | 'open';
  /** The server hasn't said yet whether the player is in. Until then no way is shown. */
  isUnknown: boolean;
  /** Until the start. */
  canUnregister: boolean;
  /** These three only while it is open. */
  takesMoney: boolean;
  /** The player's ticket that would be used: the one that runs out first. */
  ticket: TournamentTicket | null;
  /** Only a ticket admits, and the player has none. */
  needsTicket: boolean;
}

interface Player {
  id: string;
  tickets: readonly TournamentTicket[];
}

export function getRegistrationOffer(
  tournament: TournamentRecord,
  player: Player,
  now = serverClock.now(),
): RegistrationOffer {
  const isIn = isUserRegisteredForTournament(tournament, player.id);
  const isUnknown = !isIn && tournament.isUserRegistered === undefined;
  const nothing = { isUnknown, canUnregister: false, takesMoney: false, ticket: null, needsTicket: false };
  if (isIn) {
    return { ...nothing, state: 'registered', canUnregister: now < Date.parse(tournament.startTime) };
  }
  if (!canRegisterForTournament(tournament, now)) return { ...nothing, state: 'closed' };
  if (isFull(tournament)) return { ...nothing, state: 'full' };

  const mode = getRegistrationEntryMode(tournament);
  const takesTickets = mode === 'ticket_only' || mode === 'cash_or_ticket';
  const ticket = takesTickets ? (eligibleTicketsForTournament(player.tickets, tournament)[0] ?? null) : null;
  return {
    ...nothing,
    state: 'open',
    takesMoney: mode === 'cash_only' || mode === 'cash_or_ticket',
    ticket,
    needsTicket: mode === 'ticket_only' && ticket === null,
  };
}

/** Another name, and the ways in and out have taken each other's places. */
export function nameWays({ state, takesMoney, ticket }: RegistrationOffer): string {
  return [state, takesMoney, ticket?._id].join(' ');
}
