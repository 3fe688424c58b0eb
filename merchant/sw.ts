import { handlePush } from '../common/worker/push';
import { hasSegment, serveShell } from '../common/worker/shell';

const worker = self as unknown as ServiceWorkerGlobalScope;

serveShell(worker, {
  cacheName: 'brimvale-crm-shell-v3',
  isOfflineable: (path) => hasSegment(path, ['orders', 'dashboard']),
  fallbacks: ['/crm/', '/crm/index.html', '/', '/index.html'],
  assets: 'cache-first',
  // The customers' pages, regardless of their slug or token.
  ignores: (path) => /\/(f|track)\/[^/]+\/?$/.test(path),
});
handlePush(worker, 'Brimvale CRM');
