/*
 * Shows the coming tournaments as cards in a row that can be swiped. The cards report only an id,
 * which is turned back into a record before the parent hears of it. Unlike the player's own
 * tournaments, this section never disappears: without rows it shows placeholders.
 */
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { haveSameFields } from '../../../ui/useStore';
import { keyOfTournament } from '../../../tournaments/record/tournamentNames';
import { useSteadyList } from '../../../ui/presses';
import { useAppState } from '../../AppShellContext';
import { useHomeTournaments } from '../HomeTournaments';
import { TournamentCardPlaceholder } from '../TournamentCardPlaceholder';
import { TournamentLobbyCard } from '../TournamentLobbyCard';
import { HomeSection } from './HomeSection';
import { SnapRow } from './SnapRow';
import styles from './UpcomingTournaments.module.css';

const PLACEHOLDERS = 5;

export function UpcomingTournaments({ onOpen }: { onOpen: (tournament: TournamentRecord) => void }) {
  const t = useTexts('DesktopHomeLobby');
  // Only the id is passed on, so a change of the player's tickets doesn't redraw this section.
  const userState = useAppState(({ user: { id } }) => ({ id }), haveSameFields);
  const { upcomingTournaments } = useHomeTournaments();
  const { rows, listRef } = useSteadyList(upcomingTournaments, keyOfTournament);
  const open = (gameId: string): void => {
    // The search goes through the rows on the screen, which are those that can be pressed. An id
    // that is no longer among them does nothing.
    const tournament = rows.find((upcoming) => upcoming.gameId === gameId);
    if (tournament) onOpen(tournament);
  };
  // The placeholders depend on the number of rows alone, so they stand there while the list loads
  // and also when it has come back empty.
  return (
    <HomeSection title={t('DesktopHomeLobby:mobile.upcomingTournaments')}>
      <SnapRow ref={listRef}>
        {rows.map((tournament) => (
          <TournamentLobbyCard
            key={tournament.gameId}
            className={styles.card}
            tournament={tournament}
            userState={userState}
            handleClick={open}
          />
        ))}
        {rows.length === 0 &&
          Array.from({ length: PLACEHOLDERS }, (_, index) => (
            <TournamentCardPlaceholder key={index} className={styles.card} />
          ))}
      </SnapRow>
    </HomeSection>
  );
}
