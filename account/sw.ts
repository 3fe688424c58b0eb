import { handlePush } from '../common/worker/push';
import { serveShell } from '../common/worker/shell';

const worker = self as unknown as ServiceWorkerGlobalScope;

serveShell(worker, {
  cacheName: 'brimvale-account-shell-v2',
  isOfflineable: (path) => ['/account/', '/account', '/', ''].includes(path),
  fallbacks: ['/account/', '/account/index.html', '/', '/index.html'],
  assets: 'network-first',
  ignores: (path) => path.startsWith('/admin/') || path.startsWith('/static/admin/'),
});
handlePush(worker, 'Brimvale Account');
