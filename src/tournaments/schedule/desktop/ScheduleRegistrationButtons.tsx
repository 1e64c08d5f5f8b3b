/*
 * Turns a registration offer into buttons. The offer is worked out anew at each drawing from the
 * tournament, the player and `now`; its state picks the branch, and the buttons pass the game id
 * to the shared actions. While those are locked, the buttons that act are disabled together.
 */
import Ticket from 'lucide-react/icons/ticket';
import type { ComponentProps } from 'react';
import type { UserState } from '../../../core/model/AppState';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { Button } from '../../../ui/Button';
import { useKeptPlace } from '../../../ui/useKeptPlace';
import { useRest } from '../../../ui/presses';
import { getRegistrationOffer, nameWays, type RegistrationOffer } from '../../registration/registrationOffer';
import type { RegistrationActions } from '../../registration/useRegistrationActions';
import styles from './ScheduleDetailsPanel.module.css';

interface ScheduleRegistrationButtonsProps {
  tournament: TournamentRecord;
  now: number;
  user: Pick<UserState, 'id' | 'tickets'>;
  actions: RegistrationActions;
}

/** Only those that lead somewhere; else one that says why there is none. */
export function ScheduleRegistrationButtons({ tournament, now, user, actions }: ScheduleRegistrationButtonsProps) {
  const offer = getRegistrationOffer(tournament, user, now);
  // The name changes when the ways do: "open true " for an open tournament that takes money, with
  // no ticket at hand, turns into "registered false " once the player is in.
  const ways = useRest(nameWays(offer));
  const keptPlace = useKeptPlace();
  // While the answer is unknown the buttons are hidden by visibility, not left out: they keep
  // their room, so nothing below moves when they appear, and they can't be clicked.
  return (
    <div
      ref={ways}
      {...keptPlace}
      className={styles.ways}
      style={{ visibility: offer.isUnknown ? 'hidden' : undefined }}
    >
      <Ways gameId={tournament.gameId} offer={offer} actions={actions} />
    </div>
  );
}

interface WaysProps {
  gameId: string;
  offer: RegistrationOffer;
  actions: RegistrationActions;
}

/**
 * The three states that return early leave only "open", so the last part needn't ask for it.
 */
function Ways({ gameId, offer, actions }: WaysProps) {
  const t = useTexts('Tournament');
  const { canUnregister, needsTicket, state, takesMoney, ticket } = offer;
  if (state === 'closed') return <PanelButton disabled>{t('Tournament:labels.registrationClosed')}</PanelButton>;
  if (state === 'full') return <PanelButton disabled>{t('Tournament:labels.tournamentFull')}</PanelButton>;
  // After the start the button stays in view as a disabled, secondary one, which shows that the
  // player is in but can't get out.
  if (state === 'registered') {
    return (
      <PanelButton
        variant={canUnregister ? 'primary' : 'secondary'}
        disabled={!canUnregister || actions.isLocked}
        onClick={() => actions.unregister(gameId)}
      >
        {t('Tournament:actions.unregister')}
      </PanelButton>
    );
  }
  // Money and ticket can both be offered: "cash_or_ticket" gives two buttons with a fitting ticket
  // and one without. "ticket_only" without a ticket gives just the disabled notice.
  return (
    <>
      {takesMoney && (
        <PanelButton variant="primary" disabled={actions.isLocked} onClick={() => actions.register(gameId)}>
          {t('Tournament:actions.register')}
        </PanelButton>
      )}
      {ticket && (
        <PanelButton
          variant="primary"
          icon={<Ticket aria-hidden />}
          disabled={actions.isLocked}
          onClick={() => actions.registerWithTicket(gameId, ticket._id)}
        >
          {t('Tournament:labels.registerWithTicket')}
        </PanelButton>
      )}
      {needsTicket && <PanelButton disabled>{t('Tournament:labels.ticketRequired')}</PanelButton>}
    </>
  );
}

/**
 * The fixed props come after the spread and so win; the type leaves them out, so that a caller
 * can't set them in vain.
 */
export function PanelButton(props: Omit<ComponentProps<typeof Button>, 'size' | 'fullWidth' | 'className'>) {
  return <Button {...props} size="large" fullWidth className={styles.button} />;
}
