import { openLiveSocket } from '../../../../common/calls/liveSocket';
import { API_BASE } from '../../../frame/addresses';

/** A burst of news is told once. */
const GATHERING = 250;

interface Listener {
  /** Something in the inbox has changed. What comes while it is read is told afterwards, together. */
  onNews(news: unknown): Promise<unknown>;
  onOpen(isOpen: boolean): void;
}

/** Keeps the inbox's live channel open, over all bad lines, until the function that it gives is called. */
export function openInboxChannel(token: string, { onNews, onOpen }: Listener): () => void {
  let telling: ReturnType<typeof setTimeout> | undefined;
  let latest: unknown;

  function gather(news: unknown) {
    latest = news;
    telling ??= setTimeout(tell, GATHERING);
  }

  /** Each reading begins anew: on a slow line, news that follow quickly would let none of them come to its end. */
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
          // Whatever happened while nobody listened.
          onNews({ event: 'inbox', kind: 'reconnected' });
        },
        onMessage: gather,
        onClose: () => onOpen(false),
      });
    } catch {
      // No channel here: the inbox asks often instead.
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
