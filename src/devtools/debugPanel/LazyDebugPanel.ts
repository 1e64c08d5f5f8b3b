import { lazyDialog } from '../../ui/lazyDialog';

/** What a table is given by a host that lets its record be looked at. */
export const LazyDebugPanel = lazyDialog(() => import('./DebugPanel'));
