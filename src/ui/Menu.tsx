import { Menu as BaseMenu } from '@base-ui/react/menu';
import Check from 'lucide-react/icons/check';
import type { ComponentProps, MouseEvent, ReactElement, ReactNode } from 'react';
import { classNames } from './classNames';
import { isMobileLayout } from './isMobileLayout';
import { useWindowContext } from './WindowContext';
import list from './popupList.module.css';

export interface MenuProps {
  /** The control that opens the menu: a `Button` or an `IconButton`. */
  trigger: ReactElement;
  children: ReactNode;
  align?: 'start' | 'center' | 'end';
  side?: 'top' | 'bottom' | 'left' | 'right';
  /** Both only where the owner must know or decide. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

export function Menu({ trigger, children, align = 'end', side, open, onOpenChange, className }: MenuProps) {
  const { overlays } = useWindowContext();
  return (
    <BaseMenu.Root
      open={open}
      onOpenChange={(next) => onOpenChange?.(next)}
      // A tap beside it only puts it away: it must not also fold a hand or open a table that lies there.
      modal={isMobileLayout}
    >
      <BaseMenu.Trigger render={trigger} />
      <BaseMenu.Portal container={overlays}>
        <BaseMenu.Positioner className={list.positioner} sideOffset={6} align={align} side={side}>
          <BaseMenu.Popup className={classNames(list.popup, className)}>{children}</BaseMenu.Popup>
        </BaseMenu.Positioner>
      </BaseMenu.Portal>
    </BaseMenu.Root>
  );
}

export interface MenuItemProps {
  /** The click tells which window it came from. */
  onSelect: (event: MouseEvent) => void;
  icon?: ReactNode;
  /** A short remark at the right edge. */
  note?: ReactNode;
  danger?: boolean;
  disabled?: boolean;
  keepOpen?: boolean;
  children: ReactNode;
}

export function MenuItem({ onSelect, icon, note, danger, disabled, keepOpen = false, children }: MenuItemProps) {
  return (
    <BaseMenu.Item
      onClick={onSelect}
      disabled={disabled}
      closeOnClick={!keepOpen}
      className={classNames(list.item, danger && list.danger)}
    >
      {icon}
      <span className={list.itemText}>{children}</span>
      {note && <span className={list.note}>{note}</span>}
    </BaseMenu.Item>
  );
}

export interface MenuLinkProps {
  href: string;
  icon?: ReactNode;
  children: ReactNode;
}

/** Opens another page in a window of its own, which gets no hold on this one. */
export function MenuLink({ href, icon, children }: MenuLinkProps) {
  return (
    <BaseMenu.LinkItem href={href} target="_blank" rel="noopener noreferrer" closeOnClick className={list.item}>
      {icon}
      <span className={list.itemText}>{children}</span>
    </BaseMenu.LinkItem>
  );
}

/** An entry that opens something beside the menu, which stays: the trigger of a `SearchMenu`, for one. */
export function MenuOpener(props: Omit<ComponentProps<typeof BaseMenu.Item>, 'className'>) {
  return <BaseMenu.Item {...props} closeOnClick={false} className={list.item} />;
}

export interface MenuCheckItemProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  icon?: ReactNode;
  disabled?: boolean;
  children: ReactNode;
}

/** An entry that is on or off. The menu closes with the choice. */
export function MenuCheckItem({ checked, onChange, icon, disabled, children }: MenuCheckItemProps) {
  return (
    <BaseMenu.CheckboxItem
      checked={checked}
      onCheckedChange={onChange}
      disabled={disabled}
      closeOnClick
      className={list.item}
    >
      {icon}
      <span className={list.itemText}>{children}</span>
      <span className={list.check}>
        <BaseMenu.CheckboxItemIndicator render={<Check />} />
      </span>
    </BaseMenu.CheckboxItem>
  );
}

export function MenuSeparator() {
  return <BaseMenu.Separator className={list.separator} />;
}

/** Entries under a small title. */
export function MenuGroup({ title, children }: { title: ReactNode; children: ReactNode }) {
  return (
    <BaseMenu.Group>
      <BaseMenu.GroupLabel className={list.heading}>{title}</BaseMenu.GroupLabel>
      {children}
    </BaseMenu.Group>
  );
}
