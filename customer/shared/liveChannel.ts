import { openLiveSocket } from '../../common/calls/liveSocket';
import { API_BASE } from '../frame/client';

/** An event from the service; the portal sends none. */
export interface RealtimeEvent {
  /** "notification" for a new notification; `CONNECTION_RESTORED` is raised by the portal itself. */
  event?: string;
  /** Starts with "order" if the notification is about one. */
  kind?: string;
  /** For messages: the conversation. */
  thread_id?: number;
}

/** Raised after a reconnect: events may have been missed in between. */
export const CONNECTION_RESTORED = 'line_restored';

/**
 * Listens until the returned function is called, and reconnects when the connection breaks. `isRenewed`: it replaces a
 * connection with an older token, so events may have been missed.
 */
export const openLiveChannel = (
  token: string,
  onEvent: (event: RealtimeEvent) => void,
  isRenewed = false,
): (() => void) =>
  openLiveSocket({
    address: `${API_BASE.replace(/^http/, 'ws')}/ws/messages/`,
    token,
    longestWait: 30_000,
    onMessage: (event) => onEvent(event as RealtimeEvent),
    onOpen: (_, isAgain) => (isAgain || isRenewed) && onEvent({ event: CONNECTION_RESTORED }),
  });
