import { openLiveSocket } from '../../../../common/calls/liveSocket';
import { API_BASE } from '../../../frame/addresses';

/** Events within this many milliseconds are reported together. */
const BATCH_MS = 250;

interface Listener {
  /** Called when the inbox has changed. Events before its promise resolves are reported together afterwards. */
  onChange(event: unknown): Promise<unknown>;
  onOpen(isOpen: boolean): void;
}

/** Opens the WebSocket for inbox events, and reconnects it if it is lost. Returns a function that closes it. */
export function openInboxChannel(token: string, { onChange, onOpen }: Listener): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let latest: unknown;

  function batchEvent(event: unknown) {
    latest = event;
    timer ??= setTimeout(report, BATCH_MS);
  }

  /** Waits for the refetch: on slow connections, frequent events would otherwise restart it again and again. */
  async function report() {
    const reported = latest;
    await onChange(reported);
    timer = undefined;
    if (latest !== reported) batchEvent(latest);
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
          onChange({ event: 'inbox', kind: 'reconnected' });
        },
        onMessage: batchEvent,
        onClose: () => onOpen(false),
      });
    } catch {
      // Without WebSockets, the inbox polls more often instead.
      return () => {};
    }
  }

  const close = open();
  return () => {
    clearTimeout(timer);
    close();
    onOpen(false);
  };
}
