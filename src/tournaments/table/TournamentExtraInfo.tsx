/*
 * Draws the information panel of a tournament from one loose record and the current time: start,
 * blinds, features and money. The features are described anew on each render, with the time that
 * useNow gives. The parts of the header read their own fields from the record and leave out what
 * it lacks. A floating panel also listens for presses beside it, while an inline one doesn't.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import Trophy from 'lucide-react/icons/trophy';
import { useEffect, useEffectEvent, useRef } from 'react';
import { formatClockTime } from '../../figures/clock';
import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import { toFiniteNumber, toRecord, type JsonRecord } from '../../protocol/values';
import { useWindowContext } from '../../ui/WindowContext';
import { useNow } from '../schedule/secondClock';
import { describeExtraInfoFeatures, readBlindPair, readTime } from './extraInfoFeatures';
import { ExtraInfoFeatureRow } from './ExtraInfoFeatureRow';
import { ExtraInfoStats } from './ExtraInfoStats';
import styles from './TournamentExtraInfo.module.css';

interface TournamentExtraInfoProps {
  tournamentExtraInformation: JsonRecord;
  /** Of a floating panel: the player has pressed beside it. */
  onClose?: () => void;
  /** It is part of what is around it, instead of floating above it. */
  inline?: boolean;
  /**
   * Absent counts as started. It chooses the wording of the start time, and only when it is true
   * are the level's number and the next blinds shown.
   */
  hasStarted?: boolean;
  /** Fresher than what the record says. */
  prizePool?: number;
  /**
   * As with the prize pool, only null or undefined falls back on the record, so a 0 given here is
   * kept.
   */
  guaranteedPrizePool?: number;
}

/** A tournament's blinds, what can still be bought there and until when, and where its money comes from. */
export default function TournamentExtraInfo({
  tournamentExtraInformation: information,
  onClose,
  inline = false,
  hasStarted = true,
  prizePool,
  guaranteedPrizePool,
}: TournamentExtraInfoProps) {
  const t = useTexts('GameRoom');
  const now = useNow();
  // Inline, the callback is withheld, so no listener is set even if the caller passes onClose.
  const panel = useClosingBeside(inline ? undefined : onClose);
  const features = describeExtraInfoFeatures(information, { hasStarted, now, t });
  return (
    <div ref={panel} className={styles.panel} data-floating={!inline || undefined}>
      <Header information={information} hasStarted={hasStarted} />
      <ul className={styles.features}>
        {features.map((feature) => (
          <ExtraInfoFeatureRow key={feature.name} {...feature} />
        ))}
      </ul>
      <ExtraInfoStats
        information={information}
        prizePool={prizePool ?? toFiniteNumber(information.prizePool)}
        guaranteedPrizePool={guaranteedPrizePool ?? toFiniteNumber(information.guaranteedPrizePool)}
      />
    </div>
  );
}

function Header({ information, hasStarted }: { information: JsonRecord; hasStarted: boolean }) {
  const t = useTexts('GameRoom');
  const startTime = readTime(information.tournamentStartTime);
  const startKey = hasStarted ? 'startedAt' : 'startsAt';
  // Chosen in any case, but used only when isFinalTable is exactly true.
  const finalTableKey = information.finalTableFeaturesDisabled ? 'finalTableFeaturesDisabled' : 'finalTable';
  return (
    <header className={styles.header}>
      <h3 className={styles.title}>{t('GameRoom:tournamentExtraInfo.tournamentInfo')}</h3>
      {startTime && (
        <p className={styles.start}>
          {t(`GameRoom:tournamentExtraInfo.${startKey}`, { time: formatClockTime(new Date(startTime)) })}
        </p>
      )}
      <Blinds information={information} hasStarted={hasStarted} />
      {information.isFinalTable === true && (
        <p className={styles.finalTable}>
          <Trophy aria-hidden />
          {t(`GameRoom:tournamentExtraInfo.${finalTableKey}`)}
        </p>
      )}
    </header>
  );
}

function Blinds({ information, hasStarted }: { information: JsonRecord; hasStarted: boolean }) {
  const t = useTexts('GameRoom');
  const level = toFiniteNumber(toRecord(information.blindLevel).currentLevel);
  const [current, next] = [readBlindPair(information, 'current'), readBlindPair(information, 'next')];
  // Either the level or the current pair is enough to show the line. A level of 0 passes this
  // check, yet is drawn without its number, because the text below asks for a truthy level.
  if (level === null && !current) return null;
  return (
    <div className={styles.blinds}>
      <span className={styles.level}>
        {hasStarted && level
          ? t('GameRoom:tournamentExtraInfo.blindLevelNum', { level })
          : t('GameRoom:tournamentExtraInfo.blindLevel')}
      </span>
      {current && (
        <span className={styles.amounts}>
          {!hasStarted && <small>{t('GameRoom:tournamentExtraInfo.starting')}</small>}
          <strong>{formatPair(current)}</strong>
          {hasStarted && next && (
            <>
              <ArrowRight aria-hidden />
              {formatPair(next)}
            </>
          )}
        </span>
      )}
    </div>
  );
}

/**
 * Blinds of 100 and 200 are joined to "100 / 200", and setApart gets the pair as one string.
 */
function formatPair(blinds: readonly [number, number]): string {
  return setApart(blinds.map(formatNumber).join(' / '));
}

function useClosingBeside(onClose: (() => void) | undefined) {
  // The listener goes on the document that the window context names, since a press in one window
  // isn't reported to the document of another.
  const { document } = useWindowContext();
  const panel = useRef<HTMLDivElement>(null);
  // An effect event sees the onClose of the latest render without being a dependency of the
  // effect. A press on the panel itself or on anything within it counts as inside.
  const closeIfBeside = useEffectEvent((event: MouseEvent) => {
    if (!panel.current?.contains(event.target as Node)) onClose?.();
  });
  // The effect depends on whether there is a callback, not on which one. A caller that passes a
  // new function on each render doesn't cause the listener to be removed and added again.
  const isListening = onClose !== undefined;
  useEffect(() => {
    if (!isListening) return;
    document.addEventListener('mousedown', closeIfBeside);
    return () => document.removeEventListener('mousedown', closeIfBeside);
  }, [document, isListening]);
  return panel;
}
