/*
 * Draws a searchable list that hangs on a control outside it. The owner holds whether it is open,
 * while the search text lives here and narrows the items at each drawing. A chosen item goes
 * through `choose`, which reports it and then closes; the other ways of closing arrive in `close`.
 */
import { Combobox } from '@base-ui/react/combobox';
import Check from 'lucide-react/icons/check';
import Search from 'lucide-react/icons/search';
import { useState } from 'react';
import { classNames } from './classNames';
import { searchItems } from './searchItems';
import type { SearchMenuPanelProps } from './SearchMenu';
import { useWindowContext } from './WindowContext';
import list from './popupList.module.css';
import styles from './SearchMenuPanel.module.css';

export default function SearchMenuPanel({
  anchor,
  open,
  onClose,
  label,
  items,
  value,
  onChange,
  placeholder,
  emptyText,
  align = 'end',
  className,
}: SearchMenuPanelProps) {
  const { overlays } = useWindowContext();
  const [search, setSearch] = useState('');
  // The root gets this as `filteredItems`, so the matching is done here. The same array draws the
  // rows and decides whether `emptyText` shows.
  const found = searchItems(items, search);

  // With 'de' as the value, picking 'de' skips `onChange` and closes at once; picking 'fr' closes
  // only when the promise of `onChange` is fulfilled.
  const choose = async (next: string | null): Promise<void> => {
    if (next !== null && next !== value) await onChange(next);
    onClose();
  };
  const close = (next: boolean, { reason, event }: Combobox.Root.OpenChangeEventDetails): void => {
    // A press on the control closes the menu through the control's own click.
    const isOnAnchor = anchor.contains(event.target as Node | null);
    // An item press is left to `choose`, or the menu would be gone before the answer is there. If
    // a press on the anchor closed it here, the click that follows would find it closed and open
    // it again.
    if (!next && reason !== 'item-press' && !isOnAnchor) onClose();
  };

  // The list works with whole items, so the value string is looked up among them; if none has it,
  // nothing is marked.
  return (
    <Combobox.Root
      items={items}
      filteredItems={found}
      value={items.find((item) => item.value === value) ?? null}
      inputValue={search}
      onInputValueChange={setSearch}
      open={open}
      onOpenChange={close}
      autoHighlight
    >
      <Combobox.Portal container={overlays}>
        <Combobox.Positioner
          className={list.positioner}
          anchor={anchor}
          align={align}
          sideOffset={6}
          // A menu that this one was opened from would take the letters for itself.
          onKeyDown={(event) => event.stopPropagation()}
        >
          <Combobox.Popup
            className={classNames(list.popup, styles.popup, className)}
            aria-label={label}
            finalFocus={() => anchor}
          >
            <div className={styles.search}>
              <Search aria-hidden />
              <Combobox.Input className={styles.input} placeholder={placeholder} aria-label={placeholder} />
            </div>
            <Combobox.Empty className={styles.empty}>{found.length === 0 && emptyText}</Combobox.Empty>
            <Combobox.List className={styles.list}>
              {found.map((item) => (
                <Combobox.Item
                  key={item.value}
                  value={item}
                  className={list.item}
                  onClick={() => void choose(item.value)}
                >
                  {item.icon}
                  <span className={list.itemText}>{item.label}</span>
                  <span className={list.check}>
                    <Combobox.ItemIndicator render={<Check />} />
                  </span>
                </Combobox.Item>
              ))}
            </Combobox.List>
          </Combobox.Popup>
        </Combobox.Positioner>
      </Combobox.Portal>
    </Combobox.Root>
  );
}
