/*
 * Draws one tournament as a row that opens its lobby on a tap, with buttons to register and
 * unregister. Two offers are worked out for it: the one from the list's record decides which
 * buttons have a place, the one with the newest known registration decides what they say and
 * whether they work. So a row keeps its shape under the finger while its buttons already tell the
 * outcome. Clicks bubble up to the row unless a RowButton stops them.
 */
import Ticket from 'lucide-react/icons/ticket';
import type { ComponentProps } from 'react';
import type { UserState } from '../../../core/model/AppState';
import { formatDollarsAndCents } from '../../../figures/money';
import { useTexts } from '../../../i18n';
import { chipIconUrl, freerollIconUrl, mobilePlayersIconUrl, satelliteIconUrl } from '../../../lobbies/lobbyAssets';
import type { TournamentRecord } from '../../../protocol/tournament';
import { classNames } from '../../../ui/classNames';
import { useRest } from '../../../ui/presses';
import { TournamentLockBadge } from '../../access/view/TournamentLockBadge';
import { getPlayersRemaining, getRegisteredPlayerCount, showsPlayersRemaining } from '../../record/playerCounts';
import { tournamentStartText, withLegibleColor } from '../../record/startTexts';
import { describeBriefTournamentState } from '../../record/stateTexts';
import { describeEntryPrice, displayPrizePool } from '../../record/tournamentAmounts';
import { useKnownRegistrations, withKnownRegistration } from '../../registration/knownRegistrations';
import { getRegistrationOffer, nameWays, type RegistrationOffer } from '../../registration/registrationOffer';
import {
  useRegistrationActions,
  type RegistrationActions,
  type RegistrationController,
} from '../../registration/useRegistrationActions';
import { TournamentLogo } from '../../TournamentLogo';
import { useEverySecond } from '../secondClock';
import styles from './MobileTournamentTableRow.module.css';

/**
 * mobileState.ts uses the same colour for a registered player; change both together.
 */
const REGISTERED_COLOR = '#ebc54f';

interface MobileTournamentTableRowProps {
  tournament: TournamentRecord;
  userState: Pick<UserState, 'id' | 'tickets'>;
  /** Without it the row only tells, and leaves the ways in and out to the tournament's lobby. */
  interactionHandler?: RegistrationController;
  /** A tap anywhere but on the buttons that register. */
  handleClick: (gameId: string) => void;
}

/** One tournament in the telephone's list, with the ways in and out. */
export function MobileTournamentTableRow({
  tournament,
  userState,
  interactionHandler,
  handleClick,
}: MobileTournamentTableRowProps) {
  const t = useTexts('Tournament');
  // One set of actions for the whole row: while isLocked holds, registering, registering with a
  // ticket and unregistering are all disabled.
  const actions = useRegistrationActions(interactionHandler);
  // Say the list has the player as not registered and they have just registered. This offer still
  // keeps the entry buttons in place, while the newest makes them read "registered". Only when the
  // list's own record says so do they go.
  const offer = getRegistrationOffer(tournament, userState);
  // While the list stands still, "Register" says all the same what has become of it. The rest moves other rows.
  const newest = getRegistrationOffer(withKnownRegistration(tournament, useKnownRegistrations()), userState);
  // Taken from the offer that shapes the row, not from the newest, which changes only what stands
  // in the buttons.
  const row = useRest(nameWays(offer));
  const { gameId, imageName } = tournament;
  return (
    <li ref={row} className={styles.row} onClick={() => handleClick(gameId)}>
      <div className={styles.entry}>
        <TournamentLogo imageName={imageName} width={80} height={50} />
        {interactionHandler && offer.state !== 'registered' && (
          <EntryButtons gameId={gameId} offer={newest} actions={actions} />
        )}
      </div>
      <div className={styles.information}>
        <StateLine tournament={tournament} userId={userState.id} />
        <TitleLine tournament={tournament} />
        <StakesLine tournament={tournament} />
        {interactionHandler && offer.canUnregister && (
          <RowButton
            className={styles.leave}
            disabled={actions.isLocked || !newest.canUnregister}
            onTap={() => actions.unregister(gameId)}
          >
            {t('Tournament:actions.unregister')}
          </RowButton>
        )}
      </div>
    </li>
  );
}

interface EntryButtonsProps {
  gameId: string;
  offer: RegistrationOffer;
  actions: RegistrationActions;
}

/**
 * Draws the ways in from the newest offer. The caller leaves it out once the list itself has the
 * player registered, so the "registered" button here is for the time in between.
 */
function EntryButtons({ gameId, offer, actions }: EntryButtonsProps) {
  const t = useTexts('Tournament');
  // takesMoney and ticket don't exclude each other: with both there are two buttons, one to pay
  // and one with the ticket icon.
  const { isUnknown, needsTicket, state, takesMoney, ticket } = offer;
  if (state === 'closed') return null;
  // While the offer is unknown the buttons are hidden but keep their space, so the row doesn't
  // jump when they appear. Hidden this way they can't be tapped or reached by keyboard either.
  return (
    <div className={styles.ways} style={{ visibility: isUnknown ? 'hidden' : undefined }}>
      {state === 'registered' && <RowButton disabled>{t('Tournament:box.registered')}</RowButton>}
      {state === 'full' && <RowButton disabled>{t('Tournament:labels.tournamentFull')}</RowButton>}
      {takesMoney && (
        <RowButton disabled={actions.isLocked} onTap={() => actions.register(gameId)}>
          {t('Tournament:actions.register')}
        </RowButton>
      )}
      {ticket && (
        <RowButton
          aria-label={t('Tournament:labels.registerWithTicket')}
          disabled={actions.isLocked}
          onTap={() => actions.registerWithTicket(gameId, ticket._id)}
        >
          <Ticket aria-hidden />
        </RowButton>
      )}
      {needsTicket && <RowButton disabled>{t('Tournament:labels.ticketRequired')}</RowButton>}
    </div>
  );
}

/** Its tap never opens the tournament. */
function RowButton({ className, onTap, ...props }: ComponentProps<'button'> & { onTap?: () => void }) {
  // The props come first so that type and onClick here can't be overridden by a caller. onTap is
  // taken out of them, as the button element doesn't know it.
  return (
    <button
      {...props}
      type="button"
      className={classNames(styles.button, className)}
      onClick={(event) => {
        // The row listens for clicks too; without this a tap on "Register" would also open the
        // lobby.
        event.stopPropagation();
        // Buttons that only tell something, such as "full", are given no onTap.
        onTap?.();
      }}
    />
  );
}

function StateLine({ tournament, userId }: { tournament: TournamentRecord; userId: string }) {
  const t = useTexts('Tournament');
  // Start and state are passed as functions, not as finished texts, because they depend on the
  // time and can change while the record stays the same.
  const start = useEverySecond(() => withLegibleColor(tournamentStartText(tournament, t)));
  const state = useEverySecond(() =>
    withLegibleColor(describeBriefTournamentState(tournament, userId, t, REGISTERED_COLOR)),
  );
  // The pill's colour goes to the stylesheet as a custom property, while the start's is set
  // directly. The two marks are independent, so a free satellite gets both. Only a buy-in of
  // exactly 0 counts as free; a missing one shows no mark.
  return (
    <p className={styles.state}>
      <span className={styles.start}>
        {start.label} <span style={{ color: start.color }}>{start.text}</span>
      </span>
      <span className={styles.pill} style={{ '--state-color': state.color }}>
        {state.text}
      </span>
      {tournament.isSatellite && (
        <img src={satelliteIconUrl} alt={t('Tournament:tooltips.satellite')} width={14} height={14} />
      )}
      {tournament.buyIn === 0 && (
        <img src={freerollIconUrl} alt={t('Tournament:tooltips.freeroll')} width={14} height={14} />
      )}
    </p>
  );
}

function TitleLine({ tournament }: { tournament: TournamentRecord }) {
  // An empty template name falls back to the tournament's own name too, which ?? would not do. The
  // lock badge gets the same name, so both speak of the tournament alike.
  const name = tournament.templateName || tournament.name;
  return (
    <div className={styles.title}>
      {/* For the keyboard and for readers of screens; its click goes on to the row. */}
      <button type="button" className={styles.name}>
        {name}
      </button>
      <TournamentLockBadge {...tournament} tournamentName={name} />
    </div>
  );
}

function StakesLine({ tournament }: { tournament: TournamentRecord }) {
  const t = useTexts('Tournament');
  const registered = getRegisteredPlayerCount(tournament);
  // With 12 of 40 players left this reads "12 / 40"; where the remaining ones aren't shown, just
  // "40".
  const players = showsPlayersRemaining(tournament) ? `${getPlayersRemaining(tournament)} / ${registered}` : registered;
  // Each figure stands in a bdi, so that in a language written from right to left "12 / 40" isn't
  // turned round.
  return (
    <p className={styles.stakes}>
      <span>
        <img src={chipIconUrl} alt={t('Tournament:info.buyIn')} width={14} height={14} />{' '}
        <bdi>{describeEntryPrice(tournament, t)}</bdi>
      </span>
      <span>
        <img src={mobilePlayersIconUrl} alt={t('Tournament:info.players')} width={14} height={12} />{' '}
        <bdi>{players}</bdi>
      </span>
      <span>
        <img src="images/lobby/mobile/crown.svg" alt={t('Tournament:info.prize')} width={16} height={14} />{' '}
        <bdi>{formatDollarsAndCents(displayPrizePool(tournament))}</bdi>
      </span>
    </p>
  );
}
