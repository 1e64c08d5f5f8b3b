/*
 * Describes the tournament filters twice, as the form holds them and as the request carries them,
 * and converts the first into the second. The form keeps figures and dates as text, so that a
 * half-typed one can stay in its field. The converter reads every field by itself; one that sets
 * no filter becomes undefined, which JSON.stringify leaves out.
 */
import { toChoice, toDecimal, toSearchText, toTimestamp, toWholeNumber } from './filterValues';

export type TournamentStatusChoice = 'all' | 'completed' | 'running' | 'cancelled';
/**
 * 'ALL' exists in the form only: the sent type excludes it.
 */
export type TournamentResultChoice = 'ALL' | 'CASHED' | 'UNCASHED' | 'CANCELLED';
export type TriState = 'ANY' | 'TRUE' | 'FALSE';

/** As the player has typed and chosen it. */
export interface TournamentHistoryFilterForm {
  status: TournamentStatusChoice;
  nameContains: string;
  result: TournamentResultChoice;
  startTimeFrom: string;
  startTimeTo: string;
  minBuyIn: string;
  maxBuyIn: string;
  minEntryFee: string;
  maxEntryFee: string;
  minGuaranteedPrizePool: string;
  maxGuaranteedPrizePool: string;
  minRegisteredPlayers: string;
  maxRegisteredPlayers: string;
  minMaxPlayers: string;
  maxMaxPlayers: string;
  isSatellite: TriState;
  rebuyEnabled: TriState;
  addonEnabled: TriState;
}

/** As it is sent. */
export interface TournamentHistoryFilters {
  /**
   * A list, though the form chooses one status at a time: 'running' goes out as ['RUNNING'], and
   * 'all' as no list whatsoever.
   */
  statusIn?: string[];
  nameContains?: string;
  result?: Exclude<TournamentResultChoice, 'ALL'>;
  startTimeFrom?: number;
  startTimeTo?: number;
  minBuyIn?: number;
  maxBuyIn?: number;
  minEntryFee?: number;
  maxEntryFee?: number;
  minGuaranteedPrizePool?: number;
  maxGuaranteedPrizePool?: number;
  minRegisteredPlayers?: number;
  maxRegisteredPlayers?: number;
  minMaxPlayers?: number;
  maxMaxPlayers?: number;
  isSatellite?: boolean;
  rebuyEnabled?: boolean;
  addonEnabled?: boolean;
}

/**
 * What the form looks like with nothing chosen. The Form type demands each field, so a new filter
 * must get its default here.
 */
export const tournamentHistoryFilterDefaults: TournamentHistoryFilterForm = {
  status: 'all',
  nameContains: '',
  result: 'ALL',
  startTimeFrom: '',
  startTimeTo: '',
  minBuyIn: '',
  maxBuyIn: '',
  minEntryFee: '',
  maxEntryFee: '',
  minGuaranteedPrizePool: '',
  maxGuaranteedPrizePool: '',
  minRegisteredPlayers: '',
  maxRegisteredPlayers: '',
  minMaxPlayers: '',
  maxMaxPlayers: '',
  isSatellite: 'ANY',
  rebuyEnabled: 'ANY',
  addonEnabled: 'ANY',
};

/**
 * A field added to the form must be added here too: all keys of the result are optional, so the
 * compiler doesn't notice a forgotten one. Amounts go through toDecimal and counts of players
 * through toWholeNumber.
 */
export function toTournamentHistoryFilters(form: TournamentHistoryFilterForm): TournamentHistoryFilters {
  return {
    statusIn: form.status === 'all' ? undefined : [form.status.toUpperCase()],
    nameContains: toSearchText(form.nameContains),
    result: toChoice(form.result, 'ALL'),
    startTimeFrom: toTimestamp(form.startTimeFrom),
    startTimeTo: toTimestamp(form.startTimeTo),
    minBuyIn: toDecimal(form.minBuyIn),
    maxBuyIn: toDecimal(form.maxBuyIn),
    minEntryFee: toDecimal(form.minEntryFee),
    maxEntryFee: toDecimal(form.maxEntryFee),
    minGuaranteedPrizePool: toDecimal(form.minGuaranteedPrizePool),
    maxGuaranteedPrizePool: toDecimal(form.maxGuaranteedPrizePool),
    minRegisteredPlayers: toWholeNumber(form.minRegisteredPlayers),
    maxRegisteredPlayers: toWholeNumber(form.maxRegisteredPlayers),
    minMaxPlayers: toWholeNumber(form.minMaxPlayers),
    maxMaxPlayers: toWholeNumber(form.maxMaxPlayers),
    isSatellite: toBoolean(form.isSatellite),
    rebuyEnabled: toBoolean(form.rebuyEnabled),
    addonEnabled: toBoolean(form.addonEnabled),
  };
}

/**
 * 'FALSE' is a filter of its own and gives false, while 'ANY' gives undefined. Whoever checks the
 * result must tell these two apart, not just test for a falsy value.
 */
function toBoolean(choice: TriState): boolean | undefined {
  return choice === 'ANY' ? undefined : choice === 'TRUE';
}
