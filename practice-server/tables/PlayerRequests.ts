/*
 * Carries out what players send while a game is on: answers to their turn, actions chosen in
 * advance, wishes for coming hands, reactions and shown cards. The methods read the current hand,
 * feed and settings from the shared Table at the moment of the call and look the sender up by user
 * id. Requests about a hand or a round name it by its ids, and these are compared with the hand of
 * now, because a message can arrive after the game has moved on. Wishes are written straight onto
 * the seated player, where StackCare, for one, finds the top-up mode.
 */
import type { ClientMessages } from '../../src/protocol/messages';
import type { TablePreferenceCommand, TablePreferences } from '../../src/protocol/room';
import {
  tableReactionIds,
  type TableReactionId,
  type TableReactionRejectionReason,
} from '../../src/protocol/tableReaction';
import { toIsoTime } from '../ground/clock';
import { createId } from '../ground/ids';
import { toCents } from '../ground/money';
import { readAction } from './actionsOnWire';
import type { HandPlay } from './HandPlay';
import type { SeatedPlayer } from './SeatedPlayer';
import type { Table } from './Table';
import { describeWishes } from './tableState';
import type { AnswerResult } from './TurnKeeper';

type RoomMessages = ClientMessages['room'];
/**
 * Names one betting round of one hand. Messages that have these three fields fit as they are, so
 * setAutoAction can pass on its whole message.
 */
type Round = Pick<RoomMessages['cancelAutoAction'], 'gameId' | 'handId' | 'roundName'>;

const REACTION_PAUSE_MS = 5_000;

/**
 * As a Record this must have an entry for every command, or it doesn't compile. An entry sets a
 * single field, so a top-up wish and a sit-out wish stand side by side, while topUpAlways replaces
 * topUpNextHand. StackCare clears 'nextHand' after one top-up and keeps 'always'.
 */
const wishes: Record<TablePreferenceCommand, Partial<SeatedPlayer>> = {
  topUpNextHand: { topUp: 'nextHand' },
  topUpAlways: { topUp: 'always' },
  cancelTopUp: { topUp: null },
  sitOutNextHand: { sitsOutNextHand: true },
  cancelSitOutNextHand: { sitsOutNextHand: false },
  sitOutNextBb: { sitsOutNextBigBlind: true },
  cancelSitOutNextBb: { sitsOutNextBigBlind: false },
};

/** What the players of one table ask for while they play. Each request gets its answer over the table's feed. */
export class PlayerRequests {
  /**
   * By user id: when the last accepted reaction was sent. The pause counts per sender, whoever the
   * target is.
   */
  private readonly lastReactions = new Map<string, number>();

  constructor(private readonly table: Table) {}

  answerTurn(userId: string, answer: RoomMessages['playerTurnResponse']): AnswerResult {
    const { hand, next } = this.table;
    // Remains the answer in two cases: the message names another hand than the current one, or the
    // hand throws while it takes the action.
    let result: AnswerResult = 'tooLate';
    if (hand?.ids.handId !== answer.handId) return result;
    const action = readAction(answer.action, answer.amount, this.table.settings.money);
    // Runs at once, so the result is there for the return below. An error goes to the table's own
    // handler and not to whoever delivered the message.
    next.run(() => {
      result = hand.turns.answer(userId, answer.actionRequestId, action);
    });
    return result;
  }

  setAutoAction(userId: string, message: RoomMessages['setAutoAction']): void {
    const { roomId, gameId, handId, roundName, intent, maxCallAmount } = message;
    const player = this.table.findPlayer(userId);
    // In cents. Without an amount, or with one for which toCents yields null, the limit is 0.
    const maxCall = toCents(maxCallAmount ?? 0, this.table.settings.money) ?? 0;
    // Falsy without a seat, for a round that is no longer current, and when choose declines. These
    // cases share one rejection, which gives no reason.
    const isSet = player && this.findRound(message)?.turns.choose(player, { intent, maxCall });
    const round = { roomId, gameId, handId, roundName };
    if (isSet) this.table.feed.tell(userId, 'autoActionUpdated', { ...round, intent });
    else this.table.feed.tell(userId, 'autoActionRejected', round);
  }

  cancelAutoAction(userId: string, { roomId, gameId, handId, roundName }: RoomMessages['cancelAutoAction']): void {
    const player = this.table.findPlayer(userId);
    // Null takes the choice back. The confirmation goes out even if the round is over or the
    // sender has no seat.
    if (player) this.findRound({ gameId, handId, roundName })?.turns.choose(player, null);
    this.table.feed.tell(userId, 'autoActionCancelled', { roomId, gameId, handId, roundName });
  }

  setWish(userId: string, command: TablePreferenceCommand, requestId: string): void {
    const { feed, hand, scene, settings } = this.table;
    const player = this.table.findPlayer(userId);
    const reason = this.getWishRefusal(player, command);
    // Must come before the answer is put together, which describes the player's wishes as they are
    // from now on.
    if (player && !reason) Object.assign(player, wishes[command]);
    // The lists count only when they are newer than what the player's table shows.
    feed.stateVersion += 1;
    const { gameId, handId, stateVersion } = feed.createHead();
    // The two underscored lists are picked out only to keep them from the state sent below.
    const { playersWaitingForBB: _, pendingBalanceUpdates: __, ...lists } = describeWishes({ ...scene, hand });
    feed.tell(userId, 'tablePreferenceResult', {
      requestId,
      roomId: settings.roomId,
      command,
      accepted: !reason,
      ...(reason && { reason }),
      gameId,
      handId,
      stateVersion,
      preferences: describePreferences(player),
      state: { ...lists, ...feed.describeAllCards(userId) },
    });
    // After a refusal the player's wishes are the same as before, so only the asker hears of it.
    if (!reason) feed.publish();
  }

  react(userId: string, targetUserId: string, reactionId: string): void {
    const { clock, feed, settings } = this.table;
    const { roomId } = settings;
    const source = this.table.findPlayer(userId);
    const target = this.table.findPlayer(targetUserId);
    const now = clock.now();
    // Last reaction at 10_000, now 12_000: 10_000 + 5_000 - 12_000 leaves 3_000 ms to wait. After
    // exactly five seconds it is 0 and the reaction passes. Who has not thrown anything yet gets
    // -Infinity, so no pause applies.
    const waitMs = (this.lastReactions.get(userId) ?? -Infinity) + REACTION_PAUSE_MS - now;
    // The pause is looked at last: a reaction that is refused anyway gets that reason, even during
    // the pause.
    const reason = this.getReactionRefusal(source, target, reactionId) ?? (waitMs > 0 ? 'rate_limited' : null);
    if (reason || !source || !target) {
      const retryAfterMs = reason === 'rate_limited' ? { retryAfterMs: waitMs } : {};
      feed.tell(userId, 'tableReactionRejected', { roomId, reason: reason ?? 'invalid_reaction', ...retryAfterMs });
      return;
    }
    // Set only for accepted reactions, so a refused attempt doesn't make the pause longer.
    this.lastReactions.set(userId, now);
    // nextReaction is called only here, past the refusals, so these use up no sequence number.
    feed.tellAll('tableReaction', {
      reactionEventId: createId(),
      roomId,
      sequence: feed.nextReaction(),
      serverTime: toIsoTime(now),
      reactionId: reactionId as TableReactionId,
      sourceUserId: source.userId,
      sourceUsername: source.username,
      sourceAvatarUrl: source.avatarUrl,
      sourceSeatIndex: source.seat,
      targetUserId: target.userId,
      targetUsername: target.username,
      targetAvatarUrl: target.avatarUrl,
      targetSeatIndex: target.seat,
    });
  }

  /** False when there is nothing to show, or these are not the player's cards. */
  showCards(userId: string, cards: readonly string[]): boolean {
    const { feed, hand } = this.table;
    const player = this.table.findPlayer(userId);
    // Keeps the player's own cards among those named: who holds AS and KD and names AS and 2C
    // shows AS alone. Only when none is left does the request fail.
    const shown = player && hand?.getCards(player)?.filter((card) => cards.includes(card));
    if (!player || !hand?.mayShow(player) || !shown?.length) return false;
    hand.show(player, shown);
    feed.announce({ kind: 'showdownCardsRevealed', players: [{ userId, cards: [...shown] }] });
    feed.publish();
    return true;
  }

  private findRound({ gameId, handId, roundName }: Round): HandPlay | null {
    const { hand } = this.table;
    // The round name counts too: a choice made for one round must not take effect in the next
    // round of the same hand.
    const isCurrent = hand?.ids.gameId === gameId && hand.ids.handId === handId && hand.roundName === roundName;
    return isCurrent ? hand : null;
  }

  private getWishRefusal(player: SeatedPlayer | undefined, command: TablePreferenceCommand): string | null {
    if (!player) return 'notSeated';
    if (this.table.settings.tournament) return 'tournamentUnsupported';
    if (player.leaving) return 'seatExitPending';
    // The suffix covers both sitOutNextBb and cancelSitOutNextBb.
    return command.endsWith('NextBb') && this.table.settings.game === 'aof' ? 'variantUnsupported' : null;
  }

  /**
   * The first reason that applies wins. Both seats are checked before source and target are
   * compared, since two missing players would be equal as well.
   */
  private getReactionRefusal(
    source: SeatedPlayer | undefined,
    target: SeatedPlayer | undefined,
    reactionId: string,
  ): TableReactionRejectionReason | null {
    if (!(tableReactionIds as readonly string[]).includes(reactionId)) return 'invalid_reaction';
    if (!source) return 'source_not_seated';
    if (!target) return 'target_not_seated';
    if (source === target) return 'self_target_not_allowed';
    return source.isSitOut || !this.table.hand?.isIn(source) ? 'source_not_active' : null;
  }
}

function describePreferences(player: SeatedPlayer | undefined): TablePreferences {
  // Without a seat there are no wishes: the mode is null and both flags are false.
  return {
    topUpMode: player?.topUp ?? null,
    sitOutNextHand: player?.sitsOutNextHand ?? false,
    sitOutNextBb: player?.sitsOutNextBigBlind ?? false,
  };
}
