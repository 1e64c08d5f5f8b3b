import { leaveOut, type Dialect, type Message, type Moment } from './Dialect';

export const LATE_MS = 3_000;

/**
 * About seats, money and tournaments. Whether the player is still at a table, only the last word on it can say: that
 * comes in its turn.
 */
const answers: readonly string[] = [
  'sitOptionsResponse',
  'sitFailed',
  'sitFailedNoMoney',
  'sitSuccessful',
  'sitSuccessNextRound',
  'quickJoinUpdate',
  'balanceUpdateResult',
  'balanceUpdateFailed',
  'addPlayerResult',
  'registerWithTicketResult',
  'rebuyResult',
  'addonResult',
  'error',
];
/** The wallet would be that of a while ago. */
const leftOut = ['requestId', 'walletBalance'];

/** No answer names its request. Of three, one comes late and one comes again, over the link that its player has by then. */
export function lateAnswers(): Dialect {
  const players = new WeakMap<object, unknown>();
  const newestLinks = new Map<unknown, Moment>();
  let count = 0;
  return {
    say: (messages, moment) => {
      const welcome = messages.find(({ event }) => event === 'loginSuccess');
      if (welcome) {
        players.set(moment.link, welcome.data.id);
        newestLinks.set(welcome.data.id, moment);
      }
      const player = players.get(moment.link);
      return messages.flatMap((message) => {
        if (!answers.includes(message.event) || isPoolNews(message)) return [message];
        const answer: Message = { ...message, data: leaveOut(message.data, leftOut) };
        count += 1;
        if (count % 3 === 0) return [answer];
        moment.clock.setTimeout(() => newestLinks.get(player)?.say(answer), LATE_MS);
        return count % 3 === 1 ? [answer] : [];
      });
    },
  };
}

/** What becomes of a quick join after its answer is told as ever, and so is what a pool asks for. */
function isPoolNews({ data, event }: Message): boolean {
  return event === 'quickJoinUpdate' ? data.roomId !== undefined : data.quickJoinGroupId !== undefined;
}
