import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/ErrorBoundary';
import { KitProviders } from '../../common/office/KitProviders';
import { ACCOUNT_BASE, withBasePath } from './addresses';
import { cssVariablesResolver } from './kitTheme';
import { ThemeProvider, useBrimvaleTheme } from './ThemeProvider';
import { useTranslation } from './useTranslation';

interface ProviderProps {
  children: ReactNode;
}

function ThemedKit({ children }: ProviderProps) {
  const { t } = useTranslation();
  const { kitTheme, colorScheme } = useBrimvaleTheme();
  return (
    <KitProviders
      theme={kitTheme}
      colorScheme={colorScheme}
      cssVariablesResolver={cssVariablesResolver}
      closeLabel={t('common.actions.close')}
      headerHeight={80}
    >
      {children}
    </KitProviders>
  );
}

const supportUrl = () => `${ACCOUNT_BASE}/support?from=erp`;

export const AppProviders = ({ queryClient, children }: ProviderProps & { queryClient: QueryClient }) => (
  <ErrorBoundary supportUrl={supportUrl}>
    <QueryClientProvider client={queryClient}>
      <ThemeProvider>
        <ThemedKit>
          <BrowserRouter basename={withBasePath('/')}>{children}</BrowserRouter>
        </ThemedKit>
      </ThemeProvider>
    </QueryClientProvider>
  </ErrorBoundary>
);
