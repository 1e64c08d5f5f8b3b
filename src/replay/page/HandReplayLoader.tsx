/*
 * Runs the load in an effect and draws one of three screens from its state. A loaded replay is
 * drawn inside an error boundary and a Suspense boundary, because the table's code comes through a
 * dynamic import that may still be pending. Load failures are reported by the hook, render
 * failures by the boundary, and success by a component that sits beside the table.
 */
import { Suspense, use, useEffect, useState } from 'react';
import type { HandReplayGameRoomAdapterProps } from '../HandReplayGameRoomAdapter';
import { HandReplayErrorBoundary } from './HandReplayErrorBoundary';
import { HandReplayStatusScreen } from './HandReplayStatusScreen';
import { describeHandReplayLoadError, ignoreFailure, loadHandReplay, type LoadedHandReplay } from './loadHandReplay';
import type { HandReplayFailure, ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

type LoaderState =
  | { status: 'loading' }
  | ({ status: 'ready' } & LoadedHandReplay)
  | { status: 'error'; failure: HandReplayFailure };

interface HandReplayLoaderProps {
  source: ParentMessageHandReplaySource;
  /** What must be there before a replay is shown. */
  initialization?: Promise<unknown>;
}

const nothing = Promise.resolve();

/** The whole page: waits for the replay, then shows it, and reports both to the page that frames it. */
export function HandReplayLoader({ source, initialization = nothing }: HandReplayLoaderProps) {
  const state = useHandReplay(source, initialization);
  if (state.status === 'loading') return <HandReplayStatusScreen state="loading" />;
  if (state.status === 'error') return <HandReplayStatusScreen state="error" failure={state.failure} />;
  return (
    <HandReplayErrorBoundary source={source}>
      <Suspense fallback={<HandReplayStatusScreen state="loading" textKey="HandReplay:preparing" />}>
        <ReplayTable
          replay={state.replay}
          viewerPreferences={state.viewerPreferences}
          onCompleted={() => ignoreFailure(() => source.notifyCompleted())}
        />
        <HandReplayLoadedNotifier source={source} />
      </Suspense>
    </HandReplayErrorBoundary>
  );
}

function useHandReplay(source: ParentMessageHandReplaySource, initialization: Promise<unknown>): LoaderState {
  const [state, setState] = useState<LoaderState>({ status: 'loading' });
  useEffect(() => {
    const loading = new AbortController();
    const { signal } = loading;
    loadHandReplay(source, initialization, signal).then(
      (loaded) => {
        if (!signal.aborted) setState({ status: 'ready', ...loaded });
      },
      (error: unknown) => {
        if (signal.aborted) return;
        // The failure may be that of `initialization` while `source.load` still waits. Aborting
        // ends that wait and with it the source's listener and timer.
        loading.abort();
        const failure = describeHandReplayLoadError(error);
        setState({ status: 'error', failure });
        ignoreFailure(() => source.notifyError(failure));
      },
    );
    // An abort makes the pending load reject, but both handlers check the signal first, so an
    // unmount is neither shown nor reported as a failure.
    return () => loading.abort();
  }, [source, initialization]);
  return state;
}

let tableModule: Promise<typeof import('../HandReplayGameRoomAdapter')> | undefined;

function loadReplayTable(): Promise<typeof import('../HandReplayGameRoomAdapter')> {
  // `use` needs the same promise on each render; a new one each time would suspend the table
  // again.
  tableModule ??= import('../HandReplayGameRoomAdapter');
  return tableModule;
}

/** The table's code is most of the page: it comes while the replay is on its way, or else when it is needed. */
export function prefetchReplayTable(): void {
  loadReplayTable().catch(() => {
    // Forgets the failed import, so that rendering the table can try once more.
    tableModule = undefined;
  });
}

function ReplayTable(props: HandReplayGameRoomAdapterProps) {
  const { HandReplayGameRoomAdapter } = use(loadReplayTable());
  return <HandReplayGameRoomAdapter {...props} />;
}

/**
 * Shares the table's Suspense boundary, so its effect waits until the table no longer suspends.
 */
function HandReplayLoadedNotifier({ source }: { source: ParentMessageHandReplaySource }) {
  useEffect(() => ignoreFailure(() => source.notifyLoaded()), [source]);
  return null;
}
