import { Alert, Button, Group, SegmentedControl, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { nameHere } from '../../../../common/sendOnce';
import { useKeptState } from '../../../../common/session/useKeptState';
import { useKeptWish } from '../../../../common/session/useKeptWish';
import {
  type BulkCountResult,
  type BulkTransferResult,
  bulkStockChanges,
} from '../../../api/stock/bulkStock';
import { stockQueries } from '../../../api/stock/inventory';
import { PastedLines } from '../shared/PastedLines';
import { parseCountRows, parseTransferRows } from '../shared/pastedRows';
import { RowProblems } from '../shared/RowProblems';
import { useInventoryText } from '../shared/useInventoryText';
import { WarehouseSelect } from '../shared/WarehouseSelect';
import { BulkPreview } from './BulkPreview';
import classes from './bulk.module.css';

type Mode = 'count' | 'transfer';
type Answer = BulkCountResult | BulkTransferResult;

const EXAMPLES = { count: 'sku,counted_qty\nSKU-1,12', transfer: 'sku,qty\nSKU-1,3' };
const NOTHING = { refused: { error: null as unknown, text: '' }, done: '', preview: null as Answer | null };

/** Counts or moves many items at once: every line, or none. */
export function BulkStockTab() {
  const { t } = useTranslation();
  const { wh } = useInventoryText();
  const [mode, setMode] = useState<Mode>('count');
  const [text, setText] = useKeptState(nameHere('stock list'), '');
  const [reason, setReason] = useState('');
  const [note, setNote] = useState('');
  const [from, setFrom] = useState<number | null>(null);
  const [to, setTo] = useState<number | null>(null);
  const [outcome, setOutcome] = useState(NOTHING);
  const isCount = mode === 'count';
  const main = useQuery(stockQueries.warehouses()).data?.find(({ is_default }) => is_default);
  const countRows = useMemo(() => (isCount ? parseCountRows(text) : []), [isCount, text]);
  const transferRows = useMemo(() => (isCount ? [] : parseTransferRows(text)), [isCount, text]);

  function finish(answer: Answer) {
    // A check may find that an earlier press without an answer has written the list.
    if (!answer.written) return setOutcome({ ...NOTHING, preview: answer });
    const done = isCount ? 'inventory.bulk.doneCount' : 'inventory.bulk.doneTransfer';
    setOutcome({ ...NOTHING, done: t(done, { count: answer.rows }) });
    setText('');
  }
  const onFailure = (error: unknown) => setOutcome({ ...NOTHING, refused: { error, text } });
  const count = useChange(bulkStockChanges.count, { onDone: finish, onFailure });
  const transfer = useChange(bulkStockChanges.transfer, {
    isForm: true,
    wish: useKeptWish(() => 'stock list'),
    onDone: finish,
    onFailure,
  });
  const isPending = count.isPending || transfer.isPending;
  const isReady = isCount
    ? countRows.length > 0 && reason.trim() !== ''
    : transferRows.length > 0 && from !== null && to !== null && from !== to;

  function press(dry_run: boolean) {
    if (isCount) return count.press({ rows: countRows, reason: reason.trim(), dry_run });
    if (from === null || to === null) return;
    transfer.press({
      from_warehouse_id: from,
      to_warehouse_id: to,
      ...(note.trim() && { note: note.trim() }),
      rows: transferRows,
      dry_run,
    });
  }

  const modes = (
    <SegmentedControl
      aria-label={t('inventory.bulk.mode')}
      data={[
        { value: 'count', label: t('inventory.bulk.count') },
        { value: 'transfer', label: t('inventory.bulk.transfer') },
      ]}
      value={mode}
      disabled={isPending}
      onChange={(value) => {
        setMode(value as Mode);
        setOutcome(NOTHING);
      }}
    />
  );

  return (
    <PageCard title={t('inventory.bulk.title')} end={modes}>
      <Text size="sm" c="dimmed" mb="sm">
        {t(isCount ? 'inventory.bulk.countHint' : 'inventory.bulk.transferHint')}
      </Text>
      {/* What was sent stays as it was sent until the answer is there. */}
      <SimpleGrid cols={{ base: 1, md: 2 }} spacing="lg">
        <Stack gap="sm" component="fieldset" className={classes.fields} inert={isPending}>
          {isCount ? (
            <TextInput
              maxLength={200}
              label={t('inventory.bulk.reason')}
              // Whoever has counted another warehouse has to see it.
              description={main && `${t('inventory.warehouse')}: ${main.code} · ${wh(main.name_bn)}`}
              value={reason}
              onChange={(event) => setReason(event.currentTarget.value)}
            />
          ) : (
            <>
              <SimpleGrid cols={2} spacing="sm">
                <WarehouseSelect label={t('inventory.bulk.from')} value={from} onChange={setFrom} />
                <WarehouseSelect label={t('inventory.bulk.to')} value={to} onChange={setTo} />
              </SimpleGrid>
              <TextInput
                maxLength={150}
                label={t('inventory.bulk.note')}
                value={note}
                onChange={(event) => setNote(event.currentTarget.value)}
              />
            </>
          )}
          <PastedLines
            labels={{ file: t('inventory.bulk.file'), paste: t('inventory.bulk.paste') }}
            placeholder={EXAMPLES[mode]}
            rows={6}
            text={text}
            onText={(now) => {
              setText(now);
              setOutcome((last) => ({ ...last, done: '', preview: null }));
            }}
          />
        </Stack>
        <Stack gap="sm" miw={0}>
          <RowProblems {...outcome.refused} />
          {outcome.done && (
            <Alert color="teal" role="status">
              {outcome.done}
            </Alert>
          )}
          {outcome.preview && <BulkPreview answer={outcome.preview} />}
        </Stack>
      </SimpleGrid>
      <Group justify="flex-end" gap="xs" className={classes.strip}>
        <Button disabled={!isReady} loading={isPending} onClick={() => press(true)}>
          {t('inventory.bulk.check')}
        </Button>
        <Button variant="filled" disabled={!isReady} loading={isPending} onClick={() => press(false)}>
          {t('inventory.bulk.run')}
        </Button>
      </Group>
    </PageCard>
  );
}
