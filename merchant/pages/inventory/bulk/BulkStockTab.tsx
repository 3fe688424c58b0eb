import { Alert, Button, Group, SegmentedControl, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { stockQueries } from '../../../api/stock/inventory';
import { PastedLines } from '../shared/PastedLines';
import { RowProblems } from '../shared/RowProblems';
import { useInventoryText } from '../shared/useInventoryText';
import { WarehouseSelect } from '../shared/WarehouseSelect';
import { BulkPreview } from './BulkPreview';
import classes from './bulk.module.css';
import type { useBulkStock } from './useBulkStock';

const EXAMPLES = { count: 'sku,counted_qty\nSKU-1,12', transfer: 'sku,qty\nSKU-1,3' };

/** Counts or transfers many items at once, all or nothing. */
export function BulkStockTab({
  typed,
  set,
  outcome,
  isPending,
  isReady,
  ...list
}: ReturnType<typeof useBulkStock>) {
  const { t } = useTranslation();
  const { warehouseName } = useInventoryText();
  const { mode, text, reason, note, from, to } = typed;
  const isCount = mode === 'count';
  const main = useQuery(stockQueries.warehouses()).data?.find(({ is_default }) => is_default);

  const modes = (
    <SegmentedControl
      aria-label={t('inventory.bulk.mode')}
      data={[
        { value: 'count', label: t('inventory.bulk.count') },
        { value: 'transfer', label: t('inventory.bulk.transfer') },
      ]}
      value={mode}
      disabled={isPending}
      onChange={(value) => list.setMode(value as typeof mode)}
    />
  );

  return (
    <PageCard title={t('inventory.bulk.title')} end={modes}>
      <Text size="sm" c="dimmed" mb="sm">
        {t(isCount ? 'inventory.bulk.countHint' : 'inventory.bulk.transferHint')}
      </Text>
      {/* The fields are not editable while the request is pending. */}
      <SimpleGrid cols={{ base: 1, md: 2 }} spacing="lg">
        <Stack gap="sm" component="fieldset" className={classes.fields} inert={isPending}>
          {isCount ? (
            <TextInput
              maxLength={200}
              dir="auto"
              label={t('inventory.bulk.reason')}
              // Shows to which warehouse the counts apply, as it can't be changed.
              description={
                main && `${t('inventory.warehouse')}: ${main.code} · ${warehouseName(main.name_bn)}`
              }
              value={reason}
              onChange={(event) => set({ reason: event.currentTarget.value })}
            />
          ) : (
            <>
              <SimpleGrid cols={2} spacing="sm">
                <WarehouseSelect
                  label={t('inventory.bulk.from')}
                  value={from}
                  onChange={(id) => set({ from: id })}
                />
                <WarehouseSelect
                  label={t('inventory.bulk.to')}
                  value={to}
                  onChange={(id) => set({ to: id })}
                />
              </SimpleGrid>
              <TextInput
                maxLength={150}
                dir="auto"
                label={t('inventory.bulk.note')}
                value={note}
                onChange={(event) => set({ note: event.currentTarget.value })}
              />
            </>
          )}
          <PastedLines
            labels={{ file: t('inventory.bulk.file'), paste: t('inventory.bulk.paste') }}
            placeholder={EXAMPLES[mode]}
            rows={6}
            text={text}
            onText={list.setText}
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
        <Button disabled={!isReady} loading={isPending} onClick={() => list.press(true)}>
          {t('inventory.bulk.check')}
        </Button>
        <Button variant="filled" disabled={!isReady} loading={isPending} onClick={() => list.press(false)}>
          {t('inventory.bulk.run')}
        </Button>
      </Group>
    </PageCard>
  );
}
