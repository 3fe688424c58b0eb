import '@mantine/core/styles.css';
import '@mantine/notifications/styles.css';
import './styles.css';
import './frame/officeWords';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { installWebAppManifest } from '../common/device/manifest';
import { installGlobalListeners } from '../common/everyPage/installGlobalListeners';
import { createQueryClient } from '../common/office/calls/queryClient';
import { AppProviders } from './frame/AppProviders';
import { withBasePath } from './frame/addresses';
import { followLogin } from './frame/client';
import { i18nReady } from './frame/i18n';
import { registerServiceWorker } from './frame/worker';
import { AppRoutes } from './routes';

installWebAppManifest({
  name: 'Brimvale ERP',
  shortName: 'ERP',
  description: 'Brimvale accounting and operations',
  startPath: withBasePath('/'),
  backgroundColor: '#0f172a',
  themeColor: '#2563eb',
  icon: '/erp/logo.png',
});
void registerServiceWorker();
installGlobalListeners();
followLogin();

/** For pages outside a company; each company has its own query client. */
const queryClient = createQueryClient();

function start(): void {
  const root = document.getElementById('root');
  if (!root) throw new Error('The page has no root element');
  createRoot(root).render(
    <StrictMode>
      <AppProviders queryClient={queryClient}>
        <AppRoutes />
      </AppProviders>
    </StrictMode>,
  );
}

void i18nReady.then(start, start);
