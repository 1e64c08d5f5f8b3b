/*
 * Holds what the scenes share: the parameters of the address, sample currencies, makers of times
 * and table actions, and a recorder. Handlers made by note append to window.calls, which is
 * emptied when this module loads.
 */
import { formatMoney, type TableCurrency } from '../../../src/figures/money';
import type { TableAction } from '../../../src/protocol/room';

declare global {
  interface Window {
    /** What the scene's components have asked for. */
    calls: unknown[][];
  }
}
window.calls = [];

export const parameters = new URLSearchParams(location.search);
export const layout = {
  microDesktopPresentation: parameters.has('micro'),
};

export const dollars: TableCurrency = { currencyType: 'fiat', currency: 'USD' };
export const chips: TableCurrency = { currencyType: 'tournament_chips', currency: '' };
export const bnb: TableCurrency = { currencyType: 'crypto', currency: 'BNB' };

/**
 * Taken once, so that timeIn(5) gives the same string at every render.
 */
const start = Date.now();

export function timeIn(seconds: number): string {
  return new Date(start + seconds * 1000).toISOString();
}

export function formatDollars(amount: number): string {
  return formatMoney(amount, dollars);
}

export function note(name: string) {
  return (...values: unknown[]): void => void window.calls.push([name, ...values]);
}

/**
 * With one amount the maximum equals it: action('call', 2) runs from 2 to 2.
 */
export function action(type: string, minAmount = 0, maxAmount = minAmount): TableAction {
  return { type, minAmount, maxAmount };
}
