import { handlePush } from '../common/worker/push';
import { hasSegment, serveShell } from '../common/worker/shell';

const worker = self as unknown as ServiceWorkerGlobalScope;

serveShell(worker, {
  cacheName: 'brimvale-erp-shell-v1',
  isOfflineable: (path) =>
    ['/', '/erp', '/erp/'].includes(path) || hasSegment(path, ['entries', 'invoices', 'dashboard']),
  fallbacks: ['/erp/', '/erp/index.html', '/', '/index.html'],
  assets: 'cache-first',
});
handlePush(worker, 'Brimvale ERP');
