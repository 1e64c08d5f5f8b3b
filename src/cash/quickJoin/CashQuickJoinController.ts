import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import type { PoolTable } from '../vocabulary/quickJoinRules';
import { DurableAdmissions } from './DurableAdmissions';
import type { Participation } from './participation';
import { copyParticipation } from './publishedState';
import { QuickJoinAccount } from './QuickJoinAccount';
import { QuickJoinAnswers } from './QuickJoinAnswers';
import type { QuickJoinPorts } from './QuickJoinPorts';
import { QuickJoinRequests } from './QuickJoinRequests';
import type {
  QuickJoinRecoveryStats,
  QuickJoinStartOptions,
  QuickJoinStore,
  ReplayableApproval,
  SeatAssignment,
} from './QuickJoinStore';
import { RecoveredSeats } from './RecoveredSeats';
import { ReentryOffers } from './ReentryOffers';
import { RoomExits } from './RoomExits';

/** The store in front; each concern has a class of its own behind it, and they share the account. */
export class CashQuickJoinController implements QuickJoinStore {
  private readonly account: QuickJoinAccount;
  private readonly requests: QuickJoinRequests;
  private readonly answers: QuickJoinAnswers;
  private readonly exits: RoomExits;
  private readonly reentryOffers: ReentryOffers;
  private readonly admissions: DurableAdmissions;
  private readonly recoveredSeats: RecoveredSeats;

  constructor(ports: QuickJoinPorts) {
    this.account = new QuickJoinAccount(ports);
    this.requests = new QuickJoinRequests(this.account);
    this.answers = new QuickJoinAnswers(this.account);
    this.exits = new RoomExits(this.account);
    this.reentryOffers = new ReentryOffers(this.account);
    this.admissions = new DurableAdmissions(this.account);
    this.recoveredSeats = new RecoveredSeats(this.account);
  }

  authenticate(accountId: string): void {
    if (accountId) this.account.authenticate(accountId);
  }

  disconnect(): void {
    this.account.disconnect();
  }

  start(table: PoolTable, amount: number, options: QuickJoinStartOptions): boolean {
    return this.requests.start(table, amount, options);
  }

  cancel(requestId?: string, quickJoinGroupId?: string): boolean {
    return this.requests.cancel(requestId, quickJoinGroupId);
  }

  requestStatus(requestId?: string, quickJoinGroupId?: string, options: { userInitiated?: boolean } = {}): boolean {
    return this.account.requestStatus(requestId, quickJoinGroupId, options.userInitiated);
  }

  requestOpenStatus(): void {
    this.account.requestOpenStatus();
  }

  handleUpdate(data: unknown): boolean {
    return this.answers.handleUpdate(data);
  }

  handleSnapshot(data: unknown): boolean {
    const isApplied = this.answers.handleSnapshot(data);
    this.requests.repeatLostCancellations();
    return isApplied;
  }

  handleSitFailure(data: unknown): void {
    this.reentryOffers.handleSitFailure(data);
  }

  getState(requestId?: string): QuickJoinParticipation | null {
    return requestId === undefined ? this.account.getView() : this.getByRequestId(requestId);
  }

  getAccountState(): CashQuickJoinAccountState {
    return this.account.getAccountState();
  }

  getByRequestId(requestId: string): QuickJoinParticipation | null {
    return copyOrNull(this.account.ledger.findByRequest(requestId));
  }

  getByGroupId(quickJoinGroupId: string): QuickJoinParticipation | null {
    return copyOrNull(this.account.ledger.findByGroup(quickJoinGroupId));
  }

  getByRoomId(roomId: string): QuickJoinParticipation | null {
    return copyOrNull(this.account.ledger.findByRoom(roomId));
  }

  hasAccountUncertainty(): boolean {
    return this.account.hasUncertainty();
  }

  getRecoveryStats(): QuickJoinRecoveryStats {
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
  }

  beginRoomLeave(roomId: string, requestId?: string): string | null {
    return this.exits.begin(roomId, requestId);
  }

  observeFinalRoomLeave(acknowledgement: unknown): boolean {
    return this.exits.observeFinalLeave(acknowledgement);
  }

  hasCompletedRoomExit(roomId: string): boolean {
    return this.exits.hasCompleted(roomId);
  }

  dismissReentry(requestId: string, quickJoinGroupId: string): boolean {
    return this.reentryOffers.dismiss(requestId, quickJoinGroupId);
  }

  markRejectedReentryRoomClosed(requestId: string, roomId: string): boolean {
    return this.reentryOffers.markRoomClosed(requestId, roomId);
  }

  hasClosedRejectedReentryRoom(roomId: string): boolean {
    return this.reentryOffers.hasClosedRoom(roomId);
  }

  getDurableApproval(requestId: string): ReplayableApproval | null {
    return this.requests.getReplayable(requestId);
  }

  retryDurableApproval(requestId: string, scope: string): boolean {
    return this.requests.replay(requestId, scope);
  }

  applyDurableAdmission(record: CashRecoveryRecord): boolean {
    return this.admissions.apply(record);
  }

  observeRecoveryAssignment(assignment: SeatAssignment): boolean {
    return this.recoveredSeats.observe(assignment);
  }

  resolveUnclassifiedCashRecovery(roomId: string): boolean {
    return this.recoveredSeats.resolveUnclassified(roomId);
  }

  bindDurableRecoveryRoom(roomId: string, cashParticipationId: string): boolean {
    return this.recoveredSeats.bind(roomId, cashParticipationId);
  }
}

function copyOrNull(record: Participation | undefined): QuickJoinParticipation | null {
  return record ? copyParticipation(record) : null;
}
