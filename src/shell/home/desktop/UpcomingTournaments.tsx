/*
 * Shows the first six tournaments of the home page's shared list as cards, in the order in which
 * that list has them. The cut list goes through useSteadyList, and the rows that come back are
 * what is drawn and what a click is looked up in. Placeholders stand there for as long as there
 * are no rows.
 */
import Trophy from 'lucide-react/icons/trophy';
import { useCallback, useMemo } from 'react';
import { useTexts } from '../../../i18n';
import { useTournamentLobbyWindows } from '../../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { keyOfTournament } from '../../../tournaments/record/tournamentNames';
import { useSteadyList } from '../../../ui/presses';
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
  // The memo keeps the same array until the tournaments change; a bare slice would hand
  // useSteadyList a new one on every render.
  const first = useMemo(() => tournaments.slice(0, MOST_TOURNAMENTS), [tournaments]);
  const { rows, listRef } = useSteadyList(first, keyOfTournament);
  const openTournament = useCallback(
    (gameId: string): void => {
      // The search goes through the drawn rows, so the record passed on is the one on the pressed
      // card. Should the id be gone, the lobby is opened with the id alone.
      const initialTournament = rows.find((tournament) => tournament.gameId === gameId);
      openTournamentLobby({ tournamentGameId: gameId, initialTournament });
    },
    [openTournamentLobby, rows],
  );
  return (
    <section>
      <SectionHeading icon={<Trophy aria-hidden />}>
        {t('DesktopHomeLobby:sections.upcomingTournaments')}
      </SectionHeading>
      <div ref={listRef} className={styles.tournaments}>
        {rows.map((tournament) => (
          <TournamentLobbyCard
            key={tournament.gameId}
            tournament={tournament}
            userState={user}
            handleClick={openTournament}
          />
        ))}
        {rows.length === 0 &&
          Array.from({ length: PLACEHOLDERS }, (_, index) => <TournamentCardPlaceholder key={index} />)}
      </div>
    </section>
  );
}
