import type { LobbyRoom } from '../protocol/lobby';

export interface SeatState {
  name: 'needsPlayers' | 'full' | 'open';
  /** Of the text and its border, and behind them. */
  color: string;
  backgroundColor: string;
  /** In the list's namespace; `count` is the number that the text may name. */
  tooltipKey: string;
  count: number;
}

type Seats = Pick<LobbyRoom, 'playerSatCount' | 'minPlayers' | 'maxPlayers'>;

const states = {
  needsPlayers: { color: '#FFC100', backgroundColor: '#312A23', tooltipKey: 'tooltips.needsPlayers' },
  full: { color: '#FF004D', backgroundColor: '#32202D', tooltipKey: 'tooltips.tableFull' },
  open: { color: '#179F55', backgroundColor: '#202528', tooltipKey: 'tooltips.openSeats' },
} as const;

/** In the desktop lists. */
export function getSeatState({ playerSatCount, minPlayers, maxPlayers }: Seats): SeatState {
  const isWaiting = playerSatCount < minPlayers;
  const name = isWaiting ? 'needsPlayers' : playerSatCount === maxPlayers ? 'full' : 'open';
  return { name, ...states[name], count: minPlayers };
}

/** On the mobile cards of tournament tables, where a full table comes first. */
export function getCardSeatColor({ playerSatCount = 0, minPlayers = 0, maxPlayers = 0 }: Partial<Seats>): string {
  if (playerSatCount >= maxPlayers) return states.full.color;
  return playerSatCount < minPlayers ? states.needsPlayers.color : states.open.color;
}

/** Who sits there, also sitting out, but never more than there are seats. */
export function formatSeatCount({ players, maxPlayers }: Pick<LobbyRoom, 'players' | 'maxPlayers'>): string {
  return `${Math.min(players.length, maxPlayers)} / ${maxPlayers}`;
}

/** Tournament tables go by the server's count alone. */
export function formatTournamentSeatCount({ playerSatCount, maxPlayers }: Seats): string {
  return `${Math.min(playerSatCount, maxPlayers)} / ${maxPlayers}`;
}
