/*
 * Draws the fields with which cash hands are filtered. The form belongs to the parent: a field
 * shows its part of it and reports only what changed, for the parent to merge. The currency field
 * also loads the currencies to choose from. No hands are fetched from here.
 */
import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import {
  withPlayedCurrency,
  type CashHistoryFilterForm,
  type CashResultChoice,
  type CurrencyTypeChoice,
} from '../data/cashHistoryFilters';
import { currencyOptionKey } from '../data/historyFormat';
import { cashCurrenciesQuery } from '../data/historyQueries';
import {
  HistoryChoiceField,
  HistoryFilterGrid,
  HistoryRangeFields,
  HistoryTextField,
  HistoryTimeFields,
} from '../pieces/HistoryFields';
import { ANY_CURRENCY, chooseCurrency, findChosenCurrency, listCurrencies, offerCurrencies } from './currencyChoice';

const results: { value: CashResultChoice; textKey: string }[] = [
  { value: 'ALL', textKey: 'History:filters.allResults' },
  { value: 'WIN', textKey: 'History:filters.win' },
  { value: 'LOSS', textKey: 'History:filters.loss' },
  { value: 'PUSH', textKey: 'History:filters.push' },
];

const currencyTypes: { value: CurrencyTypeChoice; textKey: string }[] = [
  { value: 'ANY', textKey: 'History:filters.anyCurrencyType' },
  { value: 'FIAT', textKey: 'History:filters.fiat' },
  { value: 'CRYPTO', textKey: 'common:labels.crypto' },
];

/**
 * Each min and max is the name of a field in the form. "as const" keeps those names as exact types
 * instead of plain strings, so they can be checked against the form.
 */
const ranges = [
  {
    min: 'minNetAmount',
    max: 'maxNetAmount',
    textKey: 'History:filters.net',
    infoKey: 'History:filters.netHint',
  },
  { min: 'minSmallBlind', max: 'maxSmallBlind', textKey: 'History:actions.small_blind' },
  { min: 'minBigBlind', max: 'maxBigBlind', textKey: 'History:actions.big_blind' },
  { min: 'minAnte', max: 'maxAnte', textKey: 'GameRoom:gameInfo.labels.ante' },
] as const;

interface CashHistoryFiltersProps {
  form: CashHistoryFilterForm;
  /**
   * Must stay the same function from one drawing to the next, or memo would find changed props
   * each time and spare nothing.
   */
  onChange: (change: Partial<CashHistoryFilterForm>) => void;
}

/** Drawn for its own sake only: while somebody scrolls, the tab around it changes with every page of hands. */
export const CashHistoryFilters = memo(function CashHistoryFilters({ form, onChange }: CashHistoryFiltersProps) {
  // A new currency type also clears the currency, since the one chosen before may not belong to
  // it. With "texas" as the game the field for the type is not drawn at all.
  const t = useTexts('common', 'History', 'GameRoom');
  return (
    <HistoryFilterGrid>
      <HistoryTextField
        label={t('History:filters.roomName')}
        placeholder={t('History:filters.searchRoom')}
        value={form.roomNameContains}
        onChange={(roomNameContains) => onChange({ roomNameContains })}
      />
      <HistoryChoiceField
        label={t('History:filters.result')}
        options={withLabels(results, t)}
        value={form.result}
        onChange={(result) => onChange({ result })}
      />
      {form.gameType !== 'texas' && (
        <HistoryChoiceField
          label={t('History:filters.currencyType')}
          options={withLabels(currencyTypes, t)}
          value={form.currencyType}
          onChange={(currencyType) => onChange({ currencyType, currency: '' })}
        />
      )}
      <CurrencyField form={form} onChange={onChange} />
      <HistoryTimeFields from={form.startTimeFrom} to={form.startTimeTo} onChange={onChange} />
      <HistoryRangeFields ranges={ranges} form={form} onChange={onChange} />
    </HistoryFilterGrid>
  );
});

/**
 * Has the query to itself, so that the arrival of the currencies draws this field again and not
 * the whole grid.
 */
function CurrencyField({ form, onChange }: CashHistoryFiltersProps) {
  const t = useTexts('History', 'Tournament');
  // Until the answer is there, the list is empty and isPending tells that apart from an answer
  // without currencies. Texas asks for its own currencies; the other games send null.
  const { data = [], isPending } = useQuery(cashCurrenciesQuery(form.gameType === 'texas' ? 'TEXAS' : null));
  // What is offered depends on the form as well as the answer: with fiat chosen, an answer of USD
  // and EUR offers USD alone.
  const offered = offerCurrencies(data, form);
  const chosen = findChosenCurrency(offered, form);
  const choose = (key: string): void => {
    // The field knows only keys, so the option is looked up again. A key that belongs to none of
    // them gives undefined, and the form is changed all the same.
    const option = offered.find((other) => currencyOptionKey(other) === key);
    onChange(withPlayedCurrency(chooseCurrency(form, option)));
  };
  return (
    <HistoryChoiceField
      label={t('Tournament:columns.currency')}
      options={listCurrencies(offered, isPending, t)}
      value={chosen ? currencyOptionKey(chosen) : ANY_CURRENCY}
      onChange={choose}
    />
  );
}
