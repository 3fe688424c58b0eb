import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { type ReactNode, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/ErrorBoundary';
import { KitProviders } from '../../common/office/KitProviders';
import { withBasePath } from './addresses';
import { followLogin } from './client';
import { cssVariablesResolver } from './kitTheme';
import { useAuthStore } from './session';
import { buildSupportUrl } from './supportUrl';
import { ThemeProvider, useBrimvaleTheme } from './ThemeProvider';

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
      closeLabel={t('newUpdate.close')}
      headerHeight={56}
    >
      {children}
    </KitProviders>
  );
}

function SessionHydrator({ children }: ProviderProps) {
  useEffect(() => {
    useAuthStore.getState().hydrate();
    return followLogin();
  }, []);
  return children;
}

export function AppProviders({ queryClient, children }: ProviderProps & { queryClient: QueryClient }) {
  return (
    <ErrorBoundary supportUrl={() => buildSupportUrl()}>
      <QueryClientProvider client={queryClient}>
        <ThemeProvider>
          <ThemedKit>
            <BrowserRouter basename={withBasePath('/')}>
              <SessionHydrator>{children}</SessionHydrator>
            </BrowserRouter>
          </ThemedKit>
        </ThemeProvider>
      </QueryClientProvider>
    </ErrorBoundary>
  );
}
