import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { type StockLookupResult, stockQueries } from '../../../api/stock/inventory';

const IDLE = { isPending: false, error: null as unknown };

interface Found {
  item: StockLookupResult;
  /** Id of the look-up: scanning the same item again starts a new count. */
  lookupId: number;
}

/**
 * Looks up the item of a code. With the camera on, several look-ups may run at once: only the latest response is used,
 * or a count would be saved for another item.
 */
export function useCodeLookup(onFound: (code: string) => void) {
  const queryClient = useQueryClient();
  const latestLookupId = useRef(0);
  const [found, setFound] = useState<Found | null>(null);
  const [state, setState] = useState(IDLE);

  async function find(text: string) {
    const code = text.trim();
    if (!code) return;
    latestLookupId.current += 1;
    const lookupId = latestLookupId.current;
    setState({ isPending: true, error: null });
    try {
      const item = await queryClient.fetchQuery({ ...stockQueries.byCode(code), staleTime: 0 });
      if (lookupId !== latestLookupId.current) return;
      // Before the next key, which may belong to the item's form.
      flushSync(() => {
        setFound({ item, lookupId });
        setState(IDLE);
        onFound(code);
      });
    } catch (error) {
      if (lookupId !== latestLookupId.current) return;
      setFound(null);
      setState({ isPending: false, error });
    }
  }

  /** Removes an item that is done, unless another one was found meanwhile. */
  const forget = (lookupId: number) => setFound((now) => (now?.lookupId === lookupId ? null : now));

  return { found, find, forget, ...state };
}
