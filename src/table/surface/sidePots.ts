import type { SidePot } from '../../protocol/room';
import { isRecord, toFiniteNumber, toList, toText } from '../../protocol/values';

/** A side pot with a name that it keeps while the server sends it anew. */
export interface SidePotPicture {
  readonly key: string;
  readonly amount: number;
  /** Winners' chips fly from the pot of this number. Null: from its place in the row. */
  readonly anchorIndex: number | null;
  readonly eligiblePlayerIds: readonly string[];
}

export function describeSidePots(sidePots: readonly SidePot[]): SidePotPicture[] {
  const timesSeen = new Map<string, number>();
  return sidePots.map((sidePot) => {
    const name = nameSidePot(sidePot);
    const count = timesSeen.get(name) ?? 0;
    timesSeen.set(name, count + 1);
    return {
      key: `${name}:${count}`,
      amount: toFiniteNumber(sidePot.amount) ?? 0,
      anchorIndex: findAnchorIndex(sidePot),
      eligiblePlayerIds: toList<string>(sidePot.eligiblePlayerIds).filter(toText),
    };
  });
}

/** Without an id or a number, a pot is known by who plays for it. */
function nameSidePot({ id, potIndex, eligiblePlayerIds, contributors }: SidePot): string {
  const trimmedId = typeof id === 'string' ? id.trim() : '';
  if (trimmedId) return `id:${trimmedId}`;
  if (Number.isSafeInteger(potIndex)) return `index:${potIndex}`;
  const contributorIds = toList(contributors).map((entry) => (isRecord(entry) ? toText(entry.playerId) : null));
  const join = (ids: readonly unknown[]): string => ids.filter(Boolean).toSorted().join(',');
  return `route:${join(toList(eligiblePlayerIds))}|${join(contributorIds)}`;
}

/** "side-3" is the pot with the number 2. */
function findAnchorIndex({ id, potIndex }: SidePot): number | null {
  if (Number.isSafeInteger(potIndex) && potIndex! >= 0) return potIndex!;
  const number = /^\s*side-(\d+)\s*$/.exec(id ?? '')?.[1];
  return Number(number) >= 1 ? Number(number) - 1 : null;
}
