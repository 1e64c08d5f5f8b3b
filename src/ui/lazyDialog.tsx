import { Suspense, type ReactNode } from 'react';
import { DialogFailure } from './DialogFailure';
import { lazyPart } from './lazyPart';
import type { PartModule } from './PartLoader';
import { PartToCome } from './PartToCome';

interface DialogProps {
  open?: boolean;
  onClose: () => void;
}

/** A dialog in a module of its own. */
export function lazyDialog<Props extends DialogProps>(
  importModule: () => Promise<PartModule<Props>>,
): (props: Props) => ReactNode {
  const Content = lazyPart<Props>(importModule, DialogFailure);
  return (props) => (
    <Suspense fallback={props.open !== false && <PartToCome />}>
      <Content {...props} />
    </Suspense>
  );
}
