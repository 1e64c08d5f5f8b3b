import type { Dialect, Message } from './Dialect';

const table: readonly string[] = ['stateUpdate', 'gameplayEvent', 'activityMessage', 'setGameId', 'gameStarting'];
/** They say by themselves what they mean, or belong to another part of the server than the table. */
const apart: readonly string[] = [
  'walletBalanceUpdate',
  'ticketsUpdate',
  'cashRecoverySnapshot',
  'balanceUpdateResult',
  'sitSuccessful',
  'sitSuccessNextRound',
  'leaveSuccessful',
  'quickJoinUpdate',
  'rebuyOffer',
  'rebuyResult',
  'addonOffer',
  'addonResult',
  'tournamentEliminationStatus',
  'tournamentEnded',
];

/** Of what is said at one moment, neighbours change places where nothing depends on their order. */
export const neighbours: Dialect = {
  say: (messages) => {
    const said = [...messages];
    for (let index = 1; index < said.length; index += 1) {
      const [one, other] = [said[index - 1]!, said[index]!];
      if (!isOrderOpen(one, other)) continue;
      said.splice(index - 1, 2, other, one);
      index += 1;
    }
    return said;
  },
};

function isOrderOpen({ event: one }: Message, { event: other }: Message): boolean {
  if (one === other) return false;
  // Both name their hand, and the client knows it by now.
  if (one === 'gameplayEvent' && other === 'playerTurn') return true;
  return [one, other].every((event) => apart.includes(event) || table.includes(event)) && !areOfTable(one, other);
}

function areOfTable(...events: string[]): boolean {
  return events.every((event) => table.includes(event));
}
