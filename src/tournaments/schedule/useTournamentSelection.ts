import type { TournamentOperations } from '../../core/controller/operations';
import type { TournamentRecord } from '../../protocol/tournament';
import { useAccessUiSelection } from '../access/view/useAccessUiSelection';

type SelectionController = Pick<TournamentOperations, 'guardTournamentIntent' | 'cancelTournamentAccessUiIntent'>;

interface TournamentSelection {
  /** `show` runs once the tournament is open to the player: he may have to give its password first. */
  select(tournament: TournamentRecord, show: () => void): void;
  /** Takes back what is still being asked. */
  cancel(): void;
}

/** For lists of tournaments whose details open with a click. Of several clicks only the last counts. */
export function useTournamentSelection(controller: SelectionController, userId: string): TournamentSelection {
  const { begin, cancel } = useAccessUiSelection(userId);
  const select = (tournament: TournamentRecord, show: () => void): void => {
    const { gameId, hasPasswordAccess, isPasswordProtected, name } = tournament;
    const selection = begin();
    const requestId = controller.guardTournamentIntent(
      {
        kind: 'details',
        gameId,
        tournamentName: name,
        isPasswordProtected,
        hasPasswordAccess,
        isCurrent: selection.isCurrent,
      },
      () => {
        if (!selection.isCurrent()) return;
        selection.complete();
        show();
      },
    );
    selection.track(requestId, gameId, controller.cancelTournamentAccessUiIntent);
  };
  return { select, cancel };
}
