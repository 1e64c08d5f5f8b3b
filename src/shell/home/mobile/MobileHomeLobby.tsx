/*
 * Puts together the telephone's home and decides when its games may appear. Shortcuts and carousel
 * stand there from the start, while HomeToCome holds the place below until it calls back and Games
 * takes over. Both of these read the tournaments from the one provider around them. A chosen
 * tournament passes through useTournamentDetails, whose gameId decides whether the lobby dialog is
 * drawn.
 */
import { Suspense, useCallback, useState } from 'react';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { useTournamentSelection } from '../../../tournaments/schedule/useTournamentSelection';
import { lazyDialog } from '../../../ui/lazyDialog';
import { lazyPart } from '../../../ui/lazyPart';
import { useRestWhenMoved } from '../../../ui/presses';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { HomeTournamentsProvider } from '../HomeTournaments';
import { CryptoPriceTicker } from '../ticker/CryptoPriceTicker';
import { TopCasinoGames } from './TopCasinoGames';
import { DailyRaceCard } from './DailyRaceCard';
import { DepositPromo } from './DepositPromo';
import { GameShortcuts } from './GameShortcuts';
import { HomeToCome } from './HomeToCome';
import { CommunityPromo, MessengerAppPromo, StickersPromo } from './MessengerPromos';
import styles from './MobileHomeLobby.module.css';
import { OwnTournaments } from './OwnTournaments';
import { PrizeWheelBar } from './PrizeWheelBar';
import { PromoCarousel } from './PromoCarousel';
import { PromoPictures } from './PromoPictures';
import { ReferBanner } from './ReferBanner';
import { ShortcutRow } from './ShortcutRow';
import { OwnTables, TopTables } from './TableRows';
import { UpcomingTournaments } from './UpcomingTournaments';

const OpenTournament = lazyDialog(() => import('./OpenTournament'));
/**
 * The launcher is a named export, so the loader wraps it as the default that a lazily loaded
 * component is expected to have.
 */
const QuickJoinLauncher = lazyPart(
  async () => ({ default: (await import('../../../cash/launcher/QuickJoinLauncher')).QuickJoinLauncher }),
  // It floats over the page, and comes by itself as soon as it can be had.
  () => null,
);

// While the player is still signing in there is time for it.
QuickJoinLauncher.preload();

/**
 * The telephone's first page. Each of its parts follows only what it shows, so that a clock, a price or a list draws
 * nothing but itself.
 */
export default function MobileHomeLobby() {
  // This only ever goes from false to true. Once the games are shown, a lobby that runs empty
  // doesn't bring the placeholders back.
  const [isKnown, setIsKnown] = useState(false);
  // HomeToCome has this function among the dependencies of its layout effect, so a new one at each
  // render would run that effect again.
  const showGames = useCallback(() => setIsKnown(true), []);
  // The provider stands outside the choice between Games and HomeToCome. If each had its own, the
  // switch would mount a new provider and the tournaments would have to be read afresh.
  return (
    <div className={styles.page}>
      <ShortcutRow />
      <PromoCarousel />
      <HomeTournamentsProvider>{isKnown ? <Games /> : <HomeToCome onKnown={showGames} />}</HomeTournamentsProvider>
      <Suspense fallback={null}>
        <QuickJoin />
      </Suspense>
    </div>
  );
}

function Games() {
  const t = useTexts('DesktopHomeLobby');
  // Both tournament lists share this one state, so at most one lobby dialog is open from here.
  const tournamentDetails = useTournamentDetails();
  const gamesRef = useRestWhenMoved();

  return (
    <div ref={gamesRef} className={styles.games}>
      <OwnTables title={t('DesktopHomeLobby:promo.yourTables')} />
      <OwnTournaments onOpen={tournamentDetails.open} />
      <GameShortcuts />
      <UpcomingTournaments onOpen={tournamentDetails.open} />
      <TopTables list="aof" title={t('DesktopHomeLobby:sections.aofTables')} />
      <TopCasinoGames />
      <TopTables list="cash" title={t('DesktopHomeLobby:sections.holdemTables')} />
      <div className={styles.pair}>
        <PrizeWheelBar />
        <DailyRaceCard />
      </div>
      <div className={styles.pair}>
        <DepositPromo />
        <CryptoPriceTicker />
      </div>
      <TopTables list="crypto" title={t('DesktopHomeLobby:promo.cryptoPokerTables')} />
      <MessengerAppPromo />
      <div className={styles.pair}>
        <CommunityPromo />
        <StickersPromo />
      </div>
      <PromoPictures />
      <ReferBanner />
      {tournamentDetails.gameId && (
        <OpenTournament gameId={tournamentDetails.gameId} onClose={tournamentDetails.close} />
      )}
    </div>
  );
}

/** A protected tournament opens when the player has given its password. */
function useTournamentDetails() {
  const userId = useAppState(({ user }) => user.id);
  const selection = useTournamentSelection(useInteractionHandler(), userId);
  const [gameId, setGameId] = useState<string | null>(null);
  // The id is set only in the callback, so nothing opens until the selection lets the tournament
  // through. Just the id is kept: OpenTournament looks up the record in the current list and so
  // doesn't show an old copy.
  const open = (tournament: TournamentRecord): void => selection.select(tournament, () => setGameId(tournament.gameId));
  // The selection is cancelled along with the id. Clearing the id takes OpenTournament off the
  // page.
  const close = (): void => {
    selection.cancel();
    setGameId(null);
  };
  return { gameId, open, close };
}

/**
 * A component of its own, so that a change of the rooms redraws the launcher and not the whole
 * page.
 */
function QuickJoin() {
  return <QuickJoinLauncher rooms={useAppState(({ lobby }) => lobby.rooms)} />;
}
