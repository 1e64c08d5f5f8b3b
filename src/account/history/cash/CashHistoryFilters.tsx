import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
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

const results: { value: CashResultChoice; label: string }[] = [
  { value: 'ALL', label: 'All results' },
  { value: 'WIN', label: 'Win' },
  { value: 'LOSS', label: 'Loss' },
  { value: 'PUSH', label: 'Push' },
];

const currencyTypes: { value: CurrencyTypeChoice; label: string }[] = [
  { value: 'ANY', label: 'Any currency type' },
  { value: 'FIAT', label: 'Fiat' },
  { value: 'CRYPTO', label: 'Crypto' },
];

const ranges = [
  {
    min: 'minNetAmount',
    max: 'maxNetAmount',
    label: 'Net Result (P/L)',
    info: 'Your net profit or loss for each hand: balance after minus balance before.',
  },
  { min: 'minSmallBlind', max: 'maxSmallBlind', label: 'Small Blind' },
  { min: 'minBigBlind', max: 'maxBigBlind', label: 'Big Blind' },
  { min: 'minAnte', max: 'maxAnte', label: 'Ante' },
] as const;

interface CashHistoryFiltersProps {
  form: CashHistoryFilterForm;
  onChange: (change: Partial<CashHistoryFilterForm>) => void;
}

/** Drawn for its own sake only: while somebody scrolls, the tab around it changes with every page of hands. */
export const CashHistoryFilters = memo(function CashHistoryFilters({ form, onChange }: CashHistoryFiltersProps) {
  return (
    <HistoryFilterGrid>
      <HistoryTextField
        label="Room Name"
        placeholder="Search room"
        value={form.roomNameContains}
        onChange={(roomNameContains) => onChange({ roomNameContains })}
      />
      <HistoryChoiceField
        label="Result"
        options={results}
        value={form.result}
        onChange={(result) => onChange({ result })}
      />
      {form.gameType !== 'texas' && (
        <HistoryChoiceField
          label="Currency Type"
          options={currencyTypes}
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

function CurrencyField({ form, onChange }: CashHistoryFiltersProps) {
  const { data = [], isPending } = useQuery(cashCurrenciesQuery(form.gameType === 'texas' ? 'TEXAS' : null));
  const offered = offerCurrencies(data, form);
  const chosen = findChosenCurrency(offered, form);
  const choose = (key: string): void => {
    const option = offered.find((other) => currencyOptionKey(other) === key);
    onChange(withPlayedCurrency(chooseCurrency(form, option)));
  };
  return (
    <HistoryChoiceField
      label="Currency"
      options={listCurrencies(offered, isPending)}
      value={chosen ? currencyOptionKey(chosen) : ANY_CURRENCY}
      onChange={choose}
    />
  );
}
