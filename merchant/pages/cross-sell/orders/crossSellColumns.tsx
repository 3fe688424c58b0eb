import { Badge, Text } from '@mantine/core';
import type { ListColumn } from '../../../../common/office/table/list';
import { type CrossSellOrder, crossSellClassification, sumNetCommission } from '../../../api/staff/crossSell';
import { i18n } from '../../../frame/i18n';
import { Figure } from '../../../shared/analytics/Figure';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { column, queueColumns } from '../../../shared/salesBoards/queueColumns';

export const CROSS_SELL_TABLE_COLUMNS: readonly ListColumn<CrossSellOrder>[] = [
  ...queueColumns('serial', 'createDate', 'updatedDate', 'invoice', 'customer', 'notes', 'products', 'total'),
  ...queueColumns('shippingNote', 'source', 'status', 'tags', 'approvedBy', 'statusBy'),
  column('employee', 'crossSell.columnEmployee', 120, (order) => <EmployeesCell order={order} />),
  column('classification', 'crossSell.columnClassification', 130, (order) =>
    crossSellClassification(order) === 'real' ? (
      <Badge color="teal">{i18n.t('crossSell.classificationReal')}</Badge>
    ) : (
      <FlaggedBadge />
    ),
  ),
  column(
    'commission',
    'crossSell.columnCommission',
    100,
    (order) => (
      <>
        <Text span fz={12} c="dimmed" hiddenFrom="xs">
          {i18n.t('crossSell.columnCommission')}{' '}
        </Text>
        <Figure value={sumNetCommission(order)} />
      </>
    ),
    { end: true, phone: [3, 'end'] },
  ),
];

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
