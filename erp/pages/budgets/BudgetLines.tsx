import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { DataTable } from '../../../common/office/table/DataTable';
import { budgetQueries } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { amountColumn } from '../../shared/figures/amountColumn';

export function BudgetLines({ periodId }: { periodId: number }) {
  const { t } = useTranslation();
  return (
    <Loaded query={useQuery(budgetQueries.lines(periodId))} failedTitle={t('budgets.errorTitle.lines')}>
      {(lines) => (
        <DataTable
          empty={<EmptyState title={t('budgets.empty.title')}>{t('budgets.empty.description')}</EmptyState>}
          minWidth={320}
          rows={lines}
          columns={[
            {
              head: t('common.field.category'),
              phone: [1, 'start'],
              cell: ({ category_name, category_id }) => <bdi>{category_name || category_id}</bdi>,
            },
            amountColumn(t('common.field.amount'), lines, ({ amount }) => amount, [1, 'end']),
          ]}
        />
      )}
    </Loaded>
  );
}
