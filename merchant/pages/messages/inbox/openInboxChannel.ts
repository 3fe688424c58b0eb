import { inboxSocketUrl } from '../../../api/inbox/inboxTools';

/** A burst of news is told once. */
const GATHERING = 250;
const LONGEST_WAIT = 30_000;
/** The service doesn't take the token; another one opens another channel. */
const REJECTED = 4401;

interface Listener {
  /** Something in the inbox has changed. */
  onNews(news: unknown): void;
  onOpen(isOpen: boolean): void;
}

/** Keeps the inbox's live channel open, over all bad lines, until the function that it gives is called. */
export function openInboxChannel(token: string, { onNews, onOpen }: Listener): () => void {
  let socket: WebSocket | undefined;
  let attempts = 0;
  let isStopped = false;
  let reconnecting: ReturnType<typeof setTimeout> | undefined;
  let telling: ReturnType<typeof setTimeout> | undefined;
  let latest: unknown;

  function connect() {
    try {
      socket = new WebSocket(inboxSocketUrl(), ['access-token', token]);
    } catch {
      // No channel here: the inbox asks often instead.
      return;
    }
    socket.onopen = () => {
      attempts = 0;
      onOpen(true);
      // Whatever happened while nobody listened.
      onNews({ event: 'inbox', kind: 'reconnected' });
    };
    socket.onmessage = ({ data }) => {
      try {
        latest = JSON.parse(data);
      } catch {
        return;
      }
      telling ??= setTimeout(() => {
        telling = undefined;
        onNews(latest);
      }, GATHERING);
    };
    socket.onclose = ({ code }) => {
      if (isStopped) return;
      onOpen(false);
      if (code === REJECTED) return;
      attempts += 1;
      reconnecting = setTimeout(connect, Math.min(1000 * 2 ** attempts, LONGEST_WAIT));
    };
  }

  connect();
  return () => {
    isStopped = true;
    clearTimeout(reconnecting);
    clearTimeout(telling);
    socket?.close();
    onOpen(false);
  };
}
