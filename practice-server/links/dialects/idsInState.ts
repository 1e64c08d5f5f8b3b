import { changeState, leaveOut, sayEach } from './Dialect';

const ids = ['roomId', 'gameId', 'handId', 'tournamentGameId', 'tournamentId'];
const numbers = ['stateVersion', 'seq', 'lastAppliedGameplaySequence', 'serverTime'];
const snapshots: readonly string[] = ['joinSuccessful', 'joinInClient', 'stateUpdate'];

/** A snapshot says which table it is, and which of its snapshots, only in the table's state. */
export const idsInState = sayEach(({ data, event }) => {
  // A lobby's answer to a join has no table.
  if (!snapshots.includes(event) || !data.handId) return data;
  const head = Object.fromEntries([...ids, ...numbers].flatMap((name) => (name in data ? [[name, data[name]]] : [])));
  return leaveOut(
    changeState(data, (state) => ({ ...state, ...head })),
    Object.keys(head),
  );
});
