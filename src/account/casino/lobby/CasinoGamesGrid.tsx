import { useVirtualizer } from '@tanstack/react-virtual';
import { useEffect, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import type { CasinoGame, CasinoProvider } from '../data/casinoRecords';
import type { LaunchGame } from '../launch/useGameLaunch';
import styles from './CasinoGamesGrid.module.css';
import { GameCard, SkeletonCard } from './GameCard';
import { GRID_GAP_PX, layOutCards } from './gridGeometry';

interface CasinoGamesGridProps {
  games: readonly CasinoGame[];
  total: number;
  providers: ReadonlyMap<string, CasinoProvider>;
  launchingId: string | null;
  isLoadingMore: boolean;
  /** Pixels. */
  width: number;
  /** The grid scrolls with what stands above it. */
  scroller: RefObject<HTMLElement | null>;
  onLaunch: LaunchGame;
  onLoadMore: () => void;
}

const SKELETONS = 12;
const OVERSCAN_ROWS = 3;
/** More games are asked for so many rows before the end. */
const EARLY_ROWS = 3;

/** Any number of games, of which only those in view are built. */
export function CasinoGamesGrid({
  games,
  total,
  providers,
  launchingId,
  isLoadingMore,
  width,
  scroller,
  onLaunch,
  onLoadMore,
}: CasinoGamesGridProps) {
  const grid = useRef<HTMLDivElement>(null);
  const top = useTopEdge(grid);
  const { columns, cardWidth, cardHeight } = layOutCards(width);
  const cells = games.length + (isLoadingMore ? SKELETONS : 0);
  const rows = Math.max(1, Math.ceil(cells / columns));
  // oxlint-disable-next-line react/incompatible-library -- it asks a compiler to keep away that is not in use here
  const virtualizer = useVirtualizer({
    count: rows,
    getScrollElement: () => scroller.current,
    estimateSize: () => cardHeight + GRID_GAP_PX,
    overscan: OVERSCAN_ROWS,
    scrollMargin: top,
  });
  useLayoutEffect(() => virtualizer.measure(), [virtualizer, cardHeight]);
  const shownRows = virtualizer.getVirtualItems();
  const lastRow = shownRows.at(-1)?.index ?? -1;

  // After a page that couldn't be had, only another turn of the wheel asks again.
  const askedFrom = useRef('');
  useEffect(() => {
    const place = `${lastRow}/${games.length}`;
    const isNearEnd = lastRow >= Math.max(0, rows - EARLY_ROWS);
    if (!isNearEnd || games.length >= total || isLoadingMore || askedFrom.current === place) return;
    askedFrom.current = place;
    onLoadMore();
  }, [lastRow, rows, games.length, total, isLoadingMore, onLoadMore]);

  return (
    <div
      ref={grid}
      className={styles.grid}
      style={{ height: virtualizer.getTotalSize(), '--card-width': `${cardWidth}px`, '--grid-gap': `${GRID_GAP_PX}px` }}
    >
      {shownRows.map(({ key, index, start }) => (
        <div key={key} className={styles.row} style={{ height: cardHeight, transform: `translateY(${start - top}px)` }}>
          {Array.from({ length: Math.min(columns, cells - index * columns) }, (_, column) => {
            const game = games[index * columns + column];
            return (
              <div key={column} className={styles.cell}>
                {game ? (
                  <GameCard
                    key={game.id}
                    game={game}
                    provider={providers.get(game.providerId ?? '')}
                    isLaunching={game.id === launchingId}
                    onLaunch={onLaunch}
                  />
                ) : (
                  <SkeletonCard />
                )}
              </div>
            );
          })}
        </div>
      ))}
    </div>
  );
}

/** How far below the start of what scrolls an element begins. What stands above it comes and goes. */
function useTopEdge(element: RefObject<HTMLElement | null>): number {
  const [top, setTop] = useState(0);
  useLayoutEffect(() => {
    const target = element.current;
    const measure = (): void => setTop(target?.offsetTop ?? 0);
    measure();
    const observer = new ResizeObserver(measure);
    if (target?.parentElement) observer.observe(target.parentElement);
    return () => observer.disconnect();
  }, [element]);
  return top;
}
