import { useMemo } from 'react';
import { formatDollarsAndCents } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { useTexts } from '../../../i18n';
import type { TicketPrize } from '../../../protocol/tournament';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { VirtualGrid, type GridColumn } from '../../../ui/VirtualGrid';
import { TicketPrizesTooltip } from '../../table/TicketPrizesTooltip';
import { CountryFlagTooltip } from './CountryFlagTooltip';
import styles from './PeopleGrid.module.css';

/** A player of the tournament, as the lobby lists him. */
export interface Person {
  userId: string;
  username: string | undefined;
  countryCode: string | null | undefined;
  place: number;
  /** Null: not dealt in yet, or out. */
  chips: number | null;
  /** 0: this place wins no money. */
  prize: number;
  /** All of the tournament, if this place wins one. */
  ticketPrizes: readonly TicketPrize[] | null;
}

interface PeopleGridProps {
  label: string;
  people: readonly Person[];
  /** Of the leader: the others' stacks are drawn beside it. */
  mostChips: number;
  userId: string;
  /** In the place of the players while there are none. */
  empty?: string;
}

/** Players in their order. The viewer's own line stays in sight while he looks at those ahead of him. */
export function PeopleGrid({ label, people, mostChips, userId, empty }: PeopleGridProps) {
  const t = useTexts('Tournament');
  const columns = useMemo(
    (): GridColumn<Person>[] => [
      { id: 'place', title: '#', share: 11, minWidth: 50, render: ({ place }) => String(place) },
      {
        id: 'player',
        title: t('Tournament:players.player'),
        share: 39,
        render: (person) => <Name person={person} isOwn={person.userId === userId} />,
      },
      {
        id: 'chips',
        title: t('Tournament:players.chips'),
        share: 24,
        render: ({ chips }) => chips !== null && <Chips chips={chips} mostChips={mostChips} />,
      },
      { id: 'prize', title: t('Tournament:info.prize'), share: 26, render: (person) => <Prize person={person} /> },
    ],
    [t, userId, mostChips],
  );
  return (
    <VirtualGrid
      label={label}
      columns={columns}
      rows={people}
      rowKey={(person) => person.userId}
      rowClass={({ chips, userId: id }) => (id === userId ? styles.own : chips === 0 ? styles.out : styles.other)}
      stickyKey={userId}
      rowHeight={isMobileLayout ? 32 : 26}
      rowGap={0}
      headerHeight={28}
      empty={empty}
      className={styles.people}
    />
  );
}

function Name({ person: { countryCode, username }, isOwn }: { person: Person; isOwn: boolean }) {
  const t = useTexts('WinTournamentModal');
  return (
    <>
      <CountryFlagTooltip countryCode={countryCode} />
      <span className={styles.name}>
        {username}
        {isOwn && ` ${t('WinTournamentModal:you')}`}
      </span>
    </>
  );
}

/** Over a bar: who leads, and by how much, is seen before it is read. */
function Chips({ chips, mostChips }: { chips: number; mostChips: number }) {
  return (
    <span className={styles.chips} style={{ '--share': mostChips > 0 ? chips / mostChips : 0 }}>
      {formatNumber(chips)}
    </span>
  );
}

function Prize({ person: { place, prize, ticketPrizes } }: { person: Person }) {
  const t = useTexts('Tournament');
  return (
    <span className={styles.prize}>
      {prize > 0 && formatDollarsAndCents(prize)}
      {ticketPrizes && (
        <TicketPrizesTooltip ticketPrizes={ticketPrizes} position={place}>
          <img
            src="images/tournament/ticket-icon.svg"
            alt={t('Tournament:pictures.ticket')}
            className={styles.ticket}
            draggable={false}
          />
        </TicketPrizesTooltip>
      )}
    </span>
  );
}
