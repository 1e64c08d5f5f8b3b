import { hasLeaveIntent, type Participation } from './participation';
import type { AssignmentStatus } from './QuickJoinPorts';
import type { QuickJoinAccount } from './QuickJoinAccount';

const DELIVERED_LIMIT = 128;

type Assignment = Participation & { status: AssignmentStatus; roomId: string };

/** The request has a table for the player to be shown. */
export function isAssignment(record: Participation): record is Assignment {
  const isAssigned = record.status === 'seating' || record.status === 'seated';
  const isLeaving = hasLeaveIntent(record) || record.finalLeaveConfirmed === true;
  return isAssigned && Boolean(record.roomId && record.quickJoinGroupId) && !isLeaving;
}

/** Reports each table of a request once, and brings the first table of a new request to the front. */
export class AssignmentReports {
  constructor(private readonly account: QuickJoinAccount) {}

  report(records: Participation[], { mayFocus }: { mayFocus: boolean }): void {
    const { live, ports } = this.account;
    for (const { requestId, roomId, status } of records.filter(isAssignment)) {
      const delivered = live.deliveredAssignments.get(requestId) ?? new Set();
      const key = JSON.stringify([status, roomId]);
      if (delivered.has(key)) continue;
      if (live.deliveredCount >= DELIVERED_LIMIT) {
        this.account.ledger.capacityExceeded = true;
        this.account.commit();
        return;
      }
      live.deliveredAssignments.set(requestId, delivered.add(key));
      const focus = mayFocus && live.focusActions.delete(requestId);
      ports.onAssignment(roomId, status, requestId, { focus });
    }
  }
}
