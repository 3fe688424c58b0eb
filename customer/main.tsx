import '@mantine/core/styles.css';
import '@mantine/notifications/styles.css';
import './styles.css';
import { MantineProvider } from '@mantine/core';
import { Notifications } from '@mantine/notifications';
import { QueryClientProvider } from '@tanstack/react-query';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { BrowserRouter } from 'react-router';
import { StatusBarSync } from '../common/device/StatusBarSync';
import { installGlobalListeners } from '../common/everyPage/installGlobalListeners';
import { ErrorBoundary } from '../common/failures/ErrorBoundary';
import { colorVariables } from '../common/look/colorVariables';
import { accountOrigin } from '../common/session/accountOrigin';
import { createQueryClient } from './frame/queryClient';
import { SessionHydrator } from './frame/SessionHydrator';
import { consumerTheme } from './frame/theme';
import { APP_BASE_PATH } from './frame/worker';
import { AppRoutes } from './routes';
import { FaviconUpdater } from './shared/FaviconUpdater';

const queryClient = createQueryClient();
installGlobalListeners();

function ConsumerApp() {
  return (
    <ErrorBoundary supportUrl={() => `${accountOrigin()}/support?from=customer`}>
      <QueryClientProvider client={queryClient}>
        <MantineProvider
          theme={consumerTheme}
          cssVariablesResolver={colorVariables}
          defaultColorScheme="dark"
        >
          <Notifications position="top-right" />
          <FaviconUpdater />
          <StatusBarSync dark="#0d1322" light="#ffffff" />
          {/* A transition would keep showing the old page until the next page's chunk is loaded. */}
          <BrowserRouter basename={APP_BASE_PATH} useTransitions={false}>
            <SessionHydrator>
              <AppRoutes />
            </SessionHydrator>
          </BrowserRouter>
        </MantineProvider>
      </QueryClientProvider>
    </ErrorBoundary>
  );
}

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
createRoot(root).render(
  <StrictMode>
    <ConsumerApp />
  </StrictMode>,
);
