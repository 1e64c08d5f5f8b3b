/*
 * Puts a toggle for the debug cards into a table's header. One hook reduces the access snapshot to
 * whether the switch is offered and on; the other turns this into a list of one button or none,
 * whose click writes the opposite choice back.
 */
import Eye from 'lucide-react/icons/eye';
import EyeOff from 'lucide-react/icons/eye-off';
import { useMemo } from 'react';
import { useDebugCardAccess, useDebugCardAccessSnapshot } from '../../devtools/debugCards/DebugCardAccessProvider';
import { useTexts } from '../../i18n';
import type { GameRoomHeaderAction } from '../../table/model/GameRoomViewProps';

const ICON_COLOR = 'rgba(255, 255, 255, 0.12)';
/**
 * Shared, so that the list keeps its identity from render to render while nothing is offered.
 */
const noActions: readonly GameRoomHeaderAction[] = [];

/** Whether the account may see all cards, and whether it wants to. */
export function useDebugCardSwitch(): { isOffered: boolean; isOn: boolean } {
  const { master, presentationEnabled } = useDebugCardAccessSnapshot();
  const isOffered = master.phase === 'ready' && master.eligible && master.enabled;
  // The stored choice counts only while the switch is offered: once access is lost, the cards are
  // off even if the choice is still on.
  return { isOffered, isOn: isOffered && presentationEnabled };
}

/** The button in a table's header that shows and hides them. */
export function useDebugCardActions(): readonly GameRoomHeaderAction[] {
  const t = useTexts('GameRoom');
  const access = useDebugCardAccess();
  const { isOffered, isOn } = useDebugCardSwitch();
  const label = t(isOn ? 'GameRoom:debugCards.turnOff' : 'GameRoom:debugCards.turnOn');
  return useMemo(() => {
    if (!isOffered) return noActions;
    // The icon shows the present state, while the label names what a press will do.
    const Icon = isOn ? Eye : EyeOff;
    return [
      {
        id: 'debug-cards-toggle',
        label,
        tooltip: false,
        pressed: isOn,
        placement: 'before-seat-action',
        icon: <Icon color={ICON_COLOR} />,
        onClick: () => access.setPresentationEnabled(!isOn),
      },
    ];
  }, [access, isOffered, isOn, label]);
}
