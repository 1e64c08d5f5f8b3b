/** Accounts to which the server shows all cards, once they have asked for it with a password. */
export interface DebugCardAccess {
  /** The link or the session is gone: nothing may be seen any more. */
  clearSession(): void;
  startAuthenticatedSession(): void;
  /** Switches the access off while the session token is still good. */
  endAuthenticatedSession(): Promise<unknown>;
  /** Does the same for somebody who can't wait for the answer. */
  handlePageExit(): void;

  /**
   * Whether a table may take what the server shows of the others' cards. Not when the access has ended: the server
   * may learn of it a moment later.
   */
  acceptsCards(): boolean;
  getSnapshot(): DebugCardAccessSnapshot;
  /** Returns what ends the subscription. */
  subscribe(listener: () => void): () => void;
  setPresentationEnabled(isEnabled: boolean): 'master_disabled' | 'unchanged' | 'changed';
  enableMasterAccess(password: string): Promise<unknown>;
  disableMasterAccess(): Promise<unknown>;
}

export interface DebugCardAccessSnapshot {
  readonly master: {
    readonly phase: 'hidden' | 'loading' | 'ready' | 'error';
    readonly eligible: boolean;
    readonly enabled: boolean;
    readonly operation: 'enable' | 'disable' | null;
    readonly error: 'unavailable' | 'denied' | null;
  };
  /** True only while `master.enabled`. */
  readonly presentationEnabled: boolean;
}

const hiddenSnapshot: DebugCardAccessSnapshot = Object.freeze({
  master: Object.freeze({ phase: 'hidden', eligible: false, enabled: false, operation: null, error: null }),
  presentationEnabled: false,
});

/** Nobody sees anything. */
export function createInertDebugCardAccess(): DebugCardAccess {
  return {
    clearSession: () => {},
    startAuthenticatedSession: () => {},
    endAuthenticatedSession: () => Promise.resolve(),
    handlePageExit: () => {},
    acceptsCards: () => true,
    getSnapshot: () => hiddenSnapshot,
    subscribe: () => () => {},
    setPresentationEnabled: () => 'master_disabled',
    enableMasterAccess: () => Promise.resolve(),
    disableMasterAccess: () => Promise.resolve(),
  };
}
