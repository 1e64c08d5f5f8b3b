import type { PlayerTurnRecord } from '../../protocol/room';

export interface TurnPicturePlayer {
  readonly userId: string;
  readonly username: string;
  readonly balance: number;
  readonly bet: number;
  readonly cards: readonly string[];
  readonly hasFolded: boolean;
  readonly isActing: boolean;
  readonly positions: readonly Position[];
}

export type Position = 'D' | 'SB' | 'BB';

const bettingActions = ['bet', 'raise', 'call'];

/** The table at one turn of a hand, from the record of that turn alone. */
export function pictureTurn(turn: PlayerTurnRecord): TurnPicturePlayer[] {
  const { selectedAction, playerBalances = [], playerCurrentBets = [], playerCards = [] } = turn;
  return playerBalances.map(({ userId, username = '', amount }) => {
    const isActing = userId === turn.userId;
    const hasBet = isActing && bettingActions.includes(selectedAction.action);
    const currentBet = playerCurrentBets.find((bet) => bet.userId === userId)?.amount ?? 0;
    return {
      userId,
      username,
      balance: amount,
      bet: hasBet ? selectedAction.amount : currentBet,
      cards: playerCards.find((hand) => hand.userId === userId)?.cards ?? [],
      hasFolded: isActing && selectedAction.action === 'fold',
      isActing,
      positions: listPositions(turn, userId),
    };
  });
}

export function listPositions(turn: PlayerTurnRecord, userId: string): Position[] {
  const holders = { D: turn.dealerId, SB: turn.smallBlindId, BB: turn.bigBlindId };
  return (Object.keys(holders) as Position[]).filter((position) => holders[position] === userId);
}
