/*
 * Turns gameplay events into entries for the activity log. An event is first described by a
 * template and its data, and then its server time, id and sequence are added to that data. Kinds
 * without a description give null, and so do events that lack what their line needs, such as the
 * street or the player's name.
 */
import type { GameplayEvent, HandResult, WinnerDeclaredEvent } from '../../protocol/gameplay';
import { findPlayer } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { ActivityMessage } from '../../protocol/room';
import { toTitleCase } from './showdownHandRanks';
import { winnerHandName } from './winningCards';

type MadeMessage = Required<Pick<ActivityMessage, 'template' | 'data'>> & Pick<ActivityMessage, 'messageKey'>;

/** The line that an event adds to the table's activity log; null for events that say nothing new. */
export function createGameplayActivityMessage(event: GameplayEvent, room: IJoinedRoomState): ActivityMessage | null {
  const message = describeEvent(event, room);
  if (!message) return null;
  const { serverTime, eventId, sequence } = event;
  // The event's own fields are spread last, so they would win over a field of the same name in the
  // description.
  return { ...message, data: { ...message.data, timestamp: serverTime, eventId, sequence } };
}

function describeEvent(event: GameplayEvent, room: IJoinedRoomState): MadeMessage | null {
  const currency = room.currency || undefined;
  switch (event.kind) {
    case 'handStarted':
      return say('handStarted', 'Hand started');
    case 'streetDealt':
      // The street is part of the text key: "flop" leads to "Activity:activity.flopDealt".
      return event.street ? say(`${event.street}Dealt`, `${toTitleCase(event.street)} dealt`) : null;
    case 'showdownStarted':
      return say('showdownStarted', 'Showdown started');
    case 'showdownCardsRevealed':
      return say('cardsRevealed', 'Showdown cards revealed');
    case 'playerAction': {
      const { action, actorUserId, amount = 0 } = event;
      // The name comes from the room passed in, so an action by somebody who is not among its
      // players adds no line.
      const username = findPlayer(room, actorUserId)?.username;
      return username && action ? { template: 'playerAction', data: { username, action, amount, currency } } : null;
    }
    case 'winnerDeclared': {
      const winners = describeWinners(event);
      const { communityCards } = room;
      // Winners without a username are left out, and when nobody remains there is no entry at all.
      return winners.length > 0 ? { template: 'winners', data: { winners, communityCards, currency } } : null;
    }
    default:
      return null;
  }
}

/** `message` stands in where the texts have no such key. */
function say(key: string, message: string): MadeMessage {
  return { template: 'systemMessage', messageKey: `Activity:activity.${key}`, data: { message } };
}

function describeWinners({ winners, foldWin, byDefault }: WinnerDeclaredEvent): object[] {
  // The kind of win is tested before the hand, so a win by folds or by default names no hand even
  // if the result carries one.
  const describeHand = (winner: HandResult): string =>
    foldWin || byDefault ? 'Won Before Showdown' : toTitleCase(winnerHandName(winner) ?? '');
  return winners
    .filter(({ username }) => username)
    .map((winner) => ({
      username: winner.username,
      amount: winner.winAmount ?? 0,
      handRank: describeHand(winner),
      cards: winner.winningCards ?? [],
    }));
}
