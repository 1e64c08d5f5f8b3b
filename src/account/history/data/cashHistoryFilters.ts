/*
 * Holds the cash history filters in two shapes, the text and choices of the form and the typed
 * values of the request, and turns the first into the second. Parsing is left to filterValues,
 * where whatever says nothing becomes undefined, so the result still carries undefined fields
 * until compactHistoryFilters drops them. The rule that ties Hold'em to dollars is applied both
 * when the game type is chosen and when the form is converted.
 */
import { toChoice, toDecimal, toSearchText, toTimestamp } from './filterValues';

export type CashGameTypeChoice = 'all' | 'texas' | 'aof';
export type CashResultChoice = 'ALL' | 'WIN' | 'LOSS' | 'PUSH';
export type CurrencyTypeChoice = 'ANY' | 'FIAT' | 'CRYPTO';

/** As the player has typed and chosen it. */
export interface CashHistoryFilterForm {
  gameType: CashGameTypeChoice;
  roomNameContains: string;
  result: CashResultChoice;
  /**
   * Amounts, blinds and times stay text, so that half-typed input such as "-" can stand in the
   * form; it becomes undefined on conversion.
   */
  minNetAmount: string;
  maxNetAmount: string;
  startTimeFrom: string;
  startTimeTo: string;
  minSmallBlind: string;
  maxSmallBlind: string;
  minBigBlind: string;
  maxBigBlind: string;
  minAnte: string;
  maxAnte: string;
  currency: string;
  currencyType: CurrencyTypeChoice;
}

/** As it is sent. */
export interface CashHistoryFilters {
  gameType?: 'TEXAS' | 'AOF';
  roomNameContains?: string;
  result?: Exclude<CashResultChoice, 'ALL'>;
  minNetAmount?: number;
  maxNetAmount?: number;
  startTimeFrom?: number;
  startTimeTo?: number;
  minSmallBlind?: number;
  maxSmallBlind?: number;
  minBigBlind?: number;
  maxBigBlind?: number;
  minAnte?: number;
  maxAnte?: number;
  currency?: string;
  currencyType?: Exclude<CurrencyTypeChoice, 'ANY'>;
}

/**
 * Each of these values converts to undefined, so an untouched form filters nothing.
 */
export const cashHistoryFilterDefaults: CashHistoryFilterForm = {
  gameType: 'all',
  roomNameContains: '',
  result: 'ALL',
  minNetAmount: '',
  maxNetAmount: '',
  startTimeFrom: '',
  startTimeTo: '',
  minSmallBlind: '',
  maxSmallBlind: '',
  minBigBlind: '',
  maxBigBlind: '',
  minAnte: '',
  maxAnte: '',
  currency: '',
  currencyType: 'ANY',
};

/** Hold'em is played for dollars only. */
const texasCurrency = { currency: 'USD', currencyType: 'FIAT' } as const;

const sentGameTypes = { all: undefined, texas: 'TEXAS', aof: 'AOF' } as const;

export function toCashHistoryFilters(form: CashHistoryFilterForm): CashHistoryFilters {
  // Repeated here because a form can reach this point with another currency still in it: texas
  // beside BTC and CRYPTO is sent as USD and FIAT.
  const { currency, currencyType } = withPlayedCurrency(form);
  return {
    gameType: sentGameTypes[form.gameType],
    roomNameContains: toSearchText(form.roomNameContains),
    result: toChoice(form.result, 'ALL'),
    minNetAmount: toDecimal(form.minNetAmount),
    maxNetAmount: toDecimal(form.maxNetAmount),
    startTimeFrom: toTimestamp(form.startTimeFrom),
    startTimeTo: toTimestamp(form.startTimeTo),
    minSmallBlind: toDecimal(form.minSmallBlind),
    maxSmallBlind: toDecimal(form.maxSmallBlind),
    minBigBlind: toDecimal(form.minBigBlind),
    maxBigBlind: toDecimal(form.maxBigBlind),
    minAnte: toDecimal(form.minAnte),
    maxAnte: toDecimal(form.maxAnte),
    currency: toSearchText(currency),
    currencyType: toChoice(currencyType, 'ANY'),
  };
}

/** Whatever was chosen before: where only one currency is played for, that is it. */
export function withPlayedCurrency(form: CashHistoryFilterForm): CashHistoryFilterForm {
  return form.gameType === 'texas' ? { ...form, ...texasCurrency } : form;
}

export function chooseGameType(form: CashHistoryFilterForm, gameType: CashGameTypeChoice): CashHistoryFilterForm {
  // Clearing the currency keeps the dollars of Hold'em from lingering: texas sets USD and FIAT,
  // and a change to aof leaves '' and ANY.
  return withPlayedCurrency({ ...form, gameType, currency: '', currencyType: 'ANY' });
}
