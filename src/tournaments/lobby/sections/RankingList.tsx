/*
 * Draws the standings as table rows with place, name, chips and prize. The list breaks each
 * standing up into plain props before it reaches a row, so that the memoized row can skip drawing
 * when none of its values has changed. Who is out gets null chips and no share of the leader's
 * stack.
 */
import { memo } from 'react';
import { setApart } from '../../../i18n/setApart';
import type { TicketPrize } from '../../../protocol/tournament';
import { formatUsdAmount } from '../../record/tournamentAmounts';
import { TicketPrizesTooltip } from '../../table/TicketPrizesTooltip';
import type { Standing } from '../standings';
import { PeopleTable } from './PeopleTable';
import styles from './PeopleTable.module.css';
import { PlayerName } from './PlayerName';

interface RankingListProps {
  standings: readonly Standing[];
  /** Of the leader: the others' stacks are drawn beside it. */
  mostChips: number;
  ticketPrizes: readonly TicketPrize[] | undefined;
  userId: string;
}

export function RankingList({ standings, mostChips, ticketPrizes, userId }: RankingListProps) {
  return (
    <PeopleTable>
      {standings.map(({ player, place, prize }) => (
        <Ranking
          key={player.userId}
          place={place}
          username={player.username}
          countryCode={player.countryCode}
          chips={player.eliminationTime ? null : player.balance}
          share={player.eliminationTime || mostChips <= 0 ? 0 : player.balance / mostChips}
          prize={prize}
          ticketPrizes={ticketPrizes?.some(({ position }) => position === place) ? ticketPrizes : undefined}
          isOwn={player.userId === userId}
        />
      ))}
    </PeopleTable>
  );
}

interface RankingProps {
  place: number;
  username: string;
  countryCode: string | undefined;
  /** Null: the player is out. */
  chips: number | null;
  /**
   * The stack as a part of the leader's: 2,500 chips beside 10,000 give 0.25. It is 0 for who is
   * out, and also when mostChips isn't above 0, which avoids a division by zero.
   */
  share: number;
  prize: number;
  /**
   * The full list, given just to a row whose place is among its positions; the tooltip gets the
   * place beside it.
   */
  ticketPrizes: readonly TicketPrize[] | undefined;
  isOwn: boolean;
}

const Ranking = memo(function Ranking(props: RankingProps) {
  const { chips, countryCode, isOwn, place, prize, share, ticketPrizes, username } = props;
  // React leaves out an attribute that is undefined, so both marks are either present or absent
  // and never read "false". A stack of 0 counts as out here, just as null does.
  return (
    <tr data-own={isOwn || undefined} data-out={!chips || undefined}>
      <td>{place}</td>
      <td>
        <PlayerName username={username} countryCode={countryCode} isOwn={isOwn} />
      </td>
      <td className={styles.chips} style={{ '--share': share }}>
        {chips?.toLocaleString()}
      </td>
      <td className={styles.prize}>
        {prize > 0 && setApart(formatUsdAmount(prize))}
        {ticketPrizes && (
          <TicketPrizesTooltip ticketPrizes={ticketPrizes} position={place}>
            <img src="images/tournament/ticket-icon.svg" alt="Ticket Icon" className={styles.ticket} draggable={false} />
          </TicketPrizesTooltip>
        )}
      </td>
    </tr>
  );
});
