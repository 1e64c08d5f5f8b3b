/*
 * Switches the launcher panel between its home and the buy-in form, for a chosen game or for a
 * re-entry offer. The view state holds what was chosen: the home view sets it, the form's way back
 * resets it, and a join ends in onDone. After a switch the keyboard focus is moved by hand,
 * because the control that was pressed is gone with its view.
 */
import { useEffect, useRef, useState, type RefObject } from 'react';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { useTexts } from '../../i18n';
import { CashQuickJoinBuyInForm } from '../buyIn/CashQuickJoinBuyInForm';
import { isSameStake, type PoolRoom } from '../buyIn/stakes';
import type { QuickJoinPool } from '../context/groupQuickJoinPools';
import { quickJoinRecoveryFeature } from '../quickJoinRecoveryFeature';
import type { QuickJoinGame } from '../quickJoinGames';
import { QuickJoinHome } from './QuickJoinHome';
import styles from './QuickJoinViews.module.css';

/**
 * Tagged by name, so a room or request id exists only in the view that needs it. The room is the
 * one known at the moment of the press.
 */
type View =
  | { name: 'home' }
  | { name: 'game'; game: QuickJoinGame; room: PoolRoom }
  | { name: 'reentry'; room: PoolRoom; requestId: string };

interface QuickJoinViewsProps {
  pools: readonly QuickJoinPool[];
  participations: readonly QuickJoinParticipation[];
  leaveResult: boolean | null;
  onLeaveResult: (isDone: boolean) => void;
  /** Has the keyboard while the home view is shown. */
  closeButton: RefObject<HTMLButtonElement | null>;
  /** The player has joined. */
  onDone: () => void;
}

/** What the panel shows: its home, or the buy-in form to which it has led. */
export function QuickJoinViews({ closeButton, onDone, ...props }: QuickJoinViewsProps) {
  const t = useTexts('Cash');
  const [view, setView] = useState<View>({ name: 'home' });
  // False until the first switch, so that opening the panel neither slides nor takes the focus
  // from the popup's own choice.
  const [hasMoved, setHasMoved] = useState(false);
  const title = useRef<HTMLHeadingElement>(null);
  const show = (next: View): void => {
    setView(next);
    setHasMoved(true);
  };

  const isHome = view.name === 'home';
  // Runs after the new view is in the document, when the title's ref has been set. It depends on
  // isHome and not on the view's name; that is enough because a form leads nowhere but home.
  useEffect(() => {
    const target = isHome ? closeButton : title;
    if (hasMoved) target.current?.focus({ preventScroll: true });
  }, [isHome, hasMoved, closeButton]);

  const rooms = props.pools.map(({ room }) => room);
  // Finds the current state of the room under review. If the pool has left the list, the form
  // keeps showing the remembered room but is disabled until the pool is listed again.
  const listed = view.name === 'reentry' ? rooms.find((room) => isSameStake(room, view.room)) : undefined;
  const form = { titleRef: title, onBack: () => show({ name: 'home' }), onJoined: onDone };
  // The key mounts a new element for each kind of view, so nothing typed into one form is carried
  // into another.
  return (
    <div key={view.name} className={styles.view} data-slide={hasMoved ? (isHome ? 'back' : 'forward') : undefined}>
      {view.name === 'home' && (
        <QuickJoinHome
          {...props}
          onChoose={(game, room) => show({ name: 'game', game, room })}
          onReview={(room, requestId) => show({ name: 'reentry', room, requestId })}
        />
      )}
      {view.name === 'game' && (
        <CashQuickJoinBuyInForm
          {...form}
          room={view.room}
          poolOptions={rooms.filter(({ type }) => type === view.game.type)}
          gameLabel={t(view.game.textKey)}
          disabled={!quickJoinRecoveryFeature.ENABLED}
        />
      )}
      {view.name === 'reentry' && (
        <CashQuickJoinBuyInForm
          {...form}
          room={listed ?? view.room}
          reentryRequestId={view.requestId}
          disabled={!listed}
        />
      )}
    </div>
  );
}
