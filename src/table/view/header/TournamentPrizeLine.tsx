/*
 * Shows the prize pool of a tournament's table as one line of its stakes, or the caller's
 * fallback. The loaded component works out the prizes and hands them to a render function, which
 * decides between the two.
 */
import { Suspense, type ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { TournamentTablePrizeValue } from '../../../tournaments/table/TournamentTablePrizeValue';
import type { TournamentTable } from '../../../tournaments/table/useTournamentTablePrizePool';
import { lazyPart } from '../../../ui/lazyPart';
import { StakeLine } from './StakeLine';

/**
 * Loaded on demand. Until it has arrived, Suspense shows the same fallback that stands for unknown
 * prizes, so the place doesn't change twice.
 */
const TournamentTablePrizePool = lazyPart(() => import('../../../tournaments/table/TournamentTablePrizePool'));

interface TournamentPrizeLineProps {
  tournament: TournamentTable;
  /** In its place while nothing is known of prizes. */
  fallback: ReactNode;
}

/** What is played for at a tournament's table. */
export function TournamentPrizeLine({ tournament, fallback }: TournamentPrizeLineProps) {
  const t = useTexts('GameRoom');
  // A pool of 0 still counts as known, since only undefined is tested. Tickets alone are enough
  // for the line, too.
  return (
    <Suspense fallback={fallback}>
      <TournamentTablePrizePool roomState={tournament}>
        {(prizes) =>
          prizes.prizePool === undefined && prizes.ticketPrizes.length === 0 ? (
            fallback
          ) : (
            <StakeLine label={t('GameRoom:tournamentExtraInfo.stats.prizePool')}>
              <TournamentTablePrizeValue {...prizes} />
            </StakeLine>
          )
        }
      </TournamentTablePrizePool>
    </Suspense>
  );
}
