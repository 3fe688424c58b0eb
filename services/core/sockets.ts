import type { Server } from 'node:http';
import { WebSocketServer } from 'ws';
import { type Channel, liveSockets } from './live';
import { logins, type TokenService } from './logins';
import type { Store } from './store';

const CHANNELS: [path: RegExp, service: TokenService][] = [
  [/^\/(customer|consumer)\/ws\/messages\/$/, 'consumer'],
  [/^\/crm\/ws\/inbox\/$/, 'crm'],
  [/^\/erp\/ws\/support\/$/, 'erp'],
];

/**
 * WebSocket channels of the services. The access token is sent as a second subprotocol next to "access-token". An
 * invalid one closes the channel with 4401, because a refused handshake would look like a network failure.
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
        // A customer without a login can only read the conversation of the chat token.
        const claims = chatToken ? { chat_token: chatToken } : store.get(logins).of(service, token).claims;
        const channel: Channel = { service, claims, socket };
        store.get(liveSockets).channels.add(channel);
        socket.on('message', (text) => {
          channel.topic = topicOf(String(text)) ?? channel.topic;
        });
        socket.on('close', () => store.get(liveSockets).channels.delete(channel));
      } catch {
        socket.close(4401, 'unauthorized');
      }
    });
  });
}

/** The ticket id that the page subscribes to. */
function topicOf(text: string): unknown {
  try {
    const message = JSON.parse(text);
    return message.type === 'subscribe' ? message.ticket_id : undefined;
  } catch {
    return undefined;
  }
}
