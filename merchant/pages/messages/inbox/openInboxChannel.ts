import { openLiveSocket } from '../../../../common/calls/liveSocket';
import { API_BASE } from '../../../frame/addresses';

/** Events within this many milliseconds are reported together. */
const GATHERING = 250;

interface Listener {
  /** Called when the inbox has changed. Events before its promise resolves are reported together afterwards. */
  onNews(news: unknown): Promise<unknown>;
  onOpen(isOpen: boolean): void;
}

/** Opens the WebSocket for inbox events, and reconnects it if it is lost. Returns a function that closes it. */
export function openInboxChannel(token: string, { onNews, onOpen }: Listener): () => void {
  let telling: ReturnType<typeof setTimeout> | undefined;
  let latest: unknown;

  function gather(news: unknown) {
    latest = news;
    telling ??= setTimeout(tell, GATHERING);
  }

  /** Waits for the refetch: on slow connections, frequent events would otherwise restart it again and again. */
  async function tell() {
    const told = latest;
    await onNews(told);
    telling = undefined;
    if (latest !== told) gather(latest);
  }

  function open() {
    try {
      return openLiveSocket({
        address: `${API_BASE.replace(/^http/, 'ws')}/ws/inbox/`,
        token,
        longestWait: 30_000,
        onOpen() {
          onOpen(true);
          // Covers events that were missed while disconnected.
          onNews({ event: 'inbox', kind: 'reconnected' });
        },
        onMessage: gather,
        onClose: () => onOpen(false),
      });
    } catch {
      // Without WebSockets, the inbox polls more often instead.
      return () => {};
    }
  }

  const close = open();
  return () => {
    clearTimeout(telling);
    close();
    onOpen(false);
  };
}
