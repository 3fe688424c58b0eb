import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/failures/ErrorBoundary';
import { KitProviders } from '../../common/office/KitProviders';
import { ACCOUNT_BASE, withBasePath } from './addresses';
import { createAppTheme, cssVariablesResolver } from './kitTheme';
import { useTheme } from './useTheme';

const STATUS_BAR = { dark: '#000c18', light: '#f8f9fa' };

const supportUrl = () => `${ACCOUNT_BASE}/support?from=erp`;

export function AppProviders({ queryClient, children }: { queryClient: QueryClient; children: ReactNode }) {
  const [theme] = useTheme();
  return (
    <ErrorBoundary supportUrl={supportUrl}>
      <QueryClientProvider client={queryClient}>
        <KitProviders
          name={theme}
          theme={createAppTheme(theme)}
          cssVariablesResolver={cssVariablesResolver}
          statusBar={STATUS_BAR}
          headerHeight={80}
        >
          <BrowserRouter basename={withBasePath('/')}>{children}</BrowserRouter>
        </KitProviders>
      </QueryClientProvider>
    </ErrorBoundary>
  );
}
