import '@mantine/core/styles.css';
import '@mantine/notifications/styles.css';
import './styles.css';
import './frame/i18n';
import './frame/officeWords';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { installWebAppManifest } from '../common/device/manifest';
import { installGlobalListeners } from '../common/everyPage/installGlobalListeners';
import { createQueryClient } from '../common/office/calls/queryClient';
import { AppProviders } from './frame/AppProviders';
import { withBasePath } from './frame/addresses';
import { registerServiceWorker } from './frame/worker';
import { AppRoutes } from './routes';

const queryClient = createQueryClient();
installWebAppManifest({
  name: 'Brimvale CRM',
  shortName: 'CRM',
  description: 'Brimvale order management',
  startPath: withBasePath('/'),
  backgroundColor: '#0f172a',
  themeColor: '#0d9488',
  icon: '/merchant/logo.png',
});
void registerServiceWorker();
installGlobalListeners();

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
createRoot(root).render(
  <StrictMode>
    <AppProviders queryClient={queryClient}>
      <AppRoutes />
    </AppProviders>
  </StrictMode>,
);
