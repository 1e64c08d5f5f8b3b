import { gatherOperations } from '../../core/controller/gatherOperations';
import { DurableAdmissions } from './DurableAdmissions';
import { QuickJoinAccount } from './QuickJoinAccount';
import { QuickJoinAnswers } from './QuickJoinAnswers';
import type { QuickJoinPorts } from './QuickJoinPorts';
import { QuickJoinRecords } from './QuickJoinRecords';
import { QuickJoinRequests } from './QuickJoinRequests';
import { RecoveredSeats } from './RecoveredSeats';
import { ReentryOffers } from './ReentryOffers';
import { RoomExits } from './RoomExits';

export type CashQuickJoinController = ReturnType<typeof createCashQuickJoinController>;

/**
 * The client's memory of the account's quick joins: of money that may have left the wallet. Every change is written
 * to the journal; whatever moves money is written before it is sent.
 */
export function createCashQuickJoinController(ports: QuickJoinPorts) {
  const account = new QuickJoinAccount(ports);
  const requests = new QuickJoinRequests(account);
  const answers = new QuickJoinAnswers(account);
  return gatherOperations(
    [
      account,
      requests,
      answers,
      new QuickJoinRecords(account),
      new RoomExits(account),
      new ReentryOffers(account),
      new DurableAdmissions(account),
      new RecoveredSeats(account),
    ],
    {
      /** The server's list. True when it was valid and is journalled. */
      handleSnapshot: (data: unknown): boolean => {
        const isApplied = answers.handleSnapshot(data);
        requests.repeatLostCancellations();
        return isApplied;
      },
    },
  );
}
