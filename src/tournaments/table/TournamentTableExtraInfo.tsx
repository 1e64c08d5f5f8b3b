/*
 * Shows the tournament panel inline for a table, as already started, and lets the prize amounts
 * found for the table go before those in the record. Nothing is drawn while the room state has no
 * extra information.
 */
import TournamentExtraInfo from './TournamentExtraInfo';
import { useTournamentTablePrizePool, type TournamentTable } from './useTournamentTablePrizePool';

/** How the tournament of a table stands. */
export default function TournamentTableExtraInfo({ roomState }: { roomState: TournamentTable }) {
  const { prizePool, guaranteedPrizePool } = useTournamentTablePrizePool(roomState);
  const { tournamentExtraInformation } = roomState;
  if (!tournamentExtraInformation) return null;
  return (
    <TournamentExtraInfo
      inline
      hasStarted
      tournamentExtraInformation={tournamentExtraInformation}
      prizePool={prizePool}
      guaranteedPrizePool={guaranteedPrizePool}
    />
  );
}
