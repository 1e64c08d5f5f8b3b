import type { TournamentHistoryFilterForm, TournamentResultChoice, TriState } from '../data/tournamentHistoryFilters';
import {
  HistoryChoiceField,
  HistoryFilterGrid,
  HistoryRangeFields,
  HistoryTextField,
  HistoryTimeFields,
} from '../pieces/HistoryFields';

const results: { value: TournamentResultChoice; label: string }[] = [
  { value: 'ALL', label: 'All results' },
  { value: 'CASHED', label: 'Cashed' },
  { value: 'UNCASHED', label: 'Uncashed' },
  { value: 'CANCELLED', label: 'Cancelled' },
];

const yesOrNo: { value: TriState; label: string }[] = [
  { value: 'ANY', label: 'Any' },
  { value: 'TRUE', label: 'Yes' },
  { value: 'FALSE', label: 'No' },
];

const switches = [
  { name: 'isSatellite', label: 'Satellite' },
  { name: 'rebuyEnabled', label: 'Rebuy Enabled' },
  { name: 'addonEnabled', label: 'Addon Enabled' },
] as const;

const ranges = [
  { min: 'minBuyIn', max: 'maxBuyIn', label: 'Buy-in' },
  { min: 'minEntryFee', max: 'maxEntryFee', label: 'Entry Fee' },
  { min: 'minGuaranteedPrizePool', max: 'maxGuaranteedPrizePool', label: 'Guaranteed Prize Pool' },
  { min: 'minRegisteredPlayers', max: 'maxRegisteredPlayers', label: 'Registered Players', isWholeNumber: true },
  { min: 'minMaxPlayers', max: 'maxMaxPlayers', label: 'Max Players', isWholeNumber: true },
] as const;

interface TournamentHistoryFiltersProps {
  form: TournamentHistoryFilterForm;
  onChange: (change: Partial<TournamentHistoryFilterForm>) => void;
}

export function TournamentHistoryFilters({ form, onChange }: TournamentHistoryFiltersProps) {
  return (
    <HistoryFilterGrid>
      <HistoryTextField
        label="Tournament Name"
        placeholder="Search by name"
        value={form.nameContains}
        onChange={(nameContains) => onChange({ nameContains })}
      />
      <HistoryChoiceField
        label="Result"
        options={results}
        value={form.result}
        onChange={(result) => onChange({ result })}
      />
      {switches.map(({ label, name }) => (
        <HistoryChoiceField
          key={name}
          label={label}
          options={yesOrNo}
          value={form[name]}
          onChange={(choice) => onChange({ [name]: choice })}
        />
      ))}
      <HistoryTimeFields from={form.startTimeFrom} to={form.startTimeTo} onChange={onChange} />
      <HistoryRangeFields ranges={ranges} form={form} onChange={onChange} />
    </HistoryFilterGrid>
  );
}
