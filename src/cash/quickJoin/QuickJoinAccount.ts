import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';
import { NOT_RECEIVED } from '../unanswered/patience';
import { LiveRequests } from './LiveRequests';
import { isOwned, isUncertain, type Participation } from './participation';
import { describeAccount, describeView } from './publishedState';
import { QuickJoinJournal } from './QuickJoinJournal';
import { QuickJoinLedger } from './QuickJoinLedger';
import type { QuickJoinPorts } from './QuickJoinPorts';
import { StatusProbes } from './StatusProbes';

/** Troubles that pass. Those that stay are told by the journal and the ledger themselves. */
type PassingError = 'recoveryStorageUnavailable' | 'ownershipUnconfirmed' | 'invalidOwnershipSnapshot';

/**
 * The signed-in account's quick joins: the ledger, whether it is safely written down, and who is told of changes.
 * All that changes records works on it.
 */
export class QuickJoinAccount {
  ledger = new QuickJoinLedger('');
  isAuthenticated = false;
  /** A complete list from the server has been applied since the sign-in. */
  isInventoryComplete = false;
  /** What the ledger says is not written down. */
  hasWriteFault = false;
  passingError: PassingError | undefined;
  readonly live: LiveRequests;
  readonly probes: StatusProbes;
  private readonly journal: QuickJoinJournal;
  /** Exits that count once they are written down. */
  private unannouncedExits: Participation[] = [];
  private publishedView = '';
  private publishedAccount = '';

  constructor(readonly ports: QuickJoinPorts) {
    this.live = new LiveRequests(() => ports.now());
    this.journal = new QuickJoinJournal(ports.storage);
    this.probes = new StatusProbes({
      now: () => ports.now(),
      send: (lookup) => ports.send('quickJoinStatus', lookup),
    });
  }

  /** Opens the account's session and asks the server for its list. */
  readonly authenticate = (accountId: string): void => {
    if (!accountId) return;
    const isOther = accountId !== this.ledger.accountId;
    if (isOther || !this.isAuthenticated) {
      this.live.startSession();
      this.probes.startSession();
      this.isInventoryComplete = false;
    }
    if (isOther) this.open(accountId);
    this.isAuthenticated = true;
    this.publish({ isForced: true });
    this.requestStatus();
  };

  /** The link is gone: funding is blocked until the next sign-in's list. */
  readonly disconnect = (): void => {
    this.isAuthenticated = false;
    this.isInventoryComplete = false;
    this.live.endLink();
    this.probes.endLink();
    this.publish();
  };

  /** False: nothing may be written, and nothing that must be written may happen. */
  get isJournalReadable(): boolean {
    return this.journal.isReadable;
  }

  /** Whether the records are complete and written down, whatever they say. */
  get isSound(): boolean {
    return this.isJournalReadable && !this.hasWriteFault && !this.ledger.capacityExceeded;
  }

  get recoveryError(): string | undefined {
    if (!this.isJournalReadable) return 'recoveryStorageCorrupt';
    return this.ledger.capacityExceeded ? 'recoveryCapacityExceeded' : this.passingError;
  }

  /** While true, no new buy-in may start: no complete list has come yet, or some request's outcome is unknown. */
  readonly hasAccountUncertainty = (): boolean => {
    if (!this.isInventoryComplete || !this.isSound || this.passingError) return true;
    return this.ledger.participations.some(isUncertain);
  };

  /** Asks how a request, a pool or, with neither, the account stands. False: asked too often, or not sent. */
  readonly requestStatus = (requestId?: string, quickJoinGroupId?: string, { userInitiated = false } = {}): boolean => {
    const groupId = quickJoinGroupId || this.ledger.findByRequest(requestId)?.quickJoinGroupId;
    const lookup = groupId
      ? { ...(requestId && { requestId }), quickJoinGroupId: groupId }
      : { allPools: true as const };
    const isSent = this.probes.ask(lookup, { isUserInitiated: userInitiated, isOnline: this.isAuthenticated });
    if (userInitiated) this.publish();
    return isSent;
  };

  /** For each heartbeat: asks for the account's list while anything is open that no other way will settle. */
  readonly requestOpenStatus = (): void => {
    const isWaiting = (record: Participation): boolean => isOwned(record) && record.status !== 'seated';
    const open = this.ledger.participations.filter((record) => isWaiting(record) || isUncertain(record));
    const isOpen = open.some(({ requestId }) => !this.live.mayBeRepeated(requestId));
    if (isOpen || !this.isInventoryComplete || !this.isSound || this.passingError) this.requestStatus();
  };

  /** Asks about each of the requests that are open, but for those that the list has just named. */
  requestEachOpenStatus(listed: ReadonlySet<string | undefined>): void {
    for (const { quickJoinGroupId, requestId } of this.ledger.uncertainParticipations) {
      if (!requestId || !quickJoinGroupId || listed.has(requestId)) continue;
      if (!this.live.mayBeRepeated(requestId)) this.requestStatus(requestId, quickJoinGroupId);
    }
  }

  /** Changes have been made to the ledger. They count even when they can't be written down; false then. */
  commit(): boolean {
    this.forget(this.ledger.tidy());
    const isWritten = this.write(this.ledger);
    const exits = isWritten ? this.unannouncedExits.splice(0) : [];
    this.publish();
    for (const { requestId, roomId } of exits) this.ports.onExit(roomId!, requestId);
    return isWritten;
  }

  /** Takes over a changed copy of the ledger, but only when it could be written down first. */
  adopt(ledger: QuickJoinLedger): boolean {
    const dropped = ledger.tidy();
    if (!this.write(ledger)) return false;
    this.ledger = ledger;
    this.forget(dropped);
    return true;
  }

  /** The request is finished: late messages won't revive it. If it never reached the server, the player is told. */
  retire(record: Participation): void {
    const isNews = !this.ledger.retiredRequestIds.has(record.requestId);
    // The server says the same of lost requests that were for something else.
    const isApproved = record.approvedBuyInAmount !== undefined;
    this.ledger.retire(record);
    this.live.forget(record.requestId);
    if (isNews && isApproved && record.reason === NOT_RECEIVED) this.ports.onLost(record);
  }

  announceExitOnceWritten(record: Participation): void {
    this.unannouncedExits.push(record);
  }

  getView(): QuickJoinParticipation | null {
    return describeView(this.ledger, { recoveryError: this.recoveryError, hasWriteFault: this.hasWriteFault });
  }

  readonly getAccountState = (): CashQuickJoinAccountState =>
    describeAccount(this.ledger, {
      inventoryComplete: this.isInventoryComplete,
      fundingBlocked: !this.isAuthenticated || this.hasAccountUncertainty(),
      recoveryError: this.recoveryError,
      statusCheck: this.probes.statusCheck,
      deferredLeaves: this.live.deferredLeaves,
    });

  /** Tells only what has changed. A listener may change the account again, so each state is read when it is told. */
  publish({ isForced = false } = {}): void {
    const view = this.getView();
    const viewText = JSON.stringify(view);
    if (isForced || viewText !== this.publishedView) {
      this.publishedView = viewText;
      this.ports.onChange(view);
    }
    const account = this.getAccountState();
    const accountText = JSON.stringify(account);
    if (isForced || accountText !== this.publishedAccount) {
      this.publishedAccount = accountText;
      this.ports.onAccountChange(account);
    }
  }

  private open(accountId: string): void {
    this.live.durableApprovals.clear();
    this.unannouncedExits = [];
    this.passingError = undefined;
    this.ledger = this.journal.open(accountId);
    // An earlier form of the journal is written anew.
    this.hasWriteFault = this.isJournalReadable && !this.journal.write(this.ledger);
  }

  private write(ledger: QuickJoinLedger): boolean {
    const isWritten = this.journal.write(ledger);
    this.hasWriteFault = !isWritten;
    if (isWritten && this.passingError === 'recoveryStorageUnavailable') this.passingError = undefined;
    return isWritten;
  }

  private forget(dropped: Participation[]): void {
    for (const { requestId } of dropped) {
      this.live.forget(requestId);
      this.unannouncedExits = this.unannouncedExits.filter((exit) => exit.requestId !== requestId);
    }
  }
}
