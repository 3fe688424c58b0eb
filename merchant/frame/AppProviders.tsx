import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { type ReactNode, useEffect } from 'react';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/failures/ErrorBoundary';
import { KitProviders } from '../../common/office/KitProviders';
import { withBasePath } from './addresses';
import { followLogin } from './client';
import { buildKitTheme, cssVariablesResolver } from './kitTheme';
import { useAuthStore } from './session';
import { buildSupportUrl } from './supportUrl';
import { useTheme } from './useTheme';

const STATUS_BAR = { dark: '#050914', light: '#f1f5f9' };

function SessionHydrator({ children }: { children: ReactNode }) {
  useEffect(() => {
    useAuthStore.getState().hydrate();
    return followLogin();
  }, []);
  return children;
}

export function AppProviders({ queryClient, children }: { queryClient: QueryClient; children: ReactNode }) {
  const [theme] = useTheme();
  return (
    <ErrorBoundary supportUrl={() => buildSupportUrl()}>
      <QueryClientProvider client={queryClient}>
        <KitProviders
          name={theme}
          theme={buildKitTheme(theme)}
          cssVariablesResolver={cssVariablesResolver}
          statusBar={STATUS_BAR}
          headerHeight={56}
        >
          <BrowserRouter basename={withBasePath('/')}>
            <SessionHydrator>{children}</SessionHydrator>
          </BrowserRouter>
        </KitProviders>
      </QueryClientProvider>
    </ErrorBoundary>
  );
}
