/*
 * Draws one row of casino games that carry a fixed tag, with placeholder tiles while they load.
 * The games come from a query hook, their makers are looked up in the map the parent passes in,
 * and launching is left to the parent through onLaunch. The hook at the bottom returns a ref that
 * ties the row to a wheel listener, so that turning the wheel moves it sideways.
 */
import { useEffect, useRef } from 'react';
import { useTexts } from '../../../i18n';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import type { CasinoProvider } from '../data/casinoRecords';
import { useCasinoGames } from '../data/useCasinoQueries';
import type { LaunchGame } from '../launch/useGameLaunch';
import { GameCard, SkeletonCard } from './GameCard';
import styles from './TopOfTheCharts.module.css';

interface TopOfTheChartsProps {
  providers: ReadonlyMap<string, CasinoProvider>;
  launchingId: string | null;
  onLaunch: LaunchGame;
}

/**
 * Stands outside the component, so that the query hook gets the same object in each render.
 */
const filter = { tagSlugs: ['top-of-the-charts'], isMobile: isMobileLayout };
const MOST_GAMES = 20;
const SKELETONS = 12;

/** What others play most, in one row. */
export function TopOfTheCharts({ providers, launchingId, onLaunch }: TopOfTheChartsProps) {
  const t = useTexts('Casino');
  const { allGames, isLoading } = useCasinoGames(filter, MOST_GAMES);
  const row = useSidewaysWheel();
  return (
    <section>
      <h2 className={styles.heading}>{t('Casino:lobby.topOfTheCharts')}</h2>
      <div ref={row} className={styles.row}>
        {isLoading && Array.from({ length: SKELETONS }, (_, index) => <SkeletonCard key={index} isTile />)}
        {allGames.map((game) => (
          <GameCard
            key={game.id}
            game={game}
            provider={providers.get(game.providerId ?? '')}
            isLaunching={game.id === launchingId}
            isTile
            onLaunch={onLaunch}
          />
        ))}
      </div>
    </section>
  );
}

/** The wheel turns the row, until it is at its end. */
function useSidewaysWheel() {
  const row = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const element = row.current;
    const turn = (event: WheelEvent): void => {
      const { clientWidth, scrollLeft, scrollWidth } = event.currentTarget as HTMLElement;
      const { deltaX, deltaY } = event;
      // The larger movement counts: deltaX 3 with deltaY -40 gives -40, which turns the row to the
      // left. A tie goes to deltaY.
      const distance = Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : deltaY;
      const isAtStart = scrollLeft <= 0;
      // scrollLeft may be a fraction while the widths are whole, so the last pixel counts as the
      // end: 300.4 + 700 against 1001 passes, as 1000.4 >= 1000.
      const isAtEnd = scrollLeft + clientWidth >= scrollWidth - 1;
      // Leaving before preventDefault gives the event back to the page, which then scrolls on past
      // a finished row.
      if (distance === 0 || (distance < 0 ? isAtStart : isAtEnd)) return;
      event.preventDefault();
      element?.scrollBy({ left: distance, behavior: 'smooth' });
    };
    // The view library's own listeners can't keep the page from scrolling.
    element?.addEventListener('wheel', turn, { passive: false });
    return () => element?.removeEventListener('wheel', turn);
  }, []);
  return row;
}
