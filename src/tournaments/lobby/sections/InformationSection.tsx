/*
 * Lists the facts of a tournament as labelled lines in one section. The game type is shown in any
 * case; the schedule's terms, the starting chips, the blinds and the registration times appear
 * when they are known. The parts read the same lobby object, including its moment "now", so the
 * texts and colours of one drawing agree with each other. Wording and amounts come from the shared
 * formatting functions, and Line gives each entry its form.
 */
import type { ReactNode } from 'react';
import { formatDollarsAndCents } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { useTexts } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { formatEntries } from '../../record/playerCounts';
import { registrationWindow } from '../../record/registration';
import { toLegibleColor } from '../../record/startTexts';
import { displayPrizePool, formatEntryPrice } from '../../record/tournamentAmounts';
import { TicketPrizesTooltip } from '../../table/TicketPrizesTooltip';
import type { TournamentLobby } from '../describeLobby';
import {
  formatGameType,
  formatLobbyDateTime,
  lobbyStartStatusColor,
  lobbyStartStatusText,
  registrationWindowText,
} from '../lobbyTexts';
import styles from './InformationSection.module.css';
import { Section } from './Section';

export function InformationSection({ lobby }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  // Without terms, both the schedule's lines and the registration times are left out. The latter
  // also need a registration duration, for which 0 counts as given.
  const { blindLevel, hasTerms, tournament } = lobby;
  // Zero or missing chips give no line. The Boolean() around the value matters: React would draw a
  // bare 0 that stands before &&.
  const { startingChips } = tournament;
  return (
    <Section title={t('Tournament:info.info')}>
      <dl className={styles.lines}>
        {hasTerms && <Terms lobby={lobby} />}
        <Line label={t('Tournament:info.gameType')}>{formatGameType(tournament, t)}</Line>
        {Boolean(startingChips) && (
          <Line label={t('Tournament:info.startingChips')}>{formatNumber(startingChips!)}</Line>
        )}
        {blindLevel && (
          <Line label={t('Tournament:info.blindLevel')}>
            {t('Tournament:info.levelBlinds', {
              level: blindLevel.level,
              blinds: setApart(`${blindLevel.smallBlind}/${blindLevel.bigBlind}`),
            })}
          </Line>
        )}
        {hasTerms && tournament.registrationDurationMinutes !== undefined && <RegistrationTimes lobby={lobby} />}
      </dl>
    </Section>
  );
}

/** What only the schedule knows. */
function Terms({ lobby: { now, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  // A guarantee of 0 or none gives no line. The smallest number of players is compared with 0,
  // which yields false and not a 0 that React would draw.
  const { guaranteedPrizePool, maxPlayers, minPlayers, registeredPlayerCount, startTime } = tournament;
  return (
    <>
      <Line label={t('Tournament:info.startTime')}>{formatLobbyDateTime(startTime, t)}</Line>
      <Line label={t('Tournament:info.status')} color={toLegibleColor(lobbyStartStatusColor(tournament, now))}>
        {lobbyStartStatusText(tournament, t, now)}
      </Line>
      <Line label={t('Tournament:info.buyIn')}>{formatEntryPrice(tournament, t)}</Line>
      <Line label={t('Tournament:info.prizePool')} color="var(--lobby-prize)">
        {formatDollarsAndCents(displayPrizePool(tournament))}
        <TicketsBesideMoney lobby={tournament} />
      </Line>
      {Boolean(guaranteedPrizePool) && (
        <Line label={t('Tournament:info.guaranteed')} color="var(--lobby-prize)">
          {formatDollarsAndCents(guaranteedPrizePool!)}
        </Line>
      )}
      <Line label={t('Tournament:info.players')}>
        {formatEntries(registeredPlayerCount, maxPlayers)}
        {minPlayers > 0 && ` ${t('Tournament:info.fewestPlayers', { number: minPlayers })}`}
      </Line>
    </>
  );
}

/**
 * A record without the list counts as having no tickets.
 */
function TicketsBesideMoney({ lobby: { ticketPrizes = [] } }: { lobby: TournamentLobby['tournament'] }) {
  const t = useTexts('Tournament');
  // Returning null leaves the prize pool line with its money alone. Otherwise the number of
  // tickets follows it, set off by the space at the start of the span.
  if (ticketPrizes.length === 0) return null;
  return (
    <TicketPrizesTooltip ticketPrizes={ticketPrizes}>
      <span className={styles.tickets}> {t('Tournament:info.ticketsBeside', { count: ticketPrizes.length })}</span>
    </TicketPrizesTooltip>
  );
}

function RegistrationTimes({ lobby: { now, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  // The closing line shows the late end if there is one, otherwise the normal end. For a start at
  // 11:50 with 60 minutes of registration and 15 active late minutes, it opens at 10:50 and closes
  // at 12:05. A date that is null or unreadable shows the invalid-date text.
  const { lateRegistrationEnd, registrationEnd, registrationStart } = registrationWindow(tournament);
  return (
    <>
      <Line label={t('Tournament:info.registration')}>{registrationWindowText(tournament, t, now)}</Line>
      <Line label={t('Tournament:registration.opens')}>{formatLobbyDateTime(registrationStart, t)}</Line>
      <Line label={t('Tournament:registration.closes')}>
        {formatLobbyDateTime(lateRegistrationEnd ?? registrationEnd, t)}
      </Line>
    </>
  );
}

interface LineProps {
  label: string;
  /**
   * Colours the value, not the label. Left out, it sets no inline style, and the stylesheet's
   * colour applies.
   */
  color?: string;
  children: ReactNode;
}

/**
 * HTML allows a div around each dt and dd pair inside a dl, which lets a line be styled as one.
 * The colon is added here, so labels are passed without it.
 */
function Line({ label, color, children }: LineProps) {
  return (
    <div className={styles.line}>
      <dt>{label}:</dt>
      <dd style={{ color }}>{children}</dd>
    </div>
  );
}
