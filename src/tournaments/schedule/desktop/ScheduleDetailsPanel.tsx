/*
 * Shows the facts of one tournament as a list of terms, with its buttons below and the legend of
 * the grid's row marks at the foot. It holds no state: the tournament, the time and the actions
 * come from the caller, and the same `now` goes to the texts and to the registration buttons, so
 * that both judge by one moment. With no tournament only a notice takes the place of facts and
 * buttons, while the legend stays.
 */
import type { ReactNode } from 'react';
import type { UserState } from '../../../core/model/AppState';
import { withCurrencyCode } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { formatGameType } from '../../lobby/lobbyTexts';
import { formatEntryPrice } from '../../record/tournamentAmounts';
import type { RegistrationActions } from '../../registration/useRegistrationActions';
import { PrizeText } from './PrizeText';
import styles from './ScheduleDetailsPanel.module.css';
import { PanelButton, ScheduleRegistrationButtons } from './ScheduleRegistrationButtons';
import { scheduleRegistrationText, scheduleStartTimeText } from './scheduleTexts';

interface ScheduleDetailsPanelProps {
  tournament: TournamentRecord | null;
  now: number;
  user: Pick<UserState, 'id' | 'tickets'>;
  actions: RegistrationActions;
  /**
   * Called with the tournament as it is shown here, so a redacted one is handed on redacted.
   */
  openLobby: (tournament: TournamentRecord) => void;
}

/** The tournament that is selected in the schedule, and the ways into it. */
export function ScheduleDetailsPanel({ tournament, now, user, actions, openLobby }: ScheduleDetailsPanelProps) {
  const t = useTexts('Tournament');
  // The heading takes `templateName` first; an empty one falls back to `name` just as a missing
  // one does. The buttons lie outside the body that holds the facts, in an element of their own
  // for each tournament.
  return (
    <aside className={styles.panel}>
      <section className={styles.details} aria-label={t('Tournament:title')}>
        <h2 className={styles.title}>{t('Tournament:title')}</h2>
        {tournament ? (
          <>
            <div className={styles.body}>
              <h3 className={styles.name}>{tournament.templateName || tournament.name}</h3>
              <DetailLines tournament={tournament} now={now} />
            </div>
            {/* A click that begins on one tournament's button never ends on another's. */}
            <div key={tournament.gameId} className={styles.buttons}>
              <PanelButton onClick={() => openLobby(tournament)}>{t('Tournament:actions.openLobby')}</PanelButton>
              <ScheduleRegistrationButtons tournament={tournament} now={now} user={user} actions={actions} />
            </div>
          </>
        ) : (
          <p className={styles.nothing}>{t('Tournament:lobby.noTournamentSelected')}</p>
        )}
      </section>
      <ul className={styles.legend}>
        <li data-mark="clicked">{t('Tournament:lobby.clickedTournament')}</li>
        <li data-mark="registered">{t('Tournament:lobby.registeredTournament')}</li>
      </ul>
    </aside>
  );
}

/**
 * Both texts that depend on the time come as a text and a note, and the note goes into brackets
 * behind it. The line for the fewest players is left out when that number is 0, while rebuys and
 * add-ons show the same "not available" label for every tournament.
 */
function DetailLines({ tournament, now }: { tournament: TournamentRecord; now: number }) {
  const t = useTexts('Tournament');
  const { currency, minPlayers, registeredPlayerCount, startingChips } = tournament;
  const registration = scheduleRegistrationText(tournament, now, t);
  const start = scheduleStartTimeText(tournament, now, t);
  // Only a missing stack leaves the line empty; a stack of 0 would be written out as a number.
  const stack = startingChips === undefined ? '' : withCurrencyCode(formatNumber(startingChips), currency);
  return (
    <dl>
      <Line label={t('Tournament:info.registration')} note={registration.note}>
        {registration.text}
      </Line>
      <Line label={t('Tournament:info.startTime')} note={start.note}>
        {start.text}
      </Line>
      <Line label={t('Tournament:info.buyIn')}>{formatEntryPrice(tournament, t)}</Line>
      <Line label={t('Tournament:info.prize')}>
        <PrizeText tournament={tournament} t={t} />
      </Line>
      <Line label={t('Tournament:info.playersRegistered')}>{registeredPlayerCount}</Line>
      {minPlayers > 0 && <Line label={t('Tournament:info.minPlayers')}>{minPlayers}</Line>}
      <Line label={t('Tournament:info.rebuysAddons')}>{t('Tournament:labels.na')}</Line>
      <Line label={t('Tournament:info.startingStack')}>{stack}</Line>
      <Line label={t('Tournament:info.gameType')}>{formatGameType(tournament, t)}</Line>
    </dl>
  );
}

interface LineProps {
  label: string;
  /**
   * Null, undefined and an empty text all leave out the brackets.
   */
  note?: string | null;
  children: ReactNode;
}

/**
 * Gives a pair of term and description inside a div, which HTML allows in a dl, so that each pair
 * can be styled as one line.
 */
function Line({ label, note, children }: LineProps) {
  return (
    <div className={styles.line}>
      <dt>{label}</dt>
      <dd>
        {children} {note && <small className={styles.note}>({note})</small>}
      </dd>
    </div>
  );
}
