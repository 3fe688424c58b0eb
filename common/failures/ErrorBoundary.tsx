import { Component, type ErrorInfo, type ReactNode } from 'react';

interface ErrorBoundaryProps {
  supportUrl(): string;
  children: ReactNode;
}

/** The last fallback. Its page uses neither Mantine nor translations, since either may have failed. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasError: boolean }> {
  override state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    console.error('ErrorBoundary caught an error:', error, info);
  }

  override render() {
    if (!this.state.hasError) return this.props.children;
    return (
      <main
        style={{
          minHeight: '100dvh',
          display: 'grid',
          placeContent: 'center',
          justifyItems: 'center',
          gap: 12,
          padding: 24,
          fontFamily: 'system-ui, sans-serif',
          textAlign: 'center',
        }}
      >
        <h1>Something went wrong</h1>
        <p>
          Brimvale encountered an unexpected error. Please reload the page or{' '}
          <a href={this.props.supportUrl()}>contact support</a>.
        </p>
        <button type="button" onClick={() => window.location.reload()}>
          Reload page
        </button>
      </main>
    );
  }
}
