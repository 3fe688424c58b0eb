import { Button, Card, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../../common/office/Ltr';
import { type DataColumn, DataTable } from '../../../../../common/office/table/DataTable';
import { formatFixed2 } from '../../../../../common/office/values/amounts';
import { type Payable, type PayablesSummary, purchasingQueries } from '../../../../api/stock/purchasing';
import classes from '../purchasing.module.css';
import payablesClasses from './payables.module.css';

/** A supplier, or the total of all if `supplier_id` is null. */
type Row = Payable & { supplier_id: number | null; supplier_name: string };

export function PayablesCard({ onShowBills }: { onShowBills: (supplierId: number) => void }) {
  const { t } = useTranslation();
  const payables = useQuery(purchasingQueries.payables());
  return (
    <Card padding={0} component="section" className={classes.list}>
      <Title order={2} size="h3" p="md" pb={4}>
        {t('inventory.bills.payablesTitle')}
      </Title>
      <Loaded query={payables}>
        {(summary) =>
          summary.suppliers.length === 0 ? (
            <p className={classes.message}>{t('inventory.bills.nothingOwed')}</p>
          ) : (
            <PayablesTable summary={summary} onShowBills={onShowBills} />
          )
        }
      </Loaded>
    </Card>
  );
}

interface PayablesTableProps {
  summary: PayablesSummary;
  onShowBills: (supplierId: number) => void;
}

function PayablesTable({ summary, onShowBills }: PayablesTableProps) {
  const { t } = useTranslation();
  const amount = (age: keyof Payable, head: string, phone: DataColumn<Row>['phone']): DataColumn<Row> => ({
    head,
    phone,
    end: true,
    cell: (row) => (
      <span className={payablesClasses.money} data-age={Number(row[age]) === 0 ? 'none' : age}>
        <Ltr>{formatFixed2(row[age])}</Ltr>
      </span>
    ),
  });
  const total = { supplier_id: null, supplier_name: t('inventory.bills.total'), ...summary.totals };
  return (
    <DataTable<Row>
      rows={[...summary.suppliers, total]}
      minWidth={860}
      striped={false}
      className={payablesClasses.payables}
      columns={[
        {
          head: t('inventory.purchasing.supplier'),
          phone: [1, 'start'],
          cell: ({ supplier_name }) => <bdi>{supplier_name}</bdi>,
        },
        amount('outstanding', t('inventory.bills.outstanding'), [1, 'end']),
        amount('not_due', t('inventory.bills.notDue'), [2, 'start', 'named']),
        amount('days_1_30', t('inventory.bills.days1'), [2, 'end', 'named']),
        amount('days_31_60', t('inventory.bills.days31'), [3, 'start', 'named']),
        amount('days_61_plus', t('inventory.bills.days61'), [3, 'end', 'named']),
        {
          head: '',
          phone: [4, 'end'],
          end: true,
          cell: ({ supplier_id }) =>
            supplier_id !== null && (
              <Button
                size="xs"
                variant="subtle"
                className={classes.plain}
                onClick={() => onShowBills(supplier_id)}
              >
                {t('inventory.bills.showBills')}
              </Button>
            ),
        },
      ]}
    />
  );
}
