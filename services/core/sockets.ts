import type { Server } from 'node:http';
import { WebSocketServer } from 'ws';
import { live } from './live';
import { logins, type TokenService } from './logins';
import type { Store } from './store';

const CHANNELS: [path: RegExp, service: TokenService][] = [
  [/^\/(customer|consumer)\/ws\/messages\/$/, 'consumer'],
  [/^\/crm\/ws\/inbox\/$/, 'crm'],
  [/^\/erp\/ws\/support\/$/, 'erp'],
];

/**
 * The services' live channels. The access token comes as a second subprotocol beside "access-token"; a bad one
 * is told by closing with 4401, since a refused handshake looks to the page like a bad line.
 */
export function serveSockets(server: Server, store: Store): void {
  const sockets = new WebSocketServer({ noServer: true, handleProtocols: () => 'access-token' });
  server.on('upgrade', (request, stream, head) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const service = CHANNELS.find(([path]) => path.test(pathname))?.[1];
    if (!service) return;
    sockets.handleUpgrade(request, stream, head, (socket) => {
      const offered = (request.headers['sec-websocket-protocol'] ?? '').split(/, */);
      try {
        const { claims } = store.get(logins).of(
          service,
          offered.find((protocol) => protocol !== 'access-token'),
        );
        const channel = { service, claims, socket };
        store.get(live).channels.add(channel);
        socket.on('close', () => store.get(live).channels.delete(channel));
      } catch {
        socket.close(4401, 'unauthorized');
      }
    });
  });
}
