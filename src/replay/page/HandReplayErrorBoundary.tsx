/*
 * Catches what its children throw while rendering and puts the error screen in their place. React
 * first takes the new state from `getDerivedStateFromError`, then calls `componentDidCatch`, which
 * tells the source. Nothing sets `hasFailed` back, so the children return only with a new mount.
 */
import { Component, type ReactNode } from 'react';
import { HandReplayStatusScreen } from './HandReplayStatusScreen';
import { codeOfHandReplayError, ignoreFailure } from './loadHandReplay';
import type { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

const failure = { code: 'replay_renderer_failed', message: 'The hand replay renderer failed.' };

interface HandReplayErrorBoundaryProps {
  source: ParentMessageHandReplaySource;
  children: ReactNode;
}

/** A replay that can't be drawn stays off the screen for good, and the page that frames it learns of it. */
export class HandReplayErrorBoundary extends Component<HandReplayErrorBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError(): { hasFailed: boolean } {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown): void {
    // The code may come from the error, but the message stays the general one of `failure`.
    const code = codeOfHandReplayError(error, failure.code);
    ignoreFailure(() => this.props.source.notifyError({ ...failure, code }));
  }

  override render(): ReactNode {
    return this.state.hasFailed ? <HandReplayStatusScreen state="error" failure={failure} /> : this.props.children;
  }
}
