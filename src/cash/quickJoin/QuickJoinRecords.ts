import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { Participation } from './participation';
import { copyParticipation } from './publishedState';
import type { QuickJoinAccount } from './QuickJoinAccount';

/** The account's requests, for whoever asks. Everything handed out is a copy. */
export class QuickJoinRecords {
  constructor(private readonly account: QuickJoinAccount) {}

  /** The request that the player cares about most, as shown to him; or the record of the given request. */
  readonly getState = (requestId?: string): QuickJoinParticipation | null =>
    requestId === undefined ? this.account.getView() : this.getByRequestId(requestId);

  readonly getByRequestId = (requestId: string): QuickJoinParticipation | null =>
    copyOrNull(this.account.ledger.findByRequest(requestId));

  /** The request that holds the pool, else the pool's latest. */
  readonly getByGroupId = (quickJoinGroupId: string): QuickJoinParticipation | null =>
    copyOrNull(this.account.ledger.findByGroup(quickJoinGroupId));

  /** The request that holds the seat at the table, else one whose outcome is open, else the latest. */
  readonly getByRoomId = (roomId: string): QuickJoinParticipation | null =>
    copyOrNull(this.account.ledger.findByRoom(roomId));

  /** How full the bounded memories are. */
  readonly getRecoveryStats = () => {
    const { ledger, live, probes } = this.account;
    return {
      records: ledger.participations.length,
      activeGroups: ledger.activeByGroup.size,
      unknownOwners: ledger.uncertainParticipations.length,
      completedRequests: ledger.retiredRequestIds.size,
      exitIntents: ledger.exitingParticipations.size,
      deliveredAssignments: live.deliveredCount,
      firstSendAcknowledgements: live.freshFirstSends.size,
      statusProbes: probes.count,
      submittedIdFilterWords: ledger.submittedIds.wordCount,
      capacityExceeded: ledger.capacityExceeded,
    };
  };
}

function copyOrNull(record: Participation | undefined): QuickJoinParticipation | null {
  return record ? copyParticipation(record) : null;
}
