/*
 * Presents one tournament out of the upcoming ones, with its player count, countdown, logo and
 * money, and a button into its lobby. The tournament is chosen anew on each render from the list
 * that the home page's tournaments context shares. The countdown is a component of its own, so
 * that the tick of the second does not redraw the rest. With no tournament the card keeps its
 * frame and leaves the details out.
 */
import Clock from 'lucide-react/icons/clock';
import Play from 'lucide-react/icons/play';
import Trophy from 'lucide-react/icons/trophy';
import { formatShortDollars } from '../../../figures/money';
import { useTexts, type TextLookUp } from '../../../i18n';
import { playersIconUrl } from '../../../lobbies/lobbyAssets';
import type { TournamentRecord } from '../../../protocol/tournament';
import { useTournamentLobbyWindows } from '../../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { displayPrizePool } from '../../../tournaments/record/tournamentAmounts';
import { useEverySecond } from '../../../tournaments/schedule/secondClock';
import { TournamentLogo } from '../../../tournaments/TournamentLogo';
import { Button } from '../../../ui/Button';
import { useRest } from '../../../ui/presses';
import { useHomeTournaments } from '../HomeTournaments';
import { findHighlightedTournament, formatCountdownHms } from './highlightedTournament';
import styles from './PromoCard.module.css';

const LOGO_HEIGHT_PX = 60;

/** The tournament of the hour, and how long there is to get in. */
export function HighlightedTournamentCard() {
  const t = useTexts('DesktopHomeLobby');
  const { openTournamentLobby } = useTournamentLobbyWindows();
  const { upcomingTournaments } = useHomeTournaments();
  // A tournament of the Ultimate series wins even over one that starts sooner; without one, the
  // earliest start is taken. An empty list gives undefined, which is why every use below allows
  // for it.
  const tournament = findHighlightedTournament(upcomingTournaments);
  // The button stays in place without a tournament, and a press then does nothing. Otherwise the
  // record at hand goes along with the id.
  const open = (): void => {
    if (tournament) openTournamentLobby({ tournamentGameId: tournament.gameId, initialTournament: tournament });
  };
  return (
    <section ref={useRest(tournament?.gameId)} className={styles.card} data-offer="tournament">
      <header className={styles.header}>
        <span className={styles.badge}>
          <Trophy aria-hidden />
        </span>
        <span className={styles.players}>
          <img src={playersIconUrl} alt="" width={15} height={13} draggable={false} />
          {tournament?.registeredPlayerCount ?? 0}
        </span>
        <Countdown startTime={tournament?.startTime} />
      </header>
      <div className={styles.pictures}>
        {tournament && (
          <TournamentLogo imageName={tournament.imageName} height={LOGO_HEIGHT_PX} className={styles.logo} />
        )}
        <img className={styles.graphic} src="images/lobby/home/mtt-graphic.webp" alt="" draggable={false} />
      </div>
      <h3 className={styles.title} title={tournament?.name}>
        {tournament?.name}
      </h3>
      <p className={styles.subtitle}>{tournament && describeMoney(tournament, t)}</p>
      <Button variant="primary" fullWidth icon={<Play aria-hidden />} onClick={open}>
        {t('DesktopHomeLobby:buttons.play')}
      </Button>
    </section>
  );
}

/** The only thing here that changes every second. */
function Countdown({ startTime = '' }: { startTime?: string }) {
  // Whole seconds are rounded down: 1.9 seconds before the start reads 00:00:01. A start that
  // Date.parse cannot read becomes NaN, which formatCountdownHms turns into zero, so the clock
  // then shows 00:00:00.
  const { text } = useEverySecond((now) => ({ text: formatCountdownHms(Date.parse(startTime), now) }));
  return (
    <span className={styles.countdown}>
      <Clock aria-hidden />
      <time>{text}</time>
    </span>
  );
}

/**
 * A buy-in of null leaves the prize pool alone on the line. A buy-in of 0 is not null, so it is
 * still written out in front.
 */
function describeMoney(tournament: TournamentRecord, t: TextLookUp): string {
  const { buyIn } = tournament;
  const prizePool = `${formatShortDollars(displayPrizePool(tournament))} ${t('DesktopHomeLobby:tooltips.prizePool')}`;
  if (buyIn === null) return prizePool;
  return `${formatShortDollars(buyIn)} ${t('DesktopHomeLobby:tooltips.buyIn')} · ${prizePool}`;
}
