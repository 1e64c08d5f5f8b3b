import type { Query, QueryClient } from '@tanstack/react-query';
import { isRecord, toText } from '../../../protocol/values';
import { tournamentScheduleQueryKey } from '../../schedule/scheduleKeys';
import type { DeniedTournaments } from '../knowledge/accessDenial';
import { historyQueryKey, tournamentHistoryQueryKey } from '../server/accessQueries';
import { redactDeniedTournaments } from './redactTournament';

/** Takes what only players with access may see out of all that the page has loaded of tournaments. */
export function redactTournamentQueries(queryClient: QueryClient, denied: DeniedTournaments): void {
  const interrupted = [
    ...interruptQueries(queryClient, tournamentScheduleQueryKey),
    ...interruptQueries(queryClient, tournamentHistoryQueryKey),
  ];
  const about = queryClient.getQueryCache().findAll({ queryKey: historyQueryKey, predicate: isAbout(denied) });
  for (const { queryKey } of about) {
    void queryClient.cancelQueries({ queryKey, exact: true });
    queryClient.removeQueries({ queryKey, exact: true });
  }
  // Thousands of cash hands may lie beside the past tournaments, and none of them tells of one.
  for (const queryKey of [tournamentScheduleQueryKey, tournamentHistoryQueryKey]) {
    for (const query of queryClient.getQueryCache().findAll({ queryKey })) {
      const { data, dataUpdatedAt } = query.state;
      const redacted = redactDeniedTournaments(data, denied);
      if (redacted !== data) queryClient.setQueryData(query.queryKey, redacted, { updatedAt: dataUpdatedAt });
    }
  }
  askAgain(queryClient, interrupted);
}

/** What is on its way may have been written when the player still had access. */
function interruptQueries(queryClient: QueryClient, queryKey: readonly unknown[]): Query[] {
  const running = queryClient.getQueryCache().findAll({ queryKey, fetchStatus: 'fetching' });
  if (running.length > 0) void queryClient.cancelQueries({ queryKey });
  return running;
}

/** Later, and once for all: the server may refuse many tournaments one after the other. */
function askAgain(queryClient: QueryClient, interrupted: Query[]): void {
  if (interrupted.length === 0) return;
  setTimeout(() => {
    void queryClient.invalidateQueries({ predicate: (query) => interrupted.includes(query) });
  });
}

function isAbout(denied: DeniedTournaments): (query: Query) => boolean {
  return ({ queryKey }) => queryKey.some((part) => isRecord(part) && denied.has(toText(part.tournamentGameId) ?? ''));
}
