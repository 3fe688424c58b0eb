import { openLiveSocket } from '../../common/calls/liveSocket';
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

/**
 * Listens until the returned function is called, over all breaks of the line. `isRenewed`: an earlier line of the same
 * listener ended with its token, maybe long ago.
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
    onOpen: (_, isAgain) => (isAgain || isRenewed) && onEvent({ event: LINE_RESTORED }),
  });
