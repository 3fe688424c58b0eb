import { Alert, Button, Group, Stack, Text } from '@mantine/core';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { downloadCsv } from '../../../../common/office/values/csv';
import { today } from '../../../../common/values/days';
import { type StockValuation, stockQueries } from '../../../api/stock/inventory';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { itemCode } from '../shared/itemCode';
import { StockFailure } from '../shared/StockFailure';
import { useInventoryText } from '../shared/useInventoryText';
import { CostingMethodSetting } from './CostingMethodSetting';
import { ValuationTable } from './ValuationTable';

/** What the goods in stock are worth. */
export function ValuationTab({ onAdd }: { onAdd: (() => void) | undefined }) {
  const { t } = useTranslation();
  const { data, error, isPending, refetch } = useQuery(stockQueries.valuation());
  if (isPending) return <Text c="dimmed">{t('inventory.loading')}</Text>;
  return (
    <Stack>
      <PageCard>
        <CostingMethodSetting />
      </PageCard>
      {error && <StockFailure error={error} onRetry={refetch} />}
      {!error && data?.items.length === 0 && (
        <PageCard>
          <ListMessage
            kind="empty"
            text={t('inventory.valuation.empty')}
            action={onAdd && <Button onClick={onAdd}>{t('inventory.tabs.add')}</Button>}
          />
        </PageCard>
      )}
      {data && data.items.length > 0 && <Worth valuation={data} />}
    </Stack>
  );
}

function Worth({ valuation }: { valuation: StockValuation }) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const { items, total_value, costing, uncosted_items } = valuation;

  function save() {
    downloadCsv(`valuation-${today()}.csv`, [
      [
        t('inventory.warehouse'),
        t('inventory.sku'),
        t('inventory.product'),
        t('inventory.onHand'),
        t('inventory.avgUnitCost'),
        t('inventory.valuation.value'),
      ],
      ...items.map((item) => [
        item.warehouse_code,
        itemCode(item),
        name(item.product_name_bn, item.product_name_en),
        item.on_hand,
        item.avg_unit_cost,
        item.value,
      ]),
    ]);
  }

  return (
    <PageCard>
      <Group justify="space-between" align="start">
        <div>
          <Text size="sm" c="dimmed" id="stock-value">
            {t('inventory.valuation.total')}
          </Text>
          <Text component="h2" m={0} fz={26} fw={600} aria-describedby="stock-value">
            <ExactFigure value={total_value} strong />
          </Text>
        </div>
        <Button leftSection={<IconDownload size={16} stroke={1.6} />} onClick={save}>
          {t('inventory.export.button')}
        </Button>
      </Group>
      <Text size="sm" c="dimmed" mb="md">
        {t(costing === 'fifo' ? 'inventory.valuation.methodFifo' : 'inventory.valuation.method')}
      </Text>
      {uncosted_items > 0 && (
        <Alert color="yellow" mb="md">
          {t('inventory.valuation.uncosted', { count: uncosted_items })}
        </Alert>
      )}
      <ValuationTable items={items} />
    </PageCard>
  );
}
