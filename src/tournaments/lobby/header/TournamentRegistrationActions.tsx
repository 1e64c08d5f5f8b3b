/*
 * Turns a registration offer into a block of buttons, and passes their clicks with the game id to
 * the actions it was given. A full tournament yields a label instead, and one that is neither open
 * nor open to unregistering yields nothing. While the actions are locked, the buttons that act are
 * disabled together, so a second press cannot start another request.
 */
import Ticket from 'lucide-react/icons/ticket';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { useKeptPlace } from '../../../ui/useKeptPlace';
import { useRest } from '../../../ui/presses';
import { nameWays, type RegistrationOffer } from '../../registration/registrationOffer';
import type { RegistrationActions } from '../../registration/useRegistrationActions';
import styles from './TournamentRegistrationActions.module.css';

interface TournamentRegistrationActionsProps {
  gameId: string;
  offer: RegistrationOffer;
  actions: RegistrationActions;
}

/** The ways into the tournament that are open to the player now, or the way out. */
export function TournamentRegistrationActions({ gameId, offer, actions }: TournamentRegistrationActionsProps) {
  const t = useTexts('Tournament');
  const { canUnregister, isUnknown, needsTicket, state, takesMoney, ticket } = offer;
  const { isLocked } = actions;
  // This hook and the next stand above the early returns because React needs the same hooks in the
  // same order on each render.
  const ways = useRest(nameWays(offer));
  const keptPlace = useKeptPlace();
  if (state === 'full') return <p className={styles.full}>{t('Tournament:labels.full')}</p>;
  // A player who can unregister still gets the block after registration has stopped being open.
  if (state !== 'open' && !canUnregister) return null;
  // An unknown offer is hidden, not left out: the block keeps its room in the layout, and hidden
  // buttons take neither clicks nor focus.
  return (
    <div ref={ways} {...keptPlace} className={styles.ways} style={{ visibility: isUnknown ? 'hidden' : undefined }}>
      {canUnregister && (
        <Button fullWidth disabled={isLocked} onClick={() => actions.unregister(gameId)}>
          {t('Tournament:actions.unregister')}
        </Button>
      )}
      {takesMoney && (
        <Button variant="primary" fullWidth disabled={isLocked} onClick={() => actions.register(gameId)}>
          {t('Tournament:actions.register')}
        </Button>
      )}
      {ticket && (
        <Button
          variant="primary"
          fullWidth
          icon={<Ticket aria-hidden />}
          disabled={isLocked}
          onClick={() => actions.registerWithTicket(gameId, ticket._id)}
        >
          {t('Tournament:labels.registerWithTicket')}
        </Button>
      )}
      {needsTicket && (
        <Button fullWidth disabled>
          {t('Tournament:labels.ticketRequired')}
        </Button>
      )}
    </div>
  );
}
