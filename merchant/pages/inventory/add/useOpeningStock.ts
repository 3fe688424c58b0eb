import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useKeptState } from '../../../../common/session/useKeptState';
import { bulkStockChanges } from '../../../api/stock/bulkStock';
import { parseOpeningStockRows } from '../shared/pastedRows';

const NO_LINES = { text: '' };

/** The first stock of many items at once. The list belongs to the page: it stays while other tabs are open. */
export function useOpeningStock() {
  const { t } = useTranslation();
  const [{ text }, setTyped] = useKeptState('opening stock', NO_LINES);
  const [message, setMessage] = useState('');
  const [refused, setRefused] = useState({ error: null as unknown, text: '' });
  const rows = useMemo(() => parseOpeningStockRows(text), [text]);
  const send = useChange(bulkStockChanges.import, {
    isForm: true,
    onDone({ written, rows: count }, sent) {
      setRefused({ error: null, text: '' });
      setMessage(t(written ? 'inventory.import.done' : 'inventory.import.valid', { count }));
      // What was typed meanwhile is still to be imported.
      if (written)
        setTyped((now) => (parseOpeningStockRows(now.text).length === sent.rows.length ? NO_LINES : now));
    },
    onFailure(error) {
      setMessage('');
      setRefused({ error, text });
    },
  });
  return {
    text,
    setText: (now: string) => setTyped({ text: now }),
    message,
    refused,
    button: (dry_run: boolean) => ({
      disabled: rows.length === 0,
      loading: send.isPending,
      onClick: () => send.press({ rows, dry_run }),
    }),
  };
}
