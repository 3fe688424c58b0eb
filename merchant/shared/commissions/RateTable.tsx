import { Badge, Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import type { Change } from '../../../common/office/calls/defineChange';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { CommissionRate } from '../../api/staff/commissions';
import { useEmployees } from './useEmployees';

interface RateTableProps {
  rates: readonly CommissionRate[];
  headings: { product: string; employee: string; amount: string };
  empty?: string | undefined;
  change: Change<{ id: number; active: boolean }, unknown>;
  /** The labels of the buttons; undefined if the user may only view the rates. */
  buttons: { on: string; off: string } | undefined;
}

/** The commission rates of products. They can be disabled, but not deleted. */
export function RateTable({ rates, headings, empty, change, buttons }: RateTableProps) {
  const { t } = useTranslation();
  const { nameOf } = useEmployees();
  const { press, shown, isPending, error } = useChange(change, {
    isDone: ({ id, active }) => rates.some((rate) => rate.id === id && rate.active === active),
  });
  return (
    <>
      <DataTable
        minWidth={640}
        rows={rates}
        rowProps={({ active }) => ({ opacity: active ? undefined : 0.6 })}
        empty={empty}
        columns={[
          {
            head: headings.product,
            phone: [1, 'start'],
            cell: ({ product_name, product_id }) => <bdi>{product_name || `#${product_id}`}</bdi>,
          },
          {
            head: headings.employee,
            phone: [2, 'start'],
            cell: ({ employee_user_id }) => <bdi>{nameOf(employee_user_id, t('common.default'))}</bdi>,
          },
          {
            head: headings.amount,
            phone: [1, 'end'],
            end: true,
            cell: ({ rate_pct, rate_amount }) => <Ltr>{rate_pct ? `${rate_pct}%` : rate_amount || '—'}</Ltr>,
          },
          {
            head: t('common.status'),
            phone: [2, 'next'],
            cell: ({ active }) => (
              <Badge color={active ? 'teal' : 'gray'}>
                {t(active ? 'common.active' : 'common.inactive')}
              </Badge>
            ),
          },
          {
            head: '',
            pinned: true,
            phone: [2, 'end'],
            end: true,
            cell: ({ id, active }) =>
              buttons && (
                <Button
                  size="compact-sm"
                  disabled={isPending && shown?.id !== id}
                  loading={shown?.id === id}
                  onClick={() => press({ id, active: !active })}
                >
                  {active ? buttons.off : buttons.on}
                </Button>
              ),
          },
        ]}
      />
      <FailureAlert error={error} />
    </>
  );
}
