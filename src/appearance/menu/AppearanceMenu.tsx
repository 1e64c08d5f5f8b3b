/*
 * Draws the menu of looks in a popover beside its button and turns clicks, keys and presses
 * outside into choices, folding and closing. A row calls its own handler from the choices; the
 * popup hears the same click as it bubbles up and only decides whether to close. The caller keeps
 * the open state, so closeToAnchor and dismiss merely ask through onClose, after setting
 * returnsFocus for finalFocus to read. The list is drawn in two passes, the first section and then
 * all of them, after which the old scroll position is restored.
 */
import { Popover } from '@base-ui/react/popover';
import { useDeferredValue, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { KeyboardEvent, MouseEvent } from 'react';
import { useTexts } from '../../i18n';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useWindowContext } from '../../ui/WindowContext';
import type { AppearanceChoices } from './AppearanceChoices';
import styles from './AppearanceMenu.module.css';
import type { AppearanceMenuMode, AppearanceSectionKey, ExpandedSections } from './appearanceMenuModes';
import { AppearanceMenuSection } from './AppearanceMenuSection';
import { listAppearanceSections } from './appearanceSections';
import { MenuKeys } from './MenuKeys';
import { useMenuPlacement, WINDOW_MARGIN_PX } from './menuPlacement';

export interface AppearanceMenuProps {
  id: string;
  anchor: HTMLElement;
  choices: AppearanceChoices;
  mode: AppearanceMenuMode;
  /** Absent: the menu keeps them itself. */
  expandedSections?: ExpandedSections;
  onExpandedSectionsChange?: (sections: ExpandedSections) => void;
  open: boolean;
  onClose: () => void;
}

/** Two hundred entries, drawn as plain elements: a menu that opens at once is worth more than the kit's comforts. */
export default function AppearanceMenu(props: AppearanceMenuProps) {
  const t = useTexts('Appearance');
  const { id, anchor, choices, mode, open, onClose, onExpandedSectionsChange } = props;
  const { overlays } = useWindowContext();
  const menu = useRef<HTMLDivElement>(null);
  // True after a choice, Tab or Escape, which give the focus back to the button; false after a
  // press elsewhere, so that the focus is not pulled away from what was pressed.
  const returnsFocus = useRef(false);
  // Kept out here because the popup's element goes when the menu closes, while this component
  // stays mounted for the next opening.
  const scrollTop = useRef(0);
  // Made once and kept, since it remembers the letters typed so far from one key press to the
  // next.
  const [keys] = useState(() => new MenuKeys());
  // The mode's sections count on the first render only. A change of mode still takes hold, because
  // the selector uses the mode as this component's key and so mounts it afresh.
  const [ownSections, setOwnSections] = useState<ExpandedSections>(mode.expandedSections);
  const expandedSections = props.expandedSections ?? ownSections;
  const placement = useMenuPlacement(anchor, open);

  const toggleSection = (key: AppearanceSectionKey): void => {
    // A new object and not a change in place: the mode's sections are frozen and shared, and React
    // needs another value to draw again. Toggling table from true gives false for it and leaves
    // the other six as they were.
    const next = Object.freeze({ ...expandedSections, [key]: !expandedSections[key] });
    setOwnSections(next);
    onExpandedSectionsChange?.(next);
  };
  const closeToAnchor = (): void => {
    returnsFocus.current = true;
    onClose();
  };
  const closeAfterChoice = ({ target }: MouseEvent): void => {
    // The click may land on the icon, the name or the swatch within a row, so the row is sought
    // upwards from there. A section's title has the role menuitem and does not match, so folding
    // leaves the menu open.
    const isChoice = (target as Element).closest('[role="menuitemradio"]') !== null;
    if (isChoice && mode.closeOnSelection) closeToAnchor();
  };
  const dismiss = (isOpen: boolean, { reason, event }: Popover.Root.ChangeEventDetails): void => {
    const isEscape = reason === 'escape-key';
    // A press on the button closes the menu through the button's own click.
    const isPressOnAnchor = !isEscape && anchor.contains(event.target as Node | null);
    // In debug mode Escape and presses outside end here, which leaves closing to the button. Were
    // a press on the button let through, the menu would be closed before the click arrived, and
    // that click would open it again.
    if (isOpen || !mode.dismissOnExternalInteraction || isPressOnAnchor) return;
    returnsFocus.current = isEscape;
    onClose();
  };
  const handleKey = (event: KeyboardEvent): void => {
    // Rows are not reached by Tab, so it leaves the menu as a whole. The browser's own step is
    // held back, or the focus would move on by itself. In debug mode Tab keeps its usual effect,
    // as MenuKeys does not take it.
    if (event.key === 'Tab' && mode.dismissOnExternalInteraction) {
      event.preventDefault();
      closeToAnchor();
    } else if (menu.current && keys.handle(event.nativeEvent, menu.current)) {
      event.preventDefault();
    }
    // Nothing that is typed here is meant for the table.
    event.stopPropagation();
  };
  return (
    <Popover.Root
      open={open}
      onOpenChange={dismiss}
      // A tap beside it only puts it away: it must not also fold a hand.
      modal={isMobileLayout && mode.dismissOnExternalInteraction}
    >
      <Popover.Portal container={overlays}>
        <Popover.Positioner
          anchor={anchor}
          side={placement.side}
          align="end"
          collisionPadding={WINDOW_MARGIN_PX}
          collisionAvoidance={{ side: placement.slides ? 'shift' : 'none', align: 'shift', fallbackAxisSide: 'none' }}
          className={styles.positioner}
        >
          <Popover.Popup
            ref={menu}
            id={id}
            role="menu"
            aria-label={t('Appearance:menu')}
            className={styles.menu}
            style={{ maxHeight: placement.maxHeight }}
            initialFocus={menu}
            finalFocus={() => (returnsFocus.current ? anchor : false)}
            onClick={closeAfterChoice}
            onKeyDown={handleKey}
            onScroll={({ currentTarget }) => (scrollTop.current = currentTarget.scrollTop)}
            data-game-room-appearance-menu-placement={`${placement.side}-end`}
          >
            <Sections
              choices={choices}
              expandedSections={expandedSections}
              onToggle={toggleSection}
              // Who tries one felt after the other finds the next one where he left the list.
              onComplete={() => menu.current?.scrollTo({ top: scrollTop.current })}
            />
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}

interface SectionsProps {
  choices: AppearanceChoices;
  expandedSections: ExpandedSections;
  onToggle: (key: AppearanceSectionKey) => void;
  onComplete: () => void;
}

function Sections({ choices, expandedSections, onToggle, onComplete }: SectionsProps) {
  // Another choices object has all sections computed again, so a caller does well to keep it the
  // same while nothing changes.
  const sections = useMemo(() => listAppearanceSections(choices), [choices]);
  // The first fifty entries fill the window; a slow telephone draws the others when the menu is there.
  const shownSections = useDeferredValue(sections, sections.slice(0, 1));
  // One of seven sections at first, then seven of seven. A later choice swaps one full list for
  // another, so this stays true and the list does not jump.
  const isComplete = shownSections.length === sections.length;
  const reportComplete = useEffectEvent(onComplete);
  // Waits for the full list, since a stored position of 900 would be cut short by the height of
  // the first section alone. A layout effect runs before the browser paints, so the jump is not
  // seen. The effect event keeps onComplete, a new function on each render, from being a reason to
  // scroll again.
  useLayoutEffect(() => {
    if (isComplete) reportComplete();
  }, [isComplete]);
  return shownSections.map((section) => (
    <AppearanceMenuSection
      key={section.key}
      section={section}
      isExpanded={expandedSections[section.key]}
      onToggle={onToggle}
    />
  ));
}
