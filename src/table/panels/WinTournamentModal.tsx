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
import { useWindowContext } from '../../ui/WindowContext';
import { momentIn, useCountdown } from '../countdown';
import styles from './WinTournamentModal.module.css';

type Winner = NonNullable<TournamentEndedInfo['winnerInformation']>;
type Ranking = NonNullable<TournamentEndedInfo['rankingData']>;

const SECONDS_TO_CLOSE = 15;
const READING_SECONDS = 3;
const noTickets: readonly TicketPrize[] = [];

/** Shown while it is mounted. */
export interface WinTournamentModalProps {
  winnerInformation: TournamentEndedInfo['winnerInformation'];
  rankingData: TournamentEndedInfo['rankingData'];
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
  rankingData = [],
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
        <div className={styles.scroll} tabIndex={0}>
          <RankingTable
            ranking={rankingData}
            ticketPrizes={ticketPrizes}
            currentUsername={currentUsername}
            hasChips={!isMobileLayout}
          />
        </div>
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
  ranking: Ranking;
  ticketPrizes: readonly TicketPrize[];
  currentUsername: string;
  hasChips: boolean;
}

function RankingTable({ ranking, ticketPrizes, currentUsername, hasChips }: RankingTableProps) {
  const t = useTexts('WinTournamentModal');
  const entries = ranking.toSorted((a, b) => (a.position ?? 0) - (b.position ?? 0));
  return (
    <table className={styles.ranking}>
      <thead>
        <tr>
          <th>{t('WinTournamentModal:headers.rank')}</th>
          <th>{t('WinTournamentModal:headers.player')}</th>
          {hasChips && <th>{t('WinTournamentModal:headers.chips')}</th>}
          <th>{t('WinTournamentModal:headers.prize')}</th>
        </tr>
      </thead>
      <tbody>
        {entries.map(({ id, position, username, country, balance = 0, prize = 0 }) => {
          const isOwn = username === currentUsername;
          const ticketName = findTicket(ticketPrizes, position);
          return (
            <tr key={id ?? username} className={classNames(isOwn ? styles.own : position === 1 && styles.first)}>
              <td>{position}</td>
              <td>
                <span className={styles.player}>
                  <span className={styles.playerName}>
                    {username} {isOwn && t('WinTournamentModal:you')}
                  </span>
                  {country && <CountryFlag countryCode={country} className={styles.flag} />}
                </span>
              </td>
              {hasChips && <td data-positive={balance > 0}>{formatNumber(balance)}</td>}
              <td data-positive={prize > 0 || ticketName !== undefined}>
                <Prize money={prize} ticketName={ticketName} otherwise="—" />
              </td>
            </tr>
          );
        })}
      </tbody>
    </table>
  );
}
