/*
 * Puts the telephone's schedule together: tools on top, the rows below, and over them the filter
 * panel or the lobby of one tournament. useScheduleList supplies filters, pager and rows, and the
 * parts change them only through that one list. A tap goes through the selection first, and only
 * its callback sets openId; useOpenTournament then turns the id into the record that the dialog
 * shows.
 */
import { useRef, useState } from 'react';
import type { ControllerOperations } from '../../../core/controller/operations';
import type { UserState } from '../../../core/model/AppState';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { lazyDialog } from '../../../ui/lazyDialog';
import { useSteadyList } from '../../../ui/presses';
import { keyOfTournament } from '../../record/tournamentNames';
import { EmptySchedule, LoadingSchedule } from '../SchedulePlaceholders';
import { useScheduleList } from '../useScheduleList';
import { useTournamentSelection } from '../useTournamentSelection';
import { FilterPanel } from './FilterPanel';
import styles from './MobileMttLobby.module.css';
import { MobileTournamentTableRow } from './MobileTournamentTableRow';
import { ScheduleTools } from './ScheduleTools';
import { useOpenTournament } from './useOpenTournament';

/**
 * Loaded on demand, so the list can be drawn without the lobby's code. The module exports the
 * dialog by name, while a lazy component is expected as default, hence the repacking.
 */
const TournamentLobbyDialog = lazyDialog(async () => {
  const { TournamentLobbyDialog } = await import('../../lobby/TournamentLobbyDialog');
  return { default: TournamentLobbyDialog };
});

interface MobileMttLobbyProps {
  userState: Pick<UserState, 'id' | 'tickets'>;
  interactionHandler: ControllerOperations;
}

/** The tournaments of a day, or those to come, one below the other. A tap on one opens its lobby. */
export default function MobileMttLobby({ userState, interactionHandler }: MobileMttLobbyProps) {
  const t = useTexts('Tournament');
  const { id: userId, tickets } = userState;
  const scroller = useRef<HTMLDivElement>(null);
  const list = useScheduleList({
    tickets,
    sort: sortByStart,
    onOtherRows: () => scroller.current?.scrollTo({ top: 0 }),
  });
  // From here on the screen uses these rows, not list.rows. The ref belongs on the same list
  // element that draws them.
  const { rows, listRef } = useSteadyList(list.rows, keyOfTournament);
  const selection = useTournamentSelection(interactionHandler, userId);
  // Only the id is kept, not the record, so an open lobby follows what the list and the details
  // say later.
  const [openId, setOpenId] = useState<string | null>(null);
  const [showsFilters, setShowsFilters] = useState(false);
  // Gets the rows on show as well as all tournaments of the list, so that one which is no longer
  // among the rows can still be found.
  const openTournament = useOpenTournament(openId, { rows, tournaments: list.tournaments });

  // Cancels the selection as well as clearing the id, since the selection's callback is what opens
  // a lobby.
  const closeLobby = (): void => {
    selection.cancel();
    setOpenId(null);
  };
  // The ticket is chosen apart from the filters and needs a call of its own. The tools and the
  // filter panel share this function, so both buttons do the same.
  const reset = (): void => {
    list.resetFilters();
    list.selectTicket('');
  };

  return (
    <div className={styles.schedule}>
      <ScheduleTools list={list} onReset={reset} onShowFilters={() => setShowsFilters(true)} />
      <div ref={scroller} className={styles.scroller}>
        {rows.length === 0 && (list.isLoading ? <LoadingSchedule /> : <EmptySchedule {...list} />)}
        <ul ref={listRef} className={styles.rows} aria-label={t('Tournament:schedule.title')}>
          {rows.map((tournament) => (
            <MobileTournamentTableRow
              key={tournament.gameId}
              tournament={tournament}
              userState={userState}
              interactionHandler={interactionHandler}
              handleClick={(gameId) => selection.select(tournament, () => setOpenId(gameId))}
            />
          ))}
        </ul>
      </div>
      {showsFilters && (
        <FilterPanel list={list} tickets={tickets} onReset={reset} onClose={() => setShowsFilters(false)} />
      )}
      {openTournament && (
        <TournamentLobbyDialog
          open
          tournament={openTournament}
          userState={userState}
          interactionHandler={interactionHandler}
          onClose={closeLobby}
        />
      )}
    </div>
  );
}

/**
 * toSorted gives a new array and leaves the list's own as it is. Tournaments with the same start
 * keep their order.
 */
function sortByStart(tournaments: readonly TournamentRecord[]): TournamentRecord[] {
  return tournaments.toSorted((one, other) => readStart(one) - readStart(other));
}

/** One that can't be read comes first, as on the desktop. */
function readStart({ startTime }: TournamentRecord): number {
  // Date.parse gives NaN for a text it can't read, and the sort would take a difference of NaN for
  // "equal" and leave the row anywhere. Zero stands for the start of 1970, before any real
  // tournament.
  return Date.parse(startTime) || 0;
}
