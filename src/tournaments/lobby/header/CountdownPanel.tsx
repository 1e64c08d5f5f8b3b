/*
 * Shows a tournament's place in time in three parts: a picture or ring, a short list of facts, and
 * the actions. Which ones appear follows from the flags of the lobby description. The buttons come
 * ready-made from the parent, apart from the one that leads to the tables.
 */
import type { ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import {
  formatStartCountdown,
  formatStartDistance,
  getStartCountdownColor,
  getStartCountdownProgress,
  getStartPhaseLabel,
  toLegibleColor,
} from '../../record/startTexts';
import { formatPaidPlayersCount } from '../../record/tournamentAmounts';
import type { TournamentLobby } from '../describeLobby';
import { formatLobbyDateTime } from '../lobbyTexts';
import styles from './CountdownPanel.module.css';

interface CountdownPanelProps {
  lobby: TournamentLobby;
  /**
   * May be empty, as may registration. Both are tested for truth below, so a caller passes false
   * or null when there is nothing to offer, not an element that renders nothing.
   */
  joinButton: ReactNode;
  registration: ReactNode;
  onShowTables: () => void;
}

/** Where the tournament stands in time, and what can be done there now. */
export function CountdownPanel({ lobby, joinButton, registration, onShowTables }: CountdownPanelProps) {
  const t = useTexts('Tournament');
  const { hasTerms, isFinished, isPastCountdown, leadsToTables } = lobby;
  // Without terms there may be no start to count down to, so the picture of the table takes the
  // place of the ring then, too.
  const isTable = isPastCountdown || !hasTerms;
  // A finished tournament has neither picture nor ring. The picture is lower, 62 instead of 78,
  // when a join button needs room below it. The button to the tables is the main one unless there
  // is a join button, and the wrapper is left out when it would be empty.
  return (
    <section className={styles.panel}>
      {!isFinished &&
        (isTable ? (
          <img
            src="images/tournament/table-empty.png"
            alt={t('Tournament:pictures.table')}
            height={joinButton ? 62 : 78}
            draggable={false}
          />
        ) : (
          <CountdownRing lobby={lobby} />
        ))}
      {isFinished ? <Ending lobby={lobby} /> : <Phase lobby={lobby} />}
      {(joinButton || leadsToTables || registration) && (
        <div className={styles.actions}>
          {joinButton}
          {leadsToTables && (
            <Button variant={joinButton ? 'outline' : 'primary'} fullWidth onClick={onShowTables}>
              {t('Tournament:info.tables')}
            </Button>
          )}
          {registration}
        </div>
      )}
    </section>
  );
}

/**
 * In units of the 44 by 44 view box. With the centre at 22, this leaves 1 unit at each edge for
 * the outer half of the stroke, so a larger radius would be cut off.
 */
const RING_RADIUS = 21;
const RING_LENGTH = 2 * Math.PI * RING_RADIUS;

function CountdownRing({ lobby: { tournament } }: { lobby: TournamentLobby }) {
  // Progress comes as a percentage. At 50 this is 0.5, and the dash is about 66 of the ring's 132
  // units. The gap after it is a full ring long, so that no second dash begins on the same circle.
  const left = getStartCountdownProgress(tournament) / 100;
  return (
    <div className={styles.ring} style={{ color: toLegibleColor(getStartCountdownColor(tournament)) }}>
      <svg viewBox="0 0 44 44" aria-hidden>
        <circle className={styles.track} cx="22" cy="22" r={RING_RADIUS} />
        <circle
          className={styles.arc}
          cx="22"
          cy="22"
          r={RING_RADIUS}
          strokeDasharray={`${left * RING_LENGTH} ${RING_LENGTH}`}
        />
      </svg>
      <span>{formatStartCountdown(tournament)}</span>
    </div>
  );
}

/**
 * Uses the same colour as the ring, so the two change together. Without terms just the number of
 * players is left.
 */
function Phase({ lobby: { hasTerms, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  return (
    <dl className={styles.phase}>
      {hasTerms && (
        <div>
          <dt style={{ color: toLegibleColor(getStartCountdownColor(tournament)) }}>
            {getStartPhaseLabel(tournament, t)}
          </dt>
          <dd>{formatStartDistance(tournament)}</dd>
        </div>
      )}
      <div>
        <dt>{t('Tournament:info.players')}:</dt>
        <dd>{tournament.registeredPlayerCount}</dd>
      </div>
    </dl>
  );
}

/**
 * Takes the place of Phase once the tournament is finished. The start is shown just with known
 * terms, which guarantee that its date can be read, and the end just when the record has one.
 */
function Ending({ lobby: { hasTerms, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  const { endTime, registeredPlayerCount, startTime } = tournament;
  return (
    <>
      <h3 className={styles.heading}>{t('Tournament:tableStructure.eventTypes.tournamentEnd')}</h3>
      <dl className={styles.ending}>
        {hasTerms && (
          <div>
            <dt>{t('Tournament:info.started')}</dt>
            <dd>{formatLobbyDateTime(startTime, t)}</dd>
          </div>
        )}
        {endTime && (
          <div>
            <dt>{t('Tournament:status.completed')}</dt>
            <dd>{formatLobbyDateTime(endTime, t)}</dd>
          </div>
        )}
        <div>
          <dt>{t('Tournament:info.prizes')}</dt>
          <dd>{formatPaidPlayersCount(tournament, t)}</dd>
        </div>
        <div>
          <dt>{t('Tournament:info.entries')}</dt>
          <dd>{registeredPlayerCount}</dd>
        </div>
      </dl>
    </>
  );
}
