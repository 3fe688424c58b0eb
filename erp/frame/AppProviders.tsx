import { DirectionProvider, MantineProvider, mergeThemeOverrides } from '@mantine/core';
import { ModalsProvider } from '@mantine/modals';
import { Notifications } from '@mantine/notifications';
import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/ErrorBoundary';
import { ACCOUNT_BASE, withBasePath } from './addresses';
import { cssVariablesResolver } from './kitTheme';
import { ThemeProvider, useBrimvaleTheme } from './ThemeProvider';
import { useTranslation } from './useTranslation';

interface ProviderProps {
  children: ReactNode;
}

function KitProviders({ children }: ProviderProps) {
  const { t } = useTranslation();
  const { kitTheme, colorScheme } = useBrimvaleTheme();
  // Dialogs and drawers close by a cross, which says nothing by itself.
  const closeButton = { defaultProps: { 'aria-label': t('common.actions.close') } };
  const components = { ModalCloseButton: closeButton, DrawerCloseButton: closeButton };
  return (
    // It follows the root element's `dir`, which the language sets.
    <DirectionProvider>
      <MantineProvider
        theme={mergeThemeOverrides(kitTheme, { components })}
        forceColorScheme={colorScheme}
        cssVariablesResolver={cssVariablesResolver}
      >
        <ModalsProvider>
          {/* Below the header, whose buttons they would cover. */}
          <Notifications position="top-right" mt={72} />
          {children}
        </ModalsProvider>
      </MantineProvider>
    </DirectionProvider>
  );
}

const supportUrl = () => `${ACCOUNT_BASE}/support?from=erp`;

export const AppProviders = ({ queryClient, children }: ProviderProps & { queryClient: QueryClient }) => (
  <ErrorBoundary supportUrl={supportUrl}>
    <QueryClientProvider client={queryClient}>
      <ThemeProvider>
        <KitProviders>
          <BrowserRouter basename={withBasePath('/')}>{children}</BrowserRouter>
        </KitProviders>
      </ThemeProvider>
    </QueryClientProvider>
  </ErrorBoundary>
);
