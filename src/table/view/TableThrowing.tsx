/*
 * Connects the screen to the throwables' store: one component draws the active reactions, one lets
 * the viewer choose what to throw, and one shows or hides them all. None keeps state of its own.
 * They select the fields they need from the store, and what the viewer does goes back to its
 * handlers.
 */
import Beer from 'lucide-react/icons/beer';
import BeerOff from 'lucide-react/icons/beer-off';
import { memo, useEffect } from 'react';
import { useTexts } from '../../i18n';
import { useStore } from '../../ui/useStore';
import { TableReactionOverlay } from '../throwables/TableReactionOverlay';
import { TableReactionPicker } from '../throwables/TableReactionPicker';
import type { TableThrowables } from '../throwables/TableThrowables';
import { HeaderButton } from './header/HeaderButton';
import styles from './TableThrowing.module.css';

/** Over the seats: what flies from one to another. */
export function ThrowableLayer({ throwables, roomId }: { throwables: TableThrowables; roomId: string }) {
  const reactions = useStore(throwables, ({ activeTableReactions }) => activeTableReactions);
  return (
    <div className={styles.layer} data-poker-table-reaction-overlay-room-id={roomId}>
      <TableReactionOverlay reactions={reactions} />
    </div>
  );
}

interface ThrowablePickerProps {
  throwables: TableThrowables;
  canThrow: boolean;
}

export const ThrowablePicker = memo(function ThrowablePicker({ throwables, canThrow }: ThrowablePickerProps) {
  const target = useStore(throwables, ({ tableReactionPickerTarget }) => tableReactionPickerTarget);
  const cooldownSeconds = useStore(throwables, (state) => state.tableReactionCooldownSecondsRemaining);
  const { handleCloseTableReactionPicker } = throwables;
  // Permission can end while the picker is open, so it is closed from here too and not only by its
  // own onClose. This also runs on mounting with canThrow false.
  useEffect(() => {
    if (!canThrow) handleCloseTableReactionPicker();
  }, [canThrow, handleCloseTableReactionPicker]);
  return (
    <TableReactionPicker
      anchorEl={target?.anchorEl ?? null}
      targetUsername={target?.username ?? ''}
      cooldownSeconds={cooldownSeconds}
      onSelect={throwables.handleSelectTableReaction}
      onClose={handleCloseTableReactionPicker}
    />
  );
});

export function ThrowableToggle({ throwables }: { throwables: TableThrowables }) {
  const t = useTexts('GameRoom');
  // The label names what a click will do, while pressed means hidden: shown reactions give the
  // hide label and pressed false.
  const areShown = useStore(throwables, ({ showTableReactions }) => showTableReactions);
  return (
    <HeaderButton
      label={t(areShown ? 'GameRoom:header.hideThrowables' : 'GameRoom:header.showThrowables')}
      pressed={!areShown}
      onClick={throwables.handleToggleTableReactions}
    >
      {areShown ? <Beer /> : <BeerOff />}
    </HeaderButton>
  );
}
