import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useLastPress } from '../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { bulkStockChanges } from '../../../api/stock/bulkStock';
import { parseOpeningStockRows } from '../shared/pastedRows';

/** Imports the opening stock of many items. The state belongs to the page, so that it survives switching tabs. */
export function useOpeningStock() {
  const { t } = useTranslation();
  const name = 'opening stock';
  const [{ text }, setTyped] = usePersistedState(name, { text: '' });
  const [message, setMessage] = useState('');
  const [refused, setRefused] = useState({ error: null as unknown, text: '' });
  const rows = useMemo(() => parseOpeningStockRows(text), [text]);
  const send = useChange(bulkStockChanges.import, {
    isForm: true,
    lastPress: useLastPress(() => name),
    onDone({ written, rows: count }) {
      setRefused({ error: null, text: '' });
      setMessage(t(written ? 'inventory.import.done' : 'inventory.import.valid', { count }));
      if (written) setTyped({ text: '' });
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
    isPending: send.isPending,
    button: (dry_run: boolean) => ({
      disabled: rows.length === 0,
      loading: send.isPending,
      onClick: () => send.press({ rows, dry_run }),
    }),
  };
}
