import { Component, type ReactNode } from 'react';
import { PartFailure } from './PartFailure';

interface PartBoundaryProps {
  /** What is drawn. With the next one the part is tried again by itself. */
  subject?: unknown;
  /** Stands in the place of what can't be drawn. */
  renderFailure?: (tryAgain: () => void) => ReactNode;
  children: ReactNode;
}

/** A part that can't be drawn leaves the rest of the client standing. */
export class PartBoundary extends Component<PartBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError(): { hasFailed: boolean } {
    return { hasFailed: true };
  }

  override componentDidUpdate(before: PartBoundaryProps, { hasFailed }: { hasFailed: boolean }): void {
    if (hasFailed && this.state.hasFailed && before.subject !== this.props.subject) this.tryAgain();
  }

  override render(): ReactNode {
    const { children, renderFailure } = this.props;
    if (!this.state.hasFailed) return children;
    return renderFailure ? renderFailure(this.tryAgain) : <PartFailure tryAgain={this.tryAgain} />;
  }

  private readonly tryAgain = (): void => this.setState({ hasFailed: false });
}
