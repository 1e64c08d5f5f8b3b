import { isRecord } from '../../protocol/values';
import kingsOnTheRiver from './kingsOnTheRiver.json';

/** New values by their places in the document, such as "timeline[5].state.board". Undefined takes a field out. */
export type ReplayChanges = Record<string, unknown>;

/** The recorded hand of the tests, but for these changes. */
export function changeReplay(changes: ReplayChanges): unknown {
  const replay: unknown = structuredClone(kingsOnTheRiver);
  for (const [place, value] of Object.entries(changes)) {
    const names = place.split(/[.[\]]+/).filter(Boolean);
    const last = names.pop() ?? '';
    const parent = names.reduce((node, name) => (node as Record<string, unknown>)[name], replay);
    if (value === undefined && isRecord(parent)) delete parent[last];
    else (parent as Record<string, unknown>)[last] = value;
  }
  return replay;
}
