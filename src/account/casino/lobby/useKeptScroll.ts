/*
 * Keeps the scroll offset of a column in a ref, from the restored value to the one saved on
 * unmount. A changed list key sets it to 0, and a finished layout applies it to the column.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { keepCasinoLobbyState } from './keptCasinoLobbyState';
import type { CasinoLobbyFilters } from './useCasinoLobbyFilters';

const FAR_DOWN_PX = isMobileLayout ? 300 : 600;

/** Who comes back soon finds the games where he left them. Other games begin at the top. */
export function useKeptScroll(column: RefObject<HTMLElement | null>, filters: CasinoLobbyFilters, isLaidOut: boolean) {
  const { categoryIds, filterKey, firstScrollOffset, presetCount, providerIds, searchInput } = filters;
  const [isFarDown, setIsFarDown] = useState(false);
  const offset = useRef(firstScrollOffset);
  const listKey = `${filterKey}|${presetCount}`;
  const shownKey = useRef(listKey);

  useLayoutEffect(() => {
    // In the first run both keys are equal, so the restored offset survives.
    if (shownKey.current !== listKey) offset.current = 0;
    shownKey.current = listKey;
    if (isLaidOut) column.current?.scrollTo({ top: offset.current });
  }, [column, listKey, isLaidOut]);

  // An effect event sees the values of the latest render, so the cleanup below can have no
  // dependencies and still save the current filters.
  const keepVisit = useEffectEvent(() =>
    keepCasinoLobbyState({ searchInput, providerIds, categoryIds, scrollOffset: offset.current }),
  );
  useEffect(() => () => keepVisit(), []);

  return {
    isFarDown,
    handleScroll: (): void => {
      // Noted while scrolling, because the column's ref may already be empty when the cleanup
      // runs.
      offset.current = column.current?.scrollTop ?? 0;
      setIsFarDown(offset.current > FAR_DOWN_PX);
    },
    toTop: (): void => column.current?.scrollTo({ top: 0 }),
  };
}
