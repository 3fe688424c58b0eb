import '@mantine/core/styles.css';
import '@mantine/notifications/styles.css';
import './styles.css';
import { localStorageColorSchemeManager, MantineProvider } from '@mantine/core';
import { Notifications } from '@mantine/notifications';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { BrowserRouter } from 'react-router';
import { installWebAppManifest } from '../common/device/manifest';
import { StatusBarSync } from '../common/device/StatusBarSync';
import { installGlobalListeners } from '../common/everyPage/installGlobalListeners';
import { ErrorBoundary } from '../common/failures/ErrorBoundary';
import { colorVariables } from '../common/look/colorVariables';
import { AuthProvider } from './frame/AuthProvider';
import { brandingFileUrl } from './frame/client';
import { startTranslations } from './frame/i18n';
import { accountTheme } from './frame/theme';
import { APP_BASE_PATH, registerServiceWorker } from './frame/worker';
import { AppRoutes } from './routes';

startTranslations();
installWebAppManifest({
  name: 'Brimvale Account',
  shortName: 'Account',
  description: 'Brimvale identity, products, and billing hub',
  startPath: APP_BASE_PATH,
  backgroundColor: '#0d1322',
  themeColor: '#0d1322',
  icon: brandingFileUrl('logo'),
});
document.querySelector('link[rel="icon"]')?.setAttribute('href', brandingFileUrl('favicon'));
void registerServiceWorker();
installGlobalListeners();

const colorSchemeManager = localStorageColorSchemeManager({ key: 'brimvale-account-color-scheme' });
const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
createRoot(root).render(
  <StrictMode>
    <ErrorBoundary supportUrl={() => `${APP_BASE_PATH}support?from=account`}>
      <MantineProvider
        theme={accountTheme}
        cssVariablesResolver={colorVariables}
        defaultColorScheme="dark"
        colorSchemeManager={colorSchemeManager}
      >
        <StatusBarSync dark="#0d1322" light="#f5f7fa" />
        <Notifications position="top-right" />
        <AuthProvider>
          {/* A transition would keep showing the old page until the next page's chunk is loaded. */}
          <BrowserRouter basename={APP_BASE_PATH} useTransitions={false}>
            <AppRoutes />
          </BrowserRouter>
        </AuthProvider>
      </MantineProvider>
    </ErrorBoundary>
  </StrictMode>,
);
