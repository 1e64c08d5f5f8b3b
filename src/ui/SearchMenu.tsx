import { cloneElement, lazy, Suspense, useState, type HTMLAttributes, type ReactElement, type ReactNode } from 'react';

export interface SearchMenuItem {
  value: string;
  label: string;
  icon?: ReactNode;
}

export interface SearchMenuProps {
  /** The control that opens the menu: a button, or the `MenuOpener` of another menu. */
  trigger: ReactElement<HTMLAttributes<HTMLElement>>;
  /** The menu's name. */
  label: string;
  items: readonly SearchMenuItem[];
  /** The item marked as chosen. */
  value: string | null;
  /** Another item has been chosen. The menu closes when the answer has settled. */
  onChange: (value: string) => void | Promise<void>;
  placeholder: string;
  /** Stands in the list's place when nothing matches. */
  emptyText: string;
  align?: 'start' | 'center' | 'end';
  className?: string;
}

const loadPanel = () => import('./SearchMenuPanel');
const SearchMenuPanel = lazy(loadPanel);

/** A menu with a search field on top. Its panel is fetched when the player reaches for the control. */
export function SearchMenu({ trigger, ...menu }: SearchMenuProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpen, setOpen] = useState(false);
  const prepare = () => void loadPanel();
  return (
    <>
      {cloneElement(trigger, {
        'aria-haspopup': 'dialog',
        'aria-expanded': isOpen,
        onPointerEnter: prepare,
        onFocus: prepare,
        onClick: (event) => {
          setAnchor(event.currentTarget);
          setOpen(!isOpen);
        },
      })}
      {anchor && (
        <Suspense>
          <SearchMenuPanel {...menu} anchor={anchor} open={isOpen} onClose={() => setOpen(false)} />
        </Suspense>
      )}
    </>
  );
}
