import { leaveOut, type Dialect, type Message, type Moment } from './Dialect';

export const LATE_MS = 3_000;

/** At tables, for money and at tournaments. */
const answers: readonly string[] = [
  'joinFailed',
  'leaveSuccessful',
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
/** Over the next link, or on a page that was loaded anew, nobody can tell whether they still hold. */
const boundToLink: readonly string[] = ['joinSuccessful', 'joinFailed', 'leaveSuccessful'];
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
        const isTable = isTableJoined(message);
        if (!isTable && (!answers.includes(message.event) || isPoolNews(message))) return [message];
        const answer: Message = { ...message, data: leaveOut(message.data, leftOut) };
        count += 1;
        if (count % 3 === 0) return [answer];
        moment.clock.setTimeout(() => {
          const newest = newestLinks.get(player);
          if (newest?.link === moment.link || !boundToLink.includes(answer.event)) newest?.say(answer);
        }, LATE_MS);
        return count % 3 === 1 || isTable ? [answer] : [];
      });
    },
  };
}

/** Whoever is let in sees at once how it goes on there. A lobby's answer to a join has no table. */
function isTableJoined({ data, event }: Message): boolean {
  return event === 'joinSuccessful' && data.handId !== undefined;
}

/** What becomes of a quick join after its answer is told as ever, and so is what a pool asks for. */
function isPoolNews({ data, event }: Message): boolean {
  return event === 'quickJoinUpdate' ? data.roomId !== undefined : data.quickJoinGroupId !== undefined;
}
