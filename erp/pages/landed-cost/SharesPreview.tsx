import { Divider, Text } from '@mantine/core';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { useTranslation } from '../../frame/useTranslation';
import { maxDecimals } from '../../shared/figures/decimals';
import { MoneyText } from '../../shared/MoneyText';
import type { landedShares } from './landedShares';

interface SharesPreviewProps {
  cost: number;
  rows: ReturnType<typeof landedShares>;
}

export function SharesPreview({ cost, rows }: SharesPreviewProps) {
  const { t } = useTranslation();
  const decimals = maxDecimals(rows, ({ value_on_hand }) => value_on_hand);
  return (
    <>
      <Divider />
      <div>
        <Text fw={700}>{t('iva.landedCost.preview')}</Text>
        <Text c="dimmed">{t('iva.landedCost.previewSummary', { total: cost.toFixed(2) })}</Text>
      </div>
      <DataTable
        minWidth={560}
        rows={rows}
        columns={[
          { head: t('iva.reconciliation.item'), phone: [1, 'start'], cell: ({ name }) => <bdi>{name}</bdi> },
          {
            head: t('iva.reconciliation.bookQty'),
            phone: [2, 'start', 'named'],
            end: true,
            cell: ({ qty_on_hand }) => <Ltr>{qty_on_hand}</Ltr>,
          },
          {
            head: t('iva.reconciliation.bookValue'),
            phone: [2, 'end', 'named'],
            end: true,
            cell: ({ value_on_hand }) => <MoneyText value={value_on_hand} decimals={decimals} />,
          },
          {
            head: t('iva.landedCost.costAmount'),
            phone: [1, 'end'],
            end: true,
            cell: ({ share }) => (
              <b>
                <MoneyText value={share} isExact />
              </b>
            ),
          },
        ]}
      />
    </>
  );
}
