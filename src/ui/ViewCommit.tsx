import { useLayoutEffect, useReducer, useRef, useSyncExternalStore, type ReactNode } from 'react';

/** A store whose changes carry callbacks that wait until the change has been drawn. */
export interface CommittedStore {
  subscribe(listener: () => void): () => void;
  /** Another one after each change. */
  getRevision(): number;
  /** Announces a view; from then on the store leaves its callbacks to `runCallbacks`. */
  attachView(): () => void;
  runCallbacks(): void;
}

/** The view library refuses a longer row of changes of which each is made while the last one is being drawn. */
const LONGEST_CHAIN = 20;

/**
 * Stands around all views of a store and tells it when they have drawn a change. They are drawn together with this
 * component, and its layout effect comes after those of everything inside it.
 */
export function ViewCommit({ store, children }: { store: CommittedStore; children: ReactNode }) {
  const revision = useSyncExternalStore(store.subscribe, store.getRevision);
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const chain = useRef(0);

  const endChain = (): void => {
    const wasCut = chain.current >= LONGEST_CHAIN;
    chain.current = 0;
    if (wasCut) drawAgain();
  };

  useLayoutEffect(() => store.attachView(), [store]);

  useLayoutEffect(() => {
    // A view has changed the state while it was being drawn: that change's own drawing brings the callbacks.
    if (store.getRevision() !== revision) return;
    if (chain.current === 0) queueMicrotask(endChain);
    chain.current += 1;
    if (chain.current < LONGEST_CHAIN) store.runCallbacks();
  });

  return children;
}
