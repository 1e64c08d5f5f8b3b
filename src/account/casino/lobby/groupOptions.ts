/*
 * Brings makers and categories of games into one shape of id, name and icon, and puts them in
 * order for display. The functions build new arrays and objects and leave their input untouched.
 */
import { casinoProviderDisplayName } from '../data/casinoLabels';
import { casinoCategoryIconUrl, casinoProviderIconUrl } from '../data/casinoPictures';
import type { CasinoCategory, CasinoGroup, CasinoProvider } from '../data/casinoRecords';

/** A maker or a kind of games, as the filters show it. */
export interface GroupOption {
  id: string;
  name: string;
  icon: string | null;
}

export function sortCasinoGroups(groups: readonly CasinoGroup[]): CasinoGroup[] {
  // sort works in place, hence the copy. A group without a position counts as 0.
  return [...groups].sort((one, other) => (one.position ?? 0) - (other.position ?? 0));
}

export function toProviderOption(provider: CasinoProvider): GroupOption {
  return { id: provider.id, name: casinoProviderDisplayName(provider), icon: casinoProviderIconUrl(provider) };
}

export function toCategoryOption(category: CasinoCategory): GroupOption {
  return { id: category.id, name: capitalizeWords(category.title ?? ''), icon: casinoCategoryIconUrl(category) };
}

/** What is chosen stands on top. */
export function putChosenFirst(options: readonly GroupOption[], chosenIds: readonly string[]): GroupOption[] {
  const isChosen = ({ id }: GroupOption): boolean => chosenIds.includes(id);
  // Both halves keep the order of the options, not that of chosenIds: a, b, c with c and a chosen
  // gives a, c, b.
  return [...options.filter(isChosen), ...options.filter((option) => !isChosen(option))];
}

function capitalizeWords(text: string): string {
  // Only first letters change: "live TV games" becomes "Live TV Games".
  return text.replace(/(^|\s)\S/g, (letter) => letter.toLocaleUpperCase());
}
