/*
 * Shows a popover at a seat with one button for each throwable and reports the chosen id to the
 * caller. It keeps no open state of its own: anchorEl alone decides, so the caller has to set it
 * to null after onClose. While the panel closes, it is drawn from the last values it had when
 * open.
 */
import { Popover } from '@base-ui/react/popover';
import { useRef } from 'react';
import { useTexts } from '../../i18n';
import type { TableReactionId } from '../../protocol/tableReaction';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Tooltip } from '../../ui/Tooltip';
import { useLast } from '../../ui/useLast';
import { useWindowContext } from '../../ui/WindowContext';
import styles from './TableReactionPicker.module.css';
import { tableReactionList } from './tableReactionCatalog';

export interface TableReactionPickerProps {
  /** The seat from which it hangs; null while it is closed. */
  anchorEl: HTMLElement | null;
  targetUsername: string;
  /** 0 while the player may throw. */
  cooldownSeconds: number;
  onSelect: (reactionId: TableReactionId) => void;
  onClose: () => void;
}

/** Everything that can be thrown at a player. While it fades, it stays as it was. */
export function TableReactionPicker({ anchorEl, onSelect, onClose, ...props }: TableReactionPickerProps) {
  const t = useTexts('GameRoom');
  const isOpen = anchorEl !== null;
  const seat = useLast(anchorEl);
  // While closed, null is passed instead of the current prop, so that a changed name can't show up
  // in the fading panel. The seconds below work the same way, with 0 before the first opening.
  const targetUsername = useLast(isOpen ? props.targetUsername : null);
  const cooldownSeconds = useLast(isOpen ? props.cooldownSeconds : null) ?? 0;
  const { overlays } = useWindowContext();
  // Takes the focus on opening, so that no single throwable has it from the start.
  const panel = useRef<HTMLDivElement>(null);
  // An empty name, or none before the first opening, is replaced by the general word for a player.
  const title = t('GameRoom:throwables.at', { name: targetUsername || t('GameRoom:gameInfo.columns.player') });
  // Only closing is passed on, since opening is up to the caller.
  return (
    <Popover.Root open={isOpen} onOpenChange={(opens) => !opens && onClose()} modal={isMobileLayout}>
      <Popover.Portal container={overlays}>
        <Popover.Positioner anchor={seat} side="bottom" align="center" sideOffset={4} collisionPadding={8}>
          <Popover.Popup
            ref={panel}
            initialFocus={panel}
            className={styles.panel}
            aria-label={title}
            style={{ '--poker-table-reaction-scale': readTableReactionScale(seat) }}
          >
            <header className={styles.head}>
              <span className={styles.title}>{title}</span>
              {cooldownSeconds > 0 && <span className={styles.cooldown}>{cooldownSeconds}s</span>}
            </header>
            <div className={styles.grid}>
              {tableReactionList.map(({ id, assetUrl }) => {
                const thing = t(`GameRoom:throwables.${id}`);
                // The same phrase serves as tooltip and as accessible name; the picture's empty
                // alt text keeps it from being read out as well.
                const label = t('GameRoom:throwables.throw', { thing });
                return (
                  <Tooltip key={id} content={label}>
                    <button
                      type="button"
                      className={styles.throwable}
                      aria-label={label}
                      disabled={cooldownSeconds > 0}
                      onClick={() => onSelect(id)}
                    >
                      <img src={assetUrl} alt="" draggable={false} />
                      <span>{thing}</span>
                    </button>
                  </Tooltip>
                );
              })}
            </div>
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}

/** The scale of the table on which an element stands; 1 where none is set. */
export function readTableReactionScale(element: Element | null): number {
  // The style is asked of the window that the element belongs to, which need not be the one in
  // which this code runs.
  const view = element?.ownerDocument.defaultView;
  if (!element || !view) return 1;
  // An unset property reads as empty text, which parses to NaN and so ends as 1. So do 0 and
  // negative scales.
  const scale = Number.parseFloat(view.getComputedStyle(element).getPropertyValue('--poker-reaction-scale'));
  return Number.isFinite(scale) && scale > 0 ? scale : 1;
}
