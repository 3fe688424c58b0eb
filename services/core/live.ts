import type { WebSocket } from 'ws';
import type { TokenService } from './logins';
import { table } from './store';

export interface Channel {
  service: TokenService;
  /** Claims of the login that opened it. */
  claims: Record<string, unknown>;
  socket: WebSocket;
  /** The conversation that the page has subscribed to, if the service has several. */
  topic?: unknown;
}

/** The open WebSockets. */
class LiveSockets {
  readonly channels = new Set<Channel>();

  /** Sends an event to every channel that `to` accepts. */
  send(
    service: TokenService,
    event: object,
    to: (claims: Channel['claims'], topic: Channel['topic']) => boolean,
  ): void {
    for (const channel of this.channels) {
      if (channel.service === service && to(channel.claims, channel.topic))
        channel.socket.send(JSON.stringify(event));
    }
  }

  /** Drops all connections, like a network failure. */
  cut(): void {
    for (const { socket } of this.channels) socket.terminate();
  }
}

export const liveSockets = table(() => new LiveSockets());
