import { API_BASE } from '../frame/client';

/** What happened at the service; nothing is sent the other way. */
export interface RealtimeEvent {
  /** "notification" for a new notification of the consumer; LINE_RESTORED comes from the portal itself. */
  event?: string;
  /** Begins with "order" when the notification concerns one. */
  kind?: string;
  /** The conversation that a message belongs to. */
  thread_id?: number;
}

/** The line was cut and is back: anything may have happened in between. */
export const LINE_RESTORED = 'line_restored';

/** The token was refused: trying again with the same one is of no use. */
const UNAUTHORIZED = 4401;
const LONGEST_WAIT = 30_000;

/** Listens until the returned function is called, over all breaks of the line. */
export function openLiveChannel(token: string, onEvent: (event: RealtimeEvent) => void): () => void {
  let socket: WebSocket;
  let timer: ReturnType<typeof setTimeout>;
  let stopped = false;
  let failures = 0;

  function connect(): void {
    // The token travels as a subprotocol: addresses end up in logs.
    socket = new WebSocket(`${API_BASE.replace(/^http/, 'ws')}/ws/messages/`, ['access-token', token]);
    socket.onopen = () => {
      if (failures > 0) onEvent({ event: LINE_RESTORED });
      failures = 0;
    };
    socket.onmessage = ({ data }) => {
      try {
        onEvent(JSON.parse(data));
      } catch {
        // A frame that makes no sense changes nothing.
      }
    };
    socket.onclose = ({ code }) => {
      if (stopped || code === UNAUTHORIZED) return;
      failures += 1;
      timer = setTimeout(connect, Math.min(1000 * 2 ** failures, LONGEST_WAIT));
    };
  }

  connect();
  return () => {
    stopped = true;
    clearTimeout(timer);
    socket.close();
  };
}
