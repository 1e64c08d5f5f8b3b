import { getWrittenDecimals } from '../../../core/rooms/currencies';
import { findByName } from '../../../protocol/values';
import type { CashCurrencyOption, CashHandHistoryItem, HistoryTime, OwnHand } from './historyRecords';

/** In the place of what isn't known. */
export const NOTHING = '—';

export function parseHistoryDate(value: HistoryTime | undefined): Date | null {
  if (value === null || value === undefined) return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}

const monthAndDayFormat = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric' });
const timeFormat = new Intl.DateTimeFormat('en-US', { hour: '2-digit', minute: '2-digit' });
const monthFormat = new Intl.DateTimeFormat('en-US', { month: 'long', year: 'numeric' });

/** "2025, Mar 7 09:05 PM" */
export function formatHistoryDateTime(value: HistoryTime | undefined): string {
  const date = parseHistoryDate(value);
  return date ? `${formatDay(date)} ${formatTimeOfDay(date)}` : NOTHING;
}

export function formatHistoryTime(value: HistoryTime): string {
  const date = parseHistoryDate(value);
  return date ? formatTimeOfDay(date) : NOTHING;
}

export function formatHistoryMonth(date: Date | null): string {
  return date ? monthFormat.format(date) : 'Unknown month';
}

export function formatDay(date: Date): string {
  return `${date.getFullYear()}, ${monthAndDayFormat.format(date)}`;
}

/** Some browsers put a narrow space in front of AM and PM. */
export function formatTimeOfDay(date: Date): string {
  return timeFormat.format(date).replace(/\s/g, ' ');
}

const CENT_DECIMALS = 2;
const COIN_DECIMALS = 8;
const centFormat = createAmountFormat(CENT_DECIMALS);
const coinFormat = createAmountFormat(COIN_DECIMALS);
const dollarCurrencies = ['USD', 'USDT', 'USDC'];

export function formatHistoryMoney(amount: number | null | undefined, currency?: string | null): string {
  if (amount === null || amount === undefined) return NOTHING;
  const sign = amount < 0 ? '-' : '';
  const code = currency?.toUpperCase() ?? '';
  const isInCents = !code || dollarCurrencies.includes(code);
  // A hundredth of a coin may be worth more than the whole hand.
  const format = isInCents && getWrittenDecimals(amount, CENT_DECIMALS) === CENT_DECIMALS ? centFormat : coinFormat;
  const text = format.format(Math.abs(amount));
  if (!code) return `${sign}${text}`;
  return isInCents ? `${sign}$${text}` : `${sign}${text} ${code}`;
}

function createAmountFormat(maximumFractionDigits: number): Intl.NumberFormat {
  return new Intl.NumberFormat('en-US', { minimumFractionDigits: CENT_DECIMALS, maximumFractionDigits });
}

/** As above, and a gain says so. */
export function formatHistoryGain(amount: number | null | undefined, currency?: string | null): string {
  const text = formatHistoryMoney(amount, currency);
  return isGain(amount) ? `+${text}` : text;
}

export function isGain(amount: number | null | undefined): boolean {
  return typeof amount === 'number' && amount > 0;
}

export function cashHandNet({ user }: Pick<CashHandHistoryItem, 'user'>): number | null {
  return user.netAmount ?? balanceChange(user);
}

function balanceChange({ balanceAfter, balanceBefore }: OwnHand): number | null {
  return difference(balanceAfter, balanceBefore);
}

/** The smallest part of any currency. */
const SMALLEST_PARTS = 1e8;

/** To the smallest part, since 0.3 - 0.1 is not quite 0.2 and must not count as a loss beside it. */
export function difference(after: number | null, before: number | null): number | null {
  if (after === null || before === null) return null;
  return Math.round((after - before) * SMALLEST_PARTS) / SMALLEST_PARTS;
}

export type GameTypeTone = 'amber' | 'blue' | 'muted';

export function historyGameTypeLabel(gameType: string | null): string {
  return findByName({ texas: 'Texas', aof: 'AoF' }, gameType?.toLowerCase()) ?? gameType ?? NOTHING;
}

export function historyGameTypeTone(gameType: string | null): GameTypeTone {
  if (!gameType) return 'muted';
  return gameType.toLowerCase() === 'aof' ? 'amber' : 'blue';
}

export type TournamentStatusTone = 'green' | 'grey' | 'teal' | 'muted';

interface TournamentStatusStyle {
  label: string;
  tone: TournamentStatusTone;
}

const cancelled: TournamentStatusStyle = { label: 'Cancelled', tone: 'grey' };
const tournamentStatusStyles = {
  COMPLETED: { label: 'Completed', tone: 'green' },
  CANCELLED: cancelled,
  CANCELED: cancelled,
  RUNNING: { label: 'Running', tone: 'teal' },
} as const;

export function tournamentStatusStyle(status: string | null): TournamentStatusStyle {
  return findByName(tournamentStatusStyles, status?.toUpperCase()) ?? { label: status ?? NOTHING, tone: 'muted' };
}

export function isCancelledTournament({ status }: { status: string | null }): boolean {
  return findByName(tournamentStatusStyles, status?.toUpperCase()) === cancelled;
}

export function isCompletedTournament({ status }: { status: string | null }): boolean {
  return status?.toUpperCase() === 'COMPLETED';
}

const historyRoundLabels = {
  preFlop: 'Preflop',
  flop: 'Flop',
  turn: 'Turn',
  river: 'River',
  dealing: 'Preflop',
  showdown: 'Showdown',
  ante: 'Ante',
  rake: 'Rake',
  prize: 'Prize',
  refund: 'Refund',
};

export function historyRoundLabel(roundName: string | null): string {
  if (!roundName) return 'Unknown Round';
  return findByName(historyRoundLabels, roundName) ?? roundName.replaceAll('_', ' ').toUpperCase();
}

/** "all_in" reads "All In". */
export function historyActionLabel(action: string | null): string {
  if (!action) return NOTHING;
  return action
    .replaceAll('_', ' ')
    .toLowerCase()
    .replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase());
}

const KEY_SEPARATOR = '__';

export function currencyOptionKey({ currency, currencyType }: CashCurrencyOption): string {
  return `${currency}${KEY_SEPARATOR}${currencyType}`;
}

/** "USDT (CRYPTO) • Base USD" */
export function currencyOptionLabel({ baseCurrency, currency, currencyType }: CashCurrencyOption): string {
  const base = baseCurrency ? ` • Base ${baseCurrency}` : '';
  return `${currency} (${currencyType.toUpperCase()})${base}`;
}
