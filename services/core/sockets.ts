import type { Server } from 'node:http';
import { WebSocketServer } from 'ws';
import { type Channel, live } from './live';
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
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
    const service = CHANNELS.find(([path]) => path.test(pathname))?.[1];
    if (!service) return;
    sockets.handleUpgrade(request, stream, head, (socket) => {
      const offered = (request.headers['sec-websocket-protocol'] ?? '').split(/, */);
      const chatToken = service === 'erp' && searchParams.get('chat_token');
      try {
        const token = offered.find((protocol) => protocol !== 'access-token');
        // A customer without a login reads the one conversation that the token belongs to.
        const claims = chatToken ? { chat_token: chatToken } : store.get(logins).of(service, token).claims;
        const channel: Channel = { service, claims, socket };
        store.get(live).channels.add(channel);
        socket.on('message', (text) => {
          channel.topic = topicOf(String(text)) ?? channel.topic;
        });
        socket.on('close', () => store.get(live).channels.delete(channel));
      } catch {
        socket.close(4401, 'unauthorized');
      }
    });
  });
}

/** A page subscribes to a conversation by its ticket's number. */
function topicOf(text: string): unknown {
  try {
    const message = JSON.parse(text);
    return message.type === 'subscribe' ? message.ticket_id : undefined;
  } catch {
    return undefined;
  }
}
