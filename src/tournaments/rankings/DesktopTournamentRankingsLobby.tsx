/*
 * Lists the tournaments as cards under a status filter and opens the course of one in a dialog.
 * The records are redacted first, and both the filter and the dialog work on the redacted list. A
 * click on a card goes through the access guard, which may ask for a password before the id is
 * stored. The dialog's record is then looked up by that id on each render, so it follows updates
 * and disappears when access is denied.
 */
import { useCallback, useMemo, useState } from 'react';
import type { LobbyTournamentRankingsState, UserState } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import { isTournamentAccessDenied } from '../access/knowledge/accessDenial';
import { redactProtectedTournamentListing } from '../access/redaction/redactTournament';
import { useAccessUiSelection } from '../access/view/useAccessUiSelection';
import { useTournamentAccess } from '../access/view/useTournamentAccess';
import styles from './DesktopTournamentRankingsLobby.module.css';
import { TournamentProgressionDialog } from './progression/TournamentProgressionDialog';
import { RankingsCard } from './RankingsCard';
import { selectRankingsTournaments, type RankingsFilter } from './rankingsRules';
import { RankingsStatusFilter } from './RankingsStatusFilter';
import { rankingsStatusKeys } from './rankingTexts';

interface RankingsLobbyProps {
  lobbyState?: LobbyTournamentRankingsState;
  userState: Pick<UserState, 'id'>;
}

/**
 * One shared array, because a new one on each render would make the memo in useShownTournaments
 * redact again each time.
 */
const noTournaments: TournamentRankingsRecord[] = [];

/** How tournaments went and go: figures, standings, and the course of each. */
export default function DesktopTournamentRankingsLobby({ lobbyState, userState }: RankingsLobbyProps) {
  const t = useTexts('Tournament');
  const [filter, setFilter] = useState<RankingsFilter>('all');
  const tournaments = useShownTournaments(lobbyState?.tournaments ?? noTournaments);
  // Searches the whole list and not the filtered one, so a change of filter doesn't close the
  // dialog.
  const { selected, open, close } = useProgression(tournaments, userState.id);
  const shown = selectRankingsTournaments(tournaments, filter);

  // With no tournaments at all the filter is left out too. If the filter alone leaves nothing, it
  // stays, so that another status can be chosen.
  if (tournaments.length === 0) {
    return <p className={styles.message}>{t('Tournament:rankings.none')}</p>;
  }
  return (
    <div className={styles.lobby}>
      <RankingsStatusFilter value={filter} onChange={setFilter} />
      {shown.length === 0 && (
        <p className={styles.message}>
          {filter === 'all'
            ? t('Tournament:rankings.noneFound')
            : t('Tournament:rankings.noneOfStatus', { status: t(rankingsStatusKeys[filter]).toLowerCase() })}
        </p>
      )}
      <ul className={styles.cards}>
        {shown.map((tournament) => (
          <RankingsCard
            key={tournament.gameId}
            tournament={tournament}
            userId={userState.id}
            onOpenProgression={open}
          />
        ))}
      </ul>
      {selected && <TournamentProgressionDialog open onClose={close} tournament={selected} />}
    </div>
  );
}

/** Without what only players with the password may see, by what is known at this moment. */
function useShownTournaments(tournaments: readonly TournamentRankingsRecord[]): TournamentRankingsRecord[] {
  // Access may be missing. The redaction then gets undefined as the known access and has only the
  // record to go by.
  const access = useTournamentAccess();
  return useMemo(
    () =>
      tournaments.map((tournament) =>
        redactProtectedTournamentListing(tournament, access?.getKnownAccess(tournament.gameId)),
      ),
    [tournaments, access],
  );
}

/** The tournament whose course is looked at. It may need its password first. */
function useProgression(tournaments: readonly TournamentRankingsRecord[], userId: string) {
  const access = useTournamentAccess();
  const selection = useAccessUiSelection(userId);
  // Only the id is kept. A copy of the record would go stale with the next update.
  const [gameId, setGameId] = useState<string | null>(null);
  const listed = tournaments.find((tournament) => tournament.gameId === gameId);
  // Clearing the id during render can't loop: with null nothing is listed, and so nothing is
  // locked. The return value leaves the tournament out already in this pass.
  const isLocked = listed !== undefined && isTournamentAccessDenied(listed);

  // Also cancels a choice that still waits for its password, not just the open dialog.
  const close = (): void => {
    selection.cancel();
    setGameId(null);
  };
  // A denial has come meanwhile. Access that is given later doesn't open it again.
  if (isLocked) setGameId(null);

  const open = useCallback(
    (tournament: TournamentRankingsRecord): void => {
      // Each click begins a choice of its own. The password may come much later, and proceed does
      // nothing if its choice is no longer current by then.
      const chosen = selection.begin();
      const proceed = (): void => {
        if (!chosen.isCurrent()) return;
        chosen.complete();
        setGameId(tournament.gameId);
      };
      // Without access there is no one to ask for a password, so a denied tournament stays closed
      // and any other opens at once.
      if (!access) {
        if (!isTournamentAccessDenied(tournament)) proceed();
        return;
      }
      const { hasPasswordAccess, isPasswordProtected, tournamentName } = tournament;
      const request = {
        kind: 'details',
        gameId: tournament.gameId,
        isCurrent: chosen.isCurrent,
        tournamentName,
        isPasswordProtected,
        hasPasswordAccess,
      } as const;
      // The guard is called before track, so a proceed that runs at once comes before the
      // tracking.
      chosen.track(access.guardIntent(request, proceed), tournament.gameId, access.cancelIntent);
    },
    [access, selection],
  );
  return { selected: isLocked ? undefined : listed, open, close };
}
