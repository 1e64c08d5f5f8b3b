import { leaveOut, type Dialect, type Message } from './Dialect';

/** By which clients know a refusal, and the reason for it. */
const knownWords = ['accepted', 'code', 'message', 'messageKey', 'reason', 'result', 'success'];
const ownWords = [{ code: 'E4021' }, { reason: 'house_rules' }, { message: 'The house can’t do that.' }];
export const ownTexts: readonly string[] = ownWords.flatMap((words) => Object.values(words));

/** The server refuses in words of its own: with a code, a reason or a text that clients have never heard. */
export function ownRefusals(): Dialect {
  let count = 0;
  return {
    say: (messages) =>
      messages.map((message) => {
        if (!isRefusal(message)) return message;
        count += 1;
        const { data, event, type } = message;
        const refusal = { ...leaveOut(data, knownWords), ...ownWords[count % ownWords.length] };
        // An error that answers a request answers a rebuy.
        return { type, event: event === 'error' ? 'rebuyResult' : event, data: refusal };
      }),
  };
}

function isRefusal({ answers, data, event }: Message): boolean {
  if (event === 'error') return answers !== undefined;
  const isFailed = event === 'joinFailed' || event === 'sitFailed';
  return isFailed || data.success === false || data.result === 'failed' || data.status === 'rejected';
}
