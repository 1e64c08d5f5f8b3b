/*
 * Turns the raw values of history records into what the player reads: times, amounts, results, and
 * labels with their tones. Missing values mostly end as the dash of NOTHING. Names from the server
 * are looked up in tables of text keys, and one that isn't found is shown in its own words, so a
 * new status or action still appears. The results of hands are worked out here too, rounded so
 * that inexact sums don't pass for wins or losses.
 */
import { formatDate, formatTimeOfDay } from '../../../figures/dates';
import { formatRecordedMoney } from '../../../figures/money';
import type { TextLookUp } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { getCurrentLanguage } from '../../../i18n/textFiles';
import { findByName } from '../../../protocol/values';
import type { CashCurrencyOption, CashHandHistoryItem, HistoryTime, OwnHand } from './historyRecords';

/** In the place of what isn't known. */
export const NOTHING = '—';

export function parseHistoryDate(value: HistoryTime | undefined): Date | null {
  // Checked before the Date is made, because new Date(null) is the start of 1970 and not an
  // invalid date.
  if (value === null || value === undefined) return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** "2025, Mar 7 09:05 PM", or as another language has it. */
export function formatHistoryDateTime(value: HistoryTime | undefined): string {
  const date = parseHistoryDate(value);
  return date ? `${formatHistoryDay(date)} ${formatTimeOfDay(date)}` : NOTHING;
}

export function formatHistoryTime(value: HistoryTime): string {
  const date = parseHistoryDate(value);
  return date ? formatTimeOfDay(date) : NOTHING;
}

export function formatHistoryMonth(date: Date | null, t: TextLookUp): string {
  return date ? formatDate(date, { month: 'long', year: 'numeric' }) : t('History:unknownMonth');
}

export function formatHistoryDay(date: Date): string {
  // Other languages leave the order of the parts to formatDate; English puts the year in front by
  // hand.
  if (getCurrentLanguage() !== 'en') return formatDate(date, { year: 'numeric', month: '2-digit', day: '2-digit' });
  return `${date.getFullYear()}, ${formatDate(date, { month: 'short', day: 'numeric' })}`;
}

export function formatHistoryMoney(amount: number | null | undefined, currency?: string | null): string {
  // Tests for null and undefined and not for falsiness, so that an amount of 0 is written as
  // money.
  return amount === null || amount === undefined ? NOTHING : formatRecordedMoney(amount, currency);
}

/** As above, and a gain says so. */
export function formatHistoryGain(amount: number | null | undefined, currency?: string | null): string {
  const text = formatHistoryMoney(amount, currency);
  // A loss already has its minus from the money format, and a missing amount is no gain, so the
  // dash gets no plus.
  return isGain(amount) ? setApart(`+${text}`) : text;
}

export function isGain(amount: number | null | undefined): boolean {
  return typeof amount === 'number' && amount > 0;
}

export function cashHandNet({ user }: Pick<CashHandHistoryItem, 'user'>): number | null {
  // The server's own figure comes first, even when it is 0; the balances count only where it is
  // missing. With balances of 5 and 7.5 the result is 2.5, but a netAmount of 2 gives 2.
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
  // For 0.3 and 0.1 the raw difference is 0.19999999999999998; scaled and rounded it is 20000000,
  // which divides back to 0.2.
  return Math.round((after - before) * SMALLEST_PARTS) / SMALLEST_PARTS;
}

export type GameTypeTone = 'amber' | 'blue' | 'muted';

export function historyGameTypeLabel(gameType: string | null, t: TextLookUp): string {
  const textKey = findByName(
    { texas: 'History:gameTypes.texas', aof: 'Tournament:gameTypes.aof' },
    gameType?.toLowerCase(),
  );
  // A type without a text is shown as the server wrote it, in its own case.
  return textKey ? t(textKey) : (gameType ?? NOTHING);
}

export function historyGameTypeTone(gameType: string | null): GameTypeTone {
  if (!gameType) return 'muted';
  // Blue is also the tone of any type that isn't known, while a missing one is muted.
  return gameType.toLowerCase() === 'aof' ? 'amber' : 'blue';
}

export type TournamentStatusTone = 'green' | 'grey' | 'teal' | 'muted';

interface TournamentStatusStyle {
  textKey: string;
  tone: TournamentStatusTone;
}

/**
 * One object for both spellings, and isCancelledTournament compares by identity. An entry with
 * equal content but an object of its own would not count as cancelled.
 */
const cancelled: TournamentStatusStyle = { textKey: 'Tournament:status.cancelled', tone: 'grey' };
const tournamentStatusStyles = {
  COMPLETED: { textKey: 'Tournament:status.completed', tone: 'green' },
  CANCELLED: cancelled,
  CANCELED: cancelled,
  RUNNING: { textKey: 'Tournament:status.running', tone: 'teal' },
  REGISTRATION: { textKey: 'Tournament:status.registration', tone: 'muted' },
  LATE_REGISTRATION: { textKey: 'Tournament:status.lateRegistration', tone: 'muted' },
} as const;

export function tournamentStatusStyle(
  status: string | null,
  t: TextLookUp,
): { label: string; tone: TournamentStatusTone } {
  // The table's keys are in capitals, so the status is raised to match. The fallback uses the
  // status as it came: "Paused" stays "Paused".
  const known = findByName(tournamentStatusStyles, status?.toUpperCase());
  return known ? { label: t(known.textKey), tone: known.tone } : { label: status ?? NOTHING, tone: 'muted' };
}

export function isCancelledTournament({ status }: { status: string | null }): boolean {
  return findByName(tournamentStatusStyles, status?.toUpperCase()) === cancelled;
}

export function isCompletedTournament({ status }: { status: string | null }): boolean {
  return status?.toUpperCase() === 'COMPLETED';
}

/**
 * The table holds more than betting rounds, since antes, rake, prizes and refunds appear under
 * round names as well. Dealing shares the text of the round before the flop.
 */
const historyRoundLabels = {
  preFlop: 'History:rounds.preFlop',
  flop: 'History:rounds.flop',
  turn: 'History:rounds.turn',
  river: 'History:rounds.river',
  dealing: 'History:rounds.preFlop',
  showdown: 'History:hand.showdown',
  ante: 'GameRoom:gameInfo.labels.ante',
  rake: 'History:rounds.rake',
  prize: 'Tournament:info.prize',
  refund: 'History:rounds.refund',
};

export function historyRoundLabel(roundName: string | null, t: TextLookUp): string {
  // A missing round gets a text of its own instead of the dash that a missing action gets.
  if (!roundName) return t('History:rounds.unknown');
  const textKey = findByName(historyRoundLabels, roundName);
  return textKey ? t(textKey) : roundName.replaceAll('_', ' ').toUpperCase();
}

const historyActionLabels = {
  fold: 'GameRoom:seat.actions.fold',
  check: 'GameRoom:seat.actions.check',
  call: 'GameRoom:seat.actions.call',
  bet: 'GameRoom:seat.actions.bet',
  raise: 'GameRoom:seat.actions.raise',
  all_in: 'History:actions.all_in',
  ante: 'GameRoom:gameInfo.labels.ante',
  small_blind: 'History:actions.small_blind',
  big_blind: 'History:actions.big_blind',
  post: 'History:actions.post',
  show: 'History:actions.show',
  muck: 'History:actions.muck',
};

/** One that the client doesn't know speaks for itself: "run_it_twice" reads "Run It Twice". */
export function historyActionLabel(action: string | null, t: TextLookUp): string {
  if (!action) return NOTHING;
  const textKey = findByName(historyActionLabels, action);
  if (textKey) return t(textKey);
  // Lowering everything first keeps a name sent in capitals from staying so. The pattern then
  // matches a character with no non-space before it, which is the first of each word.
  return action
    .replaceAll('_', ' ')
    .toLowerCase()
    .replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase());
}

const KEY_SEPARATOR = '__';
const currencyTypeTexts = { fiat: 'History:filters.fiat', crypto: 'common:labels.crypto' };

export function currencyOptionKey({ currency, currencyType }: CashCurrencyOption): string {
  // The type is part of the key because one code may be offered under two types, as in
  // "USDT__CRYPTO" beside "USDT__FIAT". The base currency is not, so options differing in nothing
  // else share a key.
  return `${currency}${KEY_SEPARATOR}${currencyType}`;
}

/** "USDT (CRYPTO) • Base USD" */
export function currencyOptionLabel(
  { baseCurrency, currency, currencyType }: CashCurrencyOption,
  t: TextLookUp,
): string {
  const base = baseCurrency ? ` • ${t('History:filters.baseCurrency', { currency: baseCurrency })}` : '';
  const textKey = findByName(currencyTypeTexts, currencyType.toLowerCase());
  // Capitals depend on the language: Turkish, for one, raises i to a dotted İ. An unknown type is
  // shown by its own name.
  const type = (textKey ? t(textKey) : currencyType).toLocaleUpperCase(getCurrentLanguage());
  return `${currency} (${type})${base}`;
}
