/** What the main view shows below the header and the room bar. */
export const AppSection = {
  LOBBY_TEXAS_CASH: 'lobby_poker_texas_cash',
  LOBBY_AOF_FIAT: 'lobby_poker_aof',
  LOBBY_AOF_CRYPTO: 'lobby_poker_crypto',
  LOBBY_TEXAS_TOURNAMENTS: 'lobby_poker_texas_tournaments',
  POKER_SINGLE_ROOM_VIEW: 'poker_single_room_view',
  POKER_GRID_ROOM_VIEW: 'poker_grid_room_view',
  CASINO_GAME_VIEW: 'casino_game_view',
  CASINO: 'casino',
  BETTING: 'betting',
  GAMES: 'games',
  SPINS: 'spins',
  ERROR: 'error',
  LOGIN: 'login',
  WIN_INFO_DEBUG: 'win_info_debug',
  PLAYER_SLOT_DEBUG: 'player_slot_debug',
  GAME_ROOM_TEST_BENCH: 'game_room_test_bench',
  LOBBY_TOURNAMENT: 'lobby_tournament',
  LOBBY_TOURNAMENT_ROOMS: 'lobby_tournament_rooms',
  LOBBY_TOURNAMENT_RANKINGS: 'lobby_tournament_rankings',
  LOBBY_HOME: 'lobby_home',
} as const;

/** A table takes the whole view, or several do. */
export function isTableSection(section: string): boolean {
  return section === AppSection.POKER_SINGLE_ROOM_VIEW || section === AppSection.POKER_GRID_ROOM_VIEW;
}

/** Two sections may be asked for together with what they show: the section, a colon and an id. */
export interface SectionRequest {
  section: string;
  /** Undefined: the value named no room; null: it named none. */
  singleViewRoomId?: string | null;
  singleViewCasinoGameId?: string | null;
}

export function readSectionRequest(value: string): SectionRequest {
  const id = value.split(':')[1];
  if (value.startsWith(AppSection.POKER_SINGLE_ROOM_VIEW)) {
    const request = { section: AppSection.POKER_SINGLE_ROOM_VIEW };
    return id === undefined ? request : { ...request, singleViewRoomId: id || null };
  }
  if (value.startsWith(AppSection.CASINO_GAME_VIEW)) {
    const request = { section: AppSection.CASINO_GAME_VIEW };
    return id === undefined ? request : { ...request, singleViewCasinoGameId: id || null };
  }
  return { section: value };
}

export function singleRoomSection(roomId: string): string {
  return `${AppSection.POKER_SINGLE_ROOM_VIEW}:${roomId}`;
}

export function casinoGameSection(sessionId: string): string {
  return `${AppSection.CASINO_GAME_VIEW}:${sessionId}`;
}
