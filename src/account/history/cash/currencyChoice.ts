/*
 * Narrows the currencies the server knows to those that fit the chosen game, turns them into rows
 * for a select, and writes a picked one back into the filter form. offerCurrencies does the
 * narrowing, and its result is what findChosenCurrency and listCurrencies take as offered. A
 * currency is told apart by code and type together, since one code may come with more than one
 * type.
 */
import type { TextLookUp } from '../../../i18n';
import type { CashHistoryFilterForm } from '../data/cashHistoryFilters';
import { currencyOptionKey, currencyOptionLabel } from '../data/historyFormat';
import type { CashCurrencyOption } from '../data/historyRecords';
import type { SelectOption } from '../../../ui/Select';

/** Where the server names none, there are dollars. */
const dollars: CashCurrencyOption = { currency: 'USD', currencyType: 'FIAT', baseCurrency: 'USD' };

export const ANY_CURRENCY = 'ANY';

type CurrencyFilter = Pick<CashHistoryFilterForm, 'gameType' | 'currency' | 'currencyType'>;

/** The currencies that hands of the chosen kind may have been played for. */
export function offerCurrencies(all: readonly CashCurrencyOption[], filter: CurrencyFilter): CashCurrencyOption[] {
  // The list is copied first because sort works in place and would reorder the caller's array.
  const sorted = [...all].sort((a, b) => a.currency.localeCompare(b.currency));
  const inDollars = sorted.filter(({ currency }) => currency === 'USD');
  if (filter.gameType === 'texas') return inDollars.length > 0 ? inDollars : [dollars];
  if (filter.currencyType === 'ANY') return sorted;
  const ofType = sorted.filter(({ currencyType }) => currencyType === filter.currencyType);
  if (filter.currencyType === 'CRYPTO') return ofType;
  // Among fiat currencies dollars push out the rest: EUR and USD leave USD, EUR alone stays, and
  // an empty list gives the fixed dollars.
  const fiatDollars = ofType.filter(({ currency }) => currency === 'USD');
  if (fiatDollars.length > 0) return fiatDollars;
  return ofType.length > 0 ? ofType : [dollars];
}

export function findChosenCurrency(
  offered: readonly CashCurrencyOption[],
  { currency, currencyType }: CurrencyFilter,
): CashCurrencyOption | undefined {
  // An empty code matches nothing, so an open filter gives undefined. Among options sharing a code
  // the one of the form's type wins, otherwise the first.
  const ofCode = offered.filter((option) => currency !== '' && option.currency === currency);
  return ofCode.find((option) => option.currencyType === currencyType) ?? ofCode[0];
}

export function chooseCurrency<Form extends CurrencyFilter>(form: Form, option: CashCurrencyOption | undefined): Form {
  if (!option) return { ...form, currency: '', currencyType: 'ANY' };
  const { currency, currencyType } = option;
  return { ...form, currency, currencyType: currencyType as CashHistoryFilterForm['currencyType'] };
}

export function listCurrencies(
  offered: readonly CashCurrencyOption[],
  isLoading: boolean,
  t: TextLookUp,
): SelectOption<string>[] {
  const any = { value: ANY_CURRENCY, label: t('History:filters.anyCurrency') };
  if (offered.length === 0) {
    const label = t(isLoading ? 'History:filters.loadingCurrencies' : 'History:filters.noCurrencies');
    // The disabled row tells why there is nothing to pick, while the row for any currency stays
    // usable.
    return [any, { value: 'none', label, disabled: true }];
  }
  const options = offered.map((option) => ({
    value: currencyOptionKey(option),
    label: currencyOptionLabel(option, t),
  }));
  return [any, ...options];
}
