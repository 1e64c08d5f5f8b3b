import { expect, it } from 'vitest';
import { getActiveLobbySection } from './lobbySections';

it.each([
  ['poker_single_room_view', { type: 'texas' }, 'lobby_poker_texas_cash'],
  ['poker_single_room_view', { type: 'aof' }, 'lobby_poker_aof'],
  ['poker_grid_room_view', { type: 'aof', currencyType: 'crypto' }, 'lobby_poker_crypto'],
  ['poker_single_room_view', { type: 'texas', isTournamentTable: true }, 'lobby_tournament_rooms'],
  ['poker_single_room_view', { type: 'omaha' }, 'poker_single_room_view'],
  ['lobby_home', { type: 'texas' }, 'lobby_home'],
])('in %s with %o the lobby is %s', (section, room, lobby) => {
  expect(getActiveLobbySection(section, { currencyType: 'fiat', isTournamentTable: false, ...room })).toBe(lobby);
});
