import { use, useEffect, type ComponentType, type ReactNode } from 'react';
import { PartBoundary } from './PartBoundary';
import { PartFailure, type FailureProps } from './PartFailure';
import { PartLoader, type PartModule } from './PartLoader';
import { useStore } from './useStore';

/** Nobody at a table should have to press a button when the network is back. */
const RETRY_MS = 10_000;

export interface LazyPart<Props> {
  (props: Props): ReactNode;
  /** Fetches it before it is shown. */
  preload: () => void;
  /** It is shown, but hasn't come yet. Who presses its button once more then doesn't mean to close it. */
  isAwaited: () => boolean;
}

/**
 * A screen, a dialog or any other part in a module of its own, fetched when it is first shown; the nearest `Suspense`
 * holds its place until then. One that can't be fetched or drawn takes nothing else along: `Failure` stands in its
 * place, with a way to try again. A part that is here already is drawn at once.
 */
export function lazyPart<Props extends object>(
  importModule: () => Promise<PartModule<Props>>,
  Failure: ComponentType<Props & FailureProps> = PartFailure,
): LazyPart<Props> {
  const loader = new PartLoader(importModule);

  function Part(props: Props) {
    const { Content, hasFailed } = useStore(loader);
    use(loader.load());
    if (hasFailed || !Content) return <MissingPart {...props} />;
    return (
      <PartBoundary renderFailure={(tryAgain) => <Failure {...props} tryAgain={tryAgain} />}>
        <Content {...props} />
      </PartBoundary>
    );
  }

  function MissingPart(props: Props) {
    const { isTrying } = useStore(loader);
    useEffect(() => {
      const retry = setInterval(loader.tryAgain, RETRY_MS);
      return () => {
        clearInterval(retry);
        loader.forgetFailure();
      };
    }, []);
    return <Failure {...props} tryAgain={loader.tryAgain} isTrying={isTrying} />;
  }

  return Object.assign(Part, { preload: loader.preload, isAwaited: loader.isAwaited });
}
