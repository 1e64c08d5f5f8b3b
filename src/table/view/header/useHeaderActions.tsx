/*
 * Builds the list of header buttons, and keeps the same list until something in it changes.
 */
import Bug from 'lucide-react/icons/bug';
import { useMemo } from 'react';
import { useTexts } from '../../../i18n';
import { useStore } from '../../../ui/useStore';
import type { GameRoomHeaderAction } from '../../model/GameRoomViewProps';
import type { LiveTable } from '../LiveTable';

/**
 * One shared list, since a literal `[]` as the default would be new on each render and defeat the
 * memo below.
 */
const noActions: readonly GameRoomHeaderAction[] = [];

/** The buttons of a table's header: its host's own and, for a developer, the one that opens the panel. */
export function useHeaderActions({ props, model }: LiveTable): readonly GameRoomHeaderAction[] {
  const { additionalHeaderActions = noActions } = props;
  // Reduced to a boolean, so another panel component in its place doesn't rebuild the list.
  const offersDebugPanel = props.DebugPanel !== undefined;
  const t = useTexts('GameRoom');
  const label = t('GameRoom:menu.debugInfo');
  const isShown = useStore(model.store, ({ showDebugPanel }) => showDebugPanel);
  return useMemo(() => {
    // The host's own list is returned itself, not a copy, so its identity is the host's affair.
    if (!offersDebugPanel) return additionalHeaderActions;
    const onClick = model.toggleDebugPanel;
    return [...additionalHeaderActions, { id: 'debug-panel', label, pressed: isShown, icon: <Bug />, onClick }];
  }, [additionalHeaderActions, offersDebugPanel, label, isShown, model]);
}
