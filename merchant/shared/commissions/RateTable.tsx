import { Badge, Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/FailureAlert';
import type { PressableChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { CommissionRate } from '../../api/staff/commissions';
import { useEmployees } from './useEmployees';

interface RateTableProps {
  rates: readonly CommissionRate[];
  heads: { product: string; employee: string; amount: string };
  emptyText?: string;
  /** Absent for those who may only look. */
  change: (PressableChange<{ id: number; active: boolean }> & { on: string; off: string }) | undefined;
}

/** What a product earns whoever sells it. Rates are switched off, never deleted. */
export function RateTable({ rates, heads, emptyText, change }: RateTableProps) {
  const { t } = useTranslation();
  const { nameOf } = useEmployees();
  // Only the answer was lost: trying again would switch it back.
  const isDone = rates.some(({ id, active }) => id === change?.failed?.id && active === change.failed.active);
  return (
    <>
      <FailureAlert error={isDone ? null : change?.error} />
      <DataTable
        minWidth={640}
        rows={rates}
        rowProps={({ active }) => ({ opacity: active ? undefined : 0.6 })}
        {...(emptyText && { emptyText })}
        columns={[
          {
            head: heads.product,
            cell: ({ product_name, product_id }) => <bdi>{product_name || `#${product_id}`}</bdi>,
          },
          {
            head: heads.employee,
            cell: ({ employee_user_id }) => <bdi>{nameOf(employee_user_id, t('common.default'))}</bdi>,
          },
          {
            head: heads.amount,
            end: true,
            cell: ({ rate_pct, rate_amount }) => <Ltr>{rate_pct ? `${rate_pct}%` : rate_amount || '—'}</Ltr>,
          },
          {
            head: t('common.status'),
            cell: ({ active }) => (
              <Badge color={active ? 'teal' : 'gray'}>
                {t(active ? 'common.active' : 'common.inactive')}
              </Badge>
            ),
          },
          {
            head: '',
            end: true,
            cell: ({ id, active }) =>
              change && (
                <Button
                  size="compact-sm"
                  variant={active ? 'light' : 'filled'}
                  disabled={change.isPending && change.pending?.id !== id}
                  loading={change.pending?.id === id}
                  onClick={() => change.press({ id, active: !active })}
                >
                  {active ? change.off : change.on}
                </Button>
              ),
          },
        ]}
      />
    </>
  );
}
