/*
 * Builds tabs whose open one is chosen by the owner. A `Tab` and its `TabPanel` are paired by
 * carrying the same `value`, and both have to stand inside `Tabs`, whose root knows the current
 * one. A choice goes out through `onChange`, and the panels change when the owner hands the new
 * `value` back.
 */
import { Tabs as BaseTabs } from '@base-ui/react/tabs';
import type { ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './Tabs.module.css';

export interface TabsProps<Value extends string | number> {
  value: Value;
  onChange: (value: Value) => void;
  /** A `TabList` and a `TabPanel` for each of its tabs. */
  children: ReactNode;
  className?: string;
}

export function Tabs<Value extends string | number>({ value, onChange, children, className }: TabsProps<Value>) {
  return (
    <BaseTabs.Root value={value} onValueChange={(next: Value) => onChange(next)} className={className}>
      {children}
    </BaseTabs.Root>
  );
}

export interface TabListProps {
  label: string;
  /** Words over a line, or a row of joined buttons. */
  look?: 'line' | 'segments';
  /** Each tab takes an equal share of the width. */
  stretch?: boolean;
  children: ReactNode;
  className?: string;
}

/**
 * With `activateOnFocus` the arrow keys open a tab as they reach it, so `onChange` may run for
 * each tab passed on the way.
 */
export function TabList({ label, look = 'line', stretch = false, children, className }: TabListProps) {
  return (
    <BaseTabs.List
      aria-label={label}
      className={classNames(styles.list, styles[look], stretch && styles.stretch, className)}
      activateOnFocus
    >
      {children}
      <BaseTabs.Indicator className={styles.indicator} />
    </BaseTabs.List>
  );
}

export interface TabProps {
  value: string | number;
  icon?: ReactNode;
  disabled?: boolean;
  children: ReactNode;
}

export function Tab({ value, icon, disabled, children }: TabProps) {
  return (
    <BaseTabs.Tab value={value} disabled={disabled} className={styles.tab}>
      {icon}
      {children}
    </BaseTabs.Tab>
  );
}

export interface TabPanelProps {
  /**
   * Must equal the `value` of its tab; the compiler doesn't compare the two.
   */
  value: string | number;
  children: ReactNode;
  className?: string;
}

/** Takes `data-` attributes too. */
export function TabPanel({ className, ...panel }: TabPanelProps) {
  return <BaseTabs.Panel {...panel} className={classNames(styles.panel, className)} />;
}
