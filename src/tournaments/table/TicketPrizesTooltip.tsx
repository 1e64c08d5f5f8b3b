/*
 * Wraps an element in a tooltip about the tickets that a tournament pays. Without prizes the
 * element comes back bare. With a position the tooltip names the ticket of that place, otherwise
 * it shows a card for each ticket name with the places that win it.
 */
import Ticket from 'lucide-react/icons/ticket';
import Trophy from 'lucide-react/icons/trophy';
import type { ReactElement } from 'react';
import { useTexts } from '../../i18n';
import type { TicketPrize } from '../../protocol/tournament';
import { TicketStubCard } from '../../ui/TicketStubCard';
import { Tooltip } from '../../ui/Tooltip';
import { formatPlaceRanges } from './ticketPlaces';
import styles from './TicketPrizesTooltip.module.css';

/**
 * The delays spread the glints over the cards: the first six start at 0, 1.5, 3, 4.5, 6 and 7.5
 * seconds, and the seventh at 0 again.
 */
const GLINT_PAUSE_SECONDS = 1.5;
const GLINTS = 6;

interface TicketPrizesTooltipProps {
  ticketPrizes: readonly TicketPrize[] | null | undefined;
  /** Only what this place wins; absent: all of them. */
  position?: number;
  /** Stands for the tickets. */
  children: ReactElement;
}

/** Shows which places of a tournament win a ticket to another one. */
export function TicketPrizesTooltip({ ticketPrizes, position, children }: TicketPrizesTooltipProps) {
  if (!ticketPrizes?.length) return children;
  if (position === undefined) {
    return (
      <Tooltip className={styles.prizes} content={<AllPrizes ticketPrizes={ticketPrizes} />} delay={100}>
        {children}
      </Tooltip>
    );
  }
  // Should a place have several entries, only the first is named. For a place without a ticket the
  // content stays undefined.
  const prize = ticketPrizes.find((entry) => entry.position === position);
  const content = prize && (
    <span className={styles.prize}>
      <Ticket aria-hidden />
      {prize.ticketName}
    </span>
  );
  return (
    <Tooltip content={content} delay={100}>
      {children}
    </Tooltip>
  );
}

function AllPrizes({ ticketPrizes }: { ticketPrizes: readonly TicketPrize[] }) {
  const t = useTexts('Tournament');
  // A Map keeps the order of insertion, so the cards follow the first appearance of each name.
  // Places 1 and 3 with ticket A and place 2 with ticket B become A with [1, 3] and B with [2].
  // The places are sorted as numbers further down, in a copy, before they are made into ranges.
  const places = new Map<string, number[]>();
  for (const { position, ticketName } of ticketPrizes) {
    places.set(ticketName, [...(places.get(ticketName) ?? []), position]);
  }
  return (
    <>
      <p className={styles.title}>
        <Trophy aria-hidden />
        {t('Tournament:tickets.prizes')}
      </p>
      {[...places].map(([ticketName, positions], index) => (
        <TicketStubCard
          key={ticketName}
          name={ticketName}
          kind={t('Tournament:tickets.kind')}
          status="available"
          statusLabel={t('Tournament:info.prize')}
          noteIcon={Trophy}
          noteLabel={formatPlaceRanges(
            positions.toSorted((one, other) => one - other),
            t,
          )}
          glintDelaySeconds={(index % GLINTS) * GLINT_PAUSE_SECONDS}
        />
      ))}
    </>
  );
}
