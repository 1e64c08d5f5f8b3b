/*
 * Draws the standings in the order given and animates the rows that moved. After a change of
 * entries a layout effect measures the rows, compares them with the places kept in a ref, and
 * keeps the new ones for next time.
 */
import { useLayoutEffect, useRef } from 'react';
import { prefersReducedMotion } from '../../../ui/useMediaQueryMatch';
import { CasinoRaceEntryRow } from './CasinoRaceEntryRow';
import styles from './CasinoRacePanel.module.css';
import type { CasinoRaceEntry } from './fetchCasinoRace';

const movement: KeyframeAnimationOptions = { duration: 220, easing: 'cubic-bezier(0.22, 0.61, 0.36, 1)' };

/** When the order changes, each row glides from its old place to its new one. */
export function CasinoRaceLeaderboardList({ entries }: { entries: readonly CasinoRaceEntry[] }) {
  const list = useRef<HTMLOListElement>(null);
  const places = useRef<ReadonlyMap<string, number>>(new Map());

  useLayoutEffect(() => {
    const rows = [...(list.current?.querySelectorAll<HTMLElement>('[data-row]') ?? [])];
    const lastPlaces = places.current;
    // Stored before the check for reduced motion, so the places are current if that preference
    // changes later.
    places.current = new Map(rows.map((row) => [row.dataset.row!, row.offsetTop]));
    if (prefersReducedMotion(window)) return;
    for (const row of rows) {
      // A row that went from 120 to 40 gives 80: it starts 80 pixels lower and glides up. A row
      // without an old place gives 0 and stays still.
      const way = (lastPlaces.get(row.dataset.row!) ?? row.offsetTop) - row.offsetTop;
      if (way === 0) continue;
      for (const animation of row.getAnimations()) animation.cancel();
      row.animate([{ transform: `translateY(${way}px)` }, { transform: 'none' }], movement);
    }
  }, [entries]);

  return (
    <ol ref={list} className={styles.list}>
      {entries.map((entry, index) => (
        <CasinoRaceEntryRow key={entry.userId || entry.username || index} entry={entry} />
      ))}
    </ol>
  );
}
