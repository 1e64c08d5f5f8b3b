/*
 * Gathers the prize amounts and the ticket prizes of a table's tournament and hands them to a
 * render function, adding no markup of its own.
 */
import type { ReactNode } from 'react';
import { getTournamentId } from '../../core/rooms/tournamentMarks';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useTournamentTicketPrizes } from '../schedule/useTournamentByGameId';
import {
  useTournamentTablePrizePool,
  type TournamentPrizes,
  type TournamentTable,
} from './useTournamentTablePrizePool';

interface TournamentTablePrizePoolProps {
  roomState: TournamentTable;
  children: (prizes: TournamentPrizes) => ReactNode;
}

/** Finds what a table's tournament pays, for whoever draws it. */
export default function TournamentTablePrizePool({ roomState, children }: TournamentTablePrizePoolProps) {
  const prizes = useTournamentTablePrizePool(roomState);
  // In the mobile layout the query is disabled, so nothing is requested from here and the list is
  // empty unless an answer is already cached.
  const ticketPrizes = useTournamentTicketPrizes(getTournamentId(roomState), !isMobileLayout);
  return children({ ...prizes, ticketPrizes });
}
