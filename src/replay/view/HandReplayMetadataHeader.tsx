/*
 * Draws the title block of a hand from a presentation whose wording is already settled, so what
 * remains here is markup and the choice between long and short forms. The header prints headline
 * and description itself, then spreads the whole presentation into two description lists, one for
 * the game and one for table and time. Each entry of those lists goes through Fact, which pairs a
 * term with its value. Where a short form is shown, it is hidden from screen readers, and the full
 * wording stands in the markup beside it.
 */
import User from 'lucide-react/icons/user';
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import type { HandReplayMetadataPresentation } from './buildReplayMetadataPresentation';
import styles from './HandReplayMetadataHeader.module.css';

interface HandReplayMetadataHeaderProps {
  presentation: HandReplayMetadataPresentation;
  /** The comments need room beside it. */
  reserveNarrationSpace?: boolean;
}

/** Which hand this is. What a small page has no room for is still read aloud. */
export function HandReplayMetadataHeader({
  presentation,
  reserveNarrationSpace = false,
}: HandReplayMetadataHeaderProps) {
  const t = useTexts('HandReplay');
  // Row count and layout were worked out together with the texts and go out as data attributes. A
  // fact added to the lists below doesn't change them by itself.
  const { headline, description, rowCount, layout } = presentation;
  // React writes a boolean data attribute as "true" or "false", so the narration attribute is
  // there in both cases, and a selector has to compare its value.
  return (
    <section
      className={styles.header}
      aria-label={t('HandReplay:details.label')}
      data-hand-replay-metadata
      data-hand-replay-metadata-rows={rowCount}
      data-hand-replay-metadata-layout={layout}
      data-hand-replay-metadata-narration={reserveNarrationSpace}
    >
      <h1 className={styles.headline} title={headline}>
        {headline}
      </h1>
      {description && (
        <p className={styles.description} title={description}>
          {description}
        </p>
      )}
      <GameFacts {...presentation} />
      <ContextFacts {...presentation} />
    </section>
  );
}

/**
 * Takes the whole presentation, because Stakes wants it too. Stage and site are left out when
 * their labels are absent.
 */
function GameFacts(presentation: HandReplayMetadataPresentation) {
  const t = useTexts('HandReplay');
  const { stakesLabel, playerLabel, playerAriaLabel, gameLabel, compactGameLabel } = presentation;
  // With a stage label the mode stays in the list but gets an extra class, so that styles can let
  // "Final table" take the place of "TRNY".
  const { modeLabel, tournamentStageLabel, siteName } = presentation;
  return (
    <dl className={styles.facts} data-hand-replay-fact-group="game">
      <Fact name="stakes" term={t('HandReplay:details.terms.stakes')} fullValue={stakesLabel}>
        <Stakes {...presentation} />
      </Fact>
      <Fact name="players" term={t('HandReplay:details.terms.players')} fullValue={playerAriaLabel}>
        <span className={styles.count} aria-hidden="true" data-hand-replay-player-count>
          <User className={styles.person} />
          {playerLabel}
        </span>
        <span className={styles.spoken}>{playerAriaLabel}</span>
      </Fact>
      <Fact name="game" term={t('HandReplay:details.terms.game')} fullValue={gameLabel}>
        <span className={styles.fullGame}>{gameLabel}</span>
        <span className={styles.compactGame} aria-hidden="true">
          {compactGameLabel}
        </span>
      </Fact>
      <Fact
        name="mode"
        term={t('HandReplay:details.terms.format')}
        fullValue={modeLabel}
        className={tournamentStageLabel && styles.replaced}
      >
        {modeLabel}
      </Fact>
      {tournamentStageLabel && (
        <Fact name="stage" term={t('HandReplay:details.terms.stage')} fullValue={tournamentStageLabel}>
          {tournamentStageLabel}
        </Fact>
      )}
      {siteName && (
        <Fact name="site" term={t('HandReplay:details.terms.site')} fullValue={siteName}>
          {siteName}
        </Fact>
      )}
    </dl>
  );
}

/** A panel says it without the word "blinds", for which a strip has room. */
function Stakes({ stakesLabel, blindsLabel, anteLabel }: HandReplayMetadataPresentation) {
  const t = useTexts('HandReplay');
  // Both forms of the blinds are in the markup, and the styles have to show one of them. The span
  // around them is hidden from screen readers, which get stakesLabel once instead. An ante alone
  // stands without the space before it, and with neither blinds nor ante stakesLabel is also what
  // is seen.
  return (
    <>
      <span aria-hidden="true">
        {blindsLabel && (
          <>
            <span className={styles.blinds}>{blindsLabel}</span>
            <span className={styles.blindsInWords}>{t('HandReplay:details.blinds', { amounts: blindsLabel })}</span>
          </>
        )}
        {blindsLabel && anteLabel && ' '}
        {anteLabel && t('HandReplay:details.anteBesideBlinds', { amount: anteLabel })}
        {!blindsLabel && !anteLabel && stakesLabel}
      </span>
      <span className={styles.spoken}>{stakesLabel}</span>
    </>
  );
}

/**
 * The three values about the time are set together or not at all, so playedAt answers for its
 * labels as well. The time element keeps the document's own string for machines.
 */
function ContextFacts({ tableName, playedAt, playedAtLabel, playedAtCompactLabel }: HandReplayMetadataPresentation) {
  const t = useTexts('HandReplay');
  return (
    <dl className={classNames(styles.facts, styles.context)} data-hand-replay-fact-group="context">
      {tableName && (
        <Fact name="table" term={t('HandReplay:details.terms.table')} fullValue={tableName}>
          {tableName}
        </Fact>
      )}
      {playedAt && (
        <Fact name="played" term={t('HandReplay:details.terms.played')} fullValue={playedAtLabel}>
          <time dateTime={playedAt} data-hand-replay-played-at>
            <span aria-hidden="true">{playedAtCompactLabel}</span>
            <span className={styles.spoken}>{playedAtLabel}</span>
          </time>
        </Fact>
      )}
    </dl>
  );
}

interface FactProps {
  /**
   * Also the key into the style module and the value of the data attribute, so a new name may need
   * a class of its own.
   */
  name: 'stakes' | 'players' | 'game' | 'mode' | 'stage' | 'site' | 'table' | 'played';
  term: string;
  fullValue?: string;
  className?: string;
  children: ReactNode;
}

function Fact({ name, term, fullValue, className, children }: FactProps) {
  return (
    <div className={classNames(styles.fact, styles[name], className)} data-hand-replay-fact={name}>
      <dt className={styles.spoken}>{term}</dt>
      <dd className={styles.value} title={fullValue}>
        {children}
      </dd>
    </div>
  );
}
