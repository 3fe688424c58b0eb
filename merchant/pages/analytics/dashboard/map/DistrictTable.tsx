import { Table } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { DistrictStat } from '../../../../api/figures/analytics';
import { Figure } from '../../../../shared/analytics/Figure';
import { ScrollBox } from '../../shared/ScrollBox';
import classes from './DistrictMap.module.css';
import { ratePercent } from './districtColors';

interface DistrictTableProps {
  districts: readonly DistrictStat[];
  highlighted: string | null;
  onMark: (district: string | null) => void;
}

/** The map's figures as a table. Hovering a row highlights its district on the map. */
export function DistrictTable({ districts, highlighted, onMark }: DistrictTableProps) {
  const { t } = useTranslation();
  return (
    <ScrollBox className={classes.table}>
      <Table fz="xs" verticalSpacing={5} miw={280}>
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('analytics.districtMap.district')}</Table.Th>
            <Table.Th>{t('analytics.districtMap.orders')}</Table.Th>
            <Table.Th>{t('analytics.districtMap.delivered')}</Table.Th>
            <Table.Th>{t('analytics.districtMap.deliveryRate')}</Table.Th>
            <Table.Th>{t('analytics.districtMap.revenue')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {districts.map(({ district, order_count, delivered, delivery_rate, revenue }) => (
            <Table.Tr
              key={district}
              data-marked={district === highlighted || undefined}
              onPointerEnter={() => onMark(district)}
              onPointerLeave={({ pointerType }) => pointerType !== 'touch' && onMark(null)}
            >
              <Table.Td>{district}</Table.Td>
              <Table.Td>{order_count}</Table.Td>
              <Table.Td>{delivered}</Table.Td>
              <Table.Td>{ratePercent(delivery_rate)}</Table.Td>
              <Table.Td>
                <Figure value={revenue} />
              </Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </ScrollBox>
  );
}
