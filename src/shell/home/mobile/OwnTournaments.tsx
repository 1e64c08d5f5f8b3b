/*
 * Lists the tournaments in which the player is registered, taken from the shared summary, and
 * hands a pressed one to the parent. With no rows the whole section is left out, heading included.
 */
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { keyOfTournament } from '../../../tournaments/record/tournamentNames';
import { MobileTournamentTableRow } from '../../../tournaments/schedule/mobile/MobileTournamentTableRow';
import { useSteadyList } from '../../../ui/presses';
import { haveSameFields } from '../../../ui/useStore';
import { useAppState } from '../../AppShellContext';
import { useHomeTournaments } from '../HomeTournaments';
import { HomeSection } from './HomeSection';
import styles from './TableRows.module.css';

/** Those for which the player has registered. */
export function OwnTournaments({ onOpen }: { onOpen: (tournament: TournamentRecord) => void }) {
  const t = useTexts('DesktopHomeLobby');
  // The selector builds a new object each time, so it is compared field by field. Otherwise every
  // change of the app's state would look like a new user.
  const userState = useAppState(({ user: { id, tickets } }) => ({ id, tickets }), haveSameFields);
  const { registeredTournaments } = useHomeTournaments();
  // Both the drawing and the test for emptiness go by these rows, not by the list from the
  // context. The ref belongs on the element that holds them.
  const { rows, listRef } = useSteadyList(registeredTournaments, keyOfTournament);
  if (rows.length === 0) return null;
  return (
    <HomeSection title={t('DesktopHomeLobby:promo.yourTournaments')}>
      <ul ref={listRef} className={styles.rows}>
        {rows.map((tournament) => (
          <MobileTournamentTableRow
            key={tournament.gameId}
            tournament={tournament}
            userState={userState}
            handleClick={() => onOpen(tournament)}
          />
        ))}
      </ul>
    </HomeSection>
  );
}
