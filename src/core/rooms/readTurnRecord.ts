/*
 * Builds the reader for one turn of a hand's history, including the balances, bets and cards of
 * the players at that moment. Texts and amounts that a turn must have fall back to an empty text
 * or 0, so a partly readable turn keeps its place in the history.
 */
import { amount, cards, listOf, or, orNull, recordOf, text } from '../../protocol/fieldReaders';
import type { PlayerTurnRecord } from '../../protocol/room';
import { readTableActions } from './readRoomPlayer';

type Of<List extends 'playerBalances' | 'playerCurrentBets' | 'playerCards'> = NonNullable<
  PlayerTurnRecord[List]
>[number];

const userId = or(text, '');
/**
 * The same object may stand in many turns, so it must not be changed in place.
 */
const nothingDone = { action: '', amount: 0 };

/** One turn in the record of a hand. */
export const readTurnRecord = recordOf<PlayerTurnRecord>({
  time: or(text, ''),
  roundName: or(text, ''),
  userId,
  username: or(text, ''),
  selectedAction: or(
    recordOf<PlayerTurnRecord['selectedAction']>({ action: or(text, ''), amount: or(amount, 0) }),
    nothingDone,
  ),
  availableActions: readTableActions,
  pot: amount,
  communityCards: cards,
  playerBalances: listOf(recordOf<Of<'playerBalances'>>({ userId, username: text, amount: or(amount, 0) }, 'userId')),
  playerCurrentBets: listOf(recordOf<Of<'playerCurrentBets'>>({ userId, amount: or(amount, 0) }, 'userId')),
  playerCards: listOf(recordOf<Of<'playerCards'>>({ userId, cards: orNull(or(cards, [])) }, 'userId')),
  dealerId: orNull(text),
  smallBlindId: orNull(text),
  bigBlindId: orNull(text),
});
