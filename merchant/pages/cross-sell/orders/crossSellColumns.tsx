import { Badge } from '@mantine/core';
import type { ListColumn } from '../../../../common/office/table/list';
import { CROSS_SELL_TABLE_COLUMNS } from '../../../api/sales/queueColumns';
import { type CrossSellOrder, crossSellClassification, sumNetCommission } from '../../../api/staff/crossSell';
import { i18n } from '../../../frame/i18n';
import { Figure } from '../../../shared/analytics/Figure';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { ORDER_ON_PHONE, renderQueueOrderCell } from '../../../shared/salesBoards/queueCells';

export const CROSS_SELL_COLUMNS: readonly ListColumn<CrossSellOrder>[] = CROSS_SELL_TABLE_COLUMNS.map(
  ({ key, labelKey, width }) => ({
    key,
    width,
    label: () => i18n.t(labelKey),
    cell: (order, _, index) => renderCell(key, order, index),
    end: key === 'total' || key === 'commission',
    phone: key === 'commission' ? [3, 'end'] : ORDER_ON_PHONE[key],
  }),
);

function renderCell(key: string, order: CrossSellOrder, index: number) {
  if (key === 'employee') return <EmployeesCell order={order} />;
  if (key === 'commission') return <Figure value={sumNetCommission(order)} />;
  if (key !== 'classification') return renderQueueOrderCell(key, order, index);
  return crossSellClassification(order) === 'real' ? (
    <Badge color="teal">{i18n.t('crossSell.classificationReal')}</Badge>
  ) : (
    <FlaggedBadge />
  );
}

export const FlaggedBadge = () => (
  <Badge variant="filled" color="#b45309">
    {i18n.t('crossSell.classificationFraudFlagged')}
  </Badge>
);

function EmployeesCell({ order }: { order: CrossSellOrder }) {
  const { nameOf } = useEmployees();
  const ids = new Set(order.cross_sell_items.flatMap(({ created_by }) => created_by ?? []));
  return <span dir="auto">{[...ids].map((id) => nameOf(id)).join(', ') || '—'}</span>;
}
