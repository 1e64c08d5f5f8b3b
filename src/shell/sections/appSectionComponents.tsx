import { AppSection } from '../../core/model/AppSection';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { CasinoSection } from './CasinoSection';
import { BettingSection, ErrorSection, GamesSection, SpinsSection } from './headings';
import { RankingsSection } from './RankingsSection';
import { AofLobbySection, CashLobbySection, CryptoLobbySection, TournamentRoomsSection } from './roomLists';
import { TestBenchSection } from './TestBenchSection';
import { TexasTournamentsSection, TournamentScheduleSection } from './tournamentSections';

const HomeLobbySection = lazyPart(() =>
  isMobileLayout ? import('../home/mobile/MobileHomeLobby') : import('../home/desktop/DesktopHomeLobby'),
);
const SingleRoomView = lazyPart(() => import('./SingleRoomView'));

// Every sign-in leads there.
HomeLobbySection.preload();

/**
 * What the main view shows in each section. A casino game is drawn outside of the sections, and goes on running
 * while the player looks at others; sections without an entry stay empty.
 */
export const appSectionComponents = {
  [AppSection.LOBBY_HOME]: HomeLobbySection,
  [AppSection.LOBBY_TEXAS_CASH]: CashLobbySection,
  [AppSection.LOBBY_AOF_FIAT]: AofLobbySection,
  [AppSection.LOBBY_AOF_CRYPTO]: CryptoLobbySection,
  [AppSection.POKER_SINGLE_ROOM_VIEW]: SingleRoomView,
  [AppSection.LOBBY_TOURNAMENT]: TournamentScheduleSection,
  [AppSection.LOBBY_TEXAS_TOURNAMENTS]: TexasTournamentsSection,
  [AppSection.LOBBY_TOURNAMENT_ROOMS]: TournamentRoomsSection,
  [AppSection.LOBBY_TOURNAMENT_RANKINGS]: RankingsSection,
  [AppSection.CASINO]: CasinoSection,
  [AppSection.BETTING]: BettingSection,
  [AppSection.GAMES]: GamesSection,
  [AppSection.SPINS]: SpinsSection,
  [AppSection.ERROR]: ErrorSection,
  [AppSection.GAME_ROOM_TEST_BENCH]: TestBenchSection,
};
