import Trophy from 'lucide-react/icons/trophy';
import { useCallback } from 'react';
import { useTexts } from '../../../i18n';
import { useTournamentLobbyWindows } from '../../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { useAppState } from '../../AppShellContext';
import { useHomeTournaments } from '../HomeTournaments';
import { TournamentCardPlaceholder } from '../TournamentCardPlaceholder';
import { TournamentLobbyCard } from '../TournamentLobbyCard';
import { SectionHeading } from './SectionHeading';
import styles from './UpcomingTournaments.module.css';

const MOST_TOURNAMENTS = 6;
const PLACEHOLDERS = 5;

/** The player's own first. */
export function UpcomingTournaments() {
  const t = useTexts('DesktopHomeLobby');
  const user = useAppState((state) => state.user);
  const { openTournamentLobby } = useTournamentLobbyWindows();
  const { tournaments } = useHomeTournaments();
  const openTournament = useCallback(
    (gameId: string): void => {
      const initialTournament = tournaments.find((tournament) => tournament.gameId === gameId);
      openTournamentLobby({ tournamentGameId: gameId, initialTournament });
    },
    [openTournamentLobby, tournaments],
  );
  return (
    <section>
      <SectionHeading icon={<Trophy aria-hidden />}>
        {t('DesktopHomeLobby:sections.upcomingTournaments')}
      </SectionHeading>
      <div className={styles.tournaments}>
        {tournaments.slice(0, MOST_TOURNAMENTS).map((tournament) => (
          <TournamentLobbyCard
            key={tournament.gameId}
            tournament={tournament}
            userState={user}
            handleClick={openTournament}
          />
        ))}
        {tournaments.length === 0 &&
          Array.from({ length: PLACEHOLDERS }, (_, index) => <TournamentCardPlaceholder key={index} />)}
      </div>
    </section>
  );
}
