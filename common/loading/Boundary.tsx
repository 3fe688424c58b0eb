import { Component, type ReactNode, Suspense, useEffect } from 'react';
import { useLocation } from 'react-router';
import { nativeStorage } from '../device/storage';
import { FailureAlert } from '../failures/FailureAlert';
import { failureWords, NotLoadedError } from '../failures/failureText';
import { loadFailedAgain } from './lazily';
import { reloadPageOnce } from './newBuild';

interface BoundaryProps {
  /**
   * For a whole page. Nothing has been typed in it yet, so when only a reload brings its files, it is reloaded at
   * once. Elsewhere people are offered to reload.
   */
  isPage?: boolean;
  /** Where the program remembers its last page. One that breaks is forgotten, or it would open again and again. */
  lastRouteKey?: string;
  /** Shows until the files have come. */
  waiting?: ReactNode;
  /** Before it is drawn again: drops data that may have been the reason. */
  onRetry?: (() => void) | undefined;
  /** Change the number to try again what has failed. */
  attempt?: number;
  /** Gives the failure a button that closes it. */
  onClose?: (() => void) | undefined;
  /** Wraps the failure where people would not see it in the place of the children. */
  frame?(failure: ReactNode): ReactNode;
  children: ReactNode;
}

/** Stands around what is loaded on demand. What cannot be loaded or drawn leaves everything beside it alive. */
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
    // For the next attempt, whoever makes it.
    loadFailedAgain();
  }

  retry = () => {
    this.props.onRetry?.();
    this.setState({ failure: null });
  };

  override render() {
    const { waiting, frame = (failure) => failure, children } = this.props;
    const { failure } = this.state;
    if (!failure) return <Suspense fallback={waiting}>{children}</Suspense>;
    return frame(<Failure {...this.props} error={failure.error} onRetry={this.retry} />);
  }
}

type FailureProps = Pick<BoundaryProps, 'isPage' | 'lastRouteKey' | 'onClose'> & {
  error: unknown;
  onRetry(): void;
};

function Failure({ error, isPage, lastRouteKey, onRetry, onClose }: FailureProps) {
  const missing = error instanceof NotLoadedError ? error : null;
  useEffect(() => {
    // After the effect that remembers the page.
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
