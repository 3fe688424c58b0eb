import { Alert, Button, Group, Stack, Text } from '@mantine/core';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { bulkStockChanges } from '../../../api/stock/bulkStock';
import { PastedLines } from '../shared/PastedLines';
import { parseOpeningStockRows } from '../shared/pastedRows';
import { RowProblems } from '../shared/RowProblems';

const EXAMPLE = 'sku,qty,unit_cost\nSKU-1,10,120';

/** The first stock of many items at once. */
export function OpeningStockImport() {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const [message, setMessage] = useState('');
  const [refused, setRefused] = useState({ error: null as unknown, text: '' });
  const rows = useMemo(() => parseOpeningStockRows(text), [text]);
  const send = useChange(bulkStockChanges.import, {
    isForm: true,
    onDone({ written, rows: count }, sent) {
      setRefused({ error: null, text: '' });
      setMessage(t(written ? 'inventory.import.done' : 'inventory.import.valid', { count }));
      // What was typed meanwhile is still to be imported.
      if (written) setText((now) => (parseOpeningStockRows(now).length === sent.rows.length ? '' : now));
    },
    onFailure(error) {
      setMessage('');
      setRefused({ error, text });
    },
  });

  const button = (dry_run: boolean) => ({
    disabled: rows.length === 0,
    loading: send.isPending,
    onClick: () => send.press({ rows, dry_run }),
  });

  return (
    <PageCard title={t('inventory.import.title')}>
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('inventory.import.hint')}
        </Text>
        <PastedLines
          labels={{ file: t('inventory.import.file'), paste: t('inventory.import.paste') }}
          placeholder={EXAMPLE}
          rows={5}
          text={text}
          onText={setText}
        />
        <RowProblems {...refused} />
        {message && (
          <Alert color="teal" role="status">
            {message}
          </Alert>
        )}
        <Group justify="flex-end" gap="xs">
          <Button {...button(true)}>{t('inventory.import.check')}</Button>
          <Button variant="filled" {...button(false)}>
            {t('inventory.import.run')}
          </Button>
        </Group>
      </Stack>
    </PageCard>
  );
}
