/*
 * Draws the filter fields of the tournament history from a form that the caller holds. Tables at
 * the top describe the repeated fields, and the component maps them to inputs. It keeps no state:
 * each input reports just the fields it changes, and the caller merges them into the form and
 * decides when they take effect.
 */
import { useTexts } from '../../../i18n';
import { withLabels } from '../../../i18n/withLabels';
import type { TournamentHistoryFilterForm, TournamentResultChoice, TriState } from '../data/tournamentHistoryFilters';
import {
  HistoryChoiceField,
  HistoryFilterGrid,
  HistoryRangeFields,
  HistoryTextField,
  HistoryTimeFields,
} from '../pieces/HistoryFields';

/**
 * The tables hold text keys, not texts, because the lookup exists only while a component renders.
 */
const results: { value: TournamentResultChoice; textKey: string }[] = [
  { value: 'ALL', textKey: 'History:filters.allResults' },
  { value: 'CASHED', textKey: 'History:filters.cashed' },
  { value: 'UNCASHED', textKey: 'History:filters.uncashed' },
  { value: 'CANCELLED', textKey: 'Tournament:status.cancelled' },
];

/**
 * Three values, since "any" has to differ from "no": a plain boolean couldn't leave the question
 * open.
 */
const yesOrNo: { value: TriState; textKey: string }[] = [
  { value: 'ANY', textKey: 'History:filters.any' },
  { value: 'TRUE', textKey: 'History:filters.yes' },
  { value: 'FALSE', textKey: 'History:filters.no' },
];

/**
 * Each name is a field of the form. `as const` keeps the names as literal types, so that
 * `form[name]` is checked against the form.
 */
const switches = [
  { name: 'isSatellite', textKey: 'History:filters.satellite' },
  { name: 'rebuyEnabled', textKey: 'History:filters.rebuy' },
  { name: 'addonEnabled', textKey: 'History:filters.addon' },
] as const;

/**
 * Each entry pairs the two form fields of one range under a single label. The money ranges lack
 * `isWholeNumber`, while the ranges that count players set it.
 */
const ranges = [
  { min: 'minBuyIn', max: 'maxBuyIn', textKey: 'History:columns.buyIn' },
  { min: 'minEntryFee', max: 'maxEntryFee', textKey: 'History:result.entryFee' },
  { min: 'minGuaranteedPrizePool', max: 'maxGuaranteedPrizePool', textKey: 'History:filters.guaranteed' },
  {
    min: 'minRegisteredPlayers',
    max: 'maxRegisteredPlayers',
    textKey: 'History:filters.registered',
    isWholeNumber: true,
  },
  { min: 'minMaxPlayers', max: 'maxMaxPlayers', textKey: 'History:filters.maxPlayers', isWholeNumber: true },
] as const;

interface TournamentHistoryFiltersProps {
  form: TournamentHistoryFilterForm;
  /**
   * Gets only the changed fields, for example `{ result: 'CASHED' }`. Whoever handles it must
   * merge them, or the rest of the form is lost.
   */
  onChange: (change: Partial<TournamentHistoryFilterForm>) => void;
}

export function TournamentHistoryFilters({ form, onChange }: TournamentHistoryFiltersProps) {
  const t = useTexts('History', 'Tournament');
  return (
    <HistoryFilterGrid>
      <HistoryTextField
        label={t('History:filters.tournamentName')}
        placeholder={t('History:filters.searchName')}
        value={form.nameContains}
        onChange={(nameContains) => onChange({ nameContains })}
      />
      <HistoryChoiceField
        label={t('History:filters.result')}
        options={withLabels(results, t)}
        value={form.result}
        onChange={(result) => onChange({ result })}
      />
      {switches.map(({ name, textKey }) => (
        <HistoryChoiceField
          key={name}
          label={t(textKey)}
          options={withLabels(yesOrNo, t)}
          value={form[name]}
          onChange={(choice) => onChange({ [name]: choice })}
        />
      ))}
      <HistoryTimeFields from={form.startTimeFrom} to={form.startTimeTo} onChange={onChange} />
      <HistoryRangeFields ranges={ranges} form={form} onChange={onChange} />
    </HistoryFilterGrid>
  );
}
