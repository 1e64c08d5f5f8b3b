import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';

const RankingsLobby = lazyPart(() => import('../../tournaments/rankings/DesktopTournamentRankingsLobby'));

export function RankingsSection() {
  return (
    <RankingsLobby
      lobbyState={useAppState((state) => state.lobbyTournamentRankings)}
      userState={useAppState(({ user }) => user)}
    />
  );
}
