import { Component, type ReactNode } from 'react';
import { HandReplayStatusScreen } from './HandReplayStatusScreen';
import { reportHandReplayError } from './loadHandReplay';
import type { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

const MESSAGE = 'The hand replay renderer failed.';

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
    reportHandReplayError(this.props.source, error, MESSAGE, 'replay_renderer_failed');
  }

  override render(): ReactNode {
    return this.state.hasFailed ? <HandReplayStatusScreen state="error" message={MESSAGE} /> : this.props.children;
  }
}
