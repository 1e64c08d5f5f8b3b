import type { DebugCardAccess, DebugCardAccessSnapshot } from '../../core/controller/debugCardAccess';
import { Store } from '../../store/Store';
import {
  DebugCardAccessRequestError,
  fetchDebugCardAccessStatus,
  requestDebugCardAccessDisable,
  requestDebugCardAccessEnable,
  type DebugCardAccessStatus,
} from './debugCardRequests';

type Master = DebugCardAccessSnapshot['master'];

export interface DebugCardAccessDependencies {
  /** Another one for every link, and empty without one. */
  getSocketId(): string;
  /** Takes the debug cards away from every table. */
  revokeVisibility(): void;
  /** Switches the access off with a request that outlives the page. */
  disableKeepalive(): void;
  requestStatus?(request: { signal: AbortSignal }): Promise<DebugCardAccessStatus>;
  enableAccess?(request: { password: string }): Promise<DebugCardAccessStatus>;
  disableAccess?(): Promise<DebugCardAccessStatus>;
}

/** One sign-in on one link. What is answered to a former one counts no more. */
interface AccessSession {
  readonly generation: number;
  readonly socketId: string;
}

const nothing = { eligible: false, enabled: false, operation: null, error: null } as const;
const hidden: Master = Object.freeze({ phase: 'hidden', ...nothing });
const loading: Master = Object.freeze({ phase: 'loading', ...nothing });
const failed: Master = Object.freeze({ phase: 'error', ...nothing, error: 'unavailable' });

/**
 * Some accounts may see all cards at their tables, once they have asked for it with a password. This access is off
 * at the beginning and at the end of every session, whatever the server remembers.
 */
export class DebugCardAccessController extends Store<DebugCardAccessSnapshot> implements DebugCardAccess {
  private readonly dependencies: Required<DebugCardAccessDependencies>;
  private session: AccessSession = { generation: 0, socketId: '' };
  private statusRequest: AbortController | null = null;
  /** Changes go to the server one at a time. */
  private mutationTail: Promise<void> = Promise.resolve();
  private pendingMutationCount = 0;
  private sessionEnd: Promise<void> | null = null;
  private pageExitHandled = false;
  /** It was on, and the player hasn't asked for it since. */
  private hasEnded = false;

  constructor(dependencies: DebugCardAccessDependencies) {
    super(createSnapshot(hidden, false));
    this.dependencies = {
      requestStatus: fetchDebugCardAccessStatus,
      enableAccess: requestDebugCardAccessEnable,
      disableAccess: requestDebugCardAccessDisable,
      ...dependencies,
    };
  }

  /** The server may show cards before it has answered the password. */
  readonly acceptsCards = (): boolean => {
    const { enabled, operation } = this.state.master;
    return enabled || operation === 'enable' || !this.hasEnded;
  };

  readonly getSnapshot = this.getState;

  // The session

  readonly startAuthenticatedSession = async (): Promise<void> => {
    const session = this.changeSession(this.dependencies.getSocketId());
    this.sessionEnd = null;
    this.pageExitHandled = false;
    this.withdraw(loading);

    // The end of the former session may still be switching its access off.
    await this.mutationTail;
    if (!this.isCurrent(session)) return;
    const statusRequest = new AbortController();
    this.statusRequest = statusRequest;
    await this.switchOffAtStart(() => !statusRequest.signal.aborted && this.isCurrent(session), statusRequest.signal);
    if (this.statusRequest === statusRequest) this.statusRequest = null;
  };

  readonly clearSession = (): void => {
    this.changeSession('');
    this.withdraw(hidden);
  };

  readonly endAuthenticatedSession = (): Promise<void> => {
    this.sessionEnd ??= this.endSession();
    return this.sessionEnd;
  };

  readonly handlePageExit = (): void => {
    if (this.pageExitHandled) return;
    this.pageExitHandled = true;
    const { disableKeepalive } = this.dependencies;
    disableKeepalive();
    const hasPendingMutations = this.pendingMutationCount > 0;
    this.changeSession(this.session.socketId);
    this.withdraw(hidden);
    // An "enable" that is still on its way must not have the last word.
    if (hasPendingMutations) void this.enqueueMutation(async () => disableKeepalive());
  };

  // What the player does

  readonly setPresentationEnabled = (isEnabled: boolean): 'master_disabled' | 'unchanged' | 'changed' => {
    const { master, presentationEnabled } = this.state;
    if (isEnabled && !(isIdle(master) && master.enabled)) return 'master_disabled';
    if (presentationEnabled === isEnabled) return 'unchanged';
    this.publish(master, isEnabled);
    return 'changed';
  };

  readonly enableMasterAccess = async (password: string): Promise<void> => {
    const { master } = this.state;
    if (!isIdle(master) || master.enabled) return;
    this.publish({ ...master, operation: 'enable', error: null }, false);
    await this.changeAccess(master, () => this.dependencies.enableAccess({ password }));
  };

  readonly disableMasterAccess = async (): Promise<void> => {
    const { master } = this.state;
    if (!isIdle(master) || !master.enabled) return;
    this.withdraw({ ...master, enabled: false, operation: 'disable', error: null });
    await this.changeAccess(master, this.dependencies.disableAccess);
  };

  private async switchOffAtStart(counts: () => boolean, signal: AbortSignal): Promise<void> {
    const { requestStatus, disableAccess } = this.dependencies;
    const status = await requestStatus({ signal }).catch(() => null);
    if (!counts()) return;
    if (status && !status.eligible) {
      this.hasEnded = false;
      this.apply(status);
      return;
    }

    const answer = await this.enqueueMutation(disableAccess).catch(() => null);
    if (!counts()) return;
    if (answer && !answer.enabled) {
      this.apply(answer);
      return;
    }
    const known = status ?? answer;
    this.withdraw(known ? { ...failed, phase: 'ready', eligible: known.eligible } : failed);
  }

  private async endSession(): Promise<void> {
    const { disableAccess, disableKeepalive } = this.dependencies;
    const { generation } = this.changeSession(this.session.socketId);
    this.withdraw(hidden);
    await this.enqueueMutation(async () => {
      const answer = await disableAccess().catch(() => null);
      if (answer?.enabled !== false) disableKeepalive();
    });
    if (this.session.generation === generation) this.session = { generation, socketId: '' };
  }

  /** A change that fails leaves the access as it was before. */
  private async changeAccess(before: Master, request: () => Promise<DebugCardAccessStatus>): Promise<void> {
    const { session } = this;
    const outcome = await this.enqueueMutation(request).catch(toFailure);
    if (!this.isCurrent(session)) return;
    if (typeof outcome !== 'string') {
      this.apply(outcome);
      return;
    }
    this.publish({ ...before, operation: null, error: outcome }, false);
  }

  private apply({ eligible, enabled }: DebugCardAccessStatus): void {
    const master: Master = { phase: 'ready', eligible, enabled: eligible && enabled, operation: null, error: null };
    if (master.enabled) this.publish(master, false);
    else this.withdraw(master);
  }

  /** Whatever was asked for the former session is void from here on. */
  private changeSession(socketId: string): AccessSession {
    this.statusRequest?.abort();
    this.session = { generation: this.session.generation + 1, socketId };
    return this.session;
  }

  private isCurrent({ generation, socketId }: AccessSession): boolean {
    const isSameSession = generation === this.session.generation && socketId === this.session.socketId;
    return isSameSession && socketId !== '' && socketId === this.dependencies.getSocketId();
  }

  private enqueueMutation<T>(task: () => Promise<T>): Promise<T> {
    this.pendingMutationCount += 1;
    const outcome = this.mutationTail.then(task);
    const settle = (): void => {
      this.pendingMutationCount -= 1;
    };
    this.mutationTail = outcome.then(settle, settle);
    return outcome;
  }

  private withdraw(master: Master): void {
    this.hasEnded ||= this.state.master.enabled;
    this.dependencies.revokeVisibility();
    this.publish(master, false);
  }

  private publish(master: Master, isPresented: boolean): void {
    this.replace(createSnapshot(master, isPresented));
  }
}

function createSnapshot(master: Master, isPresented: boolean): DebugCardAccessSnapshot {
  return Object.freeze({ master: Object.freeze(master), presentationEnabled: master.enabled && isPresented });
}

function isIdle({ phase, eligible, operation }: Master): boolean {
  return phase === 'ready' && eligible && operation === null;
}

function toFailure(error: unknown): 'denied' | 'unavailable' {
  return error instanceof DebugCardAccessRequestError && error.kind === 'denied' ? 'denied' : 'unavailable';
}
