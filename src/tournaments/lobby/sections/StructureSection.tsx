/*
 * Draws the blind levels as a table and scrolls it to the level being played. The entries come in
 * unchecked, so each is made a record first and its fields are read one by one with a fallback.
 * The row of the current level marks itself with aria-current, and the scrolling hook finds it by
 * that same mark.
 */
import { memo, useEffect, useRef, type RefObject } from 'react';
import { formatNumber } from '../../../figures/numbers';
import { useTexts } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { toFiniteNumber, toRecord } from '../../../protocol/values';
import { Section } from './Section';
import styles from './StructureSection.module.css';

interface StructureSectionProps {
  structure: readonly unknown[];
  hasAnte: boolean;
  /** The level that is played now. */
  currentLevel: number | null;
}

/** How the blinds rise. */
export const StructureSection = memo(function StructureSection(props: StructureSectionProps) {
  const t = useTexts('Tournament');
  const { currentLevel, hasAnte, structure } = props;
  // The ref must sit on the element that scrolls, as the hook sets scrollTop on it and looks for
  // the row inside it.
  const scroller = useCurrentLevelInSight(currentLevel);
  return (
    <Section title={t('Tournament:info.structure.title')}>
      {structure.length > 0 && (
        <div ref={scroller} className={styles.scroller} data-ante={hasAnte || undefined}>
          <table className={styles.levels}>
            <thead>
              <tr>
                <th scope="col">{t('Tournament:info.structure.level')}</th>
                <th scope="col">{t('Tournament:info.structure.blinds')}</th>
                {hasAnte && <th scope="col">{t('Tournament:info.structure.ante')}</th>}
                <th scope="col">{t('Tournament:info.structure.interval')}</th>
              </tr>
            </thead>
            <tbody>
              {structure.map((entry, index) => (
                <Level key={index} entry={toRecord(entry)} hasAnte={hasAnte} currentLevel={currentLevel} />
              ))}
            </tbody>
          </table>
        </div>
      )}
    </Section>
  );
});

/** Each new level is brought to the middle. */
function useCurrentLevelInSight(currentLevel: number | null): RefObject<HTMLDivElement | null> {
  const scroller = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Depends on the mark that Level sets; without it no row is found and the scroll position
    // stays as it is.
    const row = scroller.current?.querySelector<HTMLElement>('[aria-current]');
    // Puts the row's top edge at half the visible height: a row at 600 in a view 200 high scrolls
    // to 500. Near the start the result can be negative, which the browser takes as 0.
    if (row) scroller.current!.scrollTop = row.offsetTop - scroller.current!.clientHeight / 2;
  }, [currentLevel]);
  return scroller;
}

interface LevelProps extends Pick<StructureSectionProps, 'hasAnte' | 'currentLevel'> {
  entry: ReturnType<typeof toRecord>;
}

function Level({ entry, hasAnte, currentLevel }: LevelProps) {
  const level = toFiniteNumber(entry.level);
  const [smallBlind, bigBlind] = [entry.smallBlind, entry.bigBlind].map((blind) =>
    formatNumber(toFiniteNumber(blind) ?? 0),
  );
  // The null check matters: an unreadable level and an unknown current level are both null and
  // would otherwise count as equal.
  return (
    <tr aria-current={level !== null && level === currentLevel ? 'step' : undefined}>
      <td>{level}</td>
      <td>{setApart(`${smallBlind} / ${bigBlind}`)}</td>
      {hasAnte && <td>{showAsItIs(entry.ante)}</td>}
      <td>{showAsItIs(entry.duration)}</td>
    </tr>
  );
}

/**
 * A number or string is shown unformatted, so 0 still reads "0". Other kinds of value give null,
 * which leaves the cell empty.
 */
function showAsItIs(value: unknown): string | null {
  return typeof value === 'number' || typeof value === 'string' ? String(value) : null;
}
