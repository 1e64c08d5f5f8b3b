/*
 * Renders the floating button and the popover panel behind it, and owns what must outlast the
 * panel's content: whether it is open and how the last declined offer ended. Lobby rooms are
 * grouped into pools, open participations are picked from the context, and both go down to
 * QuickJoinViews. What the popover itself wants to change passes through change, which can refuse
 * it and notes where the focus belongs afterwards.
 */
import { Popover } from '@base-ui/react/popover';
import X from 'lucide-react/icons/x';
import Zap from 'lucide-react/icons/zap';
import { useMemo, useRef, useState } from 'react';
import { useTexts } from '../../i18n';
import type { LobbyRoom } from '../../protocol/lobby';
import { IconButton } from '../../ui/IconButton';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Tooltip } from '../../ui/Tooltip';
import { useWindowContext } from '../../ui/WindowContext';
import { useCashQuickJoin, useReentryOfferSuperseded } from '../context/CashQuickJoinContext';
import { groupQuickJoinPools } from '../context/groupQuickJoinPools';
import { quickJoinRecoveryFeature } from '../quickJoinRecoveryFeature';
import { listOpenParticipations } from './listOpenParticipations';
import styles from './QuickJoinLauncher.module.css';
import { QuickJoinViews } from './QuickJoinViews';

/** Pixels between the panel, its button and the edges of the window. */
const MARGIN = 12;

/** The floating way into the cash pools, and the place where open quick joins are looked after. */
export function QuickJoinLauncher({ rooms }: { rooms: readonly LobbyRoom[] }) {
  const t = useTexts('Cash');
  const { overlays } = useWindowContext();
  const joins = useCashQuickJoin();
  const isSuperseded = useReentryOfferSuperseded();
  // Grouped anew only when the rooms array is another one, so renders caused by the context or by
  // local state reuse the pools.
  const pools = useMemo(() => groupQuickJoinPools(rooms), [rooms]);
  const participations = listOpenParticipations(joins, isSuperseded);
  const [isOpen, setIsOpen] = useState(false);
  // Lives here and not in the panel, because the popover unmounts its content on closing; the
  // newest answer is still there when the panel is opened again.
  const [leaveResult, setLeaveResult] = useState<boolean | null>(null);
  const closeButton = useRef<HTMLButtonElement>(null);
  // A ref is enough: change writes it, finalFocus reads it when the popup closes, and no rendered
  // output depends on it.
  const keepsFocus = useRef(false);

  const change = (next: boolean, { reason, event, cancel }: Popover.Root.ChangeEventDetails): void => {
    // Focus that wanders out doesn't close the panel. The early return also leaves keepsFocus as
    // it was.
    if (reason === 'focus-out') return cancel();
    // Marks the key as used for listeners that respect defaultPrevented. The panel still closes,
    // since the change goes on below.
    if (reason === 'escape-key') event.preventDefault();
    // Whoever presses something else wants to go on there.
    keepsFocus.current = reason === 'outside-press';
    // With the feature off a wish to open ends in false, while closing works as usual.
    setIsOpen(next && quickJoinRecoveryFeature.ENABLED);
  };

  // After a join, onDone closes the panel without passing through change. keepsFocus then still
  // holds the false that the opening press wrote, so the focus returns in the default way.
  return (
    <Popover.Root
      open={isOpen}
      onOpenChange={change}
      // A tap beside it only puts it away: it must not also open a table that lies there.
      modal={isMobileLayout}
    >
      <Tooltip content={t('Cash:actions.quickJoin')} side="left">
        <Popover.Trigger
          className={styles.launcher}
          data-mobile={isMobileLayout || undefined}
          aria-label={t('Cash:launcher.open')}
        >
          <Zap aria-hidden />
          {participations.length > 0 && <span className={styles.dot} />}
        </Popover.Trigger>
      </Tooltip>
      <Popover.Portal container={overlays}>
        <Popover.Positioner
          side="top"
          align="end"
          sideOffset={MARGIN}
          collisionPadding={MARGIN}
          collisionAvoidance={{ side: 'shift', align: 'shift', fallbackAxisSide: 'none' }}
          positionMethod="fixed"
        >
          <Popover.Popup
            className={styles.panel}
            aria-label={t('Cash:launcher.pools')}
            initialFocus={closeButton}
            finalFocus={() => !keepsFocus.current}
          >
            <Popover.Close
              render={
                <IconButton ref={closeButton} label={t('Cash:launcher.close')} className={styles.close}>
                  <X />
                </IconButton>
              }
            />
            <QuickJoinViews
              pools={pools}
              participations={participations}
              leaveResult={leaveResult}
              onLeaveResult={setLeaveResult}
              closeButton={closeButton}
              onDone={() => setIsOpen(false)}
            />
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
