/*
 * Wraps the cash buy-in form in a dialog that is open for as long as it is mounted, so the parent
 * has to unmount it in onClose. With a re-entry request id, title and form deal with that one
 * offer; without it the form gets the game's pools to choose from. Closing the dialog, going back
 * in the form and joining end in the same onClose.
 */
import { useRef } from 'react';
import { useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import { CashQuickJoinBuyInForm } from '../buyIn/CashQuickJoinBuyInForm';
import type { PoolRoom } from '../buyIn/stakes';
import { quickJoinGames } from '../quickJoinGames';
import styles from './BuyInDialog.module.css';

interface BuyInDialogProps {
  room: PoolRoom;
  /** The pools of the room's game. */
  stakes: readonly PoolRoom[];
  /** Present: only the offer to come back to the room's own pool is reviewed. */
  reentryRequestId?: string;
  onClose: () => void;
}

export function BuyInDialog({ room, stakes, reentryRequestId, onClose }: BuyInDialogProps) {
  const t = useTexts('Cash');
  const title = useRef<HTMLHeadingElement>(null);
  // A room type that the list doesn't know gives undefined, and the form then goes without a game
  // label.
  const game = quickJoinGames.find(({ type }) => type === room.type);
  return (
    <Dialog
      open
      onClose={onClose}
      title={t(reentryRequestId ? 'Cash:buyIn.reentryTitle' : 'Cash:buyIn.title')}
      hideTitle
      initialFocus={title}
      className={styles.dialog}
    >
      <CashQuickJoinBuyInForm
        room={room}
        reentryRequestId={reentryRequestId}
        poolOptions={reentryRequestId ? undefined : stakes}
        gameLabel={game && t(game.textKey)}
        titleRef={title}
        onBack={onClose}
        onJoined={onClose}
      />
    </Dialog>
  );
}
