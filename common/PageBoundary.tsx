import { Component, type ReactNode, useEffect } from 'react';
import { useLocation } from 'react-router';
import { FailureAlert } from './FailureAlert';
import { failureText, failureWords, NotLoadedError } from './failureText';
import { loadFailedAgain } from './lazily';
import { reloadIfOutdated } from './reloadIfOutdated';
import { nativeStorage } from './storage';

interface PartBoundaryProps {
  /** Before the part is drawn again: drops data that may have been the reason. */
  onRetry?: (() => void) | undefined;
  children: ReactNode;
}

interface PageBoundaryProps extends PartBoundaryProps {
  /** Where the program remembers its last page. One that breaks is forgotten, or it would open again and again. */
  lastRouteKey?: string;
}

/**
 * Stands inside a layout, around its page: one that cannot be loaded or drawn leaves menu and sign-out alive, and
 * the next page is drawn as ever.
 */
export const PageBoundary = ({ lastRouteKey, ...part }: PageBoundaryProps) => (
  <Boundary
    {...part}
    place={useLocation().key}
    onFailure={(error) => {
      if (error instanceof NotLoadedError) void reloadIfOutdated();
      else if (lastRouteKey) nativeStorage.remove(lastRouteKey);
    }}
  />
);

/** The same around a dialog or another part that is loaded on demand. What was typed beside it always stays. */
export const PartBoundary = (part: PartBoundaryProps) => <Boundary {...part} place={useLocation().key} />;

interface BoundaryProps extends PartBoundaryProps {
  /** Another place is another attempt. */
  place: string;
  onFailure?(error: unknown): void;
}

interface BoundaryState {
  place: string;
  failure: { error: unknown } | null;
}

class Boundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = { place: this.props.place, failure: null };

  static getDerivedStateFromError(error: unknown) {
    return { failure: { error } };
  }

  static getDerivedStateFromProps({ place }: BoundaryProps, state: BoundaryState): BoundaryState | null {
    if (place === state.place) return null;
    if (state.failure) loadFailedAgain();
    return { place, failure: null };
  }

  override componentWillUnmount() {
    if (this.state.failure) loadFailedAgain();
  }

  retry = () => {
    loadFailedAgain();
    this.props.onRetry?.();
    this.setState({ failure: null });
  };

  override render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    return <Failure error={failure.error} onShown={this.props.onFailure} onRetry={this.retry} />;
  }
}

interface FailureProps {
  error: unknown;
  onShown: ((error: unknown) => void) | undefined;
  onRetry(): void;
}

function Failure({ error, onShown, onRetry }: FailureProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each failure
  useEffect(() => {
    // After the effect that remembers the page.
    onShown?.(error);
  }, [error]);
  const text = error instanceof NotLoadedError ? failureText(error) : failureWords().notShown;
  return <FailureAlert error={text} onRetry={onRetry} testId="page-failure" />;
}
