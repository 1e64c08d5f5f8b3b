import type { ActivityMessage } from '../../protocol/room';
import { isRecord, toRecord, toText, type JsonRecord } from '../../protocol/values';

/** One line of a table's log, as the server sends it alone or in a snapshot. */
export function readActivityMessage({ template, data, messageKey, params }: JsonRecord): ActivityMessage {
  return {
    template: toText(template) ?? '',
    data: toRecord(data),
    messageKey: toText(messageKey) ?? undefined,
    params: isRecord(params) ? params : undefined,
  };
}
