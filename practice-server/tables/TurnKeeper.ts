import type { TableAction } from '../../src/protocol/room';
import type { Action, LegalAction } from '../poker/bettingRound';
import type { Hand } from '../poker/hand';
import { viewFrom } from '../poker/playerView';
import { toTableActions } from './actionsOnWire';
import { chooseAutomatically, type AutomaticAction } from './automaticActions';
import { decideAsBot, timeToThink } from './botTurns';
import type { HandHost } from './HandPlay';
import type { SeatedPlayer } from './SeatedPlayer';
import type { HandIds } from './TableFeed';

export interface Turn {
  readonly player: SeatedPlayer;
  readonly turnId: string;
  readonly startedAt: number;
  readonly actions: readonly LegalAction[];
  /** Rises when the player has to be asked again. */
  request: number;
  /** Decided already: nobody is asked. */
  isSettled: boolean;
}

export type AnswerResult = 'accepted' | 'repeated' | 'tooLate' | 'notAllowed';

/** After so many turns in a row without a word a player counts as away. */
export const MISSED_TURNS_LIMIT = 2;
export const TURN_MS = 20_000;
const WARNING_MS = 5_000;
/** For the way of the answer. */
const GRACE_MS = 700;
const SETTLED_ACTION_MS = 500;

/** Whose turn it is in a hand, and how the player comes to a decision: asked, beforehand, as a bot, or not at all. */
export class TurnKeeper {
  turn: Turn | null = null;
  readonly timedOut = new Set<SeatedPlayer>();

  private readonly chosen = new Map<SeatedPlayer, AutomaticAction>();
  private turns = 0;
  private lastAnswer = '';

  constructor(
    private readonly hand: Hand,
    private readonly ids: HandIds,
    private readonly players: ReadonlyMap<number, SeatedPlayer>,
    private readonly host: HandHost,
    private readonly act: (action: Action) => void,
  ) {}

  /** The snapshot that names the turn must go out before anybody is asked. */
  open(): void {
    if (this.hand.turn === null) return;
    this.turns += 1;
    this.turn = {
      player: this.players.get(this.hand.turn)!,
      turnId: `${this.ids.handId}-t${this.turns}`,
      startedAt: this.host.clock.now(),
      actions: this.hand.legalActions(this.hand.turn),
      request: 1,
      isSettled: false,
    };
  }

  /** `revealMs`: how long the players look at new cards before a bot may act. */
  ask(turn: Turn, revealMs: number): void {
    const { feed, next, random, script } = this.host;
    const { player } = turn;
    feed.announce({ kind: 'turnStarted', actorUserId: player.userId });
    if (player.bot) {
      const view = viewFrom(this.hand, player.seat);
      const action = decideAsBot(view, player, script, random);
      next.after(revealMs + timeToThink(view, action, random), () => this.act(action));
      return;
    }
    const settled = this.takeSettled(turn);
    if (settled) {
      this.settle(turn, settled);
      return;
    }
    this.send(turn);
    this.waitForAnswer(turn);
  }

  /** Asks once more: the player has come back to the table. */
  remind(userId: string): void {
    if (this.turn?.player.userId === userId && !this.turn.isSettled) this.send(this.turn);
  }

  answer(userId: string, requestId: string, action: Action | null): AnswerResult {
    const { turn } = this;
    if (requestId === this.lastAnswer) return 'repeated';
    if (turn?.player.userId !== userId || turn.isSettled || requestId !== getRequestId(turn)) return 'tooLate';
    if (!action || !this.hand.allows(action)) {
      turn.request += 1;
      this.send(turn);
      return 'notAllowed';
    }
    this.lastAnswer = requestId;
    turn.player.missedTurns = 0;
    this.host.next.cancel();
    this.act(action);
    return 'accepted';
  }

  /** For a player whose turn is still to come in this round: what could be chosen beforehand. */
  getPotentialActions(player: SeatedPlayer): TableAction[] | null {
    const seat = this.hand.seats.find((candidate) => candidate.seat === player.seat);
    if (this.hand.isBettingOver || !seat || this.turn?.player === player) return null;
    if (seat.hasActed && seat.bet === this.hand.currentBet) return null;
    return toTableActions(this.hand.legalActions(player.seat), this.host.settings.money);
  }

  /** False when it is too late to choose. Null takes a choice back. */
  choose(player: SeatedPlayer, action: AutomaticAction | null): boolean {
    if (!this.getPotentialActions(player)?.length) return false;
    if (action) this.chosen.set(player, action);
    else this.chosen.delete(player);
    return true;
  }

  /** A choice holds for one round of betting. */
  forgetChoices(): void {
    this.chosen.clear();
  }

  /** The player wants to leave: nobody waits for them any more. */
  giveUpFor(player: SeatedPlayer): void {
    const { turn } = this;
    if (turn?.player === player && !turn.isSettled) this.settle(turn, { type: 'fold' });
  }

  private settle(turn: Turn, action: Action): void {
    turn.isSettled = true;
    this.host.next.after(SETTLED_ACTION_MS, () => this.act(action));
  }

  /** Null when the player must be asked. */
  private takeSettled(turn: Turn): Action | null {
    if (turn.player.leaving) return { type: 'fold' };
    return turn.player.missedTurns >= MISSED_TURNS_LIMIT ? this.checkOrFold() : this.takeChosen(turn);
  }

  /** Used up, whether it fits or not. */
  private takeChosen({ player, actions }: Turn): Action | null {
    const chosen = this.chosen.get(player);
    if (!chosen) return null;
    this.chosen.delete(player);
    const round = { roomId: this.host.settings.roomId, ...this.ids, roundName: this.hand.street };
    this.host.feed.tell(player.userId, 'autoActionCancelled', round);
    return chooseAutomatically(chosen, actions);
  }

  private send(turn: Turn): void {
    const { feed, settings } = this.host;
    const { userId } = turn.player;
    feed.tell(userId, 'playerTurn', {
      roomId: settings.roomId,
      gameId: this.ids.gameId,
      handId: this.ids.handId,
      turnId: turn.turnId,
      actionRequestId: getRequestId(turn),
      playerId: userId,
      stateVersion: feed.stateVersion,
      availableActions: toTableActions(turn.actions, settings.money, TURN_MS),
      state: feed.describeAllCards(userId),
    });
  }

  private waitForAnswer({ player }: Turn): void {
    const { feed, next } = this.host;
    next.afterFullTime(TURN_MS - WARNING_MS, () => {
      feed.announce({ kind: 'timerWarning', actorUserId: player.userId });
      next.afterFullTime(WARNING_MS + GRACE_MS, () => this.timeOut(player));
    });
  }

  private timeOut(player: SeatedPlayer): void {
    player.missedTurns += 1;
    this.timedOut.add(player);
    this.act(this.checkOrFold());
  }

  private checkOrFold(): Action {
    return this.hand.allows({ type: 'check' }) ? { type: 'check' } : { type: 'fold' };
  }
}

function getRequestId({ turnId, request }: Turn): string {
  return `${turnId}-${request}`;
}
