/*
 * Turns the player's choices at a table into commands, and writes the server's word on automatic
 * actions and on cards to show into the joined room. The ids of a hand or turn are read from the
 * room record at the moment of sending, not taken from the caller. Where they are missing, the
 * method usually asks for the room's state instead of sending. An automatic action is shown before
 * its command goes out; the server's later messages about it pass through the same check of hand
 * and round.
 */
import { type IJoinedRoomState } from '../model/IJoinedRoomState';
import { cards, flag } from '../../protocol/fieldReaders';
import { autoActionIntents, type AutoActionIntent, type ShowCardsOptions } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { tableReactionIds } from '../../protocol/tableReaction';
import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { TurnOperations } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';

/** The betting round for which an automatic action holds. */
interface HandRound {
  roomId: string;
  gameId: string;
  handId: string;
  roundName: string;
}

/** What the player does in a hand. Every command names the hand, and the turn, that the table shows. */
export class TurnActions implements TurnOperations {
  constructor(private readonly context: ControllerContext) {}

  /**
   * Answers the open turn. The action's type must be among those offered, and all four ids must be
   * known. With "call" and 20 on turn t1 of hand h1, the command carries g1, h1, t1 and a1 from
   * the room, plus the type, amount and user. Otherwise nothing is sent but a request for the
   * state.
   */
  readonly sendAction = (roomId: string, type: string, amount: number, userId: string): void => {
    const { connection, model, operations } = this.context;
    // Rejoining isn't an answer to a turn, so it has to leave before the check for offered
    // actions, which would refuse it.
    if (type === 'rejoinNextHand') {
      connection.send('room', 'rejoinNextHand', { roomId, userId }, roomId);
      return;
    }
    // A table that isn't joined yields an empty object here, so all fields are undefined and the
    // check below refuses the action.
    const { gameId, handId, availableActions } = findRoom(model, roomId) ?? {};
    const { turnId, actionRequestId } = availableActions ?? {};
    const isOffered = availableActions?.actions.some((action) => action.type === type);
    if (!isOffered || !gameId || !handId || !turnId || !actionRequestId) {
      const reason = 'playerTurnResponse attempted without matching playerTurn command';
      operations.requestRoomStateForProtocolError(roomId, reason, { roomId, action: type, amount });
      return;
    }
    const turn = { roomId, gameId, handId, turnId, actionRequestId };
    connection.send('room', 'playerTurnResponse', { ...turn, action: type, amount, userId }, roomId);
  };

  // Automatic actions

  readonly requestSetAutoAction = (roomId: string, intent: AutoActionIntent, maxCallAmount?: number): void => {
    const { connection, operations } = this.context;
    const round = this.getRound(roomId);
    if (!round) {
      const reason = 'setAutoAction attempted without room hand metadata';
      operations.requestRoomStateForProtocolError(roomId, reason, { roomId, intent });
      return;
    }
    // Tests the type and not the truth of the value, so a limit of 0 is accepted.
    if (intent === 'call' && typeof maxCallAmount !== 'number') {
      const reason = 'setAutoAction call intent attempted without maxCallAmount';
      operations.requestRoomStateForProtocolError(roomId, reason, { roomId, intent });
      return;
    }
    // The round was read from the room just now, so it still matches and the choice shows at once.
    // A rejection from the server takes it back later.
    this.projectAutoActionIntent(round, intent);
    const command = intent === 'call' ? { ...round, intent, maxCallAmount } : { ...round, intent };
    connection.send('room', 'setAutoAction', command, roomId);
  };

  /**
   * Clears the choice for the round now shown and sends that round alone, since it identifies what
   * is to be cancelled.
   */
  readonly requestCancelAutoAction = (roomId: string): void => {
    const { connection, operations } = this.context;
    const round = this.getRound(roomId);
    if (!round) {
      const reason = 'cancelAutoAction attempted without room hand metadata';
      operations.requestRoomStateForProtocolError(roomId, reason, { roomId });
      return;
    }
    this.projectAutoActionIntent(round, null);
    connection.send('room', 'cancelAutoAction', round, roomId);
  };

  readonly handleAutoActionUpdated = (data: unknown): void => {
    const round = readRound(data);
    // Searching the known list both checks the value and gives it its type. Any other intent, such
    // as "raise", is treated like an unreadable payload.
    const intent = autoActionIntents.find((candidate) => candidate === toRecord(data).intent);
    if (round && intent) this.projectAutoActionIntent(round, intent);
    else this.refuse('Invalid autoActionUpdated payload', data);
  };

  readonly handleAutoActionCancelled = (data: unknown): void => {
    const round = readRound(data);
    if (round) this.projectAutoActionIntent(round, null);
    else this.refuse('Invalid autoActionCancelled payload', data);
  };

  /**
   * Clears the intent just as a cancellation does. An unreadable rejection is only logged, though,
   * and doesn't cause a request for the state.
   */
  readonly handleAutoActionRejected = (data: unknown): void => {
    const round = readRound(data);
    if (round) this.projectAutoActionIntent(round, null);
    else console.warn('[room-protocol-v2] Invalid autoActionRejected payload', data);
  };

  // Throwables and cards

  readonly requestSendTableReaction = (roomId: string, targetUserId: string, reactionId: string): void => {
    // The list is widened to plain strings because includes would otherwise accept only the known
    // ids as its argument.
    const isKnown = (tableReactionIds as readonly string[]).includes(reactionId);
    const reaction = { roomId, targetUserId, reactionId };
    // A reaction concerns no hand, so a bad one is dropped with a warning and the state isn't
    // asked for again.
    if (!roomId || !targetUserId || !isKnown) {
      console.warn('[room-social] sendTableReaction attempted with invalid payload', reaction);
      return;
    }
    this.context.connection.send('room', 'sendTableReaction', reaction, roomId);
  };

  /**
   * Replaces the former options as a whole. Cards that can't be read become an empty list, so
   * views needn't deal with a missing one.
   */
  readonly handleShowCardsOption = (data: unknown): void => {
    const { roomId, canShow, isMuckEnabled, opponents, cards: offered } = toRecord(data);
    const showCardsOptions: ShowCardsOptions = {
      canShow: flag(canShow),
      isMuckEnabled: flag(isMuckEnabled),
      opponents,
      cards: cards(offered) ?? [],
    };
    changeRoom(this.context.model, toText(roomId) ?? '', (room) => ({ ...room, showCardsOptions }));
  };

  /**
   * Removes the offer right after sending, without waiting for the server, so that it can be used
   * once.
   */
  readonly requestShowCardsOption = (roomId: string, cards: string[]): void => {
    const { connection, operations } = this.context;
    connection.send('room', 'playerShowCards', { roomId, cards });
    operations.updateRoomState({ roomId, state: { showCardsOptions: undefined } });
  };

  /**
   * Gives null unless the table is joined and has a game, a hand and a named round. Both
   * automatic-action commands depend on it.
   */
  private getRound(roomId: string): HandRound | null {
    const room = findRoom(this.context.model, roomId);
    const roundName = getRoundName(room);
    if (!room?.gameId || !room.handId || !roundName) return null;
    return { roomId, gameId: room.gameId, handId: room.handId, roundName };
  }

  /** Changes nothing once the table has moved on to another round. */
  private projectAutoActionIntent(round: HandRound, intent: AutoActionIntent | null): void {
    const { roomId, roundName } = round;
    changeRoom(this.context.model, roomId, (room) => {
      // The hand is compared too, because the next hand has rounds of the same names: a late
      // message for one preFlop must not touch another. Returning the same record leaves the model
      // unchanged.
      const isCurrent = isSameHand(room, round) && getRoundName(room) === roundName;
      return isCurrent ? { ...room, autoActionIntent: intent, autoActionRoundName: roundName } : room;
    });
  }

  /**
   * The room id is read on its own here, since a payload may fail on another field and still name
   * its table.
   */
  private refuse(reason: string, data: unknown): void {
    this.context.operations.requestRoomStateForProtocolError(toText(toRecord(data).roomId), reason, data);
  }
}

/**
 * An empty round name counts as missing too, and the state's name then takes its place.
 */
function getRoundName(room: IJoinedRoomState | undefined): string | null | undefined {
  return room?.roundName || room?.stateName;
}

/**
 * All four texts or nothing: a round with a gap couldn't be compared with the one on the table.
 */
function readRound(data: unknown): HandRound | null {
  const message = toRecord(data);
  const roomId = toText(message.roomId);
  const gameId = toText(message.gameId);
  const handId = toText(message.handId);
  const roundName = toText(message.roundName);
  return roomId && gameId && handId && roundName ? { roomId, gameId, handId, roundName } : null;
}
