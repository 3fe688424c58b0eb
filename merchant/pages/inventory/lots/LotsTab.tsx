import { Group, SegmentedControl, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type StockLot, stockQueries } from '../../../api/stock/inventory';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ItemCell } from '../shared/ItemCell';
import { itemCode } from '../shared/itemCode';
import { LotExpiryBadge } from './LotExpiryBadge';
import { LotTracking } from './LotTracking';

const PERIODS = [30, 60, 90];
const ALL_TIME = 'ever';

/** Lots by warehouse: all, or those that expire soon. */
export function LotsTab() {
  const { t } = useTranslation();
  const [period, setPeriod] = useState(ALL_TIME);
  const isAllTime = period === ALL_TIME;
  const allLots = useQuery({ ...stockQueries.lots(), enabled: isAllTime });
  const expiring = useQuery({ ...stockQueries.expiring(Number(period) || 0), enabled: !isAllTime });
  const lots = isAllTime ? allLots : expiring;
  return (
    <Stack>
      <Text size="sm" c="dimmed" maw={820}>
        {t('inventory.lots.hint')}
      </Text>
      <ShowIfPermitted code="feature.adjust_stock">
        <LotTracking />
      </ShowIfPermitted>
      <PageCard>
        <Group mb="md" gap="sm">
          <Text size="sm" fw={500}>
            {t('inventory.lots.expiring')}
          </Text>
          <SegmentedControl
            aria-label={t('inventory.lots.expiring')}
            data={[
              { value: ALL_TIME, label: '∞' },
              ...PERIODS.map((days) => ({
                value: String(days),
                label: t('inventory.lots.days', { count: days }),
              })),
            ]}
            value={period}
            onChange={setPeriod}
          />
        </Group>
        <Loaded query={lots}>
          {(all) => (
            <DataTable<StockLot>
              rows={all}
              minWidth={640}
              striped={false}
              empty={t(isAllTime ? 'inventory.lots.empty' : 'inventory.lots.emptyExpiring')}
              columns={[
                {
                  head: t('inventory.product'),
                  phone: [1, 'start'],
                  cell: (lot) => (
                    <ItemCell
                      code={itemCode(lot)}
                      nameBn={lot.product_name_bn}
                      nameEn={lot.product_name_en}
                    />
                  ),
                },
                {
                  head: t('inventory.lots.lotNo'),
                  phone: [2, 'start', 'named'],
                  cell: ({ lot_no }) => <bdi>{lot_no}</bdi>,
                },
                {
                  head: t('inventory.lots.warehouse'),
                  phone: [2, 'end'],
                  cell: ({ warehouse_code }) => <bdi>{warehouse_code}</bdi>,
                },
                {
                  head: t('inventory.lots.onHand'),
                  phone: [1, 'end', 'named'],
                  end: true,
                  cell: ({ on_hand }) => Number(on_hand),
                },
                {
                  head: t('inventory.lots.expiry'),
                  phone: [3, 'start'],
                  cell: (lot) => (
                    <Group gap="xs">
                      {lot.expiry_date && <bdi dir="ltr">{lot.expiry_date}</bdi>}
                      <LotExpiryBadge lot={lot} />
                    </Group>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
