import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { createPortal } from 'react-dom';
import { formatSeconds } from '../../figures/durations';
import { formatDollars } from '../../figures/money';
import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import type { TournamentEndedInfo } from '../../protocol/room';
import type { TicketPrize } from '../../protocol/tournament';
import { Avatar } from '../../ui/Avatar';
import { classNames } from '../../ui/classNames';
import { CountryFlag } from '../../ui/CountryFlag';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { VirtualGrid, type GridColumn } from '../../ui/VirtualGrid';
import { useWindowContext } from '../../ui/WindowContext';
import { momentIn, useCountdown } from '../countdown';
import styles from './WinTournamentModal.module.css';

type Winner = NonNullable<TournamentEndedInfo['winnerInformation']>;
type Ranking = NonNullable<TournamentEndedInfo['rankingData']>[number];

const SECONDS_TO_CLOSE = 15;
const READING_SECONDS = 3;
const ROW_HEIGHT = 35;
const HEADER_HEIGHT = 32;
const noRanking: readonly Ranking[] = [];
const noTickets: readonly TicketPrize[] = [];

/** Shown while it is mounted. */
export interface WinTournamentModalProps {
  winnerInformation: TournamentEndedInfo['winnerInformation'];
  rankingData: readonly Ranking[] | undefined;
  /** Which places win a ticket to another tournament, beside or in place of money. */
  ticketPrizes?: readonly TicketPrize[];
  secondsToClose?: number;
  currentUsername: string;
  /** The player has had it before him for long enough to read it. */
  onRead?: () => void;
  /** The time is up. */
  onClose: () => void;
}

/** Who has won a tournament, over its last table. It takes neither the keyboard nor a click from the table. */
export function WinTournamentModal({
  winnerInformation = {},
  rankingData = noRanking,
  ticketPrizes = noTickets,
  secondsToClose = SECONDS_TO_CLOSE,
  currentUsername,
  onRead,
  onClose,
}: WinTournamentModalProps) {
  const t = useTexts('WinTournamentModal');
  const { document, overlays } = useWindowContext();
  const secondsLeft = useCountdown(useMemo(() => momentIn(Math.max(1, secondsToClose)), [secondsToClose]));
  const secondsRead = useRef(0);
  const follow = useEffectEvent(() => {
    if (secondsLeft === 0) {
      onClose();
      return;
    }
    if (!document.hasFocus()) return;
    secondsRead.current += 1;
    if (secondsRead.current === READING_SECONDS) onRead?.();
  });
  useEffect(() => follow(), [secondsLeft]);

  return createPortal(
    <div className={classNames(styles.place, isMobileLayout && styles.mobile)}>
      <section className={styles.panel} role="dialog" aria-label={t('WinTournamentModal:mttWinner')}>
        <WinnerBand {...winnerInformation} ticketName={findTicket(ticketPrizes, 1)} />
        <p className={styles.closing}>
          {t('WinTournamentModal:tournamentWillClose')} <b>{formatSeconds(secondsLeft ?? 0)}</b>
        </p>
        <RankingTable ranking={rankingData} ticketPrizes={ticketPrizes} currentUsername={currentUsername} />
      </section>
    </div>,
    overlays,
  );
}

function WinnerBand({ username, country, prize, chips, ticketName }: Winner & { ticketName?: string }) {
  const t = useTexts('WinTournamentModal');
  const name = username || t('WinTournamentModal:winner');
  return (
    <header className={styles.band}>
      <h2 className={styles.title}>{t('WinTournamentModal:mttWinner')}</h2>
      <div className={styles.winner}>
        <img className={styles.laurel} src="./images/table/winner-graphic.svg" alt="" />
        <span className={styles.portrait}>
          <Avatar name={name} label={t('WinTournamentModal:avatar', { name })} size={62} />
          {country && <CountryFlag countryCode={country} className={styles.winnerFlag} />}
        </span>
        <b className={styles.winnerName}>{name}</b>
      </div>
      <div className={styles.prizeSide}>
        <img className={styles.cup} src="./images/table/winner-graphic-alt.svg" alt="" />
        <p className={styles.prize}>
          {t('WinTournamentModal:prize')}{' '}
          <b>
            <Prize money={prize} ticketName={ticketName} otherwise={describePrize(prize, chips) ?? t('labels.na')} />
          </b>
        </p>
      </div>
    </header>
  );
}

function describePrize(prize: number | undefined, chips: number | undefined): string | null {
  if (typeof prize === 'number') return formatDollars(prize);
  return typeof chips === 'number' ? formatNumber(chips) : null;
}

interface PrizeProps {
  money: number | undefined;
  ticketName: string | undefined;
  /** For who has won neither. */
  otherwise: string;
}

function Prize({ money = 0, ticketName, otherwise }: PrizeProps) {
  if (money <= 0 && !ticketName) return otherwise;
  return (
    <>
      {money > 0 && formatDollars(money)}
      {money > 0 && ticketName && ' + '}
      {ticketName && <span className={styles.ticket}>{ticketName}</span>}
    </>
  );
}

function findTicket(ticketPrizes: readonly TicketPrize[], place: number | undefined): string | undefined {
  return ticketPrizes.find(({ position }) => position === place)?.ticketName;
}

interface RankingTableProps {
  ranking: readonly Ranking[];
  ticketPrizes: readonly TicketPrize[];
  currentUsername: string;
}

function RankingTable({ ranking, ticketPrizes, currentUsername }: RankingTableProps) {
  const t = useTexts('WinTournamentModal', 'Tournament');
  const entries = useMemo(() => ranking.toSorted((a, b) => (a.position ?? 0) - (b.position ?? 0)), [ranking]);
  const columns = useMemo(() => {
    const all: GridColumn<Ranking>[] = [
      {
        id: 'rank',
        title: t('WinTournamentModal:headers.rank'),
        share: 0,
        minWidth: isMobileLayout ? 40 : 48,
        render: ({ position }) => position,
      },
      {
        id: 'player',
        title: t('WinTournamentModal:headers.player'),
        minWidth: 74,
        render: ({ country, username }) => (
          <span className={styles.player}>
            <span className={styles.playerName}>
              {username} {username === currentUsername && t('WinTournamentModal:you')}
            </span>
            {country && <CountryFlag countryCode={country} className={styles.flag} />}
          </span>
        ),
      },
      {
        id: 'chips',
        title: t('WinTournamentModal:headers.chips'),
        share: 0.5,
        minWidth: 84,
        align: 'end',
        render: ({ balance = 0 }) => <span data-positive={balance > 0}>{formatNumber(balance)}</span>,
      },
      {
        id: 'prize',
        title: t('WinTournamentModal:headers.prize'),
        // The names of tickets are longer than amounts.
        share: ticketPrizes.length > 0 ? 1 : 0,
        minWidth: isMobileLayout ? 100 : 112,
        align: 'end',
        render: ({ position, prize = 0 }) => {
          const ticketName = findTicket(ticketPrizes, position);
          return (
            <span className={styles.won} data-positive={prize > 0 || ticketName !== undefined}>
              <Prize money={prize} ticketName={ticketName} otherwise="—" />
            </span>
          );
        },
      },
    ];
    return isMobileLayout ? all.filter(({ id }) => id !== 'chips') : all;
  }, [t, ticketPrizes, currentUsername]);
  return (
    <div className={styles.places} style={{ height: HEADER_HEIGHT + entries.length * ROW_HEIGHT }}>
      <VirtualGrid
        label={t('Tournament:info.rankings')}
        columns={columns}
        rows={entries}
        rowKey={({ id, username = '' }) => id ?? username}
        rowClass={({ position, username }) =>
          username === currentUsername ? styles.own : position === 1 ? styles.first : styles.other
        }
        rowHeight={ROW_HEIGHT}
        rowGap={0}
        headerHeight={HEADER_HEIGHT}
        className={styles.ranking}
      />
    </div>
  );
}
