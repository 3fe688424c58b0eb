import './styles.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { BrowserRouter } from 'react-router';
import { computeAppBasePath } from '../common/basePath';
import { installWebAppManifest } from '../common/manifest';
import { registerWorker } from '../common/registerWorker';
import { AppRoutes } from './routes';

const basePath = computeAppBasePath(['/erp']);
installWebAppManifest({
  name: 'Brimvale ERP',
  shortName: 'ERP',
  description: 'Brimvale bookkeeping',
  startPath: `${basePath}/`,
  backgroundColor: '#0f172a',
  themeColor: '#3565a6',
  icon: '/erp/logo.png',
});
void registerWorker(`${basePath}/sw.js`, `${basePath}/`, 'ERP service worker registration failed');

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
createRoot(root).render(
  <StrictMode>
    <BrowserRouter basename={`${basePath}/`}>
      <AppRoutes />
    </BrowserRouter>
  </StrictMode>,
);
