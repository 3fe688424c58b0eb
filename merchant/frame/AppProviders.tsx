import { DirectionProvider, MantineProvider, mergeThemeOverrides } from '@mantine/core';
import { ModalsProvider } from '@mantine/modals';
import { Notifications } from '@mantine/notifications';
import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { type ReactNode, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { BrowserRouter } from 'react-router';
import { ErrorBoundary } from '../../common/ErrorBoundary';
import { withBasePath } from './addresses';
import { cssVariablesResolver } from './kitTheme';
import { useAuthStore } from './session';
import { buildSupportUrl } from './supportUrl';
import { ThemeProvider, useBrimvaleTheme } from './ThemeProvider';

interface ProviderProps {
  children: ReactNode;
}

function KitProviders({ children }: ProviderProps) {
  const { t } = useTranslation();
  const { kitTheme, colorScheme } = useBrimvaleTheme();
  // Dialogs and drawers close by a cross, which says nothing by itself.
  const closeButton = { defaultProps: { 'aria-label': t('newUpdate.close') } };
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
          <Notifications position="top-right" mt={56} />
          {children}
        </ModalsProvider>
      </MantineProvider>
    </DirectionProvider>
  );
}

function SessionHydrator({ children }: ProviderProps) {
  useEffect(() => useAuthStore.getState().hydrateFromStorage(), []);
  return children;
}

export function AppProviders({ queryClient, children }: ProviderProps & { queryClient: QueryClient }) {
  return (
    <ErrorBoundary supportUrl={() => buildSupportUrl()}>
      <QueryClientProvider client={queryClient}>
        <ThemeProvider>
          <KitProviders>
            <BrowserRouter basename={withBasePath('/')}>
              <SessionHydrator>{children}</SessionHydrator>
            </BrowserRouter>
          </KitProviders>
        </ThemeProvider>
      </QueryClientProvider>
    </ErrorBoundary>
  );
}
