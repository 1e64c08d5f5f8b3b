import { toText, type JsonRecord } from '../../protocol/values';
import type { Texts } from './ControllerContext';
import { refusals } from './outcomes';

/** For a tournament's refusal without a sentence of its own. Null: it gives no reason that a player could read. */
export function findRefusalText({ code, reason }: JsonRecord, texts: Texts): string | null {
  const key = refusals.get(toText(reason) ?? '') ?? refusals.get(toText(code) ?? '');
  return key ? texts.t(`Notifications:tournamentRefusals.${key}`) : toText(reason);
}
