import { cloneElement, Suspense, useState, type HTMLAttributes, type ReactElement, type ReactNode } from 'react';
import { lazyPart } from './lazyPart';
import { MenuFailure } from './MenuFailure';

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

export interface SearchMenuPanelProps extends Omit<SearchMenuProps, 'trigger'> {
  anchor: HTMLElement;
  open: boolean;
  onClose: () => void;
}

const SearchMenuPanel = lazyPart<SearchMenuPanelProps>(() => import('./SearchMenuPanel'), MenuFailure);

/** A menu with a search field on top. Its panel is fetched when the player reaches for the control. */
export function SearchMenu({ trigger, ...menu }: SearchMenuProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      {cloneElement(trigger, {
        'aria-haspopup': 'dialog',
        'aria-expanded': isOpen,
        onPointerEnter: SearchMenuPanel.preload,
        onFocus: SearchMenuPanel.preload,
        onClick: (event) => {
          setAnchor(event.currentTarget);
          setOpen(!isOpen || SearchMenuPanel.isAwaited());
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
