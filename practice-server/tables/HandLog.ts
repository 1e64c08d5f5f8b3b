import type { PlayerTurnRecord } from '../../src/protocol/room';
import { formatDuration } from '../ground/clock';
import { toAmount, type Money } from '../ground/money';
import type { Action, LegalAction } from '../poker/bettingRound';
import { describeAction, toTableActions } from './actionsOnWire';
import { getPotTotal, type HandPicture } from './HandPicture';
import type { SeatedPlayer } from './SeatedPlayer';

interface LogEntry {
  readonly time: number;
  readonly player: SeatedPlayer;
  readonly action: Action;
  readonly actions: readonly LegalAction[];
  /** How the table stood when the player acted. */
  readonly picture: HandPicture;
}

/** Who did what in a hand, for the hand results and the players' history. */
export class HandLog {
  readonly entries: LogEntry[] = [];

  constructor(
    readonly startedAt: number,
    private readonly money: Money,
  ) {}

  add(entry: LogEntry): void {
    this.entries.push(entry);
  }

  /** `positions`: the ids of the dealer and the blinds. `getCards`: what this viewer may see of a player's hand. */
  describe(
    players: ReadonlyMap<number, SeatedPlayer>,
    positions: Pick<PlayerTurnRecord, 'dealerId' | 'smallBlindId' | 'bigBlindId'>,
    getCards: (seat: number) => string[] | null,
  ): PlayerTurnRecord[] {
    const { money } = this;
    return this.entries.map(({ time, player, action, actions, picture }) => {
      const seats = picture.seats.map(({ seat, stack, bet }) => {
        const { userId, username } = players.get(seat)!;
        return { seat, stack, bet, userId, username };
      });
      return {
        ...positions,
        // Readable as it stands, and right in every time zone.
        time: formatDuration(time - this.startedAt),
        roundName: picture.street,
        userId: player.userId,
        username: player.username,
        selectedAction: describeAction(action, actions, money),
        availableActions: toTableActions(actions, money),
        pot: toAmount(getPotTotal(picture), money),
        communityCards: [...picture.board],
        playerBalances: seats.map(({ userId, username, stack }) => ({
          userId,
          username,
          amount: toAmount(stack, money),
        })),
        playerCurrentBets: seats.map(({ userId, bet }) => ({ userId, amount: toAmount(bet, money) })),
        playerCards: seats.map(({ userId, seat }) => ({ userId, cards: getCards(seat) })),
      };
    });
  }
}
