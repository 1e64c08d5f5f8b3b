interface SearchableItem {
  value: string;
  label: string;
}

/** The items whose name or code holds the text as typed, whatever the case; all of them while it is blank. */
export function searchItems<Item extends SearchableItem>(items: readonly Item[], text: string): readonly Item[] {
  if (text.trim() === '') return items;
  const wanted = text.toLowerCase();
  return items.filter((item) => [item.label, item.value].some((name) => name.toLowerCase().includes(wanted)));
}
