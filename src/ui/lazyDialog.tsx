import { Suspense, type ReactNode } from 'react';
import { DialogFailure } from './DialogFailure';
import { lazyPart, type LazyPart } from './lazyPart';
import type { PartModule } from './PartLoader';
import { PartToCome } from './PartToCome';

interface DialogProps {
  open?: boolean;
  onClose: () => void;
}

/** A dialog in a module of its own. */
export function lazyDialog<Props extends DialogProps>(importModule: () => Promise<PartModule<Props>>): LazyPart<Props> {
  const Content = lazyPart<Props>(importModule, DialogFailure);
  const LazyDialog = (props: Props): ReactNode => (
    <Suspense fallback={props.open !== false && <PartToCome />}>
      <Content {...props} />
    </Suspense>
  );
  return Object.assign(LazyDialog, { preload: Content.preload, isAwaited: Content.isAwaited });
}
