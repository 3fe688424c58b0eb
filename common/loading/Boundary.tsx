import { Component, type ReactNode, Suspense, useEffect, useLayoutEffect } from 'react';
import { useLocation } from 'react-router';
import { nativeStorage } from '../device/storage';
import { FailureAlert } from '../failures/FailureAlert';
import { failureWords, NotLoadedError } from '../failures/failureText';
import { onComponentLoaded, retryFailedImports } from './lazyWithRetry';
import { reloadPageOnce } from './newBuild';

interface BoundaryProps {
  /**
   * For a whole page: nothing has been typed in it yet, so if only a reload helps, it is reloaded at once. Elsewhere
   * users are offered to reload.
   */
  isPage?: boolean;
  /**
   * Storage key of the program's last page. A page that fails to render is removed from it, or it would open at every
   * start.
   */
  lastRouteKey?: string;
  /** Shown while the files are loading. */
  waiting?: ReactNode;
  /** Called before a retry: drops data that may have caused the failure. */
  onRetry?: (() => void) | undefined;
  /** Another number starts another attempt. */
  attempt?: number;
  /** Gives the failure a button that closes it. */
  onClose?: (() => void) | undefined;
  /** Wraps the failure, where it would not be visible in place of the children. */
  frame?(failure: ReactNode): ReactNode;
  children: ReactNode;
}

/** An error boundary with `Suspense` for lazily loaded components: a failure leaves the rest of the page working. */
export const Boundary = ({ attempt = 0, ...props }: BoundaryProps) => (
  <Catcher {...props} attempt={`${useLocation().key} ${attempt}`} />
);

type CatcherProps = Omit<BoundaryProps, 'attempt'> & { attempt: string };

interface CatcherState {
  attempt: string;
  failure: { error: unknown } | null;
}

class Catcher extends Component<CatcherProps, CatcherState> {
  override state: CatcherState = { attempt: this.props.attempt, failure: null };

  static getDerivedStateFromError(error: unknown) {
    return { failure: { error } };
  }

  static getDerivedStateFromProps({ attempt }: CatcherProps, state: CatcherState): CatcherState | null {
    return attempt === state.attempt ? null : { attempt, failure: null };
  }

  override componentDidCatch() {
    // So that any later attempt loads the files again.
    retryFailedImports();
  }

  retry = () => {
    this.props.onRetry?.();
    this.setState({ failure: null });
  };

  showLoaded = () => this.forceUpdate();

  override render() {
    const { waiting, frame = (failure) => failure, children } = this.props;
    const { failure } = this.state;
    if (!failure) {
      const placeholder = <Placeholder onLoaded={this.showLoaded}>{waiting}</Placeholder>;
      return <Suspense fallback={placeholder}>{children}</Suspense>;
    }
    return frame(<Failure {...this.props} error={failure.error} onRetry={this.retry} />);
  }
}

/** By itself, React would only replace a placeholder after 300 ms, even if the files are loaded sooner. */
function Placeholder({ onLoaded, children }: { onLoaded(): void; children: ReactNode }) {
  useLayoutEffect(() => onComponentLoaded(onLoaded), [onLoaded]);
  return children;
}

type FailureProps = Pick<BoundaryProps, 'isPage' | 'lastRouteKey' | 'onClose'> & {
  error: unknown;
  onRetry(): void;
};

function Failure({ error, isPage, lastRouteKey, onRetry, onClose }: FailureProps) {
  const missing = error instanceof NotLoadedError ? error : null;
  useEffect(() => {
    // Runs after the effect that stores the last page.
    if (!missing && lastRouteKey) nativeStorage.remove(lastRouteKey);
    if (missing && missing.remedy !== 'retry' && isPage) void reloadPageOnce();
  }, [missing, isPage, lastRouteKey]);
  return (
    <FailureAlert
      error={missing ?? failureWords().notShown}
      onRetry={onRetry}
      onClose={onClose}
      testId="page-failure"
    />
  );
}
